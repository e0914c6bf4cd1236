#pragma once

#include "base/enums/rewards/check_gacha_summon_resource_type.h"
#include "engine/core/ref.h"

struct BRDimensionGacha;
struct BRGachaDaySummonsCount;
struct BRIntIntInt;
struct BRPairInt2;
struct BRResourceInfo;
struct GachaListInfo;

namespace BMUserInfo {

// A summon with more than three slots has them ordered: heroes and their pieces, scene cards, the rest.
void SortSummonProducts(std::vector<Ref<BRResourceInfo>>& products);
// How many pieces a hero comes as, if the player has him already. Empty for others.
std::string NoticeOfOwnedHero(std::int32_t heroID);
void AddDimensionGacha(const Ref<BRDimensionGacha>& gacha);
void AddDimensionGacha(const std::vector<Ref<BRDimensionGacha>>& gachas);
void DelDimensionGacha(const Ref<BRDimensionGacha>& gacha);
void DelDimensionGacha(const std::vector<Ref<BRDimensionGacha>>& gachas);
Ref<BRDimensionGacha> GetDimensionGacha(std::int32_t id);
// Whether the cube's wait is over, or it has never been opened.
bool IsCubeReady(std::int32_t id);

void AddGachaRelayPoint(const Ref<BRPairInt2>& points);
void AddGachaRelayPoint(const std::vector<Ref<BRPairInt2>>& points);
void AddGachaRelayPointGauge(const Ref<BRIntIntInt>& gauge);
void AddGachaRelayPointGauge(const std::vector<Ref<BRIntIntInt>>& gauges);

// How often the player has summoned.
void AddGachaLimitInfo(const Ref<BRGachaDaySummonsCount>& count);
void AddGachaLimitInfo(const std::vector<Ref<BRGachaDaySummonsCount>>& counts);
Ref<BRGachaDaySummonsCount> GetGachaLimitInfo(std::int32_t gachaID);
// The count if it is today's, else none.
Ref<BRGachaDaySummonsCount> GetGachaLimitCurSeasonInfo(std::int32_t gachaID);
std::int32_t GetSummonsToday(std::int32_t gachaID);
// Whether the summon has a daily limit and the player has reached it.
bool GetIsOverGachaLimitCurSeasonInfo(std::int32_t gachaID);

// Whether the player has taken this select summon.
bool CheckEndSelectSummon(std::int32_t gachaID);

// With what the player can pay to finish a summon at once: its own cost, else diamonds.
CheckGachaSummonResourceType CompareGachaResourceValue(const GachaListInfo& gacha, std::int32_t summonCount);

} // namespace BMUserInfo
