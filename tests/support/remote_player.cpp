/*
 * Runs a second game client as a child process and drives it over a socket pair, one order at a
 * time. RemotePlayer starts this same program with a filter for a test that is registered only
 * when an environment variable is set. That test, Puppet, reads orders from its standard input,
 * carries each out and answers with a Sight as JSON. Each order has exactly one answer, and the
 * parent keeps its own frames running until it comes. An empty message means that the other side
 * is gone: Puppet's loop ends, while the parent throws.
 */
#include "support/remote_player.h"

#include "account/auth.h"
#include "base/records/arenas/br_arena_result.h"
#include "battle/scene/play_base_scene.h"
#include "content/assets/asset.h"
#include "data/player/player_state.h"
#include "engine/core/device_clock.h"
#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/core/random.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/arena_doors.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/world_arena.h"
#include "net/game_server/world_raid.h"
#include "net/session/arean_result.h"
#include "sample/server/local_servers.h"
#include "screens/sign_in/interrupted_battle.h"
#include "support/battle_test.h"
#include "support/world_test.h"

#include <csignal>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

// The other process is this program again. The variable gives it one more test, which carries out the orders on its input.
constexpr const char* RoleVariable = "ALDERVANE_REMOTE_PLAYER";
// A message is read with a single recv, and a packet socket drops what does not fit the buffer.
// Orders and answers have to stay within 65536 bytes.
constexpr std::size_t LongestMessage = 1 << 16;

// Empty when the other end is gone.
std::string Receive(int channel)
{
    std::array<char, LongestMessage> message;
    // An error gives -1, which is raised to 0 so that it reads like a closed channel.
    const auto size = recv(channel, message.data(), message.size(), 0);
    return {message.data(), static_cast<std::size_t>(std::max<ssize_t>(size, 0))};
}

void Send(int channel, std::string_view message)
{
    // Without the flag, writing to a client that has died would raise SIGPIPE and end the whole
    // test program. The loss is noticed at the next Receive instead.
    send(channel, message.data(), message.size(), MSG_NOSIGNAL);
}

bool IsShown(std::string_view name)
{
    const auto object = Scene::Root().FindBelow(name);
    return object && object->IsShown();
}

bool IsToBeRead(std::string_view word)
{
    return std::ranges::any_of(Scene::Root().GetAllBelow<Label>(SceneObject::Search::ShownOnly),
                               [word](const auto& label) { return label->Text().find(word) != std::string::npos; });
}

class Puppet : public WorldTest {
public:
    void TestBody() override
    {
        for (std::string order; !(order = Receive(STDIN_FILENO)).empty();) {
            // A fresh Sight for each order makes turnBegun and the errors appear in one answer
            // only. The account and the last verdict outlive it, as they are kept in the test
            // itself.
            sight = {.hasWorked = true};
            // "type a b" splits into "type" and "a b". Without a space, find gives npos and npos +
            // 1 wraps to 0, so "quit" becomes both verb and word; such verbs ignore the word.
            const std::size_t space = order.find(' '); // what follows may hold more of them
            Guard(order, [&] { Obey(order.substr(0, space), order.substr(space + 1)); });
            Look();
            Send(STDIN_FILENO, ToJson(sight));
        }
    }

private:
    // Only tap, see and read can report failure; the other verbs leave hasWorked true. Any verb
    // not listed is taken as a launch with a port, so a new one needs its branch before the last.
    void Obey(std::string_view verb, std::string_view word)
    {
        if (verb == "step")
            Frame::Step(ParseInt(word).value() / 1000.0);
        else if (verb == "tap")
            sight.hasWorked = SimulatedInput::TapNamed(word);
        else if (verb == "see")
            sight.hasWorked = IsShown(word);
        else if (verb == "read")
            sight.hasWorked = IsToBeRead(word);
        else if (verb == "type")
            SimulatedInput::Type(word);
        else if (verb == "back")
            SimulatedInput::PressKey(Key::Escape);
        else if (verb == "enter")
            EnterWorldArena();
        else if (verb == "open")
            BMScene::LoadScene(static_cast<SceneType>(ParseInt(word).value()));
        else if (verb == "quit")
            Quit();
        else
            Launch(static_cast<std::uint16_t>(ParseInt(word).value()));
    }

    void EnterWorldArena()
    {
        ArenaDoors::OpenLobbyWhenAdmitted(&lifetime, ArenaKind::WorldArena);
        ArenaDoors::Ask(ArenaKind::WorldArena);
    }

    void Quit()
    {
        // The clock is read before the restart and put back after it, so that this client stays in
        // step with the others.
        const DateTime now = DeviceClock::Now();
        lifetime.EndAll();
        Relaunch();
        DeviceClock::Set(now);
    }

    void Launch(std::uint16_t centerPort)
    {
        Quit();
        // The process id differs between clients that run at the same time, so they do not draw
        // the same numbers.
        Random::Seed(static_cast<std::uint32_t>(getpid()));
        BMAuth::LoadData();
        Owner signingIn;
        // Signing in waits for servers in another process, so each frame here takes some real
        // time. The pause is tied to signingIn, which lives until the end of Launch and so covers
        // resuming a battle too.
        EveryFrame().Subscribe(&signingIn, [] { std::this_thread::sleep_for(std::chrono::milliseconds(15)); });
        SignInOverSockets(centerPort, Server::PlayerKind::Veteran);
        accountID = BMUserInfo::State().AccountID;
        BMAsset::InstantiateAsObservable("common", "BMNotification").Subscribe(&Owner::Program(), [] {});

        // The end of an arena battle can arrive as the answer to this client's request or as a
        // notice, and either one sets the verdict.
        GameServer::OnEndWorldArenaAck()
            .Merge(GameServer::OnEndWorldArenaNot())
            .Subscribe(&lifetime, [this](const Ref<AreanResult>& told) { verdict = told->brAreanResult->iWinLose; });
        GameServer::OnWorldRaidDungeonEnd().Subscribe(&lifetime, [this] { verdict = 1; });
        RunWith(&lifetime, InterruptedBattle::Resume([](SceneType scene) { BMScene::LoadScene(scene); }));
    }

