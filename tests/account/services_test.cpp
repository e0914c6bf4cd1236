#include "account/adjust.h"
#include "account/auth.h"
#include "account/firebase_message.h"
#include "data/player/player_state.h"
#include "engine/core/device_clock.h"
#include "engine/platform/services/stand_in.h"
#include "framework/actions/admob.h"
#include "support/trace.h"
#include "support/world_test.h"

using testing::ElementsAre, testing::UnorderedElementsAre;

namespace {

class Services : public WorldTest {
protected:
    void Listen(Service service)
    {
        // Calls made before this are not recorded. Services listened to in one test share a single
        // list.
        StandIn::For(service).onCall.Subscribe(&lifetime, [this](const std::string& call) { calls.push_back(call); });
    }

    std::vector<std::string> TakeCalls()
    {
        // Some calls are made frames after the action that causes them.
        Frames(3);
        return std::exchange(calls, {});
    }

    std::vector<std::string> calls;
};

} // namespace

TEST_F(Services, AReminderIsPostedOnlyForAnHourThatTheOptionsAllow)
{
    BMFirebaseMessage::Start();
    Listen(Service::Push);
    // Without the evening option the hours from 5:00 to 18:59 are open: 18:59 and 5:00 post, 19:00
    // and 4:59 do not. With it 23:00 posts too. Switching summons off stops the reminder even at
    // noon.
    const struct {
        int hour, minute;
        bool evening, summons, isPosted;
    } cases[] = {{18, 59, false, true, true}, {19, 0, false, true, false}, {4, 59, false, true, false},
                 {5, 0, false, true, true},   {23, 0, true, true, true},   {12, 0, true, false, false}};
    for (const auto& each : cases) {
        DeviceClock::Set(DateTime(2026, 6, 10, each.hour, each.minute));
        BMAuth::Unsaved().FirebaseMessageEvening = each.evening;
        BMAuth::Unsaved().FirebaseMessageGachaOn = each.summons;
        BMFirebaseMessage::ReceivingGachaNotifications();
        EXPECT_EQ(TakeCalls().size(), each.isPosted ? 1u : 0u) << each.hour << ":" << each.minute;
    }
}

TEST_F(Services, EachStartTellsThemWhichMessagesThePlayerWants)
{
    BMAuth::SetFirebaseMessageEvening(false, true);
    BMAuth::SetFirebaseMessageGacha(true, true);
    BMAdjust::StartAdjust();
    BMFirebaseMessage::Start();
    // Lets the first start finish before anyone listens, so that its calls do not mix with those
    // of the second.
    TakeCalls();
    Listen(Service::Push);
    Listen(Service::Analytics);
    BMFirebaseMessage::Start();
    BMAuth::LoadData();
    // The tags mirror the options set at the top: evening off deletes its tag, summons on sets
    // Gacha. The order of the calls is left open.
    EXPECT_THAT(TakeCalls(),
                UnorderedElementsAre("push token desktop-token", "subscribe", "delete tag evening", "tag Gacha = true"));
}

TEST_F(Services, EventsTakeTheEditionsTokenAndTheAccountOnlyAfterTheHub)
{
    BMAdjust::StartAdjust();
    Listen(Service::Analytics);
    BMUserInfo::State().AccountID = 7;
    BMAdjust::TrackEvent(AdjustEventType::AdjustEvent21);
    // No call is expected for this number, so four requests give three events.
    BMAdjust::TrackEvent(static_cast<AdjustEventType>(4));

    // The first event went out before this and carries no account, though AccountID was set. The
    // new identifier turns the tokens from "kr-" to "gl-".
    BMUserInfo::State().checkLogin = true;
    Settings::Current().identifier = "com.bromworks.avglobal";
    BMAdjust::FirstRevenue();
    BMAdjust::Revenue("EUR", 2, "order");
    EXPECT_THAT(TakeCalls(),
                ElementsAre("event kr-terms", "event gl-first-revenue", "event gl-revenue, AccountID = 7, 2 EUR by order"));
}

TEST_F(Services, AVideoEarnsItsRewardOnlyWhenWatchedAndAlwaysCloses)
{
    constexpr auto slot = AdvertisingType::AdvertisingType_Gacha;
    // Before Start nothing is valid and showing a video is refused.
    EXPECT_FALSE(BMAdmob::IsValid() || BMAdmob::ShowAD(slot));
    BMAdmob::Start();

    Trace trace;
    const auto note = [&](const Stream<bool>& stream, std::string name) {
        stream.Subscribe(&lifetime, [&trace, name](bool yes) { trace(yes ? name : "not-" + name); });
    };
    note(BMAdmob::OnLoadAsObservableAdvertise(slot), "loaded");
    note(BMAdmob::OnCompleteAsObservableAdvertise(slot), "earned");
    note(BMAdmob::OnVideoClosedAsObservableAdvertise(slot), "closed");

    // The rows share one slot and build on each other, so their order matters: the last one shows
    // that a refused load is still remembered when the service would succeed again.
    const struct {
        ServiceOutcome outcome;
        const char* told;
        bool isAcceptable;
    } cases[] = {
        {ServiceOutcome::Closed, "loaded closed", false},
        {ServiceOutcome::Success, "loaded earned closed", true},
        {ServiceOutcome::Refusal, "not-loaded not-earned closed", true},
        {ServiceOutcome::Success, "not-loaded not-loaded not-earned closed", true}, // a failure is final
    };
    for (const auto& each : cases) {
        StandIn::For(Service::RewardedAds).outcome = each.outcome;
        BMAdmob::LoadAD(slot);
        // A second request while the first is pending adds no report, hence the single "loaded".
        // After the refusal each request is answered with "not-loaded", hence two in the last row.
        BMAdmob::LoadAD(slot);
        Frames(2);
        BMAdmob::ShowAD(slot);
        Frames(2);
        EXPECT_EQ(trace.Take(), each.told);
        // A video closed early forfeits the reward, but one that could not be loaded does not.
        EXPECT_EQ(BMAdmob::IsRewardAcceptable(slot), each.isAcceptable) << each.told;
    }
    EXPECT_EQ(BMAdmob::LastLoadError(slot), "not available");
    // A slot that was not used stays unaffected by what happened to the other.
    EXPECT_FALSE(BMAdmob::IsRewardAcceptable(AdvertisingType::AdvertisingType_PostReward));
}
