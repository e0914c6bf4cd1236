#include "data/rules/battles/unit_util.h"

#include "engine/core/managed.h"

namespace UnitUtil {

namespace {

struct State {
    UnitTeam myTeam = UnitTeam::Team1p;
    OrderedMap<UnitTeam, TeamType> teamType;
};
Managed<State> state;

} // namespace

UnitTeam& myTeam()
{
    return state->myTeam;
}

bool IsMyTeam(UnitTeam team)
{
    return team == state->myTeam;
}

OrderedMap<UnitTeam, TeamType>& teamType()
{
    return state->teamType;
}

TeamType GetTeamType(UnitTeam team)
{
    if (const TeamType* side = state->teamType.Find(team))
        return *side;
    return team == UnitTeam::Team1p ? TeamType::Ally : TeamType::Enermy;
}

bool CheckAlly(TeamType side)
{
    return side == TeamType::Ally;
}

bool CheckAlly(UnitTeam team)
{
    return CheckAlly(GetTeamType(team));
}

bool CheckEnermy(TeamType side)
{
    return side == TeamType::Enermy;
}

bool CheckEnermy(UnitTeam team)
{
    return CheckEnermy(GetTeamType(team));
}

bool CheckCompareAlly(UnitTeam team, UnitTeam other)
{
    return CheckAlly(team) ? CheckAlly(other) : CheckEnermy(other);
}

bool CheckCompareEnermy(UnitTeam team, UnitTeam other)
{
    return CheckAlly(team) ? CheckEnermy(other) : CheckAlly(other);
}

TeamType ChangeTeamType(TeamType side)
{
    return CheckAlly(side) ? TeamType::Enermy : TeamType::Ally;
}

UnitTeam ChangeTeam(UnitTeam team)
{
    if (!state->teamType.Contains(team))
        return team == UnitTeam::Team1p ? UnitTeam::Team2p : UnitTeam::Team1p;
    for (const auto& [other, side] : state->teamType)
        if (CheckCompareEnermy(team, other))
            return other;
    return UnitTeam::None;
}

} // namespace UnitUtil
