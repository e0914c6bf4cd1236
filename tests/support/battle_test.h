#pragma once

#include "battle/core/battle_mode.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/team_records.h"
#include "battle/units/base_play_unit.h"
#include "support/engine_test.h"
#include "support/proving_ground.h"

// The base of tests of a battle's course. The tables hold the proving ground and nothing else.
class BattleTest : public EngineTest {
protected:
    using Place = EUnitPosition;

    BattleTest() { ProvingGround::Lay(); }

    // Plays a recorded battle up to the player's first move.
    void Begin(const PlainBattle& fight = ProvingGround::Fight());
    // The same with a mode of the test's own, and the dungeon that is selected.
    void Begin(std::unique_ptr<BattleMode> mode);
    // Presses start, and plays up to the player's next move.
    void PlayTurn();

    BasePlayUnit& Hero(Place place) const { return *battle->GetUnit(UnitTeam::Team1p, place); }
    BasePlayUnit& Foe(Place place) const { return *battle->GetUnit(UnitTeam::Team2p, place); }
    PlayBaseTeam& MyTeam() const { return *battle->GetBaseTeam(battle->myTeam); }
    const ChainBar& WaitBar() const { return battle->board.GetTeamControlChain(battle->myTeam); }
    static void SetHP(BasePlayUnit& unit, double hp);

    std::unique_ptr<Battle> battle;
};

// As "F1 B2*3 -- eF1": places with the chain's length, empty slots, and the enemies' blocks.
std::string Describe(const ChainBar& bar);
// All that two clients of one battle must agree on.
std::string Describe(const Battle& battle);
// Collects that at the beginning of each turn, and at last the result.
Ref<std::vector<std::string>> WatchTurns(Battle& battle);

// Plays the record, and answers what WatchTurns has seen of it.
std::vector<std::string> Replay(const PlainBattle& fight, const std::vector<BRPlayGamePacket>& record);
