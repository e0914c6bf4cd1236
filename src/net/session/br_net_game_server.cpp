/*
 * Runs the game server session from connect to completed login, one step a frame. Connect opens
 * the link, a successful join raises logInReq, and a later Update lets ProgressReq start the login
 * sequence, which sends LogInReq once the content has been compared. The reply handlers end it
 * through CompleteLogin, which lets the other deferred requests go. Update watches the link before
 * it sends and pumps, since the watch may drop the client or begin a reconnection.
 */
#include "net/session/br_net_game_server.h"

#include "account/auth.h"
#include "account/firebase_message.h"
#include "account/server_info.h"
#include "base/enums/auth_type.h"
#include "base/enums/bm_error.h"
#include "base/enums/market_type.h"
#include "base/enums/scene_type.h"
#include "base/settings.h"
#include "content/patch/patch_info.h"
#include "content/texts/language.h"
#include "data/player/player_state.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/flow/clock.h"
#include "engine/platform/application.h"
#include "framework/actions/log_out.h"
#include "framework/actions/moved_content.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "net/protocol/game/login.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "net/session/br_net_match_server.h"
#include "net/session/reply_binding.h"
#include "net/transport/error_type.h"
#include "net/transport/net_client.h"

namespace {

// A content server that falls silent holds nobody back: it may take a minute and a half until the file is given up.
constexpr double LongestContentCheck = 8;

Managed<BRNetGameServer> session;
Managed<RunSlot> contentCheck;

void SignOutAndLeave()
{
    // The answer may come after the account has been signed out elsewhere. Then there is nothing
    // to end, and the scene on show stays.
    if (!BMAuth::IsSign())
        return;
    BMAuth::LogOut();
    BMScene::LoadScene(SceneType::EAuth);
}

} // namespace

BRNetGameServer& BRNetGameServer::Instance()
{
    return *session;
}

BRNetGameServer::BRNetGameServer() : proxy(Ref<GameServerC2S::Proxy>::Make()), stub(Ref<GameServerS2C::Stub>::Make())
{
    Watch(*proxy);
    Replies::Binding<GameServerS2C::Stub>::BindAll(*stub, *this);
    // No server answers a program that sleeps in the background. So a reconnection begins anew, and blames nobody.
    Application::OnPause().Subscribe(this, [this](bool isPaused) {
        // A set deadline means that rounds of a reconnection are running. Without one the return
        // to the foreground changes nothing here.
        if (!isPaused && reconnectDeadline)
            ConnectCenterServer();
    });
}

BRNetGameServer::~BRNetGameServer() = default;

// Stopping the login keeps a sequence that still waits for the content check from sending its
// request over the next connection. Other deferred flags stay raised, and are sent after the next
// login.
void BRNetGameServer::DropClient()
{
    client = nullptr;
    isConnectServer = false;
    logInReq = false;
    login.Stop();
}

void BRNetGameServer::InitGameServerObject()
{
    DropClient();
    client = Ref<CNetClient>::Make();
}

void BRNetGameServer::Connect()
{
    if (IsRealConnectServer())
        return;
    // Holds back all deferred requests but the login until CompleteLogin clears it.
    isLoggingIn = true;
    Log::Info("hostname : {}", hostname);
    Log::Info("scrHostname : {}", BMServerInfo::GetIp(hostname));
    Log::Info("port : {}", port);
    Open(*proxy, *stub, hostname, port);
}

void BRNetGameServer::DisconnectBackground()
{
    DropClient();
    InitCenterServer();
    EndReconnection();
}

bool BRNetGameServer::CheckGetIDLogout()
{
    if (!BMAuth::GetID().empty())
        return false;
    // Nothing connects again before it is answered, so it outlasts a change of scene.
    const auto message =
        BMPopupBox::ShowMessage(fmt::format("Client error = {}", BMError::Error_GetAuthID), PopupboxStackOrder::HIGHEST);
    message->subjectConfirm.Subscribe(&Owner::Program(), SignOutAndLeave);
    // Closes the session's wait and error popups by their uids. The message above is neither of
    // them, so it stays.
    DisconnectBackground();
    return true;
}

