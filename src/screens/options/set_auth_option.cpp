/*
 * Handles the account tab of the options: linking a platform account, logging out, withdrawing,
 * and opening help pages and coupons. Each account action starts from a press that counts only
 * while login is false, then goes through a question to the player. Linking signs in on the
 * platform and then asks the server, and the flag stays set until a reply or failure clears it. A
 * successful link redraws the buttons and the account's name.
 */
#include "account/auth.h"
#include "account/firebase_message.h"
#include "account/platform_accounts.h"
#include "account/server_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/user_rank.h"
#include "data/rules/events/event_list.h"
#include "engine/draw/text/markup.h"
#include "engine/platform/links.h"
#include "framework/actions/log_out.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/devices.h"
#include "net/protocol/game/devices.h"
#include "net/session/br_net_game_server.h"
#include "screens/options/support_mail.h"

namespace {

constexpr std::int32_t LinkFacebookText = 2455;
constexpr std::int32_t LogOutTitleText = 2456;
constexpr std::int32_t LinkGoogleText = 5397;
constexpr std::int32_t LinkAppleText = 7708;
constexpr std::int32_t WithdrawText = 8945;
constexpr std::int32_t LogOutText = 32445;
constexpr std::int32_t LinkText = 32447;

constexpr std::int32_t AppleText = 3220;
constexpr std::int32_t GoogleText = 3222;
constexpr std::int32_t GuestText = 3225;
constexpr std::int32_t FacebookText = 3226;
constexpr std::int32_t SignInWithAppleText = 27892;

std::int32_t NameOf(AuthType type)
{
    switch (type) {
    case AuthType::GoogleAuth: return GoogleText;
    case AuthType::AppleAuth: return AppleText;
    case AuthType::FacebookAuth: return FacebookText;
    case AuthType::SignInWithAppleAuth: return SignInWithAppleText;
    // Any type without a case of its own is shown as a guest.
    default: return GuestText;
    }
}

void SendWithdrawal()
{
    // Identifier and type are both read here, when the player has agreed, so they describe the
    // account in use at that moment.
    const std::string id = BMAuth::GetID();
    switch (BMAuth::GetAuthType()) {
    case AuthType::GoogleAuth: GameServer::WithdrawGoogleDeviceReq(id); break;
    case AuthType::AppleAuth: GameServer::WithdrawAppleDeviceReq(id); break;
    case AuthType::FacebookAuth: GameServer::WithdrawFacebookDeviceReq(id); break;
    case AuthType::SignInWithAppleAuth: GameServer::WithdrawSignInWithAppleDeviceReq(id); break;
    // Covers the guest and any type not listed, and the server is told GuestAuth for all of them.
    default: GameServer::WithdrawUserDeviceReq(id, ToInt(AuthType::GuestAuth));
    }
}

void LogOut()
{
    // Signs out first, so the sign-in scene loaded below finds no account in use. The popup is
    // closed before the scene changes.
    BMAuth::LogOut();
    BMPopupBox::ClosePopupBox("PopupboxOption"_popup);
    BMScene::LoadScene(SceneType::EAuth);
}

} // namespace

// The options' tab for the account: links, logout and withdrawal, and the ways to help and coupons. The session handles the
// replies; after a withdrawal it opens the sign-in scene.
class SetAuthOption : public Component {
public:
    Link<Button> btnGoogleConnect, btnFacebookConnect, btnLogout, btnWithdrawal;
    Link<Button> btnCoupon, btnNotice, btnHelp, btnTerm, btnMail;
    Link<BCTMPro> authType, accountID, version;
    // Not on offer in this build.
    Link<Button> btnAppleConnect, btnSignInWIthAppleConnect, btnAchievements;
    Link<SceneObject> objGoogleConnected;
    FIELDS_OF(Component, btnGoogleConnect, btnFacebookConnect, btnLogout, btnWithdrawal, btnCoupon, btnNotice, btnHelp, btnTerm,
              btnMail, authType, accountID, version, btnAppleConnect, btnSignInWIthAppleConnect, btnAchievements,
              objGoogleConnected)

protected:
    void Start() override
    {
        WireAccount();
        WireHelp();
        UpdateUI();

        const BRNetGameServer& session = BRNetGameServer::Instance();
        GameServer::OnAddUserDeviceAck().Subscribe(this, [this] { UpdateUI(); });
        // The replies carry different values, so they are turned into plain signals before
        // merging. Any of them ends the wait: a link, a withdrawal, a failed request or a declined
        // switch. Without the last two, a failure would leave the account buttons dead, as
        // FreePresses drops presses while login is true.
        GameServer::OnAddUserDeviceAck()
            .Merge(GameServer::OnWithdrawUserDeviceAck())
            .AsSignal()
            .Merge(session.OnRequestFailed().AsSignal())
            .Merge(GameServer::OnAccountSwitchDeclined())
            .Subscribe(this, [this] { login = false; });
    }

private:
    void WireAccount()
    {
        WireLink(btnGoogleConnect, AuthType::GoogleAuth, LinkGoogleText);
        WireLink(btnAppleConnect, AuthType::AppleAuth, LinkAppleText);
        WireLink(btnSignInWIthAppleConnect, AuthType::SignInWithAppleAuth, LinkAppleText);
        WireLink(btnFacebookConnect, AuthType::FacebookAuth, LinkFacebookText);
        // Logging out doesn't set login, since it awaits no reply here.
        FreePresses(btnLogout).Subscribe(this, [this] { Ask(LogOutTitleText, LogOutText, LogOut); });
        FreePresses(btnWithdrawal).Subscribe(this, [this] { AskToWithdraw(); });
    }

