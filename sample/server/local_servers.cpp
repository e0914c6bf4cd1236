/*
 * Runs the center, game and match servers inside the client's process and signs the client in to
 * them. Start builds the servers over this object's database, puts memory networks in the place of
 * sockets, and lets the content's folder answer downloads. From then on each frame carries
 * messages, lets the servers work and carries messages again. The sign-in and the waits step these
 * frames themselves, and give up after a fixed number of them.
 */
#include "sample/server/local_servers.h"

#include "account/auth.h"
#include "account/server_groups.h"
#include "account/server_info.h"
#include "base/enums/auth_type.h"
#include "base/enums/nation.h"
#include "base/records/account/br_account_info.h"
#include "base/settings.h"
#include "content/patch/asset_path.h"
#include "content/patch/patch_info.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "engine/core/device_clock.h"
#include "engine/core/files.h"
#include "engine/platform/web_request.h"
#include "engine/scene/frame.h"
#include "framework/menu/floating_objects.h"
#include "net/game_server/login.h"
#include "net/game_server/server_info.h"
#include "net/session/br_net_center_server.h"
#include "net/session/br_net_game_server.h"
#include "net/transport/dialer.h"
#include "sample/server/memory_network.h"
#include "sample/server/sample_world.h"
#include "sample/server/store_differences.h"

using Server::Service;

namespace {

// After so many frames without traffic no client has more to say.
constexpr int QuietFrames = 6;
constexpr int MostFramesToWait = 2000;

constexpr std::int32_t FirstNationText = 905001;

// Its dates follow from the day of its making.
const Server::Database& NewWorld()
{
    // One world for each date on the device's clock. A map never moves its entries, so a reference
    // that was handed out stays good when another day's world is added.
    static std::map<DateTime, Server::Database> worlds;
    const auto [world, isNew] = worlds.try_emplace(DeviceClock::Now().Date());
    if (isNew)
        SampleServers{world->second};
    return world->second;
}

std::optional<std::string> ServeContent(const std::string& url)
{
    const std::string& host = Settings::Current().contentHost;
    // What follows the host is taken as a path below the content's folder: the host plus "/a/b"
    // reads "/a/b" there. Other addresses get no file.
    return url.starts_with(host) ? Files::Read(SampleWorld::CdnFolder() + url.substr(host.size())) : std::nullopt;
}

// Leaves the addresses as the start-up would.
void FillDirectory(std::uint16_t centerPort)
{
    BMAssetPath::SetSourceAssetBundleURL({.cdninfo = Settings::Current().bromserverInfo.testCdn});
    auto& directory = BMServerInfo::centerInfo();
    directory.clear();
    // The names count up with the nations: 905001 for US, 905002 for JP, 905003 for KR.
    for (std::int32_t name = FirstNationText; const Nation nation : {Nation::US, Nation::JP, Nation::KR})
        directory.push_back({ToInt(nation), Server::Realm::Host, centerPort, name++});
    // A device may have chosen a nation outside these three. It gets an entry as well, which leads
    // to the same center, or its choice would have none in the directory.
    if (const auto own = BMAuth::State().selectNationID; std::ranges::count(directory, own, &DownloadServerInfo::nationID) == 0)
        directory.push_back({own, Server::Realm::Host, centerPort, FirstNationText});
}

void Await(const Stream<std::int32_t>& result, std::string_view step)
{
    Owner waiting;
    std::optional<std::int32_t> code;
    result.First().Subscribe(&waiting, [&](std::int32_t value) { code = value; });
    for (int frame = 0; !code && frame < MostFramesToWait; ++frame)
        Frame::Step(0);
    // An empty optional also differs from 0, so this catches both a missing answer and a code that
    // reports failure. The text tells them apart.
    if (code != 0)
        throw std::runtime_error(fmt::format("the sign-in fails at {}: {}", step, code ? std::to_string(*code) : "no answer"));
}

void SignInGuest(Server::PlayerKind kind)
{
    auto& game = BRNetGameServer::Instance();
    game.DisconnectBackground();
    BMUserInfo::InitData();
    BMUserInfo::initPlayRand();
    BMUserInfo::State().checkLogin = true; // or the first hub would lie below the day's notices
    BMAuth::GuestLoginSign();
    BMAuth::SetCurrentAuth(AuthType::GuestAuth);
    // Chosen before the center is asked, because the account is looked up, or made, for the
    // selected group.
    BMAuth::Unsaved().selectServerGroup = ToInt(kind);
    BMAuth::SaveData();

    const auto center = Scene::Root().AddChild("BRNetCenterServer")->Add<BRNetCenterServer>();
    center->Object()->KeepAcrossScenes();
    center->Connect();
    Await(center->OnConnnectServer(), "the center's hello");
    center->RequestServerGroups();
    Await(center->OnGetServerGroupInfoAck(), "the server groups");
    // Both ways end in the same acknowledgement, so one wait below serves a known account and a
    // new one.
    if (const auto account = BMAuth::GetSelectServerGroupAccountInfo())
        center->RequestGameServer(*account);
    else
        center->proxy.CreateAccountInfoReq(BMAuth::GetID(), ToInt(AuthType::GuestAuth), BMAuth::GetCurrentNation(), ToInt(kind));
    Await(center->ConnectGameServerInfoAck(), "the game server's address");
    center->Object()->Destroy();

    game.InitGameServerObject();
    game.Connect();
    Await(GameServer::OnLogin(), "the login");
    game.CheckServerInfoReq();
    Await(GameServer::OnCheckServerinfo(), "the first refresh");
    FloatingObjects::Create();
}

} // namespace

