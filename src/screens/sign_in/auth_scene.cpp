/*
 * Finds out who the player is and hands over to InitCenterServer. Start resets the player's data,
 * wires the buttons and lets LoginAuth choose the way: without a sign-in the terms or the choices
 * show, a known guest goes straight on, and a platform's account signs in again first. Each way
 * that the player picks sets the current auth and saves before it connects. btnLogin bars a second
 * pick meanwhile, and ShowStep keeps the middle column to one step.
 */
#include "screens/sign_in/auth_scene.h"

#include "account/adjust.h"
#include "account/auth.h"
#include "account/device.h"
#include "account/firebase_message.h"
#include "account/platform_accounts.h"
#include "account/server_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/input_field.h"
#include "framework/actions/log_out.h"
#include "framework/actions/purchasing.h"
#include "framework/menu/floating_objects.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

COMPONENT(AuthScene)

namespace {

constexpr std::int32_t LogOutTitleText = 2456;
constexpr std::int32_t SignInFailedText = 5392;
constexpr std::int32_t PushIsOnText = 8412;
constexpr std::int32_t LogOutText = 32445;
constexpr std::int32_t NewGuestText = "signIn.newGuest"_text;
constexpr std::int32_t GuestNotSavedText = "signIn.guestNotSaved"_text;

constexpr std::int32_t PageMargin = 300;

void Show(std::initializer_list<Link<Component>> parts, bool on)
{
    for (const auto& part : parts)
        part->Object()->Show(on);
}

void OpenPage(std::string address)
{
    // Without an address no page opens.
    if (address.empty())
        return;
    const auto page = Ref<PBWebView>::Make();
    page->strUrl = std::move(address);
    page->left = page->right = PageMargin;
    BMPopupBox::ShowPopupBox(page);
}

} // namespace

void AuthScene::Created()
{
    ShowStep(Step::Nothing);
    ShowServerGroup(false);
    // ShowStep doesn't touch these, so they stay hidden through its steps. txtAcount returns in
    // OnLogin.
    Show({appleConnect, signInWithAppleConnect, testLogin, idInput, txtAcount}, false);
    txtGuestWarning->Show(false);
    versionText->SetText(Settings::Current().version);
    // Sessions from before this scene end here; ConnectGameServer later opens the game session
    // anew.
    BRNetGameServer::Instance().DisconnectBackground();
    BRNetMatchServer::Instance().Disconnect();
}

void AuthScene::Start()
{
    if (lowSpecWarningMessage)
        Show({lowSpecWarningMessage}, BMDevice::IsIOSDeviceLowSpecification());
    BMPopupBox::ClosePopupBox("PopupboxNetWait"_popup);
    SetBackPressKey();
    BMUserInfo::InitData();
    // Both wirings come before LoginAuth, which for a known guest starts connecting at once.
    WireSignIn();
    WireServers();
    BMFirebaseMessage::SetSubscribeTester(!BMFirebaseMessage::IsReal());
    BMPurchasing::ReportDamagedBackup();
    LoginAuth();
    FloatingObjects::Create();
}

// Each part belongs to one step, so every call also hides the parts of the others, and Nothing
// hides them all. Facebook also needs FacebookInit to be set at the time of the call; a later
// change shows only at the next ShowStep.
void AuthScene::ShowStep(Step step)
{
    Show({btnTermsofService, btnPrivacyPolicy, btnAgree}, step == Step::Terms);
    Show({googleConnect, guestLogin}, step == Step::Choices);
    Show({facebookConnect}, step == Step::Choices && BMAuth::State().FacebookInit);
    connecting->Show(step == Step::Connecting);
    Show({touchToStart}, step == Step::Ready);
    Show({btnReconnect}, step == Step::Stalled);
}

void AuthScene::ShowServerGroup(bool on)
{
    selectServer->Show(on);
    Show({btnLogOutServer, btnCommunity}, on);
}

void AuthScene::WireSignIn()
{
    btnTermsofService->OnPress().Subscribe(this, [] { OpenPage(BMServerInfo::GetServerTermPageInfo()); });
    btnPrivacyPolicy->OnPress().Subscribe(this, [] { OpenPage(BMServerInfo::GetServerPrivacyPageInfo()); });
    btnCommunity->OnPress().Subscribe(this, [] { OpenPage(BMServerInfo::GetServerNoticePageInfo()); });
    btnAgree->OnPress().Subscribe(this, [this] { AgreeToTerms(); });
    btnLogOutServer->OnPress().Subscribe(this, [this] { AskToLogOut(); });

    const auto onChoice = [this](Link<Button> button, std::function<void()> signIn) {
        // btnLogin is read at each press, so taps during a running sign-in are dropped. A failure,
        // a log-out or the arrival of the server groups clears it.
        AimedPresses(*button).Where([this] { return !btnLogin; }).Subscribe(this, std::move(signIn));
    };
    onChoice(guestLogin, [this] { ChooseGuest(); });
    onChoice(testLogin, [this] { LoginTestAccount(); });
    onChoice(googleConnect, [this] { ChoosePlatform(AuthType::GoogleAuth); });
    onChoice(facebookConnect, [this] { ChoosePlatform(AuthType::FacebookAuth); });
    onChoice(appleConnect, [this] { ChoosePlatform(AuthType::AppleAuth); });
    onChoice(signInWithAppleConnect, [this] { ChoosePlatform(AuthType::SignInWithAppleAuth); });
}

