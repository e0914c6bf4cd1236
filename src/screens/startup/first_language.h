#pragma once

#include "base/enums/nation.h"

#include <string_view>

// What a new player of the Korean edition begins with.
struct FirstLanguages {
    Nation nation;
    Nation text;
    Nation voice;

    bool operator==(const FirstLanguages&) const = default;
};

// From the two-letter code of the player's country, which may be empty, and the device's language code, such as "ko-kr".
FirstLanguages ChooseFirstLanguages(std::string_view country, std::string_view deviceLanguage, bool isReal);

// The country in an answer of the geo-IP service, such as "1;KR;KOR;Korea"; empty when it names none.
std::string CountryOfGeoIpAnswer(std::string_view answer);
