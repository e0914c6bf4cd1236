/*
 * Holds one team value behind a mutable reference, so an assignment through myTeam() changes what
 * IsMyTeam answers.
 */
#include "data/rules/battles/unit_util.h"

#include "engine/core/managed.h"

namespace UnitUtil {

namespace {

struct State {
    UnitTeam myTeam = UnitTeam::Team1p;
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

} // namespace UnitUtil
