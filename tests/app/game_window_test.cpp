/*
 * Plays the real game from outside, as a person would. A virtual display, game servers and a
 * content server are started first, then the game as a child process that answers questions over a
 * socket on its standard input. Each round sends names of controls, gets a Sight back and clicks
 * or drags through xdotool, until a condition holds or time runs out. The test kills the game
 * twice, in a battle and after a changed option, and expects the next start to carry on from what
 * was saved.
 */
#include "app/sight.h"
#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/core/text.h"
#include "sample/server/content_server.h"
#include "sample/server/sample_servers.h"
#include "sample/server/sample_world.h"
#include "sample/server/server_process.h"
#include "support/engine_test.h"

#include <csignal>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

constexpr timeval LongestSilence{.tv_sec = 120};
constexpr auto LongestWay = std::chrono::minutes(10);

// What a shell's line starts, with a socket as its standard input. It ends with the test at the latest.
class Program {
public:
    // The socket pair keeps message boundaries, so one recv takes one whole message. Both ends
    // close on exec, and only the copy on standard input reaches the program.
    explicit Program(const std::string& line, int lastSignal = SIGKILL) : line(line), lastSignal(lastSignal)
    {
        int ends[2];
        id = socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) == 0 ? fork() : -1;
        if (id < 0)
            throw std::system_error(errno, std::generic_category(), line);
        if (id == 0) {
            // This setting outlives exec, so the kernel ends the program even when the test
            // crashes and no destructor runs. The lines used here start their program with exec,
            // so it keeps the shell's process id and gets the signal itself.
            prctl(PR_SET_PDEATHSIG, lastSignal);
            dup2(ends[1], STDIN_FILENO);
            closefrom(STDERR_FILENO + 1);
            execl("/bin/sh", "sh", "-c", line.c_str(), nullptr);
            // Reached only if exec fails. Unlike exit, it doesn't run the exit handlers or flush
            // the buffers that fork has copied from the test.
            _exit(1);
        }
        // With this end closed in the test, recv returns 0 as soon as the program is gone, instead
        // of waiting for the timeout.
        close(ends[1]);
        channel = ends[0];
        setsockopt(channel, SOL_SOCKET, SO_RCVTIMEO, &LongestSilence, sizeof LongestSilence);
    }
    Program(const Program&) = delete;
    ~Program()
    {
        End(lastSignal);
        close(channel);
    }

    // Whether it has ended well.
    bool End(int signal)
    {
        // A status other than 0 stands for failure, so calling End with no child left gives false.
        int status = 1;
        // The id is cleared with the first successful kill, so the destructor may call End again
        // after Close. Id 0 must not reach kill, which would signal the test's whole process
        // group.
        if (id > 0 && kill(id, signal) == 0)
            waitpid(std::exchange(id, 0), &status, 0);
        return status == 0;
    }

    void Send(std::string_view message) { send(channel, message.data(), message.size(), MSG_NOSIGNAL); }

    std::string Receive()
    {
        std::array<char, Sight::LongestMessage> message;
        const auto size = recv(channel, message.data(), message.size(), 0);
        // 0 means that the other end is closed, a negative size an error or LongestSilence without
        // an answer.
        if (size <= 0)
            throw std::runtime_error("no answer from: " + line);
        return {message.data(), static_cast<std::size_t>(size)};
    }

private:
    const std::string line;
    const int lastSignal;
    pid_t id = 0;
    int channel = -1;
};

// The game itself with servers of its own, in the window of a display that nobody sees. Mouse and keys are real.
class Player {
public:
    Player()
    {
        for (const char* list : {"/aldervane/patchinfo/real_patchinfo100.json", "/aldervane/serverinfo/real_serverinfo.json"}) {
            const std::string text = Files::Read(SampleWorld::CdnFolder() + list).value();
            // The port is replaced before the address goes in, so digits of the new address can't
            // be taken for the old port.
            content.Put(list,
                        Replace(Replace(text, std::to_string(SampleServers::CenterPort), std::to_string(servers.CenterPort())),
                                "http://127.0.0.1:47810", content.Address()));
        }
    }

    // A game that runs is killed.
    void Start()
    {
        // The old game is killed and waited for before the new one starts, so two games don't use
        // the same player folder at once.
        game.reset();
        game.emplace(fmt::format("DISPLAY=:{} SDL_VIDEODRIVER=x11 ALSOFT_DRIVERS=null ALDERVANE_DATA='{}/player' {}={} "
                                 "exec '{}/aldervane'",
                                 displayNumber, Files::DataFolder(), Sight::ContentVariable, content.Address(),
                                 Files::ProgramFolder()));
    }

