#pragma once

#include "battle/units/base_play_unit.h"

// The trace of a battle, for testers. Unless the battle has its test tools, no line is even formatted.

// Units print their names.
template<> struct fmt::formatter<BasePlayUnit> : fmt::formatter<std::string_view> {
    auto format(const BasePlayUnit& unit, fmt::format_context& context) const
    {
        return formatter<std::string_view>::format(unit.LogName(), context);
    }
};

namespace PlayLog {

bool IsOn(const BasePlayUnit& unit);
// Whether a tester has asked for the factors of damage and immunity too.
bool IsSkillTest(const BasePlayUnit& unit);

void Write(fmt::string_view format, fmt::format_args arguments);
void WriteQa(const BasePlayUnit& unit, fmt::string_view format, fmt::format_args arguments);

// A line for the log.
template<class... A> void Line(const BasePlayUnit& unit, fmt::format_string<const A&...> format, const A&... arguments)
{
    if (IsOn(unit))
        Write(format, fmt::make_format_args(arguments...));
}

// A line for the test tool's own list, after the unit's name.
template<class... A> void QaLine(const BasePlayUnit& unit, fmt::format_string<const A&...> format, const A&... arguments)
{
    if (IsOn(unit))
        WriteQa(unit, format, fmt::make_format_args(arguments...));
}

} // namespace PlayLog
