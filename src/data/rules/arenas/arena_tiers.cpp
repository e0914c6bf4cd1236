/*
 * Looks up the tiers, refresh rules, mission points and ranking rewards of the arenas in the
 * loaded content tables. Each arena has its own tier table but shares the helpers for sorting,
 * naming and counting, so the public functions mostly choose a table or a content type. Nothing is
 * cached here: every call reads the tables again.
 */
#include "data/rules/arenas/arena_tiers.h"

#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/season_ranking_type.h"
#include "content/rows/arena_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/arenas/arena_mission_point.h"
#include "data/rules/dungeons/content_tables.h"
#include "engine/core/enum.h"
#include "engine/core/sort.h"

namespace BMContents {

namespace {

Rows<ArenaTierInfo> HighestFirst(const ContentTables::ByID<ArenaTierInfo>& table)
{
    // The values are copied into a local list, so sorting does not disturb the table.
    auto tiers = table.Values();
    SortByDescending(tiers, [](const auto& tier) { return tier->Tier; });
    return tiers;
}

std::string NameOf(const Ref<const ArenaTierInfo>& tier)
{
    // The row holds only the id of its name; the text is looked up at each call.
    return tier ? BMString::GetString(tier->TierNameID) : std::string();
}

std::int32_t RewardMaxOf(ContentsType arena)
{
    const auto refresh = GetRefreshInfo(arena);
    // A content without a refresh row allows no rewards to pile up.
    return refresh ? refresh->TimeReward_MaxCount : 0;
}

std::int32_t WinPointOf(ContentsType arena, std::int32_t groupID)
{
    // Group ids are matched together with the content, so the same group may be worth different
    // points in the arena and the tag arena.
    const auto points = FindFirst(Tables().arenaMissionPoint,
                                  [&](const auto& row) { return row.contentsID == ToInt(arena) && row.groupID == groupID; });
    // The -1 keeps an unknown group apart from a known one whose win is worth 0 points.
    return points ? points->winPoint : -1;
}

} // namespace

Ref<const ArenaTierInfo> GetArenaTierInfo(std::int32_t tier)
{
    return Tables().arenaTierInfo.Get(tier);
}

Rows<ArenaTierInfo> GetArenaTierInfo()
{
    return HighestFirst(Tables().arenaTierInfo);
}

std::string GetArenaTierString(std::int32_t tier)
{
    return NameOf(GetArenaTierInfo(tier));
}

Ref<const ArenaTierInfo> GetTagArenaTierInfo(std::int32_t tier)
{
    return Tables().tagArenaTierInfo.Get(tier);
}

Rows<ArenaTierInfo> GetTagArenaTierInfo()
{
    return HighestFirst(Tables().tagArenaTierInfo);
}

std::string GetTagArenaTierString(std::int32_t tier)
{
    return NameOf(GetTagArenaTierInfo(tier));
}

Ref<const ArenaTierInfo> GetWorldArenaTierInfo(std::int32_t tier)
{
    return Tables().worldArenaTierInfo.Get(tier);
}

Rows<ArenaTierInfo> GetWorldArenaTierInfo()
{
    return HighestFirst(Tables().worldArenaTierInfo);
}

std::string SetWorldArenaTierString(std::int32_t tier)
{
    return NameOf(GetWorldArenaTierInfo(tier));
}

Ref<const RefreshInfoTable> GetRefreshInfo(ContentsType type)
{
    // The table is keyed by the number of the content type, so the enum's values must agree with
    // the ids in the data.
    return Tables().RefreshInfo.Get(ToInt(type));
}

std::int32_t GetArenaTierRewardMax()
{
    // The attack content carries the limit for the whole arena; the tag arena does the same with
    // its own attack type.
    return RewardMaxOf(ContentsType::ArenaAttack);
}

std::int32_t GetTagArenaTierRewardMax()
{
    return RewardMaxOf(ContentsType::TagArenaAttack);
}

std::int32_t GetArenaMissionPoint(std::int32_t groupID)
{
    return WinPointOf(ContentsType::ArenaAttack, groupID);
}

std::int32_t GetTagArenaMissionPoint(std::int32_t groupID)
{
    return WinPointOf(ContentsType::TagArenaAttack, groupID);
}

Rows<RewardRankingExcel> GetRewardRanking(SeasonRankingType rankType)
{
    // The rows of all rankings lie in one table and are told apart by RankType, which is stored as
    // a plain number. A ranking without rows gives an empty list.
    return Filtered(Tables().rewardRanking, [&](const auto& row) { return row.RankType == ToInt(rankType); });
}

} // namespace BMContents
