/*
 * Shows one alien boss with its ranking and rewards, and decides between starting a battle and
 * claiming. Start loads the dungeon rules and the player's part in the fight, and the later
 * methods rely on both. A repeated check swaps the start and reward buttons as the boss falls or
 * its time runs out. Starting passes the boss to the team screen through selectAlienInfo in the
 * player state, while claiming sends a request and closes the popup.
 */
#include "base/enums/bm_error.h"
#include "base/record_lists.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/dungeons/br_alien_dungeon_play_info.h"
#include "base/records/dungeons/br_alien_dungeon_play_rank.h"
#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/special_modes.h"
#include "engine/ui/controls/button.h"
#include "framework/extensions/times.h"
#include "framework/menu/floating_objects.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/alien_dungeons.h"
#include "screens/alien/alien_boss_scroll_view_item.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/rankings/ranker_damage_info_ui.h"

namespace {

constexpr std::int32_t NoRankText = 1369;
constexpr double RefreshSeconds = 1;

// The chat's adverts can be read in the middle of another battle, and in a raid's room, where others count on the player. The
// text that says so, or 0.
std::int32_t Hindrance()
{
    // Battle is tested first, so its text wins if both conditions hold. The result serves as text
    // number and as condition at once, which is why 0 has to mean that nothing is in the way.
    if (BMScene::ingameScene())
        return "alien.inBattle"_text;
    const SceneType scene = BMScene::CurrentScene();
    const bool isInRoom = scene == SceneType::EWorldRaidPartyMatchSetting || scene == SceneType::EWorldRaidPartyTeamSetting;
    return isInRoom ? "alien.inRaid"_text : 0;
}

// The cell stands with its caption in a parent of its own.
void ShowFirstOfGroup(Link<ResourceReward> cell, std::int32_t rewardGroup)
{
    // Just the first reward of the group is displayed. For an empty group the parent is hidden, so
    // that no caption stands without its cell, and front() is not reached.
    const auto rewards = BMContents::GetAlientBossRewardList(rewardGroup);
    cell->Object()->Parent()->Show(!rewards.empty());
    if (!rewards.empty())
        cell->Init(rewards.front()->ToBRResource());
}

} // namespace

// One alien boss with its ranking and rewards. It leads to the battle, or when that is over to the claim.
class PopupboxAlienBossStageInfo : public PopupBoxBase {
public:
    Link<AlienBossScrollViewItem> boss;
    Link<BCTMPro> currentRankText;
    Link<RankerDamageInfoUI> rank1, rank2, rank3, myRank;
    Link<SceneObject> emptyRanking;
    Link<ResourceReward> appearReward, rankReward, joinReward;
    Link<Button> startBtn, rewardBtn, closeBtn, detailRewardBtn;
    Link<BCTMPro> joinCount;
    FIELDS_OF(PopupBoxBase, boss, currentRankText, rank1, rank2, rank3, myRank, emptyRanking, appearReward, rankReward,
              joinReward, startBtn, rewardBtn, closeBtn, detailRewardBtn, joinCount)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBAlienBossStageInfo>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        dungeon = BMContents::RequireDungeonData(Info().DungeonID);
        // JoinsLeft, the error choice and the reward details all dereference dungeon. Leaving here
        // also means that no button or interval that would use it is ever connected.
        if (!dungeon)
            return CloseSelf();
        play = BMUserInfo::GetAlienPlayDungeonInfo(Info().UID, Info().AccountID);
        joinCount->SetText(JoinsLeft(), BMContents::GetAlienJoinLimit(*dungeon));
        boss->Init(arg->dungeonInfo);
        ShowRanking();
        ShowRewards();

        startBtn->OnPress().Subscribe(this, [this] { OpenTeamScreen(); });
        rewardBtn->OnPress().Subscribe(this, [this] { Claim(); });
        // StartWith adds a tick at once, so the buttons are right when the popup opens and not a
        // second later.
        Interval(RefreshSeconds).StartWith().Subscribe(this, [this] { ShowNextStep(); });
    }

