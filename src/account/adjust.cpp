/*
 * Turns milestones into the tokens of the running edition and hands them to the analytics service.
 * StartAdjust fills the table that every lookup by type reads, so before it such lookups find
 * nothing. Events pass through Send, most of them by way of SendWithAccount, which adds the
 * account's id if one is known.
 */
#include "account/adjust.h"

#include "account/auth.h"
#include "account/firebase_message.h"
#include "engine/core/json/json.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/platform/services/analytics.h"
#include "engine/scene/pack.h"

namespace BMAdjust {

namespace {

// This row of the table holds the token of the application itself; it goes to Analytics::Start and
// not into an event.
constexpr AdjustEventType ApplicationToken = AdjustEventType::AdjustEvent0;
constexpr AdjustEventType FirstRevenueEvent = AdjustEventType::AdjustEvent28;
constexpr AdjustEventType RevenueEvent = AdjustEventType::AdjustEvent29;

struct BromAdjustEventData {
    std::int32_t AdjustEventID = 0;
    std::string Korean;
    std::string Global;

    FIELDS(AdjustEventID, Korean, Global)
};

struct State {
    std::vector<BromAdjustEventData> adjustEventdata;
    std::function<std::optional<std::int32_t>()> accountSource;
};

Managed<State> state;

void Send(Analytics::Event event)
{
    // A failure is only logged, and the event is not sent again. The program owns the
    // subscription, so no screen has to outlive the answer.
    Analytics::Track(std::move(event)).Subscribe(&Owner::Program(), [](const ServiceAnswer& answer) {
        if (!answer.Succeeded())
            Log::Info("Event tracking failed! {}", answer.reason);
    });
}

void SendWithAccount(Analytics::Event event)
{
    // The source is asked at each event. No source and a source without an answer come to the
    // same: the event goes out without an AccountID.
    if (const auto accountID = state->accountSource ? state->accountSource() : std::nullopt)
        event.parameters.emplace_back("AccountID", std::to_string(*accountID));
    Send(std::move(event));
}

void DeferredDeeplinkCallback(const std::string& link)
{
    Log::Info("Deferred deeplink reported!");
    Log::Info("{}", link.empty() ? "Deeplink URL is null!" : "Deeplink URL: " + link);
}

} // namespace

void StartAdjust()
{
    // Must come before Analytics::Start, whose application token is looked up in this table. A
    // missing file counts as an empty list.
    Guard("the table of analytics events", [] {
        const auto table = Pack::Find(Pack::BuiltIn)->Read("bromadjust.json");
        state->adjustEventdata = FromJson<std::vector<BromAdjustEventData>>(table.value_or("[]"));
    });
    const EditionServices& edition = Settings::Current().Services();
    // Subscribed before the start, so that a link reported during it is heard.
    Analytics::OnDeferredLink().Subscribe(&Owner::Program(), DeferredDeeplinkCallback);
    Analytics::Start(
        {GetEventToken(ApplicationToken), BMFirebaseMessage::IsReal(), edition.adjustSecretId, edition.adjustSecret});
}

void SetAccountSource(std::function<std::optional<std::int32_t>()> source)
{
    state->accountSource = std::move(source);
}

std::string GetEventToken(AdjustEventType type)
{
    // Compares the number of the milestone with the ids of the rows; the first match wins.
    const auto row = std::ranges::find(state->adjustEventdata, ToInt(type), &BromAdjustEventData::AdjustEventID);
    if (row == state->adjustEventdata.end())
        return {};
    return BMAuth::CheckKoreanBuild() ? row->Korean : row->Global;
}

void TrackEvent(AdjustEventType type)
{
    // A milestone without a token ends here quietly. The moved string selects the other overload,
    // so this does not call itself.
    if (std::string token = GetEventToken(type); !token.empty())
        TrackEvent(std::move(token));
}

void TrackEvent(std::string eventToken)
{
    SendWithAccount({.token = std::move(eventToken)});
}

void FirstRevenue()
{
    // Goes straight to Send, so this event carries no AccountID, unlike the one from Revenue.
    Send({.token = GetEventToken(FirstRevenueEvent)});
}

void Revenue(std::string isoCurrencyCode, float localizedPrice, std::string transactionID)
{
    SendWithAccount({.token = GetEventToken(RevenueEvent),
                     .revenue = Analytics::Revenue{localizedPrice, std::move(isoCurrencyCode), std::move(transactionID)}});
}

void SetDeviceToken(std::string pushToken)
{
    Analytics::SetPushToken(std::move(pushToken));
}

} // namespace BMAdjust
