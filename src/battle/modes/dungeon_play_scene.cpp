/*
 * Plays a story stage: it supplies the battle's mode, the requests that start and end the stage,
 * and the changes a tutorial makes to the result. StoryMode replaces one rule of the common mode,
 * the choice of the unit that a new block belongs to. The flow after the battle is inherited, with
 * Prepare adding a handler of its own to the end's reply.
 */
#include "base/record_lists.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/stage_battle_scene.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/events/locks.h"
#include "framework/actions/story_milestones.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "net/protocol/game/dungeons.h"

namespace {

constexpr std::int32_t ManaPerTurn = 8;

class StoryMode : public BattleMode {
public:
    StoryMode() : BattleMode(ContentsType::Dungeon, ManaPerTurn) {}

    // Without the bag every block is a draw among the living.
    Link<BasePlayUnit> GetControlRandomPosition(Battle& battle, PlayBaseTeam& team) override
    {
        // While the bag is switched on, the common rule decides.
        if (!BMEvent::CheckSystemFunctionOff(SystemFunction::DealingFromABag))
            return BattleMode::GetControlRandomPosition(battle, team);
        // The fallen are left out before the draw, so no draw is wasted on them and the living
        // have equal shares.
        const UnitList living = battle.GetControlLiveUnit(team.team);
        if (living.empty())
            return nullptr;
        // A lone survivor is taken without drawing a number, which leaves the random sequence
        // where it was. With three living units the number drawn serves as index 0, 1 or 2.
        return living.size() == 1 ? living.front() : living[BMUserInfo::GetPlayRand(CountOf(living))];
    }
};

} // namespace

// A stage of the story.
class DungeonPlayScene : public StageBattleScene {
public:
    FIELDS_OF(StageBattleScene)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<StoryMode>(); }
    SceneType TeamScreen() const override { return SceneType::EDungeonTeamSetting; }

    void Prepare() override
    {
        // Not limited to the first reply, unlike the base's handler, and independent of the
        // verdict.
        OnEndReply().Subscribe(this, [this] { AdjustEventCall(battle->dungeonID); });
        DungeonBattleScene::Prepare();
    }

    void GameEnd() override
    {
        GameServer::DungeonEndReq(battle->dungeonID, battle->dungeonClear, battle->autoPlayOn, EarnedStars(),
                                  fmt::format("turn {}", battle->currentTurn));
    }

    void SendStartAgain() override
    {
        GameServer::DungeonStartReq(battle->dungeonID, BMUserInfo::GetPartyInfo(ContentsType::Dungeon));
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        // The base fills the record first, so that the tutorial's settings below have the last
        // word.
        StageBattleScene::SetUpResult(result);
        if (result.clear && BMTutorial::CheckTutorialClearDungeon(battle->dungeonID))
            result.retryVisible = result.nextStageVisible = false;

        // A tutorial runs in the hub, where an empty way back leads.
        if (BMTutorial::CheckOpenTutorial())
            BMScene::ClearPreSceneList();
    }
};
COMPONENT(DungeonPlayScene)
