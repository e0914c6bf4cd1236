#pragma once

#include "base/enums/string_file_type.h"
#include "content/texts/language.h"
#include "engine/core/format.h"
#include "engine/flow/sequence.h"

// The texts that the player reads, by id. An unknown id gives the empty text. Fonts and the word filter have their own headers.
namespace BMString {

// A named text, whose id is written as its name in quotes and _text, may also be a built-in one.
std::string GetString(std::int32_t strID);

// From the table of that type; for ErrorStr the id is an error code.
std::string GetString(std::int32_t strID, StringFileType type);

// With "{0}", "{1}" ... filled in.
template<class... A> requires(sizeof...(A) > 0 && (std::is_constructible_v<FormatArg, const A&> && ...))
std::string GetString(std::int32_t strID, const A&... args)
{
    return Format(GetString(strID), args...);
}

std::string GetErrorString(std::int32_t iErrorID);

// From the table that ships with the program, for what is shown before the content is there.
std::string GetBuildString(std::int32_t strID);

// For the inspector: whether that table lacks the id, and the unknown ids above 0 that were asked for since the last call.
bool IsUnknown(std::int32_t strID, StringFileType type);
std::set<std::int32_t> TakeUnknownIds();

// Loads the texts, the error table and both word lists of the game's language, and fixes that language if the player has never
// chosen one. With `sync` a frame passes after each. A table that can't be read throws a TableError, and the old one stays.
Sequence LoadStringInfo(bool sync);

// The same loads at once, for when their pack is on the device.
void LoadStringInfo();

void LoadBuildStringInfoScript();

// The language code of the built-in table that was loaded last; -1 before the first.
std::int32_t buildStringLoadNation();

} // namespace BMString
