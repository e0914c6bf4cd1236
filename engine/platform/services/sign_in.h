#pragma once

#include "engine/flow/load.h"
#include "engine/platform/services/service_answer.h"

#include <string>
#include <vector>

// Who the player is, by the word of a platform. A guest needs no service: the game makes that id with NewGuid.

// The platform's own account for games, with its achievements.
namespace GameService {

void Start(bool debugLog);
Load<ServiceAnswer> SignIn();
void SignOut();
bool IsSignedIn();
// "0" while nobody is signed in.
std::string UserId();
// Answers when the platform's screen has been closed; refused while nobody is signed in.
Load<ServiceAnswer> ShowAchievements();

} // namespace GameService

namespace Facebook {

Load<ServiceAnswer> Initialize();
bool IsInitialized();
// Tells the service that the game has been launched.
void ActivateApp();
// The link that led to the installation; empty without one.
Load<std::string> FetchDeferredAppLink();

Load<ServiceAnswer> LogIn(std::vector<std::string> readPermissions);
void LogOut();
bool IsLoggedIn();
// Empty while nobody is logged in.
std::string UserId();

} // namespace Facebook

// Needs no start, and remembers nobody: the game keeps the user's id.
namespace SignInWithApple {

enum class CredentialState { Revoked = 0, Authorized = 1, NotFound = 2, Transferred = 3 };

struct Error {
    int code = 0;
    std::string domain, description, recoverySuggestion, failureReason;
};

template<class T> struct Answer {
    T value{};
    std::optional<Error> error; // also when the player closes the dialog
};

// Asks for the full name and the e-mail address, and gives the user's id.
Load<Answer<std::string>> LogIn();
Load<Answer<CredentialState>> GetCredentialState(std::string userId);

} // namespace SignInWithApple
