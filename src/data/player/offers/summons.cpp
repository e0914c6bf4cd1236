/*
 * Stores the player's dimension gachas, relay points and daily summon counts, and answers whether
 * a summon is ready, used up or payable. Summons with many slots are put into display order, those
 * of a dimension gacha before it is stored. Daily counts are not cleared here when a day ends:
 * GetGachaLimitCurSeasonInfo ignores a count of another season, and the daily checks go through
 * it. A cube's waiting time comes from BRDimensionGacha::GetGachaEndTime, which combines its
 * content row with the running event.
 */
#include "data/player/offers/summons.h"

#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/br_int_int_int.h"
#include "base/records/br_pair_int2.h"
#include "base/records/events/br_event_info.h"
#include "base/records/summons/br_dimension_gacha.h"
#include "base/records/summons/br_dimension_gacha_summon.h"
#include "base/records/summons/br_gacha_day_summons_count.h"
#include "base/records/summons/br_select_gacha.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/returns.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/core/date_time.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

namespace BMUserInfo {

namespace {

// Both sorts share this limit: three products keep the order in which they came, four are sorted.
constexpr std::int32_t MostSlotsLeftInOrder = 3;

// In the order in which a summon shows them.
enum class ProductGroup { Hero, SceneCard, Other };

ProductGroup GroupOf(const Ref<BRResourceInfo>& product)
{
    // A missing product gets type -1 and so lands in the last group instead of being dereferenced.
    const auto type = product ? product->Type1 : -1;
    if (type == ToInt(ResourceType::Unit) || type == ToInt(ResourceType::UnitPieces))
        return ProductGroup::Hero;
    return type == ToInt(ResourceType::SceneCard) ? ProductGroup::SceneCard : ProductGroup::Other;
}

// Heroes go by their slot.
std::pair<ProductGroup, std::int32_t> PlaceOfSlot(const Ref<BRDimensionGachaSummon>& slot)
{
    const ProductGroup group = GroupOf(slot->ProductInfo);
    // Pairs compare by group first, then by number. Slots 1 to 4 holding a scene card, a hero,
    // something else and a hero come out as 2, 4, 1, 3. Outside the hero group the number is 0, so
    // slots of the same group rank equal.
    return {group, group == ProductGroup::Hero ? slot->SlotID : 0};
}

} // namespace

void SortSummonProducts(std::vector<Ref<BRResourceInfo>>& products)
{
    if (CountOf(products) > MostSlotsLeftInOrder)
        SortBy(products, GroupOf);
}

std::string NoticeOfOwnedHero(std::int32_t heroID)
{
    // Both are needed for a notice: a row that says how many pieces the hero is worth, and the
    // hero among the player's units.
    const auto pieces = BMUnit::GetUnitPieceSummonInfo(heroID);
    if (!pieces || !CheckUnitFromID(heroID))
        return "";
    return BMString::GetString("summon.relay.owned"_text, BMString::GetString(BMUnit::GetUnitNameStringID(heroID)),
                               pieces->Count);
}

void AddDimensionGacha(const Ref<BRDimensionGacha>& gacha)
{
    // Sorts the slots inside the record that was passed in, so the caller's Ref shows the new
    // order too.
    if (gacha->GetGachaCount() > MostSlotsLeftInOrder)
        SortBy(gacha->vecSummon, PlaceOfSlot);
    State().DicDimensionGacha.Set(gacha->ID, gacha);
}

void AddDimensionGacha(const std::vector<Ref<BRDimensionGacha>>& gachas)
{
    for (const auto& gacha : gachas)
        AddDimensionGacha(gacha);
}

void DelDimensionGacha(const Ref<BRDimensionGacha>& gacha)
{
    State().DicDimensionGacha.Remove(gacha->ID);
}

void DelDimensionGacha(const std::vector<Ref<BRDimensionGacha>>& gachas)
{
    for (const auto& gacha : gachas)
        DelDimensionGacha(gacha);
}

Ref<BRDimensionGacha> GetDimensionGacha(std::int32_t id)
{
    return State().DicDimensionGacha.Get(id);
}

bool IsCubeReady(std::int32_t id)
{
    // A cube without a record has no wait to finish and counts as ready.
    const auto cube = GetDimensionGacha(id);
    return !cube || IsTimeReached(cube->GetGachaEndTime());
}

void AddGachaRelayPoint(const Ref<BRPairInt2>& points)
{
    State().gachaRelayPoint.Set(points->first, points);
}

void AddGachaRelayPoint(const std::vector<Ref<BRPairInt2>>& points)
{
    for (const auto& ofGacha : points)
        AddGachaRelayPoint(ofGacha);
}

void AddGachaRelayPointGauge(const Ref<BRIntIntInt>& gauge)
{
    State().gachaRelayPointGauge.Set(gauge->first, gauge);
}

void AddGachaRelayPointGauge(const std::vector<Ref<BRIntIntInt>>& gauges)
{
    for (const auto& gauge : gauges)
        AddGachaRelayPointGauge(gauge);
}

void AddGachaLimitInfo(const Ref<BRGachaDaySummonsCount>& count)
{
    State().gachaDaySummonsCount.Set(count->GachaID, count);
}

void AddGachaLimitInfo(const std::vector<Ref<BRGachaDaySummonsCount>>& counts)
{
    for (const auto& count : counts)
        AddGachaLimitInfo(count);
}

Ref<BRGachaDaySummonsCount> GetGachaLimitInfo(std::int32_t gachaID)
{
    return State().gachaDaySummonsCount.Get(gachaID);
}

Ref<BRGachaDaySummonsCount> GetGachaLimitCurSeasonInfo(std::int32_t gachaID)
{
    const auto count = GetGachaLimitInfo(gachaID);
    // A count from an earlier day stays stored but reads as null here, which GetSummonsToday turns
    // into 0.
    return count && CheckSeasonValue(SeasonType::Daily, count->Season) ? count : nullptr;
}

std::int32_t GetSummonsToday(std::int32_t gachaID)
{
    const auto today = GetGachaLimitCurSeasonInfo(gachaID);
    return today ? today->SummonsCount : 0;
}

bool GetIsOverGachaLimitCurSeasonInfo(std::int32_t gachaID)
{
    const auto row = BMContents::GetGachaInfo(gachaID);
    const auto today = GetGachaLimitCurSeasonInfo(gachaID);
    // A DayMaxCount of 0 or less means no limit. With a limit of 10, the ninth summon still leaves
    // room and the tenth reaches it. Without a content row or a count for today, the answer is
    // false.
    return row && today && row->DayMaxCount > 0 && today->SummonsCount >= row->DayMaxCount;
}

bool CheckEndSelectSummon(std::int32_t gachaID)
{
    return FindBy(State().selectGachaList, &BRSelectGacha::GachaID, gachaID) != nullptr;
}

CheckGachaSummonResourceType CompareGachaResourceValue(const GachaListInfo& gacha, std::int32_t summonCount)
{
    // The order sets the preference: a player who can pay either way gets InstantSummon. The gacha
    // must have both costs for this summonCount, as each result is dereferenced.
    if (CompareResourceValue(*gacha.GetInstantSummonResource(summonCount)))
        return CheckGachaSummonResourceType::InstantSummon;
    if (CompareResourceValue(*gacha.GetInstantDiamondResource(summonCount)))
        return CheckGachaSummonResourceType::InstantDiamond;
    return CheckGachaSummonResourceType::None;
}

} // namespace BMUserInfo

DateTime BRDimensionGacha::GetGachaEndTime() const
{
    const auto row = BMContents::GetGachaInfo(ID);
    if (!row)
        return {};
    // Arg1 of the event carries the cube's id as text, and the first event that matches decides.
    for (const auto& event : BMEvent::TryGetEventTime(EventKind::HeroCube))
        if (ParseInt(event->Arg1) == ID)
            return std::min(tmRenewLastGacha.AddMinutes(row->ReSummonMinute), event->tmEnd);
    return {};
}
