#include "account/auth.h"
#include "account/server_groups.h"
#include "base/enums/scene_type.h"
#include "content/patch/patch_info.h"
#include "content/texts/bm_string.h"
#include "data/player/server_time.h"
#include "engine/core/log.h"
#include "engine/scene/scene.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_center_server.h"
#include "net/session/br_net_game_server.h"
#include "net/session/session_popups.h"

namespace {

// How long a lost connection may try to resume, by the family of servers.
constexpr double ResumeSeconds = 15;
constexpr double GlobalResumeSeconds = 900;

// How long a reconnection waits until the center server has named the game server, then until that lets the client join, and then
// for each reply of the login. On a slow line all together take longer.
constexpr double ReconnectionSeconds = 20;

double ResumeLimit()
{
    const auto row = BMPatcher::GetPatchVersionInfo();
    return row && row->server == 0 ? GlobalResumeSeconds : ResumeSeconds;
}

DateTime NextDeadline()
{
    return BMUserInfo::GetTime().AddSeconds(ReconnectionSeconds);
}

bool IsAtSignIn()
{
    return BMScene::CurrentScene() == SceneType::EAuth && !BMScene::inTutorialScene();
}

} // namespace

// The sign-in scene and the rounds of a reconnection have limits of their own.
void BRNetGameServer::LogInAnew()
{
    if (!reconnectServer && !IsAtSignIn() && BMAuth::IsSign())
        ConnectCenterServer();
}

void BRNetGameServer::WatchConnection()
{
    if (centerServerInit)
        InitCenterServer();
    if (reconnectServer)
        return WatchReconnection();

    const IsConnectedState state = GetConnectedState();
    if (!client || state == IsConnectedState::OK || !BMAuth::IsSign() || BRNetCenterServer::userKick()) {
        isWaitingAtSignIn = false;
        ShowWaitPopup(false);
    } else if (state == IsConnectedState::SocketNone && isConnectServer && !IsAtSignIn()) {
        ConnectCenterServer();
    } else {
        WaitForConnection();
    }
}

// The sign-in scene has messages and a button of its own, which the popup would cover.
void BRNetGameServer::WaitForConnection()
{
    const DateTime now = BMUserInfo::GetTime();
    checkReconnectionServerTime = std::min(checkReconnectionServerTime, now); // the device's clock may have been set back
    const bool wasWaiting = IsAtSignIn() ? isWaitingAtSignIn : BMPopupBox::CheckPopupBox(waitPopup);
    if (!wasWaiting && !BMScene::isMoveScene()) {
        checkReconnectionServerTime = now;
        isWaitingAtSignIn = IsAtSignIn();
        ShowWaitPopup(!IsAtSignIn());
    }
    // A connection that the server has closed will never resume.
    const double limit = IsRealConnectServer() ? ResumeLimit() : ResumeSeconds;
    if ((now - checkReconnectionServerTime).ExactSeconds() > limit)
        ConnectCenterServer();
}

// The player is held back until the login is complete, but never from a message that says why it is not.
void BRNetGameServer::WatchReconnection()
{
    if (!BMAuth::IsSign())
        return DisconnectBackground();
    // The client has just joined.
    if (reconnectDeadline && logInReq && GetConnectedState() == IsConnectedState::OK)
        reconnectDeadline = NextDeadline();
    // A device's clock that is set back doesn't put it off.
    if (reconnectDeadline)
        reconnectDeadline = std::min(*reconnectDeadline, NextDeadline());

    const bool isTold = BMPopupBox::CheckPopupBox("PopupboxConfirm"_popup);
    ShowWaitPopup(reconnectDeadline && !isTold && !IsAtSignIn());

    if (!reconnectDeadline || BMUserInfo::GetTime() <= *reconnectDeadline)
        return;
    if (!isTold && !IsAtSignIn())
        ShowGameServerUnavailable();
    ConnectCenterServer();
}

void BRNetGameServer::AwaitRestOfLogin()
{
    if (reconnectDeadline)
        reconnectDeadline = NextDeadline();
}

