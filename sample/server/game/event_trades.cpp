// Trades of the running events, each as often as its event allows.
#include "content/rows/possessions/scene_card_rows.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/summons/summon_lists.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

constexpr auto Trades = EEVENT::EVENT_ID_5003;

Ref<BREventInfo> RunningTrade(std::int32_t tradeID)
{
    return Require(FindFirst(BMEvent::TryGetEventTime(Trades),
                             [tradeID](const BREventInfo& event) { return BMEvent::ArgumentToInt(event.Arg1) == tradeID; }));
}

// The player's record of a trade, which counts anew with each run of its event.
Ref<BRSceneCardManufactureEvent> RecordOf(std::int32_t tradeID, const BREventInfo& event)
{
    const std::int32_t season = SeasonAt(SeasonType::Daily, event.tmStart)->iSeasonValue;
    const auto record = BMUserInfo::GetSceneCardManufactureEvent(tradeID);
    return record && record->SeasonCount == season
               ? record
               : Ref<BRSceneCardManufactureEvent>::Of({.EventCreateID = tradeID, .BuyCount = 0, .SeasonCount = season});
}

} // namespace

HANDLER(SceneCardManufactureEvent, std::int32_t tradeID)
{
    const auto event = RunningTrade(tradeID);
    const auto trade = Require(BMContents::GetSceneCardEventInfo(tradeID));
    const auto record = RecordOf(tradeID, *event);
    Require(record->BuyCount < BMEvent::ArgumentToInt(event->Arg2), BMError::EventSceneCardMaximunTrade);

    Pay(trade->cost);
    Grant(*trade->result);
    ++record->BuyCount;
    BMUserInfo::AddSceneCardManufactureEvent(record);
    Reply(record, Changes());
}

} // namespace Server
