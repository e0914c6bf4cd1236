/*
 * Checks how a team finds its opponent and how two teams are told to be allied, from the list of
 * sides kept for the battle. Each case rebuilds that shared list and then compares the lookups
 * with its expected values.
 */
#include "data/rules/battles/unit_util.h"
#include "support/engine_test.h"

namespace {

using namespace UnitUtil;
using enum UnitTeam;

using UnitUtilTest = EngineTest;

TEST_F(UnitUtilTest, TeamsFindTheirOpponentsByTheBattlesSides)
{
    constexpr TeamType ally = TeamType::Ally;
    constexpr TeamType enemy = TeamType::Enermy;
    struct Case {
        const char* what;
        std::vector<TeamType> sides;
        std::array<UnitTeam, 4> opponents;
        bool firstAndLastAreAllied;
    };
    const Case cases[] = {
        {"before any battle", {}, {Team2p, Team1p, Team1p, Team1p}, false},
        {"four teams", {ally, enemy, enemy, ally}, {Team2p, Team1p, Team1p, Team2p}, true},
        {"the player in the second place", {enemy, ally}, {Team2p, Team1p, Team1p, Team1p}, true},
        {"one side only", {ally, ally, ally, ally}, {None, None, None, None}, true},
    };
    for (const auto& each : cases) {
        // The list's size below serves as the number of the next team, so the sides land in order
        // from 0. With sides left from the case before, the first side would go to the wrong team.
        teamType().clear();
        for (const TeamType side : each.sides)
            teamType().Set(static_cast<UnitTeam>(teamType().size()), side);

        const std::array opponents{ChangeTeam(Team1p), ChangeTeam(Team2p), ChangeTeam(Team3p), ChangeTeam(Team4p)};
        EXPECT_EQ(opponents, each.opponents) << each.what;
        EXPECT_EQ(CheckCompareAlly(Team1p, Team4p), each.firstAndLastAreAllied) << each.what;
        EXPECT_NE(CheckCompareEnermy(Team1p, Team4p), each.firstAndLastAreAllied) << each.what;
    }
}

} // namespace