// By its uid, for a purchase waits under a popup of the same type.
void BRNetGameServer::ShowWaitPopup(bool show)
{
    if (!show && waitPopup != -1)
        BMPopupBox::ClosePopupBox(std::exchange(waitPopup, -1));
    else if (show && !BMPopupBox::CheckPopupBox(waitPopup) && !BMScene::isMoveScene())
        waitPopup = BMPopupBox::ShowPopupBox(Ref<PBNetWait>::Make(), {.order = PopupboxStackOrder::HIGH});
}

void BRNetGameServer::ConnectCenterServer()
{
    if (CheckGetIDLogout())
        return;
    if (BRNetCenterServer::userKick())
        return StopRetrying();

    DropClient();
    InitCenterServer();
    reconnectServer = true;
    reconnectDeadline = NextDeadline();

    const auto object = Scene::Root().AddChild("BRNetCenterServer");
    object->KeepAcrossScenes();
    centerServer = object->Add<BRNetCenterServer>();
    centerServer->Lead({.joined = [this] { centerServer->RequestServerGroups(); },
                        .groupsListed = [this] { OnServerGroups(); },
                        .gameServerNamed = [this] { OnGameServerNamed(); },
                        .centerFailed = [this](std::int32_t error) { ShowCenterError(error); },
                        .gameServerFailed = [this] { ShowGameServerUnavailable(); }});

    // The directory names no server, and the player has been told.
    if (!centerServer->client)
        StopRetrying();
}

void BRNetGameServer::InitCenterServer()
{
    centerServerInit = false;
    if (centerServer)
        centerServer->Object()->Destroy();
}

void BRNetGameServer::EndReconnection()
{
    reconnectServer = false;
    isWaitingAtSignIn = false;
    StopRetrying();
    ShowWaitPopup(false);
    errorAnswer.End();
    BMPopupBox::ClosePopupBox(std::exchange(errorPopup, -1));
}

void BRNetGameServer::OnServerGroups()
{
    // Only the sign-in may choose another group: the screen on show goes on with this account.
    if (const auto account = BMAuth::GetCurrentSelectServer() ? BMAuth::GetSelectServerGroupAccountInfo() : nullptr)
        return centerServer->RequestGameServer(*account);

    // Only the sign-in scene can make an account. While a change of scene bars the way there, the next round tries again.
    if (BMScene::isMoveScene())
        return;
    DisconnectBackground();
    if (!IsAtSignIn())
        BMScene::LoadScene(SceneType::EAuth);
}

void BRNetGameServer::OnGameServerNamed()
{
    InitGameServerObject();
    Connect();
    reconnectDeadline = NextDeadline();
    centerServerInit = true;
}

void BRNetGameServer::ShowGameServerUnavailable()
{
    ShowReconnectionError(BMString::GetString(SessionPopups::GameServerUnavailableText), [this] { ConnectCenterServer(); });
}

void BRNetGameServer::ShowCenterError(std::int32_t error)
{
    Log::Info("OnConnnectServer : {}, {}, {}, {}", bool(centerServer), isConnectServer, IsRealConnectServer(),
              BMUserInfo::GetTimeToString());
    ShowReconnectionError(SessionPopups::ConnectionErrorText(error), [this] {
        Log::Info("subjectConfirm : {}, {}, {}, {}", bool(centerServer), isConnectServer, IsRealConnectServer(),
                  BMUserInfo::GetTimeToString());
        ConnectCenterServer();
    });
}

// The rounds go on behind the message: it stays as it is while they fail, and goes unanswered when one gets through.
void BRNetGameServer::ShowReconnectionError(std::string text, std::function<void()> confirmAction)
{
    if (BMPopupBox::CheckPopupBox(errorPopup))
        return;
    const auto message = Ref<PBConfirm>::Make();
    message->strDesc = std::move(text);
    errorAnswer = message->subjectConfirm.Subscribe(&Owner::Program(), std::move(confirmAction));
    errorPopup = BMPopupBox::ShowPopupBox(message);
}
