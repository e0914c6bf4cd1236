/*
 * Links the player's account to a way of signing in, or moves the player to another account. The
 * check of a device either notes in the session that a link is wanted or asks whether to switch,
 * and a yes runs SwitchAccount. A guest is signed out only when the reply to the withdrawal
 * arrives, others at once. A successful link makes its type the current one, and a refused link is
 * undone.
 */
#include "account/auth.h"
#include "base/records/account/br_user_info.h"
#include "content/texts/bm_string.h"
#include "data/player/user_rank.h"
#include "engine/draw/text/markup.h"
#include "framework/actions/log_out.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/devices.h"
#include "net/protocol/game/devices.h"
#include "net/protocol/game/devices_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

constexpr std::int32_t SwitchFromGuestText = 5412;
constexpr std::int32_t SwitchAccountText = 12192;

Sequence OpenSignIn()
{
    // The sign-out can come while a scene change is under way, so loading waits until that has
    // ended.
    co_await Until([] { return !BMScene::isMoveScene(); });
    BMScene::LoadScene(SceneType::EAuth);
}

// Nothing works without a current account, so this leads to the sign-in also when the options have been closed meanwhile.
void SignOut()
{
    BMAuth::LogOut();
    RunAlways(OpenSignIn());
}

// A guest's id is given up first, since nothing would lead to its account any more.
void SwitchAccount()
{
    if (BMAuth::GetAuthType() == AuthType::GuestAuth) {
        // This only asks for the withdrawal. The guest stays signed in until the reply to it calls
        // SignOut.
        Session().withdrawUserDeviceReq = true;
        return;
    }
    SignOut();
    // Nothing is withdrawn on this path, so those who wait for the result of a withdrawal get
    // their 0 from here.
    Publish(OnWithdrawUserDeviceAck, 0);
}

bool IsPlatform(AuthType type)
{
    using enum AuthType;
    return type == GoogleAuth || type == AppleAuth || type == FacebookAuth || type == SignInWithAppleAuth;
}

} // namespace

// A platform account that no player has is linked without a question.
REPLY(CheckUserDevice, std::string deviceID, std::int32_t authType, Ref<BRUserInfo> owner)
{
    // An AccountID of -1 means that no player has the account. The type is kept in the session
    // because the refusal of AddUserDevice reads it there.
    if (owner->AccountID == -1) {
        Session().deviceID = std::move(deviceID);
        Session().authType = authType;
        Session().addUserDeviceReq = true;
        return;
    }
    if (!Session().IsAskerHere())
        return;
    const bool isGuest = BMAuth::GetAuthType() == AuthType::GuestAuth;
    // The nickname is free text, so it is escaped; otherwise markup in it would take effect in the
    // question.
    const std::string text = BMString::GetString(isGuest ? SwitchFromGuestText : SwitchAccountText,
                                                 BMUserInfo::GetUserRank(owner->Exp), Markup::Escape(owner->NickName));
    const auto question = BMPopupBox::ShowQuestion(text, &Owner::Program(), SwitchAccount);
    question->isYesALoss = isGuest;
    question->subjectNo.Subscribe(&Owner::Program(), [] { Publish(OnAccountSwitchDeclined); });
}

CODE_ON(AddUserDevice, OnAddUserDeviceAck)
REPLY(AddUserDevice, std::string /*deviceID*/, std::int32_t authType, Changes changes)
{
    const auto type = static_cast<AuthType>(authType);
    if (IsPlatform(type))
        BMAuth::InitializeAuth(type);
    // A guest type becomes current without InitializeAuth. Any other number leaves the sign-in
    // data as it is, but the changes are still applied.
    if (IsPlatform(type) || type == AuthType::GuestAuth) {
        BMAuth::SetCurrentAuth(type);
        BMAuth::SaveData();
    }
    Apply(changes);
}

// The player stays with the account that he came with.
REFUSAL(AddUserDevice)
{
    const AuthType current = BMAuth::GetAuthType();
    // Only a platform type other than the current one is undone. If a guest is refused a Google
    // link, the Google sign-in is removed and the guest type is saved as current again. When both
    // types are the same, the sign-in must stay, since the player is using it.
    if (const auto refused = static_cast<AuthType>(Session().authType); IsPlatform(refused) && refused != current) {
        BMAuth::RemoveSignInfo(refused);
        BMAuth::SetCurrentAuth(current);
        BMAuth::SaveData();
    }
    ShowServerError(error);
}

CODE_ON(WithdrawUserDevice, OnWithdrawUserDeviceAck)
REPLY(WithdrawUserDevice, std::string /*deviceID*/, std::int32_t /*authType*/)
{
    SignOut();
}

CODE_ON(WithdrawGoogleDevice, OnWithdrawUserDeviceAck)
REPLY(WithdrawGoogleDevice, std::string /*deviceID*/)
{
    SignOut();
}

CODE_ON(WithdrawAppleDevice, OnWithdrawUserDeviceAck)
REPLY(WithdrawAppleDevice, std::string /*deviceID*/)
{
    SignOut();
}

CODE_ON(WithdrawFacebookDevice, OnWithdrawUserDeviceAck)
REPLY(WithdrawFacebookDevice, std::string /*deviceID*/)
{
    SignOut();
}

CODE_ON(WithdrawSignInWithAppleDevice, OnWithdrawUserDeviceAck)
REPLY(WithdrawSignInWithAppleDevice, std::string /*deviceID*/)
{
    SignOut();
}
