#pragma once

#include "engine/core/enum.h"

// The languages of the game, by the device's language codes. Their names are part of the names of assets.
ENUM(Language, English = 10, French = 14, Japanese = 22, Korean = 23, ChineseTraditional = 41)

namespace BMString {

// What the edition, the player's choice, the player's country and the device make of it, in this order.
Language CurrentLanguage();

// The name of an asset in the game's language: the text, followed by the name of that language.
std::string ConvertLocalLanguage(std::string_view str);

// Two letters, such as "ko".
std::string_view LanguageTag(Language language);

} // namespace BMString
