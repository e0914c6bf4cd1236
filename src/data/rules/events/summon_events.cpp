/*
 * Builds the entries of the hero summon screen and answers questions about summon events. Entries
 * come from two sources, running events and the table of select summons, and the two EntryOf
 * overloads bring both into one shape. The choice cube queries search that same list, so they
 * agree with what the screen is given. The end date and the free summon are read directly from
 * event kinds of their own.
 */
#include "data/rules/events/summon_events.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "base/records/summons/br_gacha_summon_free_event.h"
#include "content/rows/summon_rows.h"
#include "content/tables/row_search.h"
#include "data/player/offers/summons.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/core/date_time.h"

namespace BMEvent {

namespace {

constexpr EEVENT SummonEventEnd = EEVENT::EVENT_ID_5017;
constexpr EEVENT FreeSummon = EEVENT::EVENT_ID_5019;

// Given to entries built from the select summon table, where the type is not read from the row.
constexpr std::int32_t SelectSummonType = 6;
// In the Arg1 list of a free summon event, this makes the offer hold for any summon.
constexpr std::int32_t EverySummon = -1;

Ref<HeroGachaEventInfo> EntryOf(const Ref<BREventInfo>& event)
{
    // Designated initializers must follow the order of the fields, which is why Arg6 comes after
    // Arg8.
    return Ref<HeroGachaEventInfo>::Of({
        .gachaID = ArgumentToInt(event->Arg1),
        .gachaType = ArgumentToInt(event->Arg2),
        .eventMarkOnOff = ArgumentToInt(event->Arg3),
        .gachaNameId = ArgumentToInt(event->Arg4),
        .bannerID = ArgumentToInt(event->Arg5),
        .choiceCubeSeason = ArgumentToInt(event->Arg7),
        .choiceCubeSummonMaxCount = ArgumentToInt(event->Arg8),
        .stringInfo = StringToList(event->Arg6),
        .data = event,
    });
}

Ref<HeroGachaEventInfo> EntryOf(const GachaSelectSummonInfo& summon)
{
    // The choice cube fields and the event keep their defaults: season -1, count 0 and no data.
    auto entry = Ref<HeroGachaEventInfo>::Of({
        .gachaID = summon.GachaID,
        .gachaType = SelectSummonType,
        .eventMarkOnOff = 1,
        .gachaNameId = summon.NameStrID,
        .bannerID = summon.BannerID,
        .stringInfo = {summon.Desc_1, summon.Desc_2, summon.Desc_3},
    });
    // -1 marks an unused description line: 501, -1, 503 becomes 501, 503.
    std::erase(entry->stringInfo, -1);
    return entry;
}

Ref<HeroGachaEventInfo> FindEntry(std::int32_t gachaID)
{
    // Builds the whole list again on each call, so a summon is no longer found once its event has
    // ended or it has been used up.
    return FindBy(GetHeroGachaEventInfo(), &HeroGachaEventInfo::gachaID, gachaID);
}

} // namespace

std::vector<Ref<HeroGachaEventInfo>> GetHeroGachaEventInfo()
{
    std::vector<Ref<HeroGachaEventInfo>> entries;
    for (const auto& event : TryGetEventTime(EventKind::HeroCube))
        entries.push_back(EntryOf(event));
    for (const auto& summon : BMContents::GetGachaSelectSummonListInfo())
        if (!BMUserInfo::CheckEndSelectSummon(summon->GachaID) && BMContents::CheckDungeonClear(summon->OpenDungeonID))
            entries.push_back(EntryOf(*summon));
    return entries;
}

bool CheckChoiceCubeEvent(std::int32_t gachaID)
{
    return FindEntry(gachaID) != nullptr;
}

std::int32_t GetChoiceCubeSummonMaxCount(std::int32_t gachaID)
{
    const auto entry = FindEntry(gachaID);
    // 0 is also the answer for a select summon, whose entry leaves the count at its default.
    return entry ? entry->choiceCubeSummonMaxCount : 0;
}

std::optional<DateTime> CheckGacha5017Event()
{
    const auto events = TryGetEventTime(SummonEventEnd);
    if (events.empty())
        return std::nullopt;
    return events.front()->tmEnd;
}

bool CheckEventEnable5019(std::int32_t gachaID)
{
    // Only the first offer that covers the summon is considered, even if a later one started more
    // recently.
    const auto offer = FindFirst(TryGetEventTime(FreeSummon), [gachaID](const BREventInfo& event) {
        return ArgumentLists(event.Arg1, gachaID) || ArgumentLists(event.Arg1, EverySummon);
    });
    // The offer must have started after ReqTime: a start at noon counts with a ReqTime of eleven,
    // but not with one of noon or later. ReqTime is a single value for all summons, so gachaID
    // matters only in choosing the offer.
    return offer && offer->tmStart > BMUserInfo::State().gachaSummonFreeEvent->ReqTime;
}

} // namespace BMEvent
