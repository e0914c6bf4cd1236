#pragma once

#include "account/save_auth_list.h"
#include "engine/core/ordered_map.h"
#include "engine/flow/stream.h"

struct BRAccountInfo;
struct BRServerGroupInfo;

// A server group, with the player's accounts in it.
struct CenterserverGroupInfo {
    Ref<BRServerGroupInfo> serverInfo;
    std::vector<Ref<BRAccountInfo>> accountInfo;
};

// What is saved, and what lasts for one run.
struct AuthState : SaveAuthList {
    OrderedMap<std::int32_t, std::vector<CenterserverGroupInfo>> serverGroupInfo; // by nation
    bool authLoad = false;
    bool FacebookInit = false;
};

// The player's saved accounts and local options. Signing in, the choice of a server group and the chat's block list have
// their own headers.
namespace BMAuth {

const AuthState& State();
// Changes and saves, without waiting for the disk.
void Change(const std::function<void(AuthState&)>& change);
// For what lasts for this run, or is saved by a later change.
AuthState& Unsaved();
// A file that can't be read is set aside; a guest's id is rescued from it if it still stands there.
void LoadData();
// For accounts, which must not be lost: the file is on the disk when this returns. False if it could not be written.
bool SaveData();
// For options: no frame waits for the disk.
void SaveOptions();
// Whether such a file may have held the only key to a guest's account.
bool MayHaveLostGuest();

bool CheckKoreanBuild();
bool CheckGlobalBuild();
// The Korean edition for a player of the English, or of the Japanese, nation.
bool CheckEnglishBuild();
bool CheckJapanBuild();
void Quit();

// Options. Each takes effect at once.
void SetLowMemory(bool on, bool save);
void SetFps(std::int32_t fps, bool save);
void SetCameraFixAction(bool on, bool save);
void SetFirebaseMessageAll(bool on, bool save);
void SetFirebaseMessageEvening(bool on, bool save);
void SetFirebaseMessageGacha(bool on, bool save);
void SetSkipScenario(std::int32_t skip, bool save);
void SetResolutionType(EResolutionType type, bool save);
void SetGuildRaidDifficultyType(GuildRaidDifficultyType type, bool save);
void SetChatUiOn(bool on, bool save);
void SetFlotingMenuOff(bool on, bool save);
void SetBackImangeOff(bool on, bool save);
EResolutionType GetResolutionType();
GuildRaidDifficultyType GetGuildRaidDifficultyType();
// At logout: forgets that the player's age was verified, and his place on the story map.
void InitAuthInfo();

// The low-memory mode has been set on.
Stream<> OnLowMemoryMode();
// The id of the text that tells the player which push messages he has just turned on.
Stream<std::int32_t> OnPushNotice();
// Whether the quick menu is hidden from now on.
Stream<bool> OnFlotingMenuHide();
Stream<> OnBackImageHide();

// The type of the current account; None without one, and for a test account.
AuthType GetAuthType();
bool IsSign();
// Whether an account of that type is stored, and whether it is the current one.
bool CheckAuthLogin(AuthType type);
bool CheckCurrentAuthLogin(AuthType type);
bool EmptyAuth();
// What the servers know the account by; empty without one. It is the whole credential, so it is never logged.
std::string GetID(AuthType type);
std::string GetID();

// Stores a guest with a new id, unless the device has one.
void GuestLoginSign();
void SetTestID(std::string testID);
// Stores the platform's account anew, with the id of whoever is signed in there.
void InitializeAuth(AuthType platform);
// Replaces all stored accounts by the server's, and saves.
void SetAccountAck(const std::vector<Ref<BRAccountInfo>>& accounts);
// Does nothing unless an account of that type is stored.
void SetCurrentAuth(AuthType type);
// Signs out of the platform. With `clear` no account is current afterwards, and all but a guest's is forgotten.
void AuthSignOut(AuthType type, bool clear);
// Forgets the account; none is current afterwards.
void RemoveSignInfo(AuthType type);

} // namespace BMAuth
