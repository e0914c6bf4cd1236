#include "engine/core/managed.h"
#include "engine/platform/services/sign_in.h"
#include "engine/platform/services/stand_in.h"

namespace {

constexpr int AppleCancelled = 1001;
constexpr int AppleFailed = 1004;

struct State {
    bool isInGameService = false;
    bool isFacebookInitialized = false;
    bool isInFacebook = false;
};
Managed<State> state;

StandIn& Games()
{
    return StandIn::For(Service::GameService);
}
StandIn& Social()
{
    return StandIn::For(Service::Facebook);
}
StandIn& Apple()
{
    return StandIn::For(Service::SignInWithApple);
}

Load<ServiceAnswer> SignInTo(StandIn& service, bool& isSignedIn)
{
    return service.AnswerLater([&service, &isSignedIn] {
        const ServiceAnswer answer = service.DialogAnswer();
        // A refused or closed attempt also clears the flag, even if an earlier one had succeeded.
        isSignedIn = answer.Succeeded();
        return answer;
    });
}

template<class T> SignInWithApple::Answer<T> AppleAnswer(const ServiceAnswer& answer, T value)
{
    if (answer.Succeeded())
        return {std::move(value)};
    // A dialog closed by the player gives 1001 with the reason "closed by the player"; a refusal
    // gives 1004 with "not available". The value then stays at its default.
    const int code = answer.outcome == ServiceOutcome::Closed ? AppleCancelled : AppleFailed;
    return {.error = SignInWithApple::Error{.code = code, .domain = "desktop", .description = answer.reason}};
}

} // namespace

void GameService::Start(bool)
{
    Games().Start();
}
Load<ServiceAnswer> GameService::SignIn()
{
    return SignInTo(Games(), state->isInGameService);
}
void GameService::SignOut()
{
    state->isInGameService = false;
}
bool GameService::IsSignedIn()
{
    return state->isInGameService;
}
std::string GameService::UserId()
{
    return IsSignedIn() ? Games().UserId() : "0";
}

Load<ServiceAnswer> GameService::ShowAchievements()
{
    // Whether somebody is signed in is checked when the answer is made, so a sign-in that
    // completes in the meantime counts.
    return Games().AnswerLater(
        [] { return IsSignedIn() ? Games().DialogAnswer() : ServiceAnswer{ServiceOutcome::Refusal, "not signed in"}; });
}

Load<ServiceAnswer> Facebook::Initialize()
{
    // The flag is set inside the start callback, so it is already right when the answer is
    // delivered.
    return Social().Start([](const ServiceAnswer& answer) { state->isFacebookInitialized = answer.Succeeded(); });
}

bool Facebook::IsInitialized()
{
    return state->isFacebookInitialized;
}
void Facebook::ActivateApp()
{
    Social().Note("activate");
}

Load<std::string> Facebook::FetchDeferredAppLink()
{
    return Social().AnswerLater([] { return std::string(); });
}

Load<ServiceAnswer> Facebook::LogIn(std::vector<std::string>)
{
    return SignInTo(Social(), state->isInFacebook);
}
void Facebook::LogOut()
{
    state->isInFacebook = false;
}
bool Facebook::IsLoggedIn()
{
    return state->isInFacebook;
}
std::string Facebook::UserId()
{
    return IsLoggedIn() ? Social().UserId() : "";
}

Load<SignInWithApple::Answer<std::string>> SignInWithApple::LogIn()
{
    return Apple().AnswerLater([] { return AppleAnswer(Apple().DialogAnswer(), Apple().UserId()); });
}

Load<SignInWithApple::Answer<SignInWithApple::CredentialState>> SignInWithApple::GetCredentialState(std::string userId)
{
    return Apple().AnswerLater([userId = std::move(userId)] {
        // Compares with the id that LogIn hands out, whether or not LogIn has been called. Any
        // other id is NotFound.
        return AppleAnswer(Apple().QuietAnswer(),
                           userId == Apple().UserId() ? CredentialState::Authorized : CredentialState::NotFound);
    });
}