    void WireHelp()
    {
        btnAchievements->OnPress().Subscribe(this, BMAuth::ShowAchievementUI);
        btnCoupon->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxCupon"_popup); });
        btnNotice->OnPress().Subscribe(this, [] { Links::Open(BMServerInfo::GetServerNoticePageInfo()); });
        btnHelp->OnPress().Subscribe(this, [] { Links::Open(BMServerInfo::GetServerGuidePageInfo()); });
        btnTerm->OnPress().Subscribe(this, [] { Links::Open(BMServerInfo::GetServerTermPageInfo()); });
        btnMail->OnPress().Subscribe(this, OpenSupportMail);
    }

    void UpdateUI()
    {
        for (const auto& button : {btnAchievements, btnAppleConnect, btnSignInWIthAppleConnect})
            button->Object()->Show(false);
        objGoogleConnected->Show(false);

        const bool isGuest = BMAuth::GetAuthType() == AuthType::GuestAuth;
        // A guest sees both link buttons. Otherwise a button goes once its platform is logged in:
        // a player on Google who hasn't logged in to Facebook sees only the Facebook one.
        btnGoogleConnect->Object()->Show(isGuest || !BMAuth::CheckAuthLogin(AuthType::GoogleAuth));
        btnFacebookConnect->Object()->Show(isGuest || !BMAuth::CheckAuthLogin(AuthType::FacebookAuth));
        btnLogout->Object()->Show(BMAuth::IsSign());

        authType->SetStringID(NameOf(BMAuth::GetAuthType()));
        accountID->SetText(BMUserInfo::State().AccountID);
        version->SetText(Settings::Current().version);
    }

    Stream<> FreePresses(Link<Button> button)
    {
        // The flag is read at each press and not when the button is wired, so the buttons come
        // back to life as soon as it is cleared.
        return button->OnPress().Where([this] { return !login; });
    }

    void Ask(std::int32_t title, std::int32_t text, std::function<void()> onYes)
    {
        // The question is open already when its title is set through the returned argument.
        BMPopupBox::ShowQuestion(BMString::GetString(text), this, std::move(onYes))->strTitle = BMString::GetString(title);
    }

    void WireLink(Link<Button> button, AuthType type, std::int32_t title)
    {
        // Type and title are copied, as the press comes long after WireLink has returned.
        FreePresses(button).Subscribe(this, [this, type, title] {
            Ask(title, LinkText, [this, type] {
                // Checked after the yes, so it goes by the account in use then. Agreeing to link
                // the type already in use does nothing.
                if (type != BMAuth::GetAuthType())
                    RunWith(this, LinkAccount(type));
            });
        });
    }

    // The account is stored only once the server has linked it.
    Sequence LinkAccount(AuthType type)
    {
        // Set before the first wait, so a second press during the platform's sign-in can't start
        // another link or a withdrawal.
        login = true;
        // So that the player may pick another of his accounts there.
        if (type == AuthType::GoogleAuth)
            BMAuth::AuthSignOut(type, /*clear=*/false);

        const SignInResult result = co_await BMAuth::SignIn(type);
        if (!result.ok) {
            // Nothing has been sent to the server yet, so no reply would clear the flag. It has to
            // be done here.
            login = false;
            // A failed Facebook sign-in ends without a message, the others show the platform's
            // text.
            if (type != AuthType::FacebookAuth)
                BMPopupBox::ShowMessage(result.message);
            co_return;
        }
        // Read after the sign-in, so it belongs to the account that the player has just picked.
        const std::string id = BMAuth::GetPlatformID(type);
        // Both conditions must hold for this extra step, which shows the identifier and holds the
        // request back until the player confirms.
        if (!BMFirebaseMessage::IsReal() && BMEvent::CheckEvent(EventKind::TestTools))
            co_await Next(BMPopupBox::ShowMessage(id)->subjectConfirm);
        // login stays true past the end of this sequence. The subscriptions in Start clear it when
        // the answer or a failure arrives.
        GameServer::CheckUserDeviceReq(id, ToInt(type));
    }

    void AskToWithdraw()
    {
        const std::string text =
            BMString::GetString(WithdrawText, BMUserInfo::GetUserRank(), Markup::Escape(BMUserInfo::State().NickName));
        const auto question = BMPopupBox::ShowQuestion(text, this, [this] {
            // Set only on a yes, so declining leaves the buttons usable. It comes before the
            // request, so that the reply finds it set and clears it.
            login = true;
            SendWithdrawal();
        });
        question->strTitle = BMString::GetString("options.withdraw"_text);
        question->isYesALoss = true;
    }

    bool login = false; // a link or a withdrawal is under way
};
COMPONENT(SetAuthOption)
