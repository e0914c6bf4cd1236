#pragma once

#include "base/enums/battle/buff_skill_color_type.h"
#include "base/enums/battle/changet_hp_type.h"
#include "battle/steps/unit_buff_packet.h"
#include "battle/steps/unit_passive_packet.h"
#include "data/rules/battles/monster_pattern.h"

// The name of a buff, shown over a unit.
struct PlaySkillCheckInfo {
    UnitBuffType buffType{};
    BuffSkillColorType colorType = BuffSkillColorType::None;

    FIELDS(buffType, colorType)
};

// A unit's delta: all that one part of a step does to it.
struct MultiPlayUnitChangeInfo {
    UnitTeam team = UnitTeam::None;
    EUnitPosition position = EUnitPosition::None;
    bool critical = false;
    bool isDie = false;
    std::int32_t unitDieCount = 0;
    std::int32_t unitLiveCount = 0;
    ChangetHPType isChangeHP = ChangetHPType::None;
    bool isChangeSP = false;
    double changeHP = 0;
    double currentHP = 0;
    std::int32_t changeSKP = 0; // the new SP
    std::int32_t unitTurnCount = 1;
    std::int32_t unitCalcChangeID = 0;                    // of two changes of HP, the one with the higher id holds
    std::vector<Ref<MultiPlayUnitChangeInfo>> changeUnit; // what the change has done to others
    std::vector<PlaySkillCheckInfo> skillUnitBuff;
    std::vector<UnitBuffPacket> changeBuff;
    std::vector<std::int32_t> removeBuff;
    std::vector<Ref<UnitPassivePacket>> changePassive;
    std::vector<Ref<MonsterPattern>> pattern; // the unit's own entries, so they travel as they are when the step is written

    FIELDS(team, position, critical, isDie, unitDieCount, unitLiveCount, isChangeHP, isChangeSP, changeHP, currentHP, changeSKP,
           unitTurnCount, unitCalcChangeID, changeUnit, skillUnitBuff, changeBuff, removeBuff, changePassive, pattern)

    // The unit as it is computed now, with no change.
    static Ref<MultiPlayUnitChangeInfo> Of(const BasePlayUnit& unit);

    void AddSkillUnitBuff(UnitBuffType buffType, BuffSkillColorType colorType);
    // Each notes the present state, in place of one that was noted before.
    void ChangeSkillUnitBuff(const UnitBuff& buff);
    void ChageUnitPassive(const UnitPassive& passive);
    // The nested delta of a unit, made at first use.
    MultiPlayUnitChangeInfo& GetUnitTarget(const BasePlayUnit& target);
};

// The delta of a unit in a list, appended at first use. It stays where it is while the list grows.
MultiPlayUnitChangeInfo& GetUnitTarget(std::vector<Ref<MultiPlayUnitChangeInfo>>& deltas, const BasePlayUnit& target);