// One for each server. Dialers keep them alive.
struct LocalServers::Networks {
    // Takes the optional itself and not the servers in it. Stop empties it and Start fills it
    // again, and the same networks then lead to the new servers. While it is empty, a socket is
    // passed to nobody.
    explicit Networks(std::optional<SampleServers>& servers)
    {
        for (const Service service : {Service::Center, Service::Game, Service::Match})
            all.emplace_back([&servers, service](auto socket) {
                if (servers)
                    servers->Of(service).Accept(std::move(socket));
            });
    }

    // The networks stand in the order of their making, so ports must count up from CenterPort in
    // the order center, game, match: CenterPort + 1 is the game server's. A port outside of these
    // throws.
    MemoryNetwork& At(std::int32_t port) { return all.at(static_cast<std::size_t>(port - SampleServers::CenterPort)); }

    std::deque<MemoryNetwork> all;
};

// The networks are declared before the servers, so the optional isn't constructed yet. Only a
// reference to it may be taken here.
LocalServers::LocalServers() : networks(std::make_shared<Networks>(servers))
{
    database.CopyFrom(NewWorld());
    Start();
}

LocalServers::~LocalServers() = default;

// A request and its reply travel in one frame: the networks move before and after the servers work.
void LocalServers::Start()
{
    // Drops the subscriptions of an earlier Start; otherwise each restart would add two more
    // deliveries to a frame.
    running.EndAll();
    EveryFrame().Subscribe(&running, [this] { Deliver(); });
    servers.emplace(database);
    servers->SetSkipsTutorials(skipsTutorials);
    servers->SetIsForTesters(true);
    EveryFrame().Subscribe(&running, [this] { Deliver(); });
    // Looks the gate up at each call, so it can be set or changed while the servers run, and
    // outlasts a restart.
    servers->gate = [this](const Server::CallInfo& call) { return gate ? gate(call) : std::nullopt; };
    // Both are readings of the clock from before, and mean nothing to servers that have just
    // started.
    repliesResumeAt = busyUntilFrame = 0;
    SetReachable(true);

    CurrentDialer() = [held = networks](const ServerAddress& address) { return held->At(address.port).Dial()(address); };
    WebRequest::SetStandIn(ServeContent);
    FillDirectory(SampleServers::CenterPort);
}

void LocalServers::Stop()
{
    // The links go before the servers do. The database stays, and Start builds new servers over
    // it.
    CutLinks();
    SetReachable(false);
    servers.reset();
}

void LocalServers::PlayTutorials()
{
    // Kept here too, for the servers that a later Start makes. This needs running servers.
    skipsTutorials = false;
    servers->SetSkipsTutorials(false);
}

void LocalServers::SignIn(Server::PlayerKind kind)
{
    SignInGuest(kind);
    AwaitReplies();
}

void SignInOverSockets(std::uint16_t centerPort, Server::PlayerKind kind)
{
    WebRequest::SetStandIn(ServeContent);
    FillDirectory(centerPort);
    SignInGuest(kind);
}

void LocalServers::AwaitReplies()
{
    const std::int64_t first = Clock::FrameCount();
    // The silence is counted from the later of the two frames. Begun in frame 100, the wait ends
    // at 106; if 3 messages move in frame 101, the client is busy until 104, and the wait lasts
    // until 110.
    while (Clock::FrameCount() < std::max(first, busyUntilFrame) + QuietFrames) {
        if (Clock::FrameCount() - first > MostFramesToWait)
            throw std::runtime_error("client and servers never fall silent");
        Frame::Step(0);
    }
}

// A client hands out one message in a frame.
void LocalServers::Deliver()
{
    for (MemoryNetwork& network : networks->all) {
        network.holdsReplies = Clock::RealTime() < repliesResumeAt;
        // The maximum keeps a small delivery from shortening a longer one: 5 messages in frame 10
        // reach to 15, and 1 more in frame 11 would only reach to 12.
        if (const int moves = network.Deliver())
            busyUntilFrame = std::max(busyUntilFrame, Clock::FrameCount() + moves);
    }
}

void LocalServers::CutLinks()
{
    std::ranges::for_each(networks->all, &MemoryNetwork::Cut);
}

void LocalServers::SetReachable(bool isReachable)
{
    for (MemoryNetwork& network : networks->all)
        network.isReachable = isReachable;
}

void LocalServers::DelayReplies(double seconds)
{
    // Counts from now and replaces an earlier delay, so 0 lets the replies through again.
    repliesResumeAt = Clock::RealTime() + ToMicros(seconds);
}

void LocalServers::Run(const std::function<void()>& work)
{
    servers.value().Run(work);
}

std::vector<std::string> LocalServers::StoreDifferences()
{
    // Without the leading colons the name would mean this method itself.
    return ::StoreDifferences(servers.value());
}
