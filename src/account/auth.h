#pragma once

#include "base/enums/auth_type.h"
#include "base/enums/e_resolution_type.h"

#include <functional>
#include <string>

// The local options. Nations and languages are language codes of the device; -1 until they are chosen.
struct AuthState {
    std::int32_t selectNationID = -1;
    std::int32_t selectLanguage = -1;
    std::int32_t selectVoiceLanguage = -1;
    std::int32_t selectServerGroup = -1;
    std::int32_t FpsValue = 60;
    std::int32_t skipScenario = -1; // -1 not asked yet, 0 play the stories, 1 skip them
    std::int32_t lastDungeonID = -1;
    std::int32_t lastNextDungeonID = -1;
    bool bNewUser = false;
    bool FacebookInit = false;
    bool ExternalStorageUseQuestion = false;
};

// The player's saved accounts and local options.
namespace BMAuth {

AuthState& State();
void LoadData();
void SaveData();

bool CheckKoreanBuild();
bool CheckGlobalBuild();
// The Korean edition for a player of the English, or of the Japanese, nation.
bool CheckEnglishBuild();
bool CheckJapanBuild();

void SetResolutionType(EResolutionType type, bool save);
void SetFps(std::int32_t fps, bool save);
void Quit();

// The type of the current account; None without one.
AuthType GetAuthType();
void RemoveSignInfo(AuthType type);
void GooglePlayServiceInitialize();
// Sign the current account in with its platform again, and call back with the outcome.
void SignUserInit(std::function<void(bool ok, const std::string& text)> callback);
void FacebookSign(std::function<void(bool loggedIn)> callback);

// At logout: forgets that the player's age was verified.
void InitAuthInfo();
bool IsBlockedChatUser(std::int32_t accountID);
void ReportAchievement(std::string_view achievementID);

} // namespace BMAuth
