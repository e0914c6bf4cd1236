#include "sample/server/game/names.h"

#include "base/enums/bm_error.h"
#include "content/texts/word_filter.h"
#include "engine/core/text.h"
#include "sample/server/core/refusal.h"

#include <hb.h>

namespace Server {

namespace {

constexpr std::size_t ShortestName = 2;
constexpr std::size_t LongestName = 12;

// Characters that nobody sees could make it look like another's.
bool IsVisible(char32_t character)
{
    // Letters and marks by their category, which show nothing.
    constexpr std::u32string_view Fillers = U"\u034F\u115F\u1160\u17B4\u17B5\u180B\u180C\u180D\u180F\u2800\u3164\uFFA0";
    const bool choosesVariant =
        (character >= U'\uFE00' && character <= U'\uFE0F') || (character >= U'\U000E0100' && character <= U'\U000E01EF');
    if (choosesVariant || Fillers.find(character) != Fillers.npos)
        return false;
    switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), character)) {
    case HB_UNICODE_GENERAL_CATEGORY_CONTROL:
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT:
    case HB_UNICODE_GENERAL_CATEGORY_LINE_SEPARATOR:
    case HB_UNICODE_GENERAL_CATEGORY_PARAGRAPH_SEPARATOR:
    case HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR: return false;
    default: return true;
    }
}

} // namespace

void RequireFitName(const std::string& name)
{
    Require(Utf16Length(name) >= ShortestName && Utf16Length(name) <= LongestName, BMError::Error_MyInfoChangeNickNameLength);
    // Nor may a letter come in parts: it would look like the whole one in another's name.
    hb_codepoint_t before = 0, whole = 0;
    for (std::string_view rest = name; !rest.empty();) {
        const char32_t next = TakeCodePoint(rest);
        Require(IsVisible(next) && !hb_unicode_compose(hb_unicode_funcs_get_default(), before, next, &whole), NameNotAllowed);
        before = next;
    }
    Require(!BMString::HasSlang(name, IMPL_SLANG_FILTER::SLANG_FILTER_NICKNAME), NameNotAllowed);
}

} // namespace Server
