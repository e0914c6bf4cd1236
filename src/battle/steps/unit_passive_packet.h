/*
 * Carries a passive's state in a unit's delta, together with its rows, which are held by reference
 * and need only the declarations below.
 */
#pragma once

#include "battle/steps/fwd.h"
#include "engine/core/fields.h"

struct PassiveActiveInfo;
struct PassiveEffectInfo;
struct PassiveTargetInfo;

// The state of one passive, with the rows that it was made from.
struct UnitPassivePacket {
    std::int32_t uidPassive = 0;
    bool isDieActive = false;
    bool isIgnoredPassiveLock = false;
    bool effectStringGreen = false;
    // SettleStates overwrites this and the next two counters with those of the held passive, found
    // by `uidPassive`, before the step is sent.
    std::int32_t passiveCount = 0;
    std::int32_t passiveChainCount = 0;
    std::int32_t passiveTurnCount = 0;
    std::int32_t effectStringID = 0;
    float randPassive = 1;
    std::vector<Ref<PassiveTargetInfo>> targetGroup;
    std::vector<Ref<PassiveActiveInfo>> activeGroup;
    std::vector<Ref<PassiveEffectInfo>> effectGroup;

    FIELDS(uidPassive, isDieActive, isIgnoredPassiveLock, effectStringGreen, passiveCount, passiveChainCount, passiveTurnCount,
           effectStringID, randPassive, targetGroup, activeGroup, effectGroup)

    static Ref<UnitPassivePacket> Of(const UnitPassive& passive);
};
