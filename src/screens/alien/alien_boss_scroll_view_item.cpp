/*
 * Fills the card of one alien boss and keeps its health and state current. Init stores the record
 * and sets the parts that stay the same, while ShowState sets those that change and is repeated by
 * the interval from Start. Health is looked up by the boss's UID and AccountID at each refresh, so
 * a change in the player's data appears without another Init.
 */
#include "screens/alien/alien_boss_scroll_view_item.h"

#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/common_sprites.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/share.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/extensions/times.h"
#include "framework/popups/message_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/alien_dungeons.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/timers/timer_ui.h"

COMPONENT(AlienBossScrollViewItem)

namespace {

constexpr std::int32_t FoundByText = 9257;
constexpr double RefreshSeconds = 1;
constexpr double SecondsBetweenCalls = 60;

} // namespace

void AlienBossScrollViewItem::Start()
{
    if (chat)
        chat->OnPress().Subscribe(this, [this] { CallForHelp(); });
    // The ticks may begin before Init has supplied a record, so they do nothing until ngInfo is
    // set.
    Interval(RefreshSeconds).Subscribe(this, [this] {
        if (ngInfo)
            ShowState();
    });
}

void AlienBossScrollViewItem::Init(Ref<BRAlienDungeonInfo> info)
{
    ngInfo = std::move(info);
    timer->SetTime(ngInfo->tmEnd);
    // State and timer are set before the dungeon lookup, so they are right even if the dungeon is
    // unknown and the rest of the card is left as it was.
    ShowState();

    const auto dungeon = BMContents::RequireDungeonData(ngInfo->DungeonID);
    if (!dungeon)
        return;
    level->SetText(BMUserInfo::GetAlienDungeonMonsterLevel(*ngInfo));
    bossName->SetText(BMContents::DungeonName(dungeon));
    ShowFinder(dungeon->alienType == AlienType::NORMAL_BOSS);
    ShowMonster(dungeon->alienMonsterID);
    ShowPart(normalBossTextImage, dungeon->alienType == AlienType::NORMAL_BOSS);
    ShowPart(worldBossTextImage, dungeon->alienType == AlienType::WORLD_BOSS);
}

// Every call puts another advert into everybody's chat.
void AlienBossScrollViewItem::CallForHelp()
{
    // The time of the last advert is read from the player's current data, not from the card's
    // record. After an advert at 12:00:00, a press at 12:00:59 brings the toast and one at
    // 12:01:00 sends the request, since the comparison is strict. If no record is found, the
    // request is sent.
    const auto boss = BMUserInfo::GetAlienDungeonInfo(ngInfo->UID, ngInfo->AccountID);
    if (boss && BMUserInfo::GetTime() < boss->tmLastADTime.AddSeconds(SecondsBetweenCalls))
        BMPopupBox::ShowToast(BMString::GetString("alien.justCalled"_text));
    else
        calling.Send([] { GameServer::AlienDungeonSharingReq(); });
}

bool AlienBossScrollViewItem::IsOwn() const
{
    // AccountID in the record is the finder's. The sharing request names no boss, so ShowState
    // offers the chat button just on the player's own.
    return ngInfo->AccountID == BMUserInfo::State().AccountID;
}

void AlienBossScrollViewItem::ShowFinder(bool hasOne)
{
    nick->Object()->Show(hasOne);
    nick->SetText(BMString::GetString(FoundByText, ngInfo->NickName));
    // The player's own name keeps the colour that the label already has.
    if (!IsOwn())
        nick->SetColor(Color::White());
}

void AlienBossScrollViewItem::ShowMonster(std::int32_t unitID)
{
    const auto monster = BMUnit::ExpectedUnitInfo(unitID);
    if (!monster)
        return;
    BMUnit::SetUnitElementIcon(monster->ElementID, typeImage);
    BMUnit::SetUnitRoleTypeIcon(monster->RoleType, roleTypeImage);

    // A card shows either the still picture or the animated figure. The part for the other mode is
    // hidden, and either link may be unset.
    const bool isStill = profileType == EPROFILE_TYPE::IMAGE;
    ShowPart(bossImage, isStill);
    ShowPart(spineHelper, !isStill);
    if (isStill && bossImage)
        LoadCommonSprite(fmt::format("boss_img_{}", monster->Skin_ID), bossImage);
    if (!isStill && spineHelper)
        spineHelper->SetUnitAnimation(unitID, UnitDetailSpineAniType::Wait, /*shadow=*/false);
}

void AlienBossScrollViewItem::ShowState()
{
    const std::int64_t hp = BMUserInfo::GetAlienDungeonMonsterCurrentHPAll(ngInfo->UID, ngInfo->AccountID);
    const std::int64_t maxHP = BMUserInfo::GetAlienDungeonMonsterTotalHP(ngInfo->UID, ngInfo->AccountID);
    hpBar->SetFillAmount(ShareOf(hp, maxHP));
    hpText->SetText(hp, maxHP);
    if (bossImage)
        bossImage->SetMaterial(hp < 1 ? BRLocalData::grayScale() : nullptr);

    // The server marks a boss that has fled with its next reply.
    const bool isOver = ngInfo->ClearFlag != 0 || BromExtentions::IsTimeOver(ngInfo->tmEnd);
    // Health tells the two endings apart. Once time is up, 300 health left shows timerOverImage
    // and 0 shows clearImage. A boss at 0 health whose ClearFlag is still 0 and whose time runs on
    // keeps its timer.
    ShowPart(clearEffect, isOver);
    ShowPart(timerOverImage, isOver && hp > 0);
    ShowPart(clearImage, isOver && hp < 1);
    ShowPart(timer, !isOver);
    ShowPart(chat, !isOver && IsOwn());
}
