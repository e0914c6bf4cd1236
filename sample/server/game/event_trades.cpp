// Trades of the running events, each as often as its event allows.
#include "content/rows/possessions/scene_card_rows.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/summons/summon_lists.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/scene_cards.h"

namespace Server {

namespace {

// None while no event offers the trade.
Ref<BREventInfo> EventOffering(std::int32_t tradeID)
{
    return FindFirst(BMEvent::TryGetEventTime(EventKind::Trades),
                     [tradeID](const BREventInfo& event) { return BMEvent::ArgumentToInt(event.Arg1) == tradeID; });
}

// The daily season in which the event started stands for the run, so runs that start in different
// seasons do not share a count.
std::int32_t SeasonOf(const BREventInfo& event)
{
    return SeasonAt(SeasonType::Daily, event.tmStart)->iSeasonValue;
}

// Each run of an event allows its trades anew.
void ForgetFormerRuns()
{
    // A record goes when its trade is not on offer now, or when it belongs to a run that started
    // in another season.
    std::erase_if(State()._vecSceneCardManufactureEvent, [](const auto& record) {
        const auto event = EventOffering(record->EventCreateID);
        return !event || SeasonOf(*event) != record->SeasonCount;
    });
}

// A new record is not stored here, so a request that is refused afterwards leaves none behind.
Ref<BRSceneCardManufactureEvent> RecordOf(std::int32_t tradeID, const BREventInfo& event)
{
    const auto record = BMUserInfo::GetSceneCardManufactureEvent(tradeID);
    return record ? record : Ref<BRSceneCardManufactureEvent>::Of({.EventCreateID = tradeID, .SeasonCount = SeasonOf(event)});
}

} // namespace

HANDLER(SceneCardManufactureEvent, std::int32_t tradeID)
{
    // This must come before RecordOf, or the count of a former run would be held against the
    // present one.
    ForgetFormerRuns();
    const auto event = Require(EventOffering(tradeID));
    const auto trade = Require(BMContents::GetSceneCardEventInfo(tradeID));
    const auto record = RecordOf(tradeID, *event);
    // With 3 in Arg2, the counts 0, 1 and 2 pass and a fourth trade is refused before anything is
    // paid.
    Require(record->BuyCount < BMEvent::ArgumentToInt(event->Arg2), BMError::EventSceneCardMaximunTrade);

    Pay(trade->cost);
    Grant(*trade->result);
    ++record->BuyCount;
    BMUserInfo::AddSceneCardManufactureEvent(record);
    Reply(record, Changes());
}

WHEN(TimePasses)
{
    ForgetFormerRuns();
}

} // namespace Server
