/*
 * Draws one raid of the single-play list in two shapes, folded and unfolded. Init fills both and
 * ends folded; afterwards the state drives which one shows, because Start ties it to Fold and the
 * title buttons merely set it. Play checks the raid again before it loads the team screen.
 */
#include "screens/world_raid/world_raid_single_play_room_scroll_view_item.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/world_raid.h"
#include "data/player/br_local_data.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/popups/error_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/dungeons/contents_rank_limit_ui.h"

COMPONENT(WorldRaidSinglePlayRoomScrollViewItem)

namespace {

constexpr double UnfoldSeconds = 0.1;

} // namespace

void WorldRaidSinglePlayRoomScrollViewItem::Start()
{
    titleBtn->OnPress().Subscribe(this, [this] { SetState(State::Simple); });
    titleBtn2->OnPress().Subscribe(this, [this] { SetState(State::Detail); });
    playBtn->OnPress().Subscribe(this, [this] { Play(); });
    state.Subscribe(this, [this](State now) { Fold(now != State::Detail); });
}

void WorldRaidSinglePlayRoomScrollViewItem::Init(const Ref<const DungeonData>& dungeon)
{
    // Has to come first, since GetGroupID and the helpers below read dungeonInfo.
    dungeonInfo = dungeon;
    // Taken once per Init: a raid that opens later stays locked in this row until Init runs again.
    isOpen = BMUserInfo::CheckWorldRaidSingleDungeonOpen(GetGroupID());
    titleText->SetStringID(dungeon->subtitleID);
    titleText2->SetStringID(dungeon->subtitleID);
    for (const auto& face : bossFaces)
        BMUnit::SetUnitProfile(dungeon->worldRaidDungeonList->BossID, face);
    ShowLock();
    if (recommandConditionText)
        recommandConditionText->SetText(BMString::GetString(dungeon->worldRaidDungeonList->CondString));
    ShowRewards();
    SetState(State::Simple);
}

std::int32_t WorldRaidSinglePlayRoomScrollViewItem::GetGroupID() const
{
    return dungeonInfo->worldRaidDungeonList->groupID;
}

void WorldRaidSinglePlayRoomScrollViewItem::ShowLock()
{
    simpleLock->Show(!isOpen);
    lockImage->Object()->Show(!isOpen);
    lockText->Object()->Show(!isOpen);
    playText->Object()->Show(isOpen);
    // A null material takes the grey off again when the raid is open.
    playButtonImage->SetMaterial(isOpen ? nullptr : BRLocalData::grayScale());
    if (!rankLimitUI)
        return;
    rankLimitUI->Object()->Show(isOpen);
    rankLimitUI->Init(dungeonInfo->DungeonID());
}

// What can still be earned today comes first, and is marked.
void WorldRaidSinglePlayRoomScrollViewItem::ShowRewards()
{
    // The list is emptied as the old cells are destroyed, so a second Init doesn't add its cells
    // to theirs.
    for (const auto& cell : std::exchange(rewardList, {}))
        cell->Object()->Destroy();
    // When the check is true, no daily cells are made and the fixed rewards stand alone.
    if (!BMUserInfo::CheckWorldRaidDailyReward(worldRaidDailyRewardGroupID))
        for (const auto& reward : BMContents::GetDailyRewardList(worldRaidDailyRewardGroupID, dungeonInfo->DungeonID()))
            CreateReward(reward, /*isDaily=*/true);
    for (const auto& reward : dungeonInfo->FixedReward())
        CreateReward(reward->ToBRResourceInfo(), /*isDaily=*/false);
}

void WorldRaidSinglePlayRoomScrollViewItem::CreateReward(const Ref<BRResourceInfo>& reward, bool isDaily)
{
    const auto cell = rewardObj->CopyTo(rewardLayout, reward);
    // The cell's selection serves as the mark of a daily reward.
    cell->SelectItem(isDaily);
    rewardList.push_back(cell);
}

void WorldRaidSinglePlayRoomScrollViewItem::Fold(bool isFolded)
{
    simpleObj->Show(isFolded);
    detailObj->Show(!isFolded);
    // The row itself takes the size of the half on show, and ScrollTo in the list measures by that
    // height.
    Object()->transform.SetSize((isFolded ? simpleObj : detailObj)->transform.Size());
    if (isFolded)
        return;
    // Unfolding grows the scale from 0 to 1 in 0.1 seconds. The row's size is already set above,
    // so it doesn't change while the tween runs.
    detailObj->transform.SetLocalScale({1, 0, 1});
    Tweens::ScaleY(detailObj, 1, UnfoldSeconds);
}

void WorldRaidSinglePlayRoomScrollViewItem::Play()
{
    const std::int32_t dungeonID = dungeonInfo->DungeonID();
    // ShowLock only greys the button of a locked raid and doesn't disable it, so this check is
    // what stops the press and tells the player why.
    if (const BMError error = BMContents::CheckDungeonOpen(dungeonID); error != BMError::None)
        return BMPopupBox::ShowClientError(error);
    BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EWorldRaidSingleTeamSetting, ContentsType::WorldRaid, dungeonID));
}
