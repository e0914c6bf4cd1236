/*
 * Joins the engine, the account services and the player's state, which don't know of each other,
 * by registering callbacks. Install sets up the interface and then hooks up the network sessions,
 * popups, sounds and account events; Launch loads the first scene. Launch relies on Install having
 * run, since the sessions and popups are updated only through the frame callbacks added there.
 */
#include "app/game.h"

#include "account/adjust.h"
#include "account/auth.h"
#include "base/settings.h"
#include "data/player/change_set.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "engine/core/managed.h"
#include "engine/platform/application.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/sound/mixer.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/ui.h"
#include "framework/actions/notices.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/sound/bm_sound.h"
#include "net/protocol/game/missions.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"
#include "net/session/request_guard.h"
#include "net/transport/net_client.h"

namespace {

// One guard shared by all automatic mission claims, apart from requests that the player makes.
Managed<RequestGuard> autoClaim;

// What the options and the services have to do with the player's state, which stands above them.
void ConnectAccount()
{
    BMAuth::OnLowMemoryMode().Subscribe(&Owner::Program(), [] {
        AssetUnloadOption& option = BMUserInfo::State().assetUnloadOption;
        // The smaller of the two, so an option that already stands below VERY_LOW is kept. Nothing
        // here raises it again.
        option = std::min(option, AssetUnloadOption::VERY_LOW);
    });
    // Registers a function, not a value: the account is looked up when it is asked for, and there
    // is none until checkLogin is set.
    BMAdjust::SetAccountSource([] {
        const PlayerState& player = BMUserInfo::State();
        return player.checkLogin ? std::optional(player.AccountID) : std::nullopt;
    });
}

// What the store wants done while it takes a change in: it only answers.
void ConnectStore()
{
    BMUserInfo::OnRankUp().Subscribe(&Owner::Program(), BMUserInfo::AnnounceRankUp);
    BMUserInfo::OnAutoClearMission().Subscribe(&Owner::Program(), [](const std::vector<std::int32_t>& missionIDs) {
        // The inner lambda holds missionIDs by reference, so it may be used only while this
        // handler is running.
        autoClaim->Send([&] { GameServer::GetMissionRewardReq(missionIDs, /*bShowEnable=*/false); });
    });
}

} // namespace

void Game::Install()
{
    Ui::Install();
    CNetClient::logClock = BMUserInfo::GetTime;
    Frame::Add(Frame::Phase::Sessions, [] { BRNetGameServer::Instance().Update(); });
    Frame::Add(Frame::Phase::Sessions, [] { BRNetMatchServer::Instance().Update(); });
    Frame::Add(Frame::Phase::Popups, BMPopupBox::UpdateCheck);
    // The sound object is fetched at each press, so Install itself doesn't need it to exist yet.
    Button::SetPressSound([] { BMSound::Instance()->PlayAudioClipTouchSound(); });
    Application::OnPause().Subscribe(&Owner::Program(), &Mixer::SetSuspended);
    ConnectAccount();
    ConnectStore();
}

void Game::Launch()
{
    // The edition is read from the settings at this point, so they have to be in place before the
    // launch.
    Scene::LoadScene(Pack::BuiltIn, Settings::Current().IsKoreanEdition() ? "ResourceUpdateSceneKR" : "ResourceUpdateScene");
}
