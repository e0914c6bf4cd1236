#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_team.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRUnitInfoAndItem;

// What one unit has done and suffered in a battle.
struct DealMeta {
    UnitTeam team = UnitTeam::Team1p;
    TeamType teamType = TeamType::Ally;
    Ref<BRUnitInfoAndItem> unitInfo;
    EUnitPosition pos = EUnitPosition::ECommander;
    float attack = 0; // damage dealt
    float def = 0;    // damage received
    float heal = 0;   // healing given
    float shild = 0;  // damage that its shield absorbed
    std::int32_t defCnt = 0;
    std::int32_t healCnt = 0;
    std::int32_t atkCnt = 0;
};

// The same numbers, as the last step packet of a live battle carries them.
struct PlayerDealMetaPacket {
    UnitTeam team = UnitTeam::Team1p;
    EUnitPosition pos = EUnitPosition::ECommander;
    float attack = 0;
    float def = 0;
    float heal = 0;
    float shild = 0;
    std::int32_t defCnt = 0;
    std::int32_t healCnt = 0;
    std::int32_t atkCnt = 0;

    FIELDS(team, pos, attack, def, heal, shild, defCnt, healCnt, atkCnt)
};
