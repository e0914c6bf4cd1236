/*
 * Picks a new player's nation, text and voice from country and device language.
 */
#include "screens/startup/first_language.h"

#include "engine/core/text.h"

FirstLanguages ChooseFirstLanguages(std::string_view country, std::string_view deviceLanguage, bool isReal)
{
    // "ko-kr" becomes "ko"; without a hyphen the whole code stays.
    const std::string_view language = deviceLanguage.substr(0, deviceLanguage.find('-'));

    Nation nation = Nation::US;
    // Either sign is enough for Japan. For Korea the language counts just when the country is
    // unknown: "ko" in "US" stays US.
    if (language == "ja" || country == "JP")
        nation = Nation::JP;
    else if (country.empty() ? language == "ko" : country == "KR")
        nation = Nation::KR;
    if (!isReal && (language == "en" || language == "fr"))
        nation = Nation::US;

    // French changes the text alone; the nation remains US and the voice KR.
    const bool readsFrench = nation == Nation::US && (country == "FR" || language == "fr");
    return {nation, readsFrench ? Nation::FR : nation, nation == Nation::JP ? Nation::JP : Nation::KR};
}

std::string CountryOfGeoIpAnswer(std::string_view answer)
{
    const auto parts = Split(answer, ';');
    return parts.size() > 2 ? parts[1] : "";
}
