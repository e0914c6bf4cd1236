#pragma once

// How the text arguments of events are read.
namespace BMEvent {

// One number; 0 for a text that is none.
std::int32_t ArgumentToInt(std::string_view argument);
// Numbers between commas; nothing at all if one of them is unreadable.
std::vector<std::int32_t> StringToList(std::string_view argument);
// Whether such a list holds the value.
bool ArgumentLists(std::string_view argument, std::int32_t value);
// Numbers between commas, without the unreadable ones and without -1.
std::vector<std::int32_t> ArgumentToIDs(std::string_view argument);
// The inside of a JSON list of texts, without the outermost quotes: one","two
std::vector<std::string> ArgumentToTexts(std::string_view argument);

} // namespace BMEvent
