/*
 * Carries a buff's state in a unit's delta, complete enough that a newer note can simply replace
 * an older one.
 */
#pragma once

#include "base/enums/battle/unit_buff_type.h"
#include "battle/steps/unit_target_packet.h"

// The state of one buff.
struct UnitBuffPacket {
    std::int32_t uidBuff = 0;
    UnitBuffType BuffType{};
    std::int32_t Turn = 0;
    std::int32_t Count = 1;
    std::int32_t tickBuff = 0;
    std::int32_t maxTurn = 0;
    std::int32_t maxCount = 1;
    std::int32_t maxtickBuff = 0;
    std::int32_t groupID = 0;
    // What the shield can still take; Absorb lowers it hit by hit.
    float sheild = 0;
    float maxSheild = 0;
    float effectValueMulCount = 1;
    // The sum of the damages that AnswerDamage has added to the buff.
    float damageReflection = 0;
    float EffectPer = 0;
    float EffectPer2 = 0;
    bool addTurn = false;
    UnitTargetPacket targetUnit;
    UnitTargetPacket createUnit;

    FIELDS(uidBuff, BuffType, Turn, Count, tickBuff, maxTurn, maxCount, maxtickBuff, groupID, sheild, maxSheild,
           effectValueMulCount, damageReflection, EffectPer, EffectPer2, addTurn, targetUnit, createUnit)

    static UnitBuffPacket Of(const UnitBuff& buff);
};
