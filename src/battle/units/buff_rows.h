#pragma once

#include "base/enums/battle/unit_buff_type.h"
#include "battle/units/fwd.h"

// A buff that is about to lose a turn or a tick.
struct BuffTurn {
    UnitBuff& buff;
    BasePlayUnit& holder;
    MultiPlayUnitChangeInfo& delta; // the holder's
    SkillActions& actions;
};

// What sets one class of buffs apart. Either may be none.
struct BuffRow {
    std::string_view name;
    void (*turnCheck)(const BuffTurn&) = nullptr;
    float (*scaleValue)(const UnitBuff&, float value) = nullptr;
};

// Every type has one, by BMUnit::BuffClass.
const BuffRow& BuffRowOf(UnitBuffType type);
