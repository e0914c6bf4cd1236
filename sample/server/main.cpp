/*
 * Runs the sample servers as a program of their own, over a world that is kept in a folder. After
 * reading the options and opening the database, it either moves the world's clock and ends, or
 * serves until it is killed. Serving is an endless loop that steps frames by the time that has
 * really passed. Once a second it also looks whether the world's clock was moved by another run of
 * the program, and if so tells the players who are signed in.
 */
#include "account/auth.h"
#include "base/enums/nation.h"
#include "base/records/account/br_check_server_info.h"
#include "engine/core/device_clock.h"
#include "engine/core/files.h"
#include "engine/scene/frame.h"
#include "sample/server/content_server.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/database.h"
#include "sample/server/core/transaction.h"
#include "sample/server/core/visitors.h"
#include "sample/server/sample_servers.h"
#include "sample/server/sample_world.h"
#include "server/calls/game/server_info.h"
#include "server/notices.h"

#include <asio/error.hpp>

#include <thread>

namespace {

constexpr const char* Usage = R"(usage: sample_server WORLD_FOLDER [OPTION VALUE]
  --days N       moves the world's clock ahead by so many days and ends; a running server follows
  --port N       the center's port, or 0 for any; it is printed, and no content is served
  --megabits N   limits the content to so many a second
  --delay N      lets each file of the content wait for so many milliseconds
  --lost N       breaks off so many percent of the content's transfers
  --testers yes  lets every player grant himself what he likes, by the test builds' screens
  --date DATE    starts the device's clock there, as in 2026-06-10T12:00:00
)";

// sample/settings.json and the sample's patch-info files name it too.
constexpr std::uint16_t ContentPort = 47810;
constexpr std::int32_t MostDays = 9999; // at once, as ./play takes them
constexpr auto Nap = std::chrono::milliseconds(2);

struct Options {
    std::string folder;
    // An empty optional means that the option wasn't given. For the port that matters, as 0 is a
    // value of its own.
    std::optional<std::int32_t> days;
    std::optional<std::int32_t> port;
    std::optional<std::int32_t> megabits, delay, lost;
    std::optional<DateTime> date;
    bool isForTesters = false;
};

std::optional<Options> Parse(std::span<char*> words)
{
    // The folder and pairs of words make an odd count: "world --days 3" is three words. No words
    // at all are an even count, so front() is never asked of an empty span.
    if (words.size() % 2 == 0 || std::string_view(words.front()).starts_with('-'))
        return std::nullopt;
    Options options{words.front()};
    for (std::size_t i = 1; i < words.size(); i += 2) {
        const std::string_view name = words[i], value = words[i + 1];
        // Each line stores the value and then tests it. A value that can't be parsed leaves an
        // empty optional, which compares as less than any number and so fails. The port is tested
        // for being there and not for being above zero, so 0 passes. An unknown name matches no
        // line.
        const bool isUnderstood =
            (name == "--days" && (options.days = ParseInt(value)) > 0 && options.days <= MostDays) ||
            (name == "--port" && (options.port = ParseInt(value)) && std::in_range<std::uint16_t>(*options.port)) ||
            (name == "--megabits" && (options.megabits = ParseInt(value)) > 0) ||
            (name == "--delay" && (options.delay = ParseInt(value)) >= 0) ||
            (name == "--lost" && (options.lost = ParseInt(value)) >= 0) ||
            (name == "--testers" && (options.isForTesters = value == "yes")) ||
            (name == "--date" && (options.date = DateTime::Parse(value)));
        if (!isUnderstood)
            return std::nullopt;
    }
    return options;
}

void AddDays(Server::Database& database, std::int32_t days)
{
    Server::Realm realm{database};
    Server::Transaction transaction(realm);
    Server::Advance(TimeSpan::FromDays(days));
    // Read while the transaction is still open, but printed only after the commit, when the days
    // are stored.
    const DateTime now = Server::Now();
    transaction.Commit();
    fmt::print("In the sample world it is now {}.\n", now.ToString());
}

// Once the clock was moved from outside, the games that run are told the time, and see to the new day as at midnight.
void FollowClock(DateTime& last)
{
    const DateTime now = Server::Now();
    // Stores the new time and compares it with the old one in one step. From 10:00:00 to 10:00:01
    // nothing happens, as 11:00:00 is still ahead; after a day was added, the old time plus an
    // hour lies behind, and the players are told.
    if (std::exchange(last, now).AddHours(1) > now)
        return;
    for (const auto& player : Server::SignedIn())
        Server::GameCalls::CheckServerInfoReq::ReplyTo(Server::Tell(player->accountID), now, Ref<BRCheckServerInfo>::Make());
}

// Every commit is whole, so the program may be ended at any moment.
[[noreturn]] void Serve(Server::Database& database, const Options& options)
{
    std::optional<ContentServer> content;
    // With a port of its own the program serves no content, and the options for the content's line
    // have no effect.
    if (!options.port) {
        content.emplace(SampleWorld::CdnFolder(), ContentPort);
        // Milliseconds become seconds, and percent a fraction: 250 gives 0.25, and 5 gives 0.05.
        content->SetLine(
            {double(options.megabits.value_or(0)), options.delay.value_or(0) / 1000.0, options.lost.value_or(0) / 100.0});
    }

    BMAuth::Unsaved().selectNationID = BMAuth::Unsaved().selectLanguage = ToInt(Nation::US);
    SampleWorld::InstallPacks();
    // Must come before the servers, which need the world's tables.
    SampleWorld::LoadTables();
    SampleServers servers(database);
    servers.SetIsForTesters(options.isForTesters);
    const auto port = servers.Listen(static_cast<std::uint16_t>(options.port.value_or(SampleServers::CenterPort)));
    fmt::print("The sample center server listens on port {}\n", port);
    // Output to a pipe is buffered, and this function never returns. Without the flush, a program
    // that waits for the port might not see it.
    std::fflush(stdout);

    Owner running;
    DateTime lastTime;
    // The clock and the list of players are read inside Run, since they need a transaction.
    Interval(1).Subscribe(&running, [&] { servers.Run([&] { FollowClock(lastTime); }); });
    for (auto last = std::chrono::steady_clock::now();; std::this_thread::sleep_for(Nap)) {
        const auto now = std::chrono::steady_clock::now();
        // The step covers the nap and the work of the frame before, so a slow frame makes the next
        // step longer and the timers don't fall behind.
        Frame::Step(std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
}

} // namespace

int main(int count, char** arguments)
{
    const auto options = Parse({arguments + 1, arguments + count});
    if (!options) {
        fmt::print(stderr, "{}", Usage);
        return 2;
    }
    if (!std::getenv("ALDERVANE_VERBOSE"))
        Log::ShowFrom(Log::Level::Warning);
    if (options->date)
        DeviceClock::Set(*options->date);

    try {
        Files::SetDataFolder(options->folder);
        Server::Database database(options->folder + "/world.sqlite");
        // Only AddDays comes back from here. With --days the options for serving are ignored.
        options->days ? AddDays(database, *options->days) : Serve(database, *options);
        return 0;
    } catch (const std::exception& error) {
        // A port in use arrives as a system error with a code. It gets a message of its own, since
        // a server that already runs there may do as well.
        const auto* failure = dynamic_cast<const std::system_error*>(&error);
        const bool isTaken = failure && failure->code() == asio::error::address_in_use;
        fmt::print(stderr, "sample_server: {}\n",
                   isTaken ? "its port is taken; if by another sample server, that serves as well" : error.what());
        return 1;
    }
}
