/*
 * Sends trace lines to the debug log or to the battle's own test list.
 */
#include "battle/units/play_log.h"

#include "battle/core/battle.h"
#include "framework/debug_x.h"

namespace PlayLog {

bool IsOn(const BasePlayUnit& unit)
{
    return unit.battle && unit.battle->testTools;
}

bool IsSkillTest(const BasePlayUnit& unit)
{
    return IsOn(unit) && unit.battle->GetSkilltest();
}

void Write(fmt::string_view format, fmt::format_args arguments)
{
    DebugX::LogPlay(fmt::vformat(format, arguments));
}

// Needs a unit with a battle, which QaLine has made sure of through IsOn.
void WriteQa(const BasePlayUnit& unit, fmt::string_view format, fmt::format_args arguments)
{
    unit.battle->QaTestLog(unit.LogName() + " : " + fmt::vformat(format, arguments));
}

} // namespace PlayLog
