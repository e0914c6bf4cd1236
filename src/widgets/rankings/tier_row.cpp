/*
 * Draws a tier as a row with stripe, emblem and name, to which ShowTier adds the ranks and points
 * it takes.
 */
#include "widgets/rankings/tier_row.h"

#include "content/rows/arena_rows.h"
#include "engine/scene/scene_object.h"

COMPONENT(TierRow)

void TierRow::ShowName(ArenaKind arena, std::int32_t index, std::int32_t tierNumber)
{
    box->Show(index % 2 == 0);
    RulesOf(arena).drawTier(tierNumber, tier);
    pvpRank->SetText(RulesOf(arena).tierName(tierNumber));
}

void TierRow::ShowTier(ArenaKind arena, std::int32_t index, const ArenaTierInfo& info)
{
    ShowName(arena, index, info.Tier);
    // A rank of -1 means none: 4 and 10 show the range, 1 and 1 the single rank, -1 and -1
    // neither.
    const bool isRange = info.RankMin != -1 && info.RankMin != info.RankMax;
    pvpRankRank->Object()->Show(isRange);
    pvpRankRank->SetText(info.RankMin, info.RankMax);
    pvpRankRank1->Object()->Show(!isRange && info.RankMax != -1);
    pvpRankRank1->SetText(info.RankMax);
    pvpRankTier->SetText(info.PointMin);
}
