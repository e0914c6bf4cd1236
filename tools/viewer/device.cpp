#include "tools/viewer/device.h"

#include "account/auth.h"
#include "account/platform_accounts.h"
#include "app/game.h"
#include "content/assets/asset_bundle.h"
#include "content/patch/asset_path.h"
#include "content/patch/catalog.h"
#include "content/patch/patcher.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "engine/core/device_clock.h"
#include "engine/core/files.h"
#include "engine/core/random.h"
#include "engine/platform/application.h"
#include "engine/platform/links.h"
#include "engine/platform/services/stand_in.h"
#include "engine/platform/web_request.h"
#include "engine/scene/frame.h"
#include "framework/actions/admob.h"
#include "framework/actions/arena_doors.h"
#include "framework/actions/purchasing.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/sample_screens.h"
#include "sample/server/sample_world.h"

namespace {

constexpr SlowLine BadLine{.megabits = 2, .delay = 0.1, .lostShare = 0.05};
constexpr SlowLine DeadLine{.megabits = 100, .lostShare = 1};

void EnterWorld()
{
    BMString::LoadBuildStringInfoScript();
    BMSound::Instance()->InitSound();
    SampleWorld::InstallPacks();
    SampleWorld::LoadTablesOnce();
    BMAuth::GooglePlayServiceInitialize();
    BMPopupBox::StartGame();
    // The outcomes are set before ads are started and purchases loaded, so whatever those ask at
    // once meets them.
    StandIn::For(Service::RewardedAds).outcome = ServiceOutcome::Success;
    StandIn::For(Service::Store).outcome = ServiceOutcome::Success;
    BMAdmob::Start();
    BMUserInfo::initPlayRand();
    BMPurchasing::InitObject();
    BMPurchasing::LoadPurchase();
}

// Leaves the device as after a first start-up.
void ForgetLaterPacks()
{
    // Deleted packs are left out of the list that is written, so the list and the disk agree when
    // the patcher starts on them.
    PatchInfo kept;
    for (const PatchFileInfo& file : BMPatcher::ServerFiles())
        if (!file.assetbundle || file.HasLabel(AssetbundleLabel::LEVEL0) || file.HasLabel(AssetbundleLabel::LEVEL1))
            kept.patchlist.push_back(file);
        else
            Files::Delete(file.LocalPath());
    kept.Write(BMAssetPath::localAssetJson());

    const Running patch = RunAlways(BMPatcher::UpdateAssetBundle());
    // Frames of no length move the patch along without game time passing.
    while (patch.IsRunning())
        Frame::Step(0);
}

// Launch passes a fixed time, Restart the time that the game had reached. Clock and seed are set
// before Game::Install, so whatever that draws from them repeats from run to run.
void SetUp(DateTime now)
{
    DeviceClock::Set(now);
    Random::Seed(1);
    // Links that the game opens lead nowhere.
    Links::SetOpener([](const std::string&) {});
    Game::Install();
}

} // namespace

void Device::Launch(const CommandLine& line, std::string_view screen)
{
    SetUp(DateTime(2026, 6, 10, 12));
    SampleScreens::ChooseLanguage(line.language);
    if (!SampleScreens::IsStartUp(screen))
        EnterWorld();
}

// The data folder is a manager's too, and must not fall back on the player's own.
void Device::ShutDown()
{
    const std::string folder = Files::DataFolder();
    Frame::ShutDown();
    // Deleted after the shutdown, so what is written on the way out goes too.
    Files::Delete(folder);
    Files::SetDataFolder(folder);
}

Device::Device(const CommandLine& line, const std::string& screen) : line(line)
{
    Launch(line, screen);
    // Before the screen opens, so that its first sounds are heard.
    if (line.listens || !line.soundFile.empty())
        ear.emplace();
    // A start-up screen gets no servers, and Servers() throws there.
    if (!SampleScreens::IsStartUp(screen)) {
        servers.emplace().gate = [this](const Server::CallInfo& call) -> std::optional<std::int32_t> {
            requests.insert(call.name);
            latest.emplace_back(call.name);
            witness.Hear(call.name);
            // The order of the two tests matters: a request that can't be refused doesn't reach
            // the exchange, so the refusal waits for the next one that can.
            if (!call.canRefuse || !std::exchange(refusesNext, false))
                return std::nullopt;
            refused = call.name;
            return Server::NotAllowed;
        };
        witness.Watch(*servers);
        if (line.isSlow)
            ForgetLaterPacks();
        if (SampleScreens::IsTutorial(screen) || (SampleScreens::IsSignIn(screen) && line.isNewPlayer))
            servers->PlayTutorials();
        if (!SampleScreens::IsSignIn(screen))
            servers->SignIn(line.isNewPlayer ? Server::PlayerKind::New : Server::PlayerKind::Veteran);
        // Set after the packs are sorted out and the player is signed in, so neither has to go
        // over the bad line.
        if (line.isSlow)
            WebRequest::SetStandInLine(BadLine);
    }
    SampleScreens::Open(screen);
}

