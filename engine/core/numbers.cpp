#include "engine/core/numbers.h"

#include "engine/core/text.h"

#include <charconv>
#include <cmath>
#include <fmt/core.h>

namespace {

template<class T> std::optional<T> Parse(std::string_view text)
{
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

} // namespace

std::optional<std::int32_t> ParseInt(std::string_view text)
{
    return Parse<std::int32_t>(text);
}
std::optional<std::int64_t> ParseInt64(std::string_view text)
{
    return Parse<std::int64_t>(text);
}
std::optional<float> ParseFloat(std::string_view text)
{
    return Parse<float>(text);
}

double InPercent(float share)
{
    const double percent = double{share} * 100;
    return Parse<double>(fmt::format("{:.7g}", percent)).value_or(percent);
}

std::int32_t ToPercent(float share)
{
    return Truncate(InPercent(share));
}
