/*
 * Works on the stored accounts, of which Put keeps one row for each type: it overwrites the row
 * that is there or appends a new one. The current account is just a type that points to such a
 * row. Of these functions only SetAccountAck saves; after the others the caller has to.
 */
#include "account/auth.h"
#include "account/platform_accounts.h"
#include "base/records/account/br_account_info.h"
#include "engine/core/coding/cipher.h"
#include "engine/platform/services/sign_in.h"

namespace BMAuth {

namespace {

// Null if there is none. The pointer leads into the vector, so it must not be kept across an
// insertion or removal.
SaveAuth* Find(AuthType type)
{
    auto& rows = Unsaved().authInfo;
    const auto row = std::ranges::find(rows, type, &SaveAuth::authType);
    return row == rows.end() ? nullptr : &*row;
}

void Put(AuthType type, std::string uuid)
{
    if (SaveAuth* row = Find(type))
        row->uuid = std::move(uuid);
    else
        Unsaved().authInfo.push_back({type, std::move(uuid)});
}

} // namespace

AuthType GetAuthType()
{
    return State().currentAuthType;
}

bool IsSign()
{
    return GetAuthType() != AuthType::None;
}

bool CheckAuthLogin(AuthType type)
{
    return Find(type);
}

bool CheckCurrentAuthLogin(AuthType type)
{
    return GetAuthType() == type && CheckAuthLogin(type);
}

bool EmptyAuth()
{
    return State().authInfo.empty();
}

std::string GetID(AuthType type)
{
    // For these two the platform is asked, and the uuid in the stored row is not looked at.
    if (type == AuthType::FacebookAuth || type == AuthType::SignInWithAppleAuth)
        return GetPlatformID(type);
    const SaveAuth* row = Find(type);
    return row ? row->uuid : "";
}

std::string GetID()
{
    return GetID(GetAuthType());
}

void GuestLoginSign()
{
    // Also true for a row with an empty id, which Put then fills in place.
    if (GetID(AuthType::GuestAuth).empty())
        Put(AuthType::GuestAuth, NewGuid());
}

void SetTestID(std::string testID)
{
    // The test account is stored under None, so IsSign remains false with it.
    Put(AuthType::None, std::move(testID));
}

void InitializeAuth(AuthType platform)
{
    Put(platform, GetPlatformID(platform));
}

void SetAccountAck(const std::vector<Ref<BRAccountInfo>>& accounts)
{
    Unsaved().authInfo.clear();
    for (const auto& account : accounts) {
        const auto type = static_cast<AuthType>(account->AuthType);
        // Only a guest and a test account are known by their device id. Rows of platform accounts
        // get an empty one and merely record that the account exists.
        Put(type, type == AuthType::None || type == AuthType::GuestAuth ? account->DeviceID : "");
    }
    SaveData();
}

void SetCurrentAuth(AuthType type)
{
    if (CheckAuthLogin(type))
        Unsaved().currentAuthType = type;
}

void AuthSignOut(AuthType type, bool clear)
{
    if (type == AuthType::GoogleAuth && GameService::IsSignedIn())
        GameService::SignOut();
    else if (type == AuthType::FacebookAuth)
        Facebook::LogOut();
    else if (type == AuthType::SignInWithAppleAuth)
        SetSignInWithAppleUserID("");

    // Up to here only the platform has been signed out of; the stored rows and the current type
    // are as before.
    if (!clear)
        return;
    // A guest's row stays, so that GuestLoginSign finds the old id again instead of making a new
    // one.
    if (type != AuthType::GuestAuth)
        RemoveSignInfo(type);
    Unsaved().currentAuthType = AuthType::None;
}

void RemoveSignInfo(AuthType type)
{
    std::erase_if(Unsaved().authInfo, [type](const SaveAuth& row) { return row.authType == type; });
    Unsaved().currentAuthType = AuthType::None;
}

} // namespace BMAuth
