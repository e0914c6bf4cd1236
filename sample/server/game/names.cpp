#include "sample/server/game/names.h"

#include "base/enums/bm_error.h"
#include "content/texts/word_filter.h"
#include "sample/server/core/refusal.h"

namespace Server {

namespace {

constexpr std::size_t ShortestName = 2;
constexpr std::size_t LongestName = 12;

} // namespace

void RequireFitName(const std::string& name)
{
    Require(Utf16Length(name) >= ShortestName && Utf16Length(name) <= LongestName, BMError::Error_MyInfoChangeNickNameLength);
    Require(!BMString::HasSlang(name, IMPL_SLANG_FILTER::SLANG_FILTER_NICKNAME));
}

} // namespace Server
