/*
 * Runs a battle on a boss's floor, either played and reported or skipped as part of a series. The
 * floor comes from the player state's selection, and Prepare shows the boss and sets the cover to
 * match the kind of battle. At the end the two kinds part: a played battle goes through the base
 * class's ending, while a skipped one waits briefly and is handed to the fast repeat, which counts
 * it and picks the next scene.
 */
#include "battle/core/play_base_team.h"
#include "battle/modes/boss_fast_repeat.h"
#include "battle/modes/boss_reward_box.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/modes/floor_mode.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/modes/towers.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/reward_popups.h"
#include "net/protocol/game/boss_dungeons.h"
#include "widgets/dungeons/ordeal_dungeon_ui.h"

namespace {

// A skipped battle is over in a frame or two, in which nobody could read its cover or press the button on it.
constexpr double SecondsToCancel = 0.6;

std::int32_t Party()
{
    // The start request, the end request and the total power all take this number, so they speak
    // of the same party.
    return ToInt(BMUserInfo::ConvertPartyInfo(ContentsType::BossDungeon));
}

std::int32_t AlliedChains(const Battle& battle)
{
    std::int32_t chains = 0;
    // Several allied teams are added up, so 3 and 2 chains are reported as 5. The enemy's chains
    // are left out.
    for (const auto& team : battle.teamInfo)
        if (team->teamType == TeamType::Ally)
            chains += team->realChainUseCount;
    return chains;
}

} // namespace

// A boss's floor. A skipped battle belongs to a fast repeat, and is not reported.
class BossDungeonPlayInit : public DungeonBattleScene {
public:
    Link<OrdealDungeonUI> ordealDungeonUI;
    Link<BossFastRepeat> fastRepeat;
    FIELDS_OF(DungeonBattleScene, ordealDungeonUI, fastRepeat)

    void WinTest() override
    {
        // A skipped battle counts towards the wins of its series, so a test win has no effect on
        // it.
        if (!battle->skipBattle)
            WinAtOnce();
    }

protected:
    std::unique_ptr<BattleMode> CreateMode() override
    {
        const std::int32_t floorID = BMUserInfo::State().SelectDungeon;
        return std::make_unique<FloorMode>(ContentsType::BossDungeon, BMContents::GetPersonalBossChangeManaCount(floorID),
                                           BMContents::GetPersonalBossChainMaxCount(floorID));
    }
    bool HasRepeatPlay() const override { return true; }

    void Prepare() override
    {
        DungeonBattleScene::Prepare();
        ordealDungeonUI->Init(BMContents::GetPersonalBossInfo(battle->dungeonID));
        // Called for a played battle too, because Cover also hides the object when it gets false.
        fastRepeat->Cover(battle->skipBattle);
    }

    void NextWaveView() override { ordealDungeonUI->ChangeWave(battle->currentWave); }
    // Before the battle exists, going back counts as a pause.
    void GoBack() override { battle && battle->skipBattle ? fastRepeat->Cancel() : Puase(); }

    Sequence ShowEnd() override
    {
        if (!battle->skipBattle) {
            co_await DungeonBattleScene::ShowEnd();
            co_return;
        }
        // If the series is cancelled during this wait, Cancel has already left for the floor, and
        // the Count below returns without counting the battle.
        co_await RealSeconds(SecondsToCancel);
        fastRepeat->Count(*battle);
    }

    void GameEnd() override
    {
        // Only Won is sent as a win; any other way of ending is sent as false.
        GameServer::EndBossDungeonReq(battle->dungeonID, Party(), battle->dungeonClear == DungeonClear::Won, battle->autoPlayOn,
                                      fmt::format("turn {}", battle->currentTurn), battle->currentTurn, AlliedChains(*battle),
                                      Truncate(BMUnit::GetLocalUserTotalPower(Party())));
    }

    void SendStartAgain() override
    {
        GameServer::StartBossDungeonReq(battle->dungeonID, Party(), BMUserInfo::GetPartyInfo(Party()));
    }

    // The box becomes a sibling of ChainRoot.
    Sequence BeforeResult(Rewards rewards) override { return PlayBossRewardBox(rewards, ChainRoot->Parent()); }
    void SetUpResult(PBDungeonResult& result) override { result.nextStageVisible = result.retryVisible = false; }

    // The result has them in its list, among the rest.
    void AfterResult() override
    {
        BMPopupBox::ShowPopupboxReward(BRLocalData::Instance().bossDungeonDailyReward, BMString::GetString("boss.daily"_text));
    }
};
COMPONENT(BossDungeonPlayInit)
