/*
 * Signs the player in with the platform that belongs to an account type and turns each platform's
 * own answer into a SignInResult. The game service and Facebook are asked first whether somebody
 * is signed in already, and only otherwise for a login. Sign in with Apple runs as a sequence
 * instead, since it may need two answers in a row: the state of the remembered user, then a new
 * login. That user's id is the one thing stored here, in the preferences.
 */
#include "account/platform_accounts.h"

#include "account/auth.h"
#include "account/firebase_message.h"
#include "engine/core/log.h"
#include "engine/core/preferences.h"
#include "engine/flow/sequence.h"
#include "engine/platform/services/sign_in.h"

namespace BMAuth {

namespace {

constexpr std::string_view AppleUserKey = "SIGN_IN_WITH_APPLE_USER_ID";

Load<SignInResult> AlreadySignedIn()
{
    return Load<SignInResult>::Of({.ok = true});
}

Load<SignInResult> ResultOf(const Load<ServiceAnswer>& signIn)
{
    // Both the lambda's copy and the returned one stand for the same load, so what is delivered to
    // the first reaches whoever waits on the second.
    const Load<SignInResult> result;
    signIn.Subscribe(&Owner::Program(),
                     [result](const ServiceAnswer& answer) { result.Deliver({answer.Succeeded(), answer.reason}); });
    return result;
}

Load<SignInResult> GoogleAndIOSPlayServiceSign()
{
    return GameService::IsSignedIn() ? AlreadySignedIn() : ResultOf(GameService::SignIn());
}

Load<SignInResult> FacebookSign()
{
    return Facebook::IsLoggedIn() ? AlreadySignedIn() : ResultOf(Facebook::LogIn({"public_profile", "email"}));
}

std::string ToLog(const SignInWithApple::Error& error)
{
    return fmt::format("Code {}\nDomain {}\nDescription {}\nRecovery Suggestion {}\nFailure Reason {}\n", error.code,
                       error.domain, error.description, error.recoverySuggestion, error.failureReason);
}

SignInResult AppleFailure(const SignInWithApple::Error& error)
{
    return {false, "Sign in with Apple failed " + ToLog(error)};
}

Sequence LoginWithAppleID(Load<SignInResult> result)
{
    const auto login = co_await SignInWithApple::LogIn();
    if (login.error) {
        Log::Info("login with apple id fail \n{}", ToLog(*login.error));
        result.Deliver(AppleFailure(*login.error));
        co_return;
    }
    // Stored before the result goes out, so that a receiver who asks GetPlatformID at once gets
    // the new id.
    SetSignInWithAppleUserID(login.value);
    Log::Info("login with apple id success");
    result.Deliver({.ok = true});
}

// A user who is no longer authorised logs in anew.
Sequence SignInWithAppleLoginSign(Load<SignInResult> result)
{
    // Three ways lead on from a remembered id: an error in the check ends the attempt with that
    // error, Authorized succeeds without asking the player, and any other state falls through to a
    // fresh login, as does an empty id.
    if (!signInWithAppleUserID().empty()) {
        const auto credential = co_await SignInWithApple::GetCredentialState(signInWithAppleUserID());
        if (credential.error) {
            result.Deliver(AppleFailure(*credential.error));
            co_return;
        }
        Log::Info("sign in with apple credential state {}", ToInt(credential.value));
        if (credential.value == SignInWithApple::CredentialState::Authorized) {
            result.Deliver({.ok = true});
            co_return;
        }
    }
    co_await LoginWithAppleID(result);
}

} // namespace

void GooglePlayServiceInitialize()
{
    GameService::Start(/*debugLog=*/!BMFirebaseMessage::IsReal());
}

Load<SignInResult> SignIn(AuthType type)
{
    switch (type) {
    case AuthType::GoogleAuth:
    case AuthType::AppleAuth: return GoogleAndIOSPlayServiceSign();
    case AuthType::FacebookAuth: return FacebookSign();
    case AuthType::SignInWithAppleAuth: {
        const Load<SignInResult> result;
        // The caller holds the load while the sequence may still be waiting for the player. Each
        // path through the sequence has to deliver exactly one result, or the caller would wait
        // for ever.
        RunAlways(SignInWithAppleLoginSign(result));
        return result;
    }
    default: return AlreadySignedIn();
    }
}

Load<SignInResult> SignUserInit()
{
    // The check has to come first: SignIn answers ok for each type that it has no case for, so it
    // can't report by itself that there is no account.
    return CheckAuthLogin(GetAuthType()) ? SignIn(GetAuthType()) : Load<SignInResult>::Of({false, "currentAuth == null"});
}

std::string GetPlatformID(AuthType platform)
{
    if (platform == AuthType::FacebookAuth)
        return Facebook::UserId();
    if (platform == AuthType::SignInWithAppleAuth)
        return signInWithAppleUserID();
    // The game service's id "0" is taken to mean that nobody is signed in, and becomes the empty
    // string that callers test for.
    return GameService::UserId() == "0" ? "" : GameService::UserId();
}

std::string signInWithAppleUserID()
{
    return Preferences::Get(AppleUserKey);
}

void SetSignInWithAppleUserID(std::string_view userID)
{
    Preferences::Set(AppleUserKey, userID);
}

void ShowAchievementUI()
{
    if (GameService::IsSignedIn())
        GameService::ShowAchievements();
}

} // namespace BMAuth
