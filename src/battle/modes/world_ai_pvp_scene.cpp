/*
 * Sets up an arena battle in which this client moves both sides: the opponent's heroes come from
 * the stored matchUserAIInfo and their moves from AutoPlay. The mode, the HUD and the report at
 * the end draw on that same record.
 */
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/world_arena_mode.h"
#include "battle/modes/world_arena_scene.h"
#include "battle/steps/step_route.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/core/numbers.h"
#include "net/protocol/game/world_arena.h"

namespace {

// Goes into the report because a battle against the computer has no room of its own.
constexpr std::int64_t NoRoom = -1;

// The computer keeps its blocks hidden, as a living opponent would, until the player has confirmed his.
class ComputerRoute : public StepRoute {
public:
    void OfflineCheck(Battle& battle) override
    {
        // The opposing teams make their moves before the sort, so that it takes in their blocks as
        // well.
        for (const auto& team : battle.teamInfo)
            if (team->teamType == TeamType::Enermy)
                AutoPlay(battle, team->team);
        battle.board.UpdateSortActiveChain();
    }
};

} // namespace

// A world arena battle against a stored opponent, whom the computer plays.
class WorldAIPvPScene : public WorldArenaScene {
public:
    FIELDS_OF(WorldArenaScene)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<WorldArenaMode>(Arena().matchUserAIInfo); }
    std::unique_ptr<StepRoute> CreateRoute() override { return std::make_unique<ComputerRoute>(); }

    void InitHUD() override
    {
        if (arenaHud)
            arenaHud->Init(battle.get(), *Arena().matchUserAIInfo->brArenaInfo);
    }

    void GameEnd() override
    {
        // Game speed goes back to 1 before the report, whatever the outcome was.
        BMUnit::SetCurrentGameSpeed(1);
        GameServer::EndWorldArenaReq(battle->dungeonID, Arena().matchUserAIInfo->brArenaInfo->iAccountID, battle->dungeonClear,
                                     Truncate(Arena().GetUserTotalPower()), Truncate(Arena().GetMatchAITotalPower()), NoRoom);
    }

    void Ended(const AreanResult& result) override
    {
        // The outcome shown is the one that this client's battle reached, and anything but Won
        // counts as not won. The server's result is only passed along.
        ShowDungeonResultPopupbox(result, battle->dungeonClear == DungeonClear::Won);
    }
};
COMPONENT(WorldAIPvPScene)
