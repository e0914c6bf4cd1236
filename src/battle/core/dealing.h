#pragma once

#include "base/enums/battle/unit_team.h"
#include "battle/steps/fwd.h"

// Mana and blocks for a new turn.

// Every team's slots and limit of mana, by its living units.
void SetTeamInfo(Battle& battle);
void SetInitMana(Battle& battle);
// Adds or spends, except in the dungeons whose mana never changes.
void ChangeMana(Battle& battle, UnitTeam team, std::int32_t mana, MultiPlayTeamChangeInfo* delta = nullptr);

// Fills a team's wait bar. A unit whose SP are full gets its special block, and pays for it.
void CreateChains(Battle& battle, UnitTeam team, NextTrunSync& turn);
// The same for every team, with an empty active bar: how a turn between players' heroes is dealt.
void DealToAllTeams(Battle& battle, NextTrunSync& turn);
// Moves the cycles of the monsters' patterns on.
void AddNPCPatternTurnCycle(Battle& battle, NextTrunSync& turn);
// At most one block for each living unit that is no ally, as its patterns choose.
void NPCCreateChain(Battle& battle);
