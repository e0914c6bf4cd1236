#pragma once

#include "battle/steps/unit_buff_packet.h"
#include "battle/steps/unit_passive_packet.h"

// The whole state of a unit, for a client that meets it for the first time.
struct MultiPlayUnitInfo {
    UnitTeam team = UnitTeam::None;
    EUnitPosition position = EUnitPosition::None;
    double currentHP = 0;
    double maxHP = 0;
    std::int32_t currentSKP = 0;
    std::int32_t waveTurn = 0;
    std::int32_t unitTurnCount = 1;
    std::int32_t unitDieCount = 0;
    std::int32_t unitLiveCount = 0;
    bool isDie = false;
    std::vector<UnitBuffPacket> buff;
    std::vector<Ref<UnitPassivePacket>> passive;

    FIELDS(team, position, currentHP, maxHP, currentSKP, waveTurn, unitTurnCount, unitDieCount, unitLiveCount, isDie, buff,
           passive)

    static MultiPlayUnitInfo Of(const BasePlayUnit& unit);
};
