#pragma once

#include "engine/core/date_time.h"

#include <concepts>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

// One argument of a text for the player.
struct FormatArg {
    FormatArg(std::integral auto number) : value(static_cast<std::int64_t>(number)) {}
    FormatArg(float number) : value(number) {}
    FormatArg(double number) : value(number) {}
    FormatArg(std::string text) : value(std::move(text)) {}
    FormatArg(std::string_view text) : value(std::string(text)) {}
    FormatArg(const char* text) : value(std::string(text)) {}
    FormatArg(DateTime date) : value(date) {}

    std::variant<std::int64_t, float, double, std::string, DateTime> value;
};

// A number in a form: D3, X2, N1, F2, or a picture such as 000, #,##0, 0.#, 0% and +#;-#, whose second section is for
// negative numbers and third for zero. Rounds half away from zero on the decimal value; separators are always "," and
// ".". Without a form a float has at most 7 digits, a double 15. A text stays as it is; a date takes DateTime's forms.
std::string FormatNumber(const FormatArg& value, std::string_view form = {});

// Fills {index} and {index:form}; braces are doubled to be printed. Inserted text is not scanned again, a missing
// argument prints nothing, and a broken format is answered unchanged.
std::string FormatList(std::string_view format, std::span<const FormatArg> arguments);

template<class... A> std::string Format(std::string_view format, const A&... arguments)
{
    const std::initializer_list<FormatArg> list = {FormatArg(arguments)...};
    return FormatList(format, std::span(list.begin(), list.size()));
}
