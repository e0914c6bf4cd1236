/*
 * Finds the running season events of the hero passes by comparing their text arguments with a pass
 * type and a season. CheckHeroPassEvent takes the season from its caller, while the other queries
 * take the player's own from BMUserInfo by way of IsPlayersSeason. Nothing is stored here, so an
 * answer reflects the events that run at the time of the call.
 */
#include "data/rules/events/hero_pass_events.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "content/tables/row_search.h"
#include "data/player/offers/hero_pass.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "engine/core/date_time.h"
#include "engine/core/numbers.h"

namespace BMEvent {

namespace {

// Its arguments: the season, the pass type, the goods of the premium ticket.
constexpr EEVENT HeroPassSeason = EEVENT::EVENT_ID_5018;

bool IsPlayersSeason(const BREventInfo& event, std::int32_t passType)
{
    // An Arg2 that holds no number equals no pass type, so such an event is passed over.
    return ParseInt(event.Arg2) == passType && ParseInt(event.Arg1) == BMUserInfo::GetHeroPass2Season(passType);
}

std::vector<Ref<BREventInfo>> PlayersSeasons(std::int32_t passType)
{
    return Filtered(TryGetEventTime(HeroPassSeason), [&](const BREventInfo& event) { return IsPlayersSeason(event, passType); });
}

} // namespace

std::optional<DateTime> CheckHeroPassEvent(std::int32_t season, std::int32_t passType)
{
    for (const auto& event : TryGetEventTime(HeroPassSeason))
        if (ArgumentToInt(event->Arg1) == season && ParseInt(event->Arg2) == passType)
            return event->tmEnd;
    return std::nullopt;
}

std::vector<std::int32_t> GetHeroPass2PassTypes()
{
    std::vector<std::int32_t> passTypes;
    // -1 stands for an Arg2 without a number. Two matching events of one pass would list it twice.
    for (const auto& event : TryGetEventTime(HeroPassSeason))
        if (const std::int32_t passType = ParseInt(event->Arg2).value_or(-1); passType != -1 && IsPlayersSeason(*event, passType))
            passTypes.push_back(passType);
    return passTypes;
}

bool AnyActiveHeroPass2Event()
{
    return !GetHeroPass2PassTypes().empty();
}

std::int64_t GetHeroPass2PremiumTicketGoodsUID(std::int32_t passType)
{
    // An event whose Arg3 holds no number does not end the search; the next one is tried.
    for (const auto& event : PlayersSeasons(passType))
        if (const auto goodsUID = ParseInt(event->Arg3))
            return *goodsUID;
    return -1;
}

DateTime GetHeroPass2EndTime(std::int32_t passType)
{
    // With several matches the first in the list decides.
    const auto seasons = PlayersSeasons(passType);
    return seasons.empty() ? DateTime() : seasons.front()->tmEnd;
}

} // namespace BMEvent
