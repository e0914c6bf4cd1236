#pragma once

#include "base/enums/auth_type.h"
#include "base/enums/scene_type.h"
#include "framework/scenes/base_scene.h"

class BCTMPro;
class BRNetCenterServer;
class Button;
class InputField;

// From the terms to the hub. auth_scene.cpp finds out who the player is; auth_scene_servers.cpp takes him to his server group
// and logs him in.
class AuthScene : public BaseScene {
public:
    // The ways to sign in.
    Link<Button> guestLogin, googleConnect, facebookConnect, appleConnect, signInWithAppleConnect, testLogin;
    Link<InputField> idInput;
    // Only at the first start.
    Link<Button> btnTermsofService, btnPrivacyPolicy, btnAgree;
    // Once the server groups are known.
    Link<Button> touchToStart, btnSelectServer, btnLogOutServer, btnCommunity;
    Link<SceneObject> selectServer;
    Link<BCTMPro> selectServerNumber, selectServerName;
    // While the center server is awaited, and when a server has been silent for too long.
    Link<SceneObject> connecting;
    Link<Button> btnReconnect;
    Link<BCTMPro> txtAcount, versionText;
    Link<BCTMPro> lowSpecWarningMessage; // may be none
    Link<SceneObject> txtGuestWarning;
    FIELDS_OF(BaseScene, guestLogin, googleConnect, facebookConnect, appleConnect, signInWithAppleConnect, testLogin, idInput,
              btnTermsofService, btnPrivacyPolicy, btnAgree, touchToStart, btnSelectServer, btnLogOutServer, btnCommunity,
              selectServer, selectServerNumber, selectServerName, connecting, btnReconnect, txtAcount, versionText,
              lowSpecWarningMessage, txtGuestWarning)

protected:
    void Created() override;
    void Start() override;

private:
    // What the column in the middle of the screen holds.
    enum class Step { Nothing, Terms, Choices, Connecting, Ready, Stalled };
    void ShowStep(Step step);
    void ShowServerGroup(bool on);

    void WireSignIn();
    void LoginAuth();
    void AgreeToTerms();
    void ChooseGuest();
    void LoginGuest();
    void LoginTestAccount();
    void ChoosePlatform(AuthType type);
    Sequence LoginPlatformAuth(AuthType type);
    void OnLoginAuthFail();
    void AskToLogOut();
    void LogOut();

    void WireServers();
    void InitCenterServer();
    void EndSessions();
    void StartOver();
    void OfferReconnectAfter(double seconds);
    void OfferReconnect();
    void SendCenterServerGetGroup();
    void OnGetServerGroup();
    void NameServerGroup();
    void OpenServerSelect();
    void ChangeServer();
    void SelectServerGroup();
    void ConnectGameServer();
    void ShowCenterError(std::int32_t error);
    void ShowGameServerError();
    void CloseWaitPopup();
    void OnLogin(std::int32_t error);
    void OnRecvLoginInfo();
    void StartGame();
    void Leave(SceneType scene);

    Link<BRNetCenterServer> centerServer;
    std::int32_t selectServerGroup = -1; // the one that centerServer was reached for
    std::int32_t waitPopup = -1;
    bool btnLogin = false;        // a way to sign in has been chosen, and the server groups haven't been listed since
    bool hasJustSignedIn = false; // that was so when they were listed, and his finger may still be tapping
    bool touchtostart = false;    // start has been pressed, and its answer is awaited
    bool startsAtOnce = false;    // it was pressed while the center session was gone, and counts as soon as there is a fresh one
    bool serverSelect = false;    // a change of server is under way
    bool menusceneGo = false;     // the scene is being left
    Slot reconnectTimer;
    Slot scenarioAnswer;
    RunSlot resume;
    Subject<> _OnGetServerGroupInfoAck;
};
