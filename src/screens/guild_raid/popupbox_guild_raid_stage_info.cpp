#include "base/enums/bm_error.h"
#include "base/record_lists.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_raid.h"
#include "base/records/guild/br_guild_raid_play.h"
#include "content/rows/guild_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/guild/guild_raid.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/guild_raid.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_raid.h"
#include "net/protocol/game/guild_raid.h"
#include "screens/guild_raid/raid_state.h"
#include "screens/guild_raid/ranker_damage_info_scroll_view.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

namespace {

constexpr std::int32_t TicketsForBattle = 1;

// A group without rows leaves its cell as it is.
void ShowFirstOfGroup(Link<ResourceReward> cell, std::int32_t rewardGroup)
{
    const auto rewards = BMContents::GetGuildDungeonRewardGroup(rewardGroup);
    if (!rewards.empty())
        cell->Init(rewards.front()->ToBRResource());
}

} // namespace

// A stage of the guild raid: its boss, what the members have done to it, and the rewards. It leads to the battle, to its skip, or
// to the reward for the clear.
class PopupboxGuildRaidStageInfo : public PopupBoxBase {
public:
    Link<Image> hpBar;
    Link<BCTMPro> level, bossName, hpText;
    Link<UnitDetailSkeletonHelper> spineHelper; // optional
    Link<Image> typeImage, roleTypeImage;
    Link<SceneObject> aliveImage, clearImage;
    Link<BCTMPro> joinMemberCountText;
    Link<RankerDamageInfoScrollView> rankerScrollView;
    Link<SceneObject> emptyRanking;
    Link<RankerDamageInfoUI> myRank;
    Link<ResourceReward> clearReward, rank1Reward, finalReward;
    Link<BCTMPro> countText;
    Link<SceneObject> lockedText; // in its place while bosses before this one stand
    Link<Button> rankRewardBtn, startBtn, rewardBtn, closeBtn;
    Link<Button> autoPlayBtn; // optional
    Link<BCTMPro> guildRaidPoint;
    FIELDS_OF(PopupBoxBase, hpBar, level, bossName, hpText, spineHelper, typeImage, roleTypeImage, aliveImage, clearImage,
              joinMemberCountText, rankerScrollView, emptyRanking, myRank, clearReward, rank1Reward, finalReward, countText,
              lockedText, rankRewardBtn, startBtn, rewardBtn, closeBtn, autoPlayBtn, guildRaidPoint)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildRaidStageInfo>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        stage = BMContents::RequireDungeonData(Raid().DungeonID);
        if (!stage)
            return CloseSelf();
        own = FindBy(arg->listRaidPlay, &BRGuildRaidPlay::AccountID, BMUserInfo::State().AccountID);
        ShowBoss();
        ShowRanking();
        ShowRewards();
        ShowNextStep();
        GameServer::OnGuildRaidEndAck().Subscribe(this, [this] { CloseSelf(); });
        // An attempt whose reply was lost has wounded the boss too.
        OnNewRecords().Subscribe(this, [this, before = Tickets()] {
            if (Tickets() < before)
                CloseSelf();
        });
    }

private:
    const BRGuildRaid& Raid() const { return *arg->guildDungeonInfo; }
    static std::int32_t Tickets() { return BMUserInfo::State().GuildMember->RaidTicketCount; }

    // Whether the guild has yet to fight its way to this stage, or to open its difficulty.
    bool IsAhead() const
    {
        const auto current = BMUserInfo::GetGuildRaidInfo(stage->areaID);
        const auto reached = current ? BMContents::GetDungeonData(current->DungeonID) : nullptr;
        return !reached || stage->Stage_index > reached->Stage_index;
    }

    void ShowBoss();
    void ShowRanking();
    void ShowRewards();
    void ShowNextStep();
    void OpenTeamScreen();
    void OpenAutoPlay();
    void Claim();

    Ref<PBGuildRaidStageInfo> arg;
    Ref<const DungeonData> stage;
    Ref<BRGuildRaidPlay> own; // none if the player has not fought here
};
COMPONENT(PopupboxGuildRaidStageInfo)

void PopupboxGuildRaidStageInfo::ShowBoss()
{
    const auto& raid = arg->guildDungeonInfo;
    bossName->SetText(BMContents::DungeonName(stage));
    hpBar->SetFillAmount(GuildRaidState::HPShare(raid));
    hpText->SetText(BMUserInfo::GetGuildDungeonMonsterCurrentHPAll(raid), BMUserInfo::GetGuildDungeonMonsterTotalHP(raid));
    aliveImage->Show(raid->ClearFlag == GuildRaidState::Alive);
    clearImage->Show(raid->ClearFlag != GuildRaidState::Alive);
    guildRaidPoint->SetText(stage->guildClearPoint);

    std::int32_t highest = 0;
    for (const auto& monster : stage->MonsterList())
        highest = std::max(highest, monster->unit_level);
    level->SetText(highest);
    if (const auto boss = BMUnit::GetUnitInfo(stage->areaMonsterID)) {
        BMUnit::SetUnitElementIcon(boss->ElementID, typeImage);
        BMUnit::SetUnitRoleTypeIcon(boss->RoleType, roleTypeImage);
    }
    if (spineHelper)
        spineHelper->SetUnitAnimation(stage->areaMonsterID, UnitDetailSkeletonHelper::Animation::Wait, /*shadow=*/false);
}