void BRNetGameServer::Update()
{
    if (!userKick) {
        // It may be a notice that ends the session, so nothing connects again before it is heard.
        if (!client || !client->HasLastWords())
            WatchConnection();
        // Asked after the watch, which may just have dropped the client.
        if (GetConnectedState() == IsConnectedState::OK && BMAuth::IsSign())
            ProgressReq();
        if (client)
            client->HoldBack(BRNetMatchServer::Instance().IsBattleOpening());
        if (const auto error = Pump())
            Log::Error("BRNetGameServer {}, {}", GetConnectedState(), *error);
    }
    // Stands outside the condition, so that whoever waits for a lost request hears of it after a
    // kick too.
    PublishLosses();
}

void BRNetGameServer::OnJoinServerComplete(ErrorType errorType)
{
    Log::Info("OnJoinServerComplete() {}", errorType);
    // The exchange lets one login start per client: a second successful join finds the flag set
    // and raises nothing. A failed join changes neither flag, but is published as well.
    if (errorType == ErrorType::ErrorType_Ok && !std::exchange(isConnectServer, true))
        logInReq = true;
    Replies::Publish(GameServer::OnConnnectServer, errorType);
}

void BRNetGameServer::OnLeaveServer(ErrorType errorType)
{
    Log::Info("OnLeaveServer() {}", errorType);
    // With the flag cleared, WatchConnection doesn't reconnect at once but goes through
    // WaitForConnection and its time limit. After other errors the flag stays set, and a missing
    // socket starts the reconnection directly, except at the sign-in.
    if (errorType == ErrorType::ErrorType_DisconnectFromRemote)
        isConnectServer = false;
}

// On the live service the content may have moved since the start. The player is then asked to restart, and no login is sent.
Sequence BRNetGameServer::CheckPatchVersionInfo()
{
    if (CheckGetIDLogout())
        co_return;

    std::int32_t resourceVersion = 0;
    if (BMFirebaseMessage::IsReal()) {
        // The check has a slot of its own, which DropClient leaves alone. A login that starts
        // while an earlier check still runs waits for that one instead of starting another.
        if (!contentCheck->IsRunning())
            *contentCheck = RunAlways(AskToRestartIfContentMoved());
        // The end is fixed when the wait begins: from second 100 it lasts until the check ends or
        // the clock has passed 108. After that the login goes on with what is known so far.
        co_await Until([end = Clock::RealTime() + ToMicros(LongestContentCheck)] {
            return !contentCheck->IsRunning() || Clock::RealTime() > end;
        });
        // Clearing the deadline keeps WatchReconnection from starting further rounds, which would
        // end at the same difference.
        if (!BMPatcher::CompareEqualsPatchVersionInfo())
            co_return StopRetrying();
        if (const auto row = BMPatcher::GetPatchVersionInfo())
            resourceVersion = row->resourceVersion;
    }

    const std::int32_t market = ToInt(MarketType::AOS);
    GameServer::LogInReq(BMAuth::GetID(), BMUserInfo::State().AccountID, ToInt(BMAuth::GetAuthType()), market,
                         Settings::Current().version, Application::DeviceId(), /*DeviceType=*/market,
                         ToInt(BMString::CurrentLanguage()),
                         /*CheckCarrier=*/0, resourceVersion);
}

void BRNetGameServer::CompleteLogin()
{
    isLoggingIn = false;
    // Must be read before EndReconnection clears it. After a reconnection the server info is asked
    // for again, ahead of the other deferred requests.
    if (reconnectServer)
        checkServerInfoReq = true;
    EndReconnection();
    // Comes last, so that subscribers find the login complete and the reconnection over.
    Replies::Publish(GameServer::OnLogin, 0);
}
