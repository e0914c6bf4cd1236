#include "app/game.h"

#include "base/settings.h"
#include "data/player/server_time.h"
#include "engine/platform/application.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/sound/mixer.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/ui.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/sound/bm_sound.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"
#include "net/transport/net_client.h"

void Game::Install()
{
    Ui::Install();
    CNetClient::logClock = BMUserInfo::GetTime;
    Frame::Add(Frame::Phase::Sessions, [] { BRNetGameServer::Instance().Update(); });
    Frame::Add(Frame::Phase::Sessions, [] { BRNetMatchServer::Instance().Update(); });
    Frame::Add(Frame::Phase::Popups, BMPopupBox::UpdateCheck);
    Button::SetPressSound([] { BMSound::Instance()->PlayAudioClipTouchSound(); });
    Application::OnPause().Subscribe(nullptr, &Mixer::SetSuspended);
}

void Game::Launch()
{
    Scene::LoadScene(Pack::BuiltIn, Settings::Current().IsKoreanEdition() ? "ResourceUpdateSceneKR" : "ResourceUpdateScene");
}