    void Look()
    {
        sight.errors = TakeErrors();
        sight.accountID = accountID;
        sight.scene = BMScene::CurrentScene();
        sight.isChangingScene = BMScene::isMoveScene();
        // The verdict stays from one battle to the next, so it is told only while the result popup
        // is up.
        sight.result = BMPopupBox::CheckPopupBox("PopupboxDungeonResult"_popup) ? verdict : -1;
        if (const auto scene = Scene::Root().GetBelow<PlayBaseScene>(); scene && scene->battle)
            LookAt(*scene->battle);
    }

    void LookAt(Battle& battle)
    {
        // Each battle is subscribed to once, at the first look that finds it open. A turn that
        // began before that look is not described.
        if (std::exchange(watched, &battle).Get() != &battle && !battle.IsClosed())
            battle.OnNextTurn.Subscribe(&battle, [this] { sight.turnBegun = Describe(*watched); });
        sight.turn = battle.currentTurn;
        sight.isControlOpen = battle.isControlOpen;
        sight.isHost = battle.IsRoomManager();
        // A team whose account is -1 does not count as an absent opponent.
        sight.isAlone =
            std::ranges::any_of(battle.teamInfo, [](const auto& team) { return team->offlineMode && team->accountID != -1; });
        sight.hasEnded = battle.hasEnded;
    }

    RemotePlayer::Sight sight;
    Link<Battle> watched;
    std::int32_t accountID = -1;
    std::int32_t verdict = -1;
};

// This runs before main, in time for the test to be found by the filter. In an ordinary run the
// variable is unset, and && stops before anything is registered.
[[maybe_unused]] const bool isPuppet =
    std::getenv(RoleVariable) &&
    testing::RegisterTest("RemotePlayer", "Obeys", nullptr, nullptr, __FILE__, __LINE__, []() -> Puppet* { return new Puppet; });

} // namespace

RemotePlayer::RemotePlayer(std::uint16_t centerPort) : centerPort(centerPort)
{
    // The new entries stand before the inherited ones because a lookup takes the first match, and
    // a TMPDIR may be inherited as well. GTEST_ variables are left out, since a filter or shard
    // meant for the parent could keep the child from running its one test.
    std::vector<std::string> variables{fmt::format("{}=1", RoleVariable), "TMPDIR=" + Files::DataFolder()};
    for (char** variable = environ; *variable; ++variable)
        if (!std::string_view(*variable).starts_with("GTEST_"))
            variables.emplace_back(*variable);
    std::vector<char*> environment;
    // Pointers are taken only once the list is complete, as a growing vector moves its strings.
    for (std::string& variable : variables)
        environment.push_back(variable.data());
    environment.push_back(nullptr);

    int ends[2];
    // Sequenced packets keep each message whole, so no lengths or separators are needed.
    // Close-on-exec keeps the ends out of programs started later; the copy that dup2 makes lacks
    // that flag, so the child's standard input survives execle.
    processID = socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) == 0 ? fork() : -1;
    if (processID < 0)
        throw std::system_error(errno, std::generic_category(), "a second client cannot be started");
    if (processID == 0) {
        // The child dies with the parent even if the destructor does not get to run.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        dup2(ends[1], STDIN_FILENO);
        closefrom(STDERR_FILENO + 1);
        execle("/proc/self/exe", "tests", "--gtest_filter=RemotePlayer.Obeys", "--gtest_brief=1", nullptr, environment.data());
        // Reached only if execle fails. _exit skips the parent's exit handlers, which the forked
        // copy must not run.
        _exit(1);
    }
    // While the parent held this end too, the channel would not report the child's death, and
    // Order would wait for ever.
    close(ends[1]);
    channel = ends[0];
}

RemotePlayer::~RemotePlayer()
{
    kill(processID, SIGKILL);
    // Collecting the killed child keeps it from staying behind as a zombie.
    waitpid(processID, nullptr, 0);
    close(channel);
}

std::string RemotePlayer::Tell() const
{
    return ToJson(sight);
}

bool RemotePlayer::Order(const std::string& order)
{
    constexpr int PatienceMilliseconds = 5;
    Send(channel, order);
    // The servers live in this process and need its frames to answer the client, so blocking here
    // would leave both waiting. Steps of zero time let them work without moving the clock. A
    // closed channel also ends the wait, and then gives an empty message.
    for (pollfd answer{channel, POLLIN, 0}; poll(&answer, 1, PatienceMilliseconds) <= 0;)
        Frame::Step(0);
    const std::string told = Receive(channel);
    if (told.empty())
        throw std::runtime_error("a client has crashed at: " + order);

    sight = FromJson<Sight>(std::string_view(told));
    for (const std::string& error : sight.errors)
        ADD_FAILURE() << "a client has logged: " << error;
    // Each sees the other's blocks as an enemy's.
    if (!sight.turnBegun.empty())
        std::erase(turns[sight.turn] = sight.turnBegun, 'e');
    return sight.hasWorked;
}