void Device::Step(double seconds)
{
    Frame::Step(seconds);
    if (ear)
        ear->Listen(seconds);
    Window::Present();
    // Restart tears the game down, so it waits until Frame::Step has returned.
    if (Application::IsQuitting() && servers)
        Restart();
}

// As after a lost connection, for the screen stays. Whatever the screen does about the loss, it is this one login. No time passes
// meanwhile, so the file that it fetches may not take any.
void Device::SignIn()
{
    // A refusal still waiting would otherwise hit the login.
    refusesNext = false;
    WebRequest::SetStandInLine({});
    auto& session = BRNetGameServer::Instance();
    session.DisconnectBackground();
    session.ConnectCenterServer();
    Servers().AwaitReplies();
    WebRequest::SetStandInLine(line.isSlow ? BadLine : SlowLine{});
}

void Device::StayInBackground(double seconds)
{
    Application::Handle({.kind = WindowEvent::Kind::Paused});
    // The clock moves between the two events, so on its return the game finds the time gone by.
    DeviceClock::Advance(TimeSpan::FromSeconds(seconds));
    Application::Handle({.kind = WindowEvent::Kind::Resumed});
}

void Device::LoseNextScreen()
{
    // Ends what an earlier call left waiting, so losses don't pile up.
    losing.EndAll();
    const auto isElsewhere = [present = BMScene::GetSceneAssetBundleName()](SceneType scene) {
        return BMScene::GetSceneAssetBundleName(scene) != present;
    };
    // Where stands before First, so a change within the present pack doesn't use up the single
    // shot.
    BMScene::OnLoadStart().Where(isElsewhere).First().Subscribe(&losing, [this](SceneType scene) {
        const auto pack = BMPatcher::FindServerFile(BMScene::GetSceneAssetBundleName(scene), /*assetbundle=*/true);
        if (!pack)
            return;
        // Gone from memory and from disk, as either would let the screen open.
        BMAssetBundle::Unload(pack->path);
        Files::Delete(pack->LocalPath());
        WebRequest::SetStandInLine(DeadLine);
        BMScene::OnLoadScene().First().Subscribe(&losing,
                                                 [this] { WebRequest::SetStandInLine(line.isSlow ? BadLine : SlowLine{}); });
    });
}

// A battle's result reaches the player's standing in an arena only when he comes to its door.
std::vector<std::string> Device::CompareStore()
{
    refusesNext = false;
    for (const ArenaKind arena : EnumValues<ArenaKind>())
        ArenaDoors::Ask(arena);
    BRNetGameServer::Instance().CheckServerInfoReq();
    BRNetGameServer::Instance().CheckEventInfoReq();
    // Compared sooner, news still on its way would show up as differences.
    Servers().AwaitReplies();
    return Servers().StoreDifferences();
}

void Device::Restart()
{
    // Time, folder and window size are read before the shutdown and given back after it, so the
    // new start goes on from there.
    const DateTime now = DeviceClock::Now();
    const std::string folder = Files::DataFolder();
    const Vec2 size = Window::Size();
    servers->Stop();
    Application::ShutDown();

    Files::SetDataFolder(folder);
    Window::SetSize(int(size.x), int(size.y));
    SetUp(now);
    SampleScreens::ChooseLanguage(line.language);
    BMAuth::LoadData();
    EnterWorld();
    servers->Start();
    witness.Watch(*servers);
    if (line.isSlow) {
        // EnterWorld has installed the packs again.
        ForgetLaterPacks();
        WebRequest::SetStandInLine(BadLine);
    }
    SampleScreens::Open("EAuth");
}
