#pragma once

#include "content/rows/rows.h"

#include <optional>

struct BRResourceInfo;
struct CollectionBookInfo;
struct GachaRatioNotice;
struct GachaUnitPieceResult;

// The chances of summons, the collection book and the cubes.
namespace BMResource {

// Appends the groups of the notice of chances, those of the ordinary or of the event summon, to the two lists.
void GetGachaRatioNoticeRatio(std::vector<Rows<GachaRatioNotice>>& gacha, std::vector<Rows<GachaRatioNotice>>& premiumGacha,
                              bool eventGacha);

// How grandly a summon shows that product: by the hero's rareness, also for his pieces; 1 for a fine scene card; else 0.
std::int32_t GetSummonRareness(const BRResourceInfo& product);

// What a pack of hero pieces can give, the likeliest first.
Rows<GachaUnitPieceResult> GetGachaUnitPieceResult(std::int32_t packID);

// The entries of one book, without those that a running event locks.
Rows<CollectionBookInfo> GetCollectionBookInfo(std::int32_t type);

// An unknown cube costs an empty record, and has no list of rewards.
Ref<BRResourceInfo> GetCubeCost(std::int32_t cubeId);
std::optional<std::vector<Ref<BRResourceInfo>>> GetCubeRewardList(std::int32_t cubeId);

} // namespace BMResource
