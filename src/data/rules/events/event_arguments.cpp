/*
 * Turns the text arguments of events into numbers, lists and words. StringToList and
 * ArgumentToTexts wrap the text as a JSON array and lose the whole list on an error, while
 * ArgumentToIDs splits at commas and drops single bad pieces.
 */
#include "data/rules/events/event_arguments.h"

#include "engine/core/json/json_view.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"

namespace BMEvent {

namespace {

template<class Item> std::vector<Item> ReadList(const std::string& json)
{
    try {
        return FromJson<std::vector<Item>>(json);
    } catch (const JsonError&) {
        return {};
    }
}

} // namespace

std::int32_t ArgumentToInt(std::string_view argument)
{
    return ParseInt(argument).value_or(0);
}

std::vector<std::int32_t> StringToList(std::string_view argument)
{
    // "3,5" is read as [3,5]; an empty argument becomes [], an empty list.
    return ReadList<std::int32_t>(fmt::format("[{}]", argument));
}

std::vector<std::int32_t> ArgumentToIDs(std::string_view argument)
{
    std::vector<std::int32_t> ids;
    // -1 doubles as the mark for an unreadable piece, so "7,x,-1,9" gives 7 and 9.
    for (const auto& piece : Split(argument, ','))
        if (const std::int32_t id = ParseInt(piece).value_or(-1); id != -1)
            ids.push_back(id);
    return ids;
}

std::vector<std::string> ArgumentToTexts(std::string_view argument)
{
    // An empty argument becomes [""], which is a list of one empty text and not an empty list.
    return ReadList<std::string>(fmt::format(R"(["{}"])", argument));
}

bool ArgumentLists(std::string_view argument, std::int32_t value)
{
    const auto values = StringToList(argument);
    return std::ranges::count(values, value) > 0;
}

} // namespace BMEvent
