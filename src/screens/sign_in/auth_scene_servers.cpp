#include "account/firebase_message.h"
#include "account/server_groups.h"
#include "base/records/account/br_server_group_info.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/pointer.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/sign_in.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/login.h"
#include "net/session/br_net_center_server.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"
#include "net/session/session_popups.h"
#include "screens/sign_in/auth_scene.h"
#include "screens/sign_in/interrupted_battle.h"
#include "screens/sign_in/server_rows.h"

namespace {

constexpr std::int32_t StoryTitleText = 13365;
constexpr std::int32_t WatchStoryText = 13366;
constexpr std::int32_t SigningInText = 30211;

// How long a server may be silent before the reconnect button shows.
constexpr double CenterSeconds = 10;
constexpr double LoginSeconds = 20;

} // namespace

void AuthScene::WireServers()
{
    const auto isIdle = [this] { return !touchtostart; };
    // Who taps on "Connecting" means to start. Who has just signed in may still be tapping on that, and want another server.
    const auto isMeant = [this] { return !hasJustSignedIn || !Pointer::IsStray(); };
    touchToStart->OnPress().Where(isIdle).Where(isMeant).Subscribe(this, [this] { SelectServerGroup(); });
    btnSelectServer->OnPress().Where(isIdle).Subscribe(this, [this] { OpenServerSelect(); });
    btnReconnect->OnPress().Subscribe(this, [this] { StartOver(); });

    GameServer::OnConnnectServer().Subscribe(this, [this](ErrorType result) {
        if (result != ErrorType::ErrorType_Ok)
            ShowGameServerError();
    });
    GameServer::OnLogin().Subscribe(this, [this](std::int32_t error) { OnLogin(error); });
    InterruptedBattle::FollowReplies(this, [this](SceneType scene) { Leave(scene); });

    // The next scene could not be loaded, and this one stays.
    BMScene::OnLoadScene().Subscribe(this, [this](SceneType scene) {
        if (scene == SceneType::EAuth && std::exchange(menusceneGo, false))
            OfferReconnect();
    });
}

void AuthScene::InitCenterServer()
{
    if (BRNetCenterServer::userKick())
        return ShowStep(Step::Nothing);
    ShowStep(Step::Connecting);
    OfferReconnectAfter(CenterSeconds);

    if (centerServer)
        centerServer->Object()->Destroy();
    centerServer = Object()->AddChild("BRNetCenterServer")->Add<BRNetCenterServer>();
    centerServer->Lead({.joined = [this] { SendCenterServerGetGroup(); },
                        .groupsListed = [this] { OnGetServerGroup(); },
                        .gameServerNamed = [this] { ConnectGameServer(); },
                        .centerFailed = [this](std::int32_t error) { ShowCenterError(error); },
                        .gameServerFailed = [this] { ShowGameServerError(); }});
}

// With all that a login has brought: the next one may be another account's.
void AuthScene::EndSessions()
{
    // The question about the stories belongs to the login that ends. The next one asks it anew.
    if (scenarioAnswer.IsActive()) {
        scenarioAnswer.End();
        BMPopupBox::ClosePopupBox("PopupboxYesNo"_popup);
    }
    resume.Stop();
    BRNetGameServer::Instance().DisconnectBackground();
    BRNetMatchServer::Instance().Disconnect();
    if (centerServer)
        centerServer->Object()->Destroy();
    touchtostart = startsAtOnce = hasJustSignedIn = false;
    BMUserInfo::InitData();
    txtAcount->Object()->Show(false);
}

// With fresh connections, from the center server of the chosen group.
void AuthScene::StartOver()
{
    EndSessions();
    selectServerGroup = BMAuth::State().selectServerGroup;
    InitCenterServer();
}

void AuthScene::OfferReconnectAfter(double seconds)
{
    reconnectTimer = Timer(seconds).Subscribe(this, [this] { OfferReconnect(); });
}

void AuthScene::OfferReconnect()
{
    serverSelect = touchtostart = startsAtOnce = false;
    CloseWaitPopup();
    // Another nation, group or account may be the way on.
    NameServerGroup();
    ShowServerGroup(true);
    ShowStep(Step::Stalled);
}

void AuthScene::SendCenterServerGetGroup()
{
    if (BMAuth::GetID().empty()) {
        BMPopupBox::ShowClientError(BMError::Error_GetAuthID);
        return LogOut();
    }
    txtGuestWarning->Show(BMAuth::GetAuthType() == AuthType::GuestAuth);
    centerServer->RequestServerGroups();
    BMFirebaseMessage::SetSubscribeNation();
}

void AuthScene::OnGetServerGroup()
{
    const auto hasAccount = [](const CenterserverGroupInfo& group) { return !group.accountInfo.empty(); };
    const bool isFirstList = std::exchange(btnLogin, false);
    hasJustSignedIn |= isFirstList;
    auto group = BMAuth::GetCurrentSelectServer();
    // He may have his journey in another group than the player before him.
    if (!group || (isFirstList && !hasAccount(*group) && std::ranges::any_of(BMAuth::GetSelectServerGroupList(), hasAccount))) {
        BMAuth::Unsaved().selectServerGroup = -1;
        BMAuth::GetSelectServerGroupAccountInfo();
        group = BMAuth::GetCurrentSelectServer();
    }
    if (!group) {
        reconnectTimer.End();
        OfferReconnect();
        return void(BMPopupBox::ShowMessage(BMString::GetString(SessionPopups::GameServerUnavailableText)));
    }

    // A group may have a center server of its own.
    const std::int32_t groupID = group->serverInfo->GroupID;
    if (std::exchange(selectServerGroup, groupID) != groupID && !centerServer->CheckSameServer()) {
        StartOver();
        hasJustSignedIn = isFirstList; // StartOver has forgotten it
        return;
    }

    NameServerGroup();
    ShowServerGroup(true);
    ShowStep(Step::Ready);
    reconnectTimer.End();
    serverSelect = false;
    _OnGetServerGroupInfoAck.Publish();
    if (std::exchange(startsAtOnce, false))
        SelectServerGroup();
}

