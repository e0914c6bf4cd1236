/*
 * Works out the game's language anew at each call, so a changed choice or country counts from the
 * next call on. Only the device's language is kept in the state, as the last resort. The asset
 * names and the two-letter tags are derived from the result.
 */
#include "content/texts/language.h"

#include "account/auth.h"
#include "engine/core/managed.h"
#include "engine/platform/application.h"

namespace BMString {

namespace {

Language DeviceLanguage()
{
    const std::string code = Application::LanguageCode();
    // Without a dash, find gives npos and substr keeps the whole code, so "ko-KR" and "ko" both
    // become "ko".
    const std::string language = code.substr(0, code.find('-'));
    // All other device languages, French and Chinese among them, fall back to English.
    return language == "ko" ? Language::Korean : language == "ja" ? Language::Japanese : Language::English;
}

struct State {
    Language currentLanguage = DeviceLanguage();
};
Managed<State> state;

// French is only ever the player's own choice, never that of a country or a device.
Language ConvertSupportLanguage()
{
    using enum Language;
    if (!BMAuth::CheckKoreanBuild())
        return ChineseTraditional;

    // The number may name no language, as -1 does, so it counts only if it equals one of the four
    // below.
    const auto chosen = static_cast<Language>(BMAuth::State().selectLanguage);
    if (chosen == Korean || chosen == English || chosen == French || chosen == Japanese)
        return chosen;

    const auto national = static_cast<Language>(BMAuth::State().selectNationID);
    if (national == Korean || national == Japanese || national == English)
        return national;
    return state->currentLanguage;
}

} // namespace

Language CurrentLanguage()
{
    return ConvertSupportLanguage();
}

std::string ConvertLocalLanguage(std::string_view str)
{
    return std::string(str) + EnumName(CurrentLanguage());
}

std::string_view LanguageTag(Language language)
{
    switch (language) {
    case Language::French: return "fr";
    case Language::Japanese: return "ja";
    case Language::Korean: return "ko";
    case Language::ChineseTraditional: return "zh";
    default: return "en";
    }
}

} // namespace BMString