private:
    const BRAlienDungeonInfo& Info() const { return *arg->dungeonInfo; }
    // With a limit of 3 and a JoinCount of 1, 2 joins are left. A player with no part in the fight
    // has no play record and so has the full limit.
    std::int32_t JoinsLeft() const { return BMContents::GetAlienJoinLimit(*dungeon) - (play ? play->JoinCount : 0); }

    void ShowRanking()
    {
        const auto own = FindBy(arg->vecRank, &BRAlienDungeonPlayRank::AccountID, BMUserInfo::State().AccountID);
        // An entry may exist with a Rank of -1, which counts as unranked: the text then says so,
        // yet the player's own line is still shown.
        if (own && own->Rank != -1)
            currentRankText->SetText(own->Rank, CountOf(arg->vecRank));
        else
            currentRankText->SetStringID(NoRankText);
        ShowLine(myRank, own);
        // rank rises before each lookup, so rank1, rank2 and rank3 get the entries ranked 1, 2 and
        // 3. A rank that nobody holds yields an empty entry, and its line is hidden.
        for (std::int32_t rank = 0; const auto& line : {rank1, rank2, rank3})
            ShowLine(line, FindBy(arg->vecRank, &BRAlienDungeonPlayRank::Rank, ++rank));
        // Has to follow the loop, because it reads from the visibility of rank1 whether anyone
        // leads. An own entry, even unranked, is enough to keep the notice away.
        emptyRanking->Show(!own && !rank1->Object()->IsOn());
    }

    void ShowLine(Link<RankerDamageInfoUI> line, const Ref<BRAlienDungeonPlayRank>& entry) const
    {
        line->Object()->Show(bool(entry));
        // Called for an empty entry as well, so RankerDamageInfoUI::Init has to accept one.
        line->Init(entry, BMUserInfo::GetAlienDungeonMonsterTotalHP(Info()));
    }

    void ShowRewards()
    {
        const auto rewards = BMContents::GetAlienBossRewardInfo(Info().DungeonID);
        ShowFirstOfGroup(appearReward, rewards->DetectRewardGroup);
        ShowFirstOfGroup(rankReward, rewards->Rank_1_RewardGroup);
        ShowFirstOfGroup(joinReward, rewards->ClearRewardGroup);
        // The lambda keeps its own reference to the rewards, since the local variable is gone by
        // the time the button is pressed.
        detailRewardBtn->OnPress().Subscribe(this, [this, rewards] {
            const auto details = Ref<PBAlienRankReward>::Make();
            details->rewardInfo = rewards;
            details->alienType = dungeon->alienType;
            BMPopupBox::ShowPopupBox(details);
        });
    }

    // An old advert in the chat may lead to a boss whose reward has been taken.
    void ShowNextStep()
    {
        // The clock is compared at every tick, so the start button goes when tmEnd passes even if
        // ClearFlag is still 0. The reward button then appears if the player took part and
        // RewardFlag is 0; otherwise both stay hidden.
        const bool isOngoing = Info().ClearFlag == 0 && !BromExtentions::IsTimeOver(Info().tmEnd);
        startBtn->Object()->Show(isOngoing);
        rewardBtn->Object()->Show(!isOngoing && play && play->RewardFlag == 0);
    }

    void OpenTeamScreen()
    {
        if (const std::int32_t hindrance = Hindrance()) {
            BMPopupBox::ShowToast(BMString::GetString(hindrance));
            return;
        }
        // Tested at the press, with zero or less counting as used up. The error differs for a
        // world boss because its joins have a message of their own.
        if (JoinsLeft() <= 0)
            return BMPopupBox::ShowClientError(dungeon->alienType == AlienType::WORLD_BOSS
                                                   ? BMError::Error_AlienWorldDungeonJoinCountIsMax
                                                   : BMError::Error_AlienDungeonJoinCountIsMax);
        FloatingObjects::ShrinkChat(); // or it would come back over the battle
        // Must be set before the scene is loaded: the team screen builds its start request from
        // this record, while the scene argument carries just the DungeonID.
        BMUserInfo::State().selectAlienInfo = arg->dungeonInfo;
        BMScene::LoadScene(
            Ref<SAStage>::Make(SceneType::EAlienDungeonTeamSetting, ContentsType::AlienNomalDungeon, Info().DungeonID));
    }

    void Claim()
    {
        // The popup does not wait for the reply. The boss list, if open, listens for it and
        // redraws itself.
        GameServer::AlienDungeonRewardReq(Info().AccountID, Info().UID);
        CloseSelf();
    }

    Ref<PBAlienBossStageInfo> arg;
    Ref<const DungeonData> dungeon;
    Ref<BRAlienDungeonPlayInfo> play; // none if the player has no part in it
};
COMPONENT(PopupboxAlienBossStageInfo)
