#include "account/firebase_message.h"
#include "base/enums/bm_error.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/core/star_missions.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "framework/actions/story_milestones.h"
#include "framework/popup_args/battle.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "net/session/br_net_game_server.h"

namespace {

constexpr std::int32_t ManaPerTurn = 8;
constexpr std::int32_t OpeningTimesFunction = 3;
constexpr std::int32_t DealingFromABagFunction = 32;

std::int32_t Selected()
{
    return BMUserInfo::State().SelectDungeon;
}

class StoryMode : public BattleMode {
public:
    StoryMode() : BattleMode(ContentsType::Dungeon, ManaPerTurn) {}

    // Without the bag every block is a draw among the living.
    Link<BasePlayUnit> GetControlRandomPosition(Battle& battle, PlayBaseTeam& team) override
    {
        if (!BMEvent::CheckSystemFunctionOff(DealingFromABagFunction))
            return BattleMode::GetControlRandomPosition(battle, team);
        const UnitList living = battle.GetControlLiveUnit(team.team);
        if (living.empty())
            return nullptr;
        return living.size() == 1 ? living.front() : living[BMUserInfo::GetPlayRand(std::int32_t(living.size()))];
    }
};

void OpenTeamScreen()
{
    BMScene::LoadScene(SceneType::EDungeonTeamSetting, /*stack*/ false);
}

// While stages have opening times the way leads over the map, which shows them.
void GoOnTo(std::int32_t dungeonID)
{
    BMUserInfo::SetContents(ContentsType::Dungeon, dungeonID);
    const auto dungeon = BMContents::GetDungeonData(dungeonID);
    const bool mayHaveToWait = !BMEvent::CheckSystemFunctionOff(OpeningTimesFunction) && dungeon &&
                               !BMEvent::CheckDungeonEnableCoolTimeOff(dungeon->storySeason, dungeon->floor);
    mayHaveToWait ? BMScene::PreScene() : OpenTeamScreen();
}

} // namespace

// A stage of the story.
class DungeonPlayScene : public DungeonBattleScene {
public:
    std::int32_t testbitFlag = 0; // the stars that WinBitFlagTest reports
    FIELDS_OF(DungeonBattleScene, testbitFlag)

    void WinTest() override { WinAtOnce(); }
    void WinBitFlagTest()
    {
        usesTestStars |= !BMFirebaseMessage::IsReal() && !endReport.IsSent();
        WinAtOnce();
    }
    METHODS(WinBitFlagTest)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<StoryMode>(); }
    bool HasRepeatPlay() const override { return true; }

    void Prepare() override
    {
        OnEndReply().Subscribe(this, [] { AdjustEventCall(Selected()); });
        DungeonBattleScene::Prepare();
    }

    void GameEnd() override
    {
        BRNetGameServer::Instance().proxy.DungeonEndReq(
            RmiContext::FastEncryp, Selected(), battle->dungeonClear, battle->autoPlayOn,
            usesTestStars ? testbitFlag : CheckMissionClear(*battle), fmt::format("turn {}", battle->currentTurn));
    }

    void SendStartAgain() override
    {
        BRNetGameServer::Instance().proxy.DungeonStartReq(RmiContext::Reliable, Selected(),
                                                          BMUserInfo::GetPartyInfo(ContentsType::Dungeon));
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        const std::int32_t next = BMContents::GetNextDungeonID(ContentsType::Dungeon, Selected());
        const bool opensTutorial = result.clear && BMTutorial::CheckTutorialClearDungeon(Selected());
        result.retryVisible = !opensTutorial;
        result.nextStageVisible = !opensTutorial && next > 0 && !BMContents::CheckDungeonClear(next) &&
                                  BMContents::CheckDungeonOpen(next) == BMError::None;
        result.callbackNextStage.Subscribe(this, [next] { GoOnTo(next); });
        result.callbackRetry.Subscribe(this, OpenTeamScreen);

        // A tutorial runs in the hub, where an empty way back leads.
        if (BMTutorial::CheckOpenTutorial())
            BMScene::ClearPreSceneList();
    }

private:
    bool usesTestStars = false;
};
COMPONENT(DungeonPlayScene)