void AuthScene::LoginAuth()
{
    // btnLogin stays false on these automatic ways. OnGetServerGroup therefore doesn't take the
    // list that follows for the first one after a pick.
    if (!BMAuth::IsSign())
        ShowStep(BMAuth::State().Terms == 0 ? Step::Terms : Step::Choices);
    else if (BMAuth::GetAuthType() == AuthType::GuestAuth)
        InitCenterServer();
    else
        Run(LoginPlatformAuth(BMAuth::GetAuthType()));
}

// Agreeing also turns push messages on.
void AuthScene::AgreeToTerms()
{
    const auto notice = Ref<PBPush>::Make();
    notice->strDesc = BMString::GetString(PushIsOnText);
    BMPopupBox::ShowPopupBox(notice, {.hasOverlay = false});

    BMAuth::SetFirebaseMessageAll(true, false);
    BMAuth::SetFirebaseMessageEvening(true, false);
    // With Terms at 1, LoginAuth goes to the choices instead of the terms.
    BMAuth::Change([&](AuthState& options) { options.Terms = 1; });
    ShowStep(Step::Choices);
    BMAdjust::TrackEvent(AdjustEventType::AdjustEvent21);
}

void AuthScene::ChooseGuest()
{
    // If an earlier guest may be lost, LoginGuest waits for the player's answer.
    if (BMAuth::MayHaveLostGuest())
        BMPopupBox::ShowQuestion(BMString::GetString(NewGuestText), this, [this] { LoginGuest(); });
    else
        LoginGuest();
}

// A new guest's id is the only key to his account, so none is made unless it can be kept.
void AuthScene::LoginGuest()
{
    // This is read before GuestLoginSign, because afterwards a new guest could no longer be told
    // from a known one.
    const bool isNew = BMAuth::GetID(AuthType::GuestAuth).empty();
    BMAuth::GuestLoginSign();
    BMAuth::SetCurrentAuth(AuthType::GuestAuth);
    // Only a new guest is turned back when saving fails; a known one goes on, since his id existed
    // before. btnLogin is still false here, so the choices can be pressed again.
    if (!BMAuth::SaveData() && isNew) {
        BMAuth::RemoveSignInfo(AuthType::GuestAuth);
        BMPopupBox::ShowMessage(BMString::GetString(GuestNotSavedText));
        return;
    }
    btnLogin = true;
    InitCenterServer();
}

void AuthScene::LoginTestAccount()
{
    btnLogin = true;
    BMAuth::SetTestID(idInput->Text());
    BMAuth::SetCurrentAuth(AuthType::None);
    BMAuth::SaveData();
    InitCenterServer();
}

void AuthScene::ChoosePlatform(AuthType type)
{
    btnLogin = true;
    Run(LoginPlatformAuth(type));
}

// The file keeps no id of a platform's account; it is taken anew after every sign-in.
Sequence AuthScene::LoginPlatformAuth(AuthType type)
{
    // A sign-in from LoginAuth waits here with the step at Nothing, so no choice is on screen. One
    // that was picked leaves the choices visible, but btnLogin bars them.
    const SignInResult result = co_await BMAuth::SignIn(type);
    if (!result.ok) {
        Log::Info("LoginAppleAndGoogleAuth Fail {}", result.message);
        OnLoginAuthFail();
        co_return;
    }
    BMAuth::InitializeAuth(type);
    BMAuth::SetCurrentAuth(type);
    BMAuth::SaveData();
    InitCenterServer();
}

void AuthScene::OnLoginAuthFail()
{
    btnLogin = false;
    // After an automatic sign-in no choices are on screen yet, and confirming this message is what
    // brings them up.
    BMPopupBox::ShowMessage(BMString::GetString(SignInFailedText))->subjectConfirm.Subscribe(this, [this] {
        ShowStep(Step::Choices);
    });
}

void AuthScene::AskToLogOut()
{
    // No log-out is offered while a start is awaited, the scene is being left or the server is
    // changing.
    if (touchtostart || menusceneGo || serverSelect)
        return;
    const auto question = BMPopupBox::ShowQuestion(BMString::GetString(LogOutText), this, [this] { LogOut(); });
    question->strTitle = BMString::GetString(LogOutTitleText);
}

void AuthScene::LogOut()
{
    btnLogin = false;
    BMAuth::LogOut();
    EndSessions();
    // EndSessions leaves this timer running. Without this line it could fire later and replace the
    // choices with the reconnect button.
    reconnectTimer.End();
    ShowServerGroup(false);
    txtGuestWarning->Show(false);
    ShowStep(Step::Choices);
}