    // Presses the first of the named controls that can be reached, else what the tutorials ask for.
    Sight PlayUntil(const std::string& names, const std::function<bool(const Sight&)>& isReached)
    {
        const auto end = std::chrono::steady_clock::now() + LongestWay;
        Sight sight;
        while (std::chrono::steady_clock::now() < end) {
            sight = Look(names);
            EXPECT_EQ(sight.errors, 0);
            // An ASSERT that fails in Do leaves only Do, so the failure is noticed here, a round
            // later, and ends the wait early.
            if (isReached(sight) || testing::Test::HasFailure())
                return sight;
            if (!sight.touch.empty())
                Touch(sight.touch);
            else if (sight.isOffHub)
                Do("key Escape");
        }
        throw std::runtime_error("no further than " + ToJson(sight));
    }

    // As its window's button does. Whether it has ended well.
    bool Close() { return game->End(SIGTERM); }

private:
    // The default is a space because the game takes an empty message for no message and wouldn't
    // answer. Split at the space, it names no control.
    Sight Look(const std::string& names = " ")
    {
        game->Send(names);
        return FromJson<Sight>(std::string_view(game->Receive()));
    }

    void Do(const std::string& input)
    {
        const std::string line = fmt::format("DISPLAY=:{} xdotool {}", displayNumber, input);
        ASSERT_EQ(std::system(line.c_str()), 0) << line;
        // The game has seen it once a whole frame has passed.
        Look();
        // The first answer may come from a frame that was already under way when the input
        // arrived. The game answers one message a frame, so the second comes from a later one.
        Look();
    }

    void Touch(const std::vector<Vec2>& points)
    {
        const Vec2 from = points.front(), to = points.back();
        std::string moves = "mousedown 1";
        // A drag from x 100 to x 300 passes 120 and 200 on its way. With a single point, from and
        // to are the same and the moves stay in place, which makes a press.
        for (const float way : {0.1f, 0.5f, 1.0f})
            moves += fmt::format(" mousemove {:.0f} {:.0f}", from.x + (to.x - from.x) * way, from.y + (to.y - from.y) * way);
        Do(fmt::format("mousemove {:.0f} {:.0f} {} mouseup 1", from.x, from.y, moves));
    }

    // Descriptor 3 is a copy of the socket, so Xvfb picks a free display and reports its number
    // there. Fields are made in this order and destroyed in reverse, so the game ends before the
    // servers and the display that it uses.
    Program display{"exec Xvfb -displayfd 3 -screen 0 1280x720x24 -nolisten tcp 3>&0", SIGTERM};
    const std::int32_t displayNumber = ParseInt(display.Receive()).value();
    const ServerProcess servers{Files::DataFolder() + "/world"};
    ContentServer content{SampleWorld::CdnFolder()};
    std::optional<Program> game;
};

using GameWindow = EngineTest;

TEST_F(GameWindow, AKilledGameGoesOnWhereItWas)
{
    if (std::getenv("GTEST_TOTAL_SHARDS"))
        GTEST_SKIP() << "it waits too much for a shard";

    const auto isFighting = [](const Sight& sight) { return sight.isFighting; };
    const auto isInHub = [](const Sight& sight) { return sight.isFreeInHub; };
    const auto isFrameRateChosen = [](const Sight& sight) {
        // The comma belongs to the match, or a value such as 250 would pass too.
        return sight.options.find(R"("FpsValue":25,)") != std::string::npos;
    };

    Player player;
    player.Start();
    player.PlayUntil("BtnAgree GuestLogin TouchToStart Yes", isFighting);

    player.Start();
    // The agreement and the guest login are no longer among the names, so the game has to remember
    // both to get to the hub.
    player.PlayUntil("TouchToStart", isInHub);
    // The toggle is named first, so it is pressed as soon as it can be reached, and BtnOption only
    // until then.
    const Sight before = player.PlayUntil("ToggleFPS25 BtnOption", isFrameRateChosen);

    player.Start();
    const Sight after = player.PlayUntil("TouchToStart", isInHub);
    EXPECT_EQ(after.player, before.player);
    EXPECT_EQ(after.options, before.options);
    EXPECT_TRUE(player.Close());
}

} // namespace
