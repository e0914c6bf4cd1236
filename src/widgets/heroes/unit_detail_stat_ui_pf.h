#pragma once

#include "engine/scene/component.h"

class BCTMPro;

// The sheet of a hero's thirteen stats. Template: "common:UnitDetailStatUIPF", in two columns.
class UnitDetailStatUIPF : public Component {
public:
    Link<BCTMPro> attackValueText, hpValueText, defenseValueText, speedValueText;
    Link<BCTMPro> criticalValueText, criticalDamageValueText, skillDamageValueText, precisionValueText, blockValueText,
        armorBreakValueText, damageReductionValueText, ccimmuneValueText, ccimmunePrecisionValueText;
    FIELDS_OF(Component, attackValueText, hpValueText, defenseValueText, speedValueText, criticalValueText,
              criticalDamageValueText, skillDamageValueText, precisionValueText, blockValueText, armorBreakValueText,
              damageReductionValueText, ccimmuneValueText, ccimmunePrecisionValueText)

    // Of one of the player's heroes.
    void init(std::int64_t uid);
};