// The guild's own record knows how many have joined the stage at which it stands.
void PopupboxGuildRaidStageInfo::ShowRanking()
{
    const auto current = BMUserInfo::GetGuildRaidInfo(stage->areaID);
    const bool isCurrent = current && current->DungeonID == Raid().DungeonID;
    joinMemberCountText->SetText(isCurrent ? current->PlayMemberCount : CountOf(arg->listRaidPlay),
                                 BMUserInfo::State().GuildInfo->MemberCount);

    const std::int64_t totalHP = BMUserInfo::GetGuildDungeonMonsterTotalHP(arg->guildDungeonInfo);
    myRank->Object()->Show(bool(own));
    myRank->Init(own, totalHP);
    rankerScrollView->maxHP = totalHP;
    rankerScrollView->SetItemList(arg->listRaidPlay);
    emptyRanking->Show(arg->listRaidPlay.empty());
}

void PopupboxGuildRaidStageInfo::ShowRewards()
{
    const auto rewards = BMContents::GetGuildDungeonRewardInfo(Raid().DungeonID);
    if (!rewards)
        return;
    ShowFirstOfGroup(clearReward, rewards->clearRewardGroup);
    ShowFirstOfGroup(rank1Reward, rewards->rank1_RewardGroup);
    ShowFirstOfGroup(finalReward, rewards->FinishRewarGroup);
    rankRewardBtn->OnPress().Subscribe(this, [rewards] {
        const auto details = Ref<PBGuildRaidRankReward>::Make();
        details->rewardInfo = rewards;
        BMPopupBox::ShowPopupBox(details);
    });
}

void PopupboxGuildRaidStageInfo::ShowNextStep()
{
    const bool isCleared = Raid().ClearFlag == GuildRaidState::Cleared;
    KeepDrawn(this, [this] { countText->SetText(TicketsForBattle, Tickets()); });
    countText->Object()->Show(!isCleared && !IsAhead());
    lockedText->Show(!isCleared && IsAhead());
    if (!BMUserInfo::GetGuildRaidInfo(stage->areaID))
        lockedText->Get<Label>()->SetText(BMString::GetString("guildRaid.closedStage"_text));
    startBtn->Object()->Show(!isCleared);
    startBtn->SetUsable(!IsAhead());
    startBtn->OnPress().Subscribe(this, [this] { OpenTeamScreen(); });
    rewardBtn->Object()->Show(isCleared && GuildRaidState::HasRewardLeft(Raid().DungeonID, Raid().Season));
    rewardBtn->OnPress().Subscribe(this, [this] { Claim(); });
    if (autoPlayBtn) {
        autoPlayBtn->Object()->Show(!isCleared);
        autoPlayBtn->SetUsable(!IsAhead());
        autoPlayBtn->OnPress().Subscribe(this, [this] { OpenAutoPlay(); });
    }
}

void PopupboxGuildRaidStageInfo::OpenTeamScreen()
{
    if (Tickets() == 0)
        return BMPopupBox::ShowClientError(BMError::Error_CheckGuildRaidNotEnoughtTicket);
    BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EGuildDungeonTeamSetting, ContentsType::GuildDungeon, Raid().DungeonID));
}

void PopupboxGuildRaidStageInfo::OpenAutoPlay()
{
    if (Tickets() == 0)
        return BMPopupBox::ShowClientError(BMError::Error_CheckGuildRaidNotEnoughtTicket);
    if (!own)
        return BMPopupBox::ShowClientError(BMError::Error_SkipGuildRaidNotYetPlayDungeon);
    if (Raid().ClearFlag == GuildRaidState::Cleared)
        return BMPopupBox::ShowClientError(BMError::Error_SkipGuildRaidAlreadyClearedDungeon);
    if (arg->lastDamage < 1)
        return BMPopupBox::ShowClientError(BMError::Error_SkipGuildRaidIngameDamageIsZero);
    const auto offer = Ref<PBGuildRaidAutoPlay>::Make();
    offer->damage = arg->lastDamage;
    offer->dungeonID = Raid().DungeonID;
    BMPopupBox::ShowPopupBox(offer);
}

void PopupboxGuildRaidStageInfo::Claim()
{
    GameServer::GetGuildRaidRewardReq(Raid().DungeonID, /*isAreaClear=*/false);
    CloseSelf();
}
