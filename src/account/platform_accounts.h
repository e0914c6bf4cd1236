#pragma once

#include "base/enums/auth_type.h"
#include "engine/flow/load.h"

struct SignInResult {
    bool ok = false;
    std::string message; // why not, in the platform's words
};

// Signing in with the platforms. The stored accounts are left as they are.
namespace BMAuth {

// Once, at the start.
void GooglePlayServiceInitialize();

// Asks the player only if the platform doesn't know him yet. A guest and a test account succeed at once.
Load<SignInResult> SignIn(AuthType type);
// The same for the current account.
Load<SignInResult> SignUserInit();
// Of whoever is signed in there; empty if nobody is.
std::string GetPlatformID(AuthType platform);

// That service remembers nobody, so its user is kept in the preferences.
std::string signInWithAppleUserID();
void SetSignInWithAppleUserID(std::string_view userID);

// Only while the player is signed in to the game service.
void ShowAchievementUI();
// No platform is told of achievements.
inline void ReportAchievement(std::string_view /*achievementID*/) {}

} // namespace BMAuth