void AuthScene::NameServerGroup()
{
    const auto group = BMAuth::GetCurrentSelectServer();
    selectServerNumber->SetText(group ? std::to_string(group->serverInfo->GroupID) : "");
    selectServerName->ShowText(group ? GroupName(*group->serverInfo) : "");
}

void AuthScene::OpenServerSelect()
{
    const auto choice = Ref<PBSelectServer>::Make();
    choice->getServerInfo = _OnGetServerGroupInfoAck;
    choice->subjectSelectNation.Subscribe(this, [this] {
        // The language has changed with it.
        for (const auto& label : Object()->GetAllBelow<BCTMPro>())
            label->SetRefresh();
        versionText->SetText(Settings::Current().version);
        ChangeServer();
    });
    choice->subjectSelectServerGroup.Subscribe(this, [this](std::int32_t groupID) {
        if (groupID != selectServerGroup)
            ChangeServer();
    });
    BMPopupBox::ShowPopupBox(choice);
}

void AuthScene::ChangeServer()
{
    serverSelect = true;
    // The place on the story map is that of the other journey.
    BMAuth::Change([](AuthState& options) { options.lastDungeonID = options.lastNextDungeonID = -1; });
    NameServerGroup();
    StartOver();
}

// The center server names the game server, for a new account once it has made that. After minutes in the background its link is
// gone, and the start is made on a fresh one.
void AuthScene::SelectServerGroup()
{
    if (centerServer->GetConnectedState() != IsConnectedState::OK) {
        StartOver();
        touchtostart = startsAtOnce = true;
        return;
    }
    touchtostart = true;
    const auto wait = Ref<PBResourceWaitUI>::Make();
    wait->stringID = SigningInText;
    waitPopup = BMPopupBox::ShowPopupBox(wait, {.hasOverlay = false, .order = PopupboxStackOrder::HIGH});
    OfferReconnectAfter(CenterSeconds);

    if (const auto account = BMAuth::GetSelectServerGroupAccountInfo())
        centerServer->RequestGameServer(*account);
    else
        centerServer->proxy.CreateAccountInfoReq(BMAuth::GetID(), ToInt(BMAuth::GetAuthType()), BMAuth::GetCurrentNation(),
                                                 BMAuth::State().selectServerGroup);
}

// The session logs in by itself.
void AuthScene::ConnectGameServer()
{
    BRNetGameServer::Instance().InitGameServerObject();
    BRNetGameServer::Instance().Connect();
    OfferReconnectAfter(LoginSeconds);
}

void AuthScene::ShowCenterError(std::int32_t error)
{
    reconnectTimer.End();
    OfferReconnect();
    BMPopupBox::ShowMessage(SessionPopups::ConnectionErrorText(error));
}

void AuthScene::ShowGameServerError()
{
    CloseWaitPopup();
    reconnectTimer.End();
    BRNetGameServer::Instance().DisconnectBackground();
    const auto message = BMPopupBox::ShowMessage(BMString::GetString(SessionPopups::GameServerUnavailableText));
    message->subjectConfirm.Subscribe(this, [this] { StartOver(); });
}

void AuthScene::CloseWaitPopup()
{
    BMPopupBox::ClosePopupBox(std::exchange(waitPopup, -1));
}

// A refusal has been shown by the session.
void AuthScene::OnLogin(std::int32_t error)
{
    if (error != 0)
        return OfferReconnect();
    CloseWaitPopup();
    // The start had stalled, and the player is choosing another way.
    if (!touchtostart && (BMPopupBox::CheckContainPopupbox("PopupBoxSelectServer"_popup) ||
                          BMPopupBox::CheckContainPopupbox("PopupboxYesNo"_popup)))
        return;
    OnRecvLoginInfo();
    txtAcount->SetText(BMUserInfo::State().AccountID);
    txtAcount->Object()->Show(true);
}

// Asks once on each device whether the stories are to be played. A press beside the question leaves them on.
void AuthScene::OnRecvLoginInfo()
{
    if (BMAuth::State().skipScenario != -1)
        return StartGame();
    reconnectTimer.End();
    if (scenarioAnswer.IsActive())
        return;

    const auto question = Ref<PBYesNo>::Make();
    question->strTitle = BMString::GetString(StoryTitleText);
    question->strDesc = BMString::GetString(WatchStoryText);
    const auto watch = question->subjectYes.Select([](std::int32_t) { return 0; });
    const auto skip = question->subjectNo.Select([](std::int32_t how) { return how == PBYesNo::NoButton ? 1 : -1; });
    scenarioAnswer = watch.Merge(skip).First().Subscribe(this, [this](std::int32_t skipScenario) {
        BMAuth::SetSkipScenario(skipScenario, true);
        StartGame();
    });
    BMPopupBox::ShowPopupBox(question);
}

void AuthScene::StartGame()
{
    OfferReconnectAfter(LoginSeconds);
    resume = Run(InterruptedBattle::Resume([this](SceneType scene) { Leave(scene); }));
}

void AuthScene::Leave(SceneType scene)
{
    if (std::exchange(menusceneGo, true))
        return;
    reconnectTimer.End();
    BMScene::LoadScene(scene);
}
