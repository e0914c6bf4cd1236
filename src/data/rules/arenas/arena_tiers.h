#pragma once

#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/season_ranking_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct ArenaTierInfo;
struct RefreshInfoTable;
struct RewardRankingExcel;

// The tiers of the three arenas. An unknown tier has no row and an empty name; lists begin with the highest tier.
namespace BMContents {

Ref<const ArenaTierInfo> GetArenaTierInfo(std::int32_t tier);
Rows<ArenaTierInfo> GetArenaTierInfo();
std::string GetArenaTierString(std::int32_t tier);

Ref<const ArenaTierInfo> GetTagArenaTierInfo(std::int32_t tier);
Rows<ArenaTierInfo> GetTagArenaTierInfo();
std::string GetTagArenaTierString(std::int32_t tier);

Ref<const ArenaTierInfo> GetWorldArenaTierInfo(std::int32_t tier);
Rows<ArenaTierInfo> GetWorldArenaTierInfo();
// Returns the tier's name; it sets nothing.
std::string SetWorldArenaTierString(std::int32_t tier);

// When a content's opponents are renewed, and at what price.
Ref<const RefreshInfoTable> GetRefreshInfo(ContentsType type);
// The most tier rewards that can pile up.
std::int32_t GetArenaTierRewardMax();
std::int32_t GetTagArenaTierRewardMax();

// The mission points for beating an opponent of that match group; -1 for an unknown group.
std::int32_t GetArenaMissionPoint(std::int32_t groupID);
std::int32_t GetTagArenaMissionPoint(std::int32_t groupID);

// What a season's ranking gives, range by range.
Rows<RewardRankingExcel> GetRewardRanking(SeasonRankingType rankType);

} // namespace BMContents
