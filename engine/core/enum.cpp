/*
 * Parses an enumeration's declared text into a table of names and values, which both lookups then
 * walk in order of declaration.
 */
#include "engine/core/enum.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

#include <stdexcept>

namespace {

std::string_view WithoutUnderscore(std::string_view name)
{
    return name.ends_with('_') ? name.substr(0, name.size() - 1) : name;
}

} // namespace

EnumNames::EnumNames(std::string_view declaration)
{
    // Counts as the compiler does: "A, B = 5, C_" gives A 0, B 5 and C 6.
    std::int64_t next = 0;
    while (!Trim(declaration).empty()) {
        const auto entry = declaration.substr(0, declaration.find(','));
        declaration.remove_prefix(std::min(declaration.size(), entry.size() + 1));

        const auto equals = entry.find('=');
        if (equals != entry.npos) {
            const auto written = Trim(entry.substr(equals + 1));
            // Value finds earlier members because each entry is stored before the next is read;
            // stored names lack the underscore, so it is cut here too.
            const auto value = ParseInt(written) ? ParseInt(written) : Value(WithoutUnderscore(written));
            if (!value)
                throw std::logic_error("the value of an enumerator is no plain number: " + std::string(entry));
            next = *value;
        }
        members.push_back({WithoutUnderscore(Trim(entry.substr(0, equals))), static_cast<std::int32_t>(next++)});
    }
}

std::string EnumNames::Name(std::int32_t value) const
{
    // Of two members with the same value, the first declared gives the name.
    for (const auto& member : members)
        if (member.value == value)
            return std::string(member.name);
    return std::to_string(value);
}

std::optional<std::int32_t> EnumNames::Value(std::string_view name) const
{
    for (const auto& member : members)
        if (member.name == name)
            return member.value;
    return std::nullopt;
}
