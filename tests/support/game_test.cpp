/*
 * Plays the client against sample servers that a test can steer. Calls to the servers pass through
 * a gate that notes their names and may answer with a planned refusal; the code of a failed
 * request comes back through the session's stream and is kept until it is taken. Scene changes and
 * presses end in Settle, so a test can look at the result at once. Work done in the account goes
 * past the client, which catches up through Refresh or a new sign-in.
 */
#include "support/game_test.h"

#include "account/auth.h"
#include "data/player/possessions/resources.h"
#include "engine/core/device_clock.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/purchasing.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/calendar.h"

namespace {

constexpr double PressPause = 0.32;
constexpr double LongestSceneChange = 20;

} // namespace

GameTest::GameTest(std::optional<PlayerKind> kind)
{
    // The gate is set before the first sign-in, so that no call escapes it. A refusal serves once:
    // its code is read first, then Remove takes it out and tells whether there was one. After
    // RefuseNext("UnitLevelUpReq") the first such call is refused, and the second goes through.
    servers.gate = [this](const Server::CallInfo& call) -> std::optional<std::int32_t> {
        requests.emplace_back(call.name);
        const std::int32_t code = refusals.Get(call.name);
        return refusals.Remove(call.name) ? std::optional(code) : std::nullopt;
    };
    StartServices();
    if (kind)
        SignIn(*kind);
}

void GameTest::StartServices()
{
    BMPurchasing::InitObject();
    BMPurchasing::LoadPurchase();
    // A failure that carries no code leaves the last code as it was.
    Session().OnRequestFailed().Subscribe(
        &listening, [this](const FailedRequest& failed) { lastRefusal = failed.error.value_or(lastRefusal); });
}

void GameTest::Go(SceneType scene)
{
    BMScene::LoadScene(scene);
    Settle();
}

void GameTest::Go(Ref<SceneArg> shown)
{
    BMScene::LoadScene(std::move(shown));
    Settle();
}

void GameTest::Press(std::string_view name)
{
    EXPECT_TRUE(SimulatedInput::TapNamed(name)) << name << " is absent, hidden or covered";
    Settle();
}

void GameTest::PressBack()
{
    SimulatedInput::PressKey(Key::Escape);
    Settle();
}

void GameTest::Settle()
{
    const Micros limit = Clock::RealTime() + ToMicros(LongestSceneChange);
    bool wasChanging = false;
    do {
        servers.AwaitReplies();
        // Read before the pause and again after it: a change that starts or ends in between brings
        // another round, with its own wait for replies.
        wasChanging = BMScene::isMoveScene();
        Pass(PressPause);
        ASSERT_LT(Clock::RealTime(), limit) << "the change of scene does not end";
    } while (wasChanging || BMScene::isMoveScene());
}

Link<SceneObject> GameTest::Named(std::string_view name)
{
    return Scene::Root().FindBelow(name);
}

bool GameTest::IsOpen(EPopupboxType popup)
{
    return BMPopupBox::CheckContainPopupbox(popup);
}

void GameTest::CloseRewards()
{
    Pass(2);
    BMPopupBox::CloseAllPopupBox();
    Settle();
}

std::int64_t GameTest::Held(ResourceType type, std::int32_t id)
{
    return BMUserInfo::GetResourceValue(type, id);
}

void GameTest::OnServer(const std::function<void()>& work)
{
    // The account is read while the lambda is made, before the work is handed to the servers.
    servers.Run([&, accountID = BMUserInfo::State().AccountID] { Server::As(accountID, work); });
}

void GameTest::Arrange(const std::function<void()>& work)
{
    OnServer(work);
    SignIn(playerKind);
}

void GameTest::Refresh()
{
    Session().CheckServerInfoReq();
    servers.AwaitReplies();
}

void GameTest::Advance(TimeSpan span)
{
    servers.Run([span] { Server::Advance(span); });
    Refresh();
}

void GameTest::RefuseNext(const std::string& request, std::int32_t code)
{
    refusals.Set(request, code);
}

std::vector<std::string> GameTest::TakeRequests()
{
    return std::exchange(requests, {});
}

std::int32_t GameTest::TakeRefusal()
{
    return std::exchange(lastRefusal, 0);
}

void GameTest::SignIn(PlayerKind kind)
{
    playerKind = kind;
    BMAuth::Unsaved().skipScenario = 1; // as a player who has chosen to skip the stories
    servers.SignIn(kind);
    TakeRequests();
    TakeRefusal();
}

void GameTest::RestartBoth()
{
    const DateTime now = DeviceClock::Now();
    servers.Stop();
    // The old subscription ends here because StartServices makes a new one; the device's time is
    // carried across the relaunch by hand.
    listening.EndAll();
    Relaunch();
    DeviceClock::Set(now);
    BMAuth::LoadData();
    servers.Start();
    StartServices();
    SignIn(playerKind);
}

void GameTest::ExpectStoreMatchesAccount(std::source_location place)
{
    servers.AwaitReplies();
    if (const auto lines = servers.StoreDifferences(); !lines.empty())
        ADD_FAILURE_AT(place.file_name(), static_cast<int>(place.line()))
            << fmt::format("the client's store and the server's account differ, in this order:\n{}", fmt::join(lines, "\n"));
}
