// Opens a scene, a popup or any template without a window, plays some steps on it, and writes pictures.
#include "engine/core/files.h"
#include "engine/scene/frame.h"
#include "sample/server/sample_screens.h"
#include "tools/viewer/device.h"
#include "tools/viewer/listening.h"
#include "tools/viewer/meetings.h"
#include "tools/viewer/session.h"
#include "tools/viewer/tapper.h"

#include <filesystem>
#include <fnmatch.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

// Launches the game with an empty name to ask for the names, and shuts it down again before a
// caller opens a device of its own. Stories join the list only for a line that listens. Meet and
// Listen share the list by index, so each of their processes has to get the same names in the same
// order.
std::vector<std::string> AllNames(const CommandLine& line)
{
    Device::Launch(line, "");
    std::vector<std::string> all;
    for (const auto& names :
         {SampleScreens::SceneNames(), std::vector{SampleScreens::WidgetGallery, SampleScreens::MissionGallery},
          SampleScreens::PopupNames(), line.listens ? Listening::StoryNames() : std::vector<std::string>()})
        std::ranges::copy(names, std::back_inserter(all));
    Device::ShutDown();
    return all;
}

// Whether the inspector is content.
bool View(const CommandLine& line, const std::string& name, Session::Sheets* sheets)
{
    // Starts as false, so a run that breaks off before the findings are read does not count as
    // content.
    bool isContent = false;
    Guard(name, [&] {
        Device device(line, name);
        Session session(device, name, sheets);
        session.Play(line.steps);
        isContent = session.Findings().empty();
        if (!line.soundFile.empty())
            device.Hearing()->Write(line.soundFile);
        const auto isPicture = [](const auto& step) {
            return step.kind == CommandLine::Step::Kind::Out || step.kind == CommandLine::Step::Kind::Strip;
        };
        if (isContent && !sheets && std::ranges::none_of(line.steps, isPicture))
            fmt::print("no finding; --out FILE writes a picture\n");
    });
    // Stands outside the guarded block, where the session and the device have already been
    // destroyed.
    Device::ShutDown();
    return isContent;
}

// Begins anew on an unknown screen whenever it has found nothing new for long.
bool Tap(CommandLine line)
{
    // The time is that of the real clock, not of the game: 1.5 minutes give an end 90 seconds from
    // now.
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(line.tapMinutes * 60);
    const auto goesOn = [&] { return std::chrono::steady_clock::now() < end; };
    const std::string first = line.name;
    std::mt19937 chance(*line.tapSeed);
    // Outlives the devices of the single rounds, so that what one tapper has learned counts for
    // the next one and for the choice of an unknown screen.
    Tapper::Experience experience;
    std::vector<std::string> faults;
    for (bool isOver = false; !isOver;) {
        fmt::print("from {}\n", line.name);
        std::fflush(stdout);
        std::string next;
        {
            Device device(line, line.name);
            Tapper tapper(device, line, experience);
            faults = tapper.Run(goesOn);
            // The first round with faults is the last one, and so is the round in which the time
            // runs out. Coverage is therefore printed once.
            isOver = !faults.empty() || !goesOn();
            if (isOver)
                fmt::print("{}\n", experience.Coverage());
            if (!faults.empty())
                fmt::print("\n{}\n\n./play view {}\n", fmt::join(faults, "\n"), tapper.Replay());
            next = experience.UnknownScreen(line.isNewPlayer, chance);
        }
        Device::ShutDown();
        // With no unknown screen left, it starts again from the line's first one. The next screen
        // and the next seed are drawn from the same generator, which began with the seed of the
        // line.
        line.name = next.empty() ? first : next;
        line.tapSeed = chance();
    }
    return faults.empty();
}

// The patterns are separated by commas and one match is enough. Case is ignored, but a pattern has
// to cover the whole name: "pvp*" fits PvpPlay, while "pvp" alone does not.
bool Fits(const std::string& name, std::string_view patterns)
{
    const auto fits = [&](const std::string& pattern) { return fnmatch(pattern.c_str(), name.c_str(), FNM_CASEFOLD) == 0; };
    return std::ranges::any_of(Split(patterns, ','), fits);
}

// The start-up is left out: it wants a device with nothing on it.
bool ViewSheets(const CommandLine& line)
{
    // The sessions of all views fill the same sheets, so they are written after the last screen.
    // The answer is gathered with &=, which still views the remaining screens after one has had a
    // finding.
    Session::Sheets sheets;
    bool isContent = true;
    for (const std::string& name : AllNames(line))
        if (Fits(name, line.name) && !SampleScreens::IsStartUp(name))
            isContent &= View(line, name, &sheets);
    if (sheets.empty())
        throw std::invalid_argument(fmt::format("no screen fits \"{}\"", line.name));
    for (const auto& [file, sheet] : sheets)
        sheet.Write(file);
    return isContent;
}

// Counts the meetings, and tells of those that went wrong.
class MeetingsReport {
public:
    // Counts each outcome but prints just the faulty ones, together with the command that plays
    // the meeting again. The flush shows a fault while the long run still goes on.
    void Note(const std::string& what, const Meetings::Outcome& outcome)
    {
        ++count;
        if (outcome.faults.empty())
            return;
        ++faulty;
        fmt::print("{}\n{}\n  ./play view {}\n\n", what, fmt::join(outcome.faults, "\n"), outcome.replay);
        std::fflush(stdout);
    }

    // Each process has a report of its own and so prints its own count. One that had no meeting
    // answers true.
    bool Close() const
    {
        fmt::print("{} meetings, {} of them with a fault\n", count, faulty);
        return faulty == 0;
    }

private:
    int count = 0, faulty = 0;
};

std::string NameOf(const Meetings::Press& press)
{
    return fmt::format("{} ({})", press.path, fmt::join(press.requests, " "));
}

void MeetPresses(const CommandLine& line, const std::string& screen, MeetingsReport& report)
{
    using enum Meetings::Timing;
    const auto presses = Meetings::On(line, screen);
    // First each press with each interruption, then each ordered pair of presses with both
    // timings. With 10 presses and 7 interruptions that makes 70 meetings and up to 200 pairs; a
    // pair that can't meet answers nothing and isn't counted.
    for (const Meetings::Press& press : presses)
        for (const Meetings::Interruption& interruption : Meetings::Interruptions())
            report.Note(fmt::format("{}, {}", NameOf(press), interruption.name), Meetings::Try(line, press, interruption));
    // Both loops go over the same vector by reference, because TryBoth knows a press that meets
    // itself by its address. Copies would make it look like two different presses.
    for (const Meetings::Press& first : presses)
        for (const Meetings::Press& second : presses)
            for (const auto& [timing, word] : {std::pair(BeforeReply, "before"), {AfterReply, "after"}})
                if (const auto outcome = Meetings::TryBoth(line, first, second, timing))
                    report.Note(fmt::format("{}, and {} its answer {}", NameOf(first), word, NameOf(second)), *outcome);
}

// For a minute, the incidents in turns: each first while the report of the end waits for its answer, then at any tenth frame.
void MeetBattle(const CommandLine& line, const Meetings::Battle& battle, MeetingsReport& report)
{
    constexpr auto Patience = std::chrono::minutes(1);
    const auto end = std::chrono::steady_clock::now() + Patience;
    // Plays the whole battle once without an incident. The minute is already running by then.
    const double length = Meetings::TimeOfReport(line, battle);
    std::mt19937 chance(std::random_device{}());
    // In tenths of a second: a length of 42.5 gives 0 to 430, so moments from 0 to 43.0 seconds.
    std::uniform_int_distribution tenths(0, int(length + 1) * 10);
    // Late goes through the incidents once, since its loop condition is false. AtOnce repeats them
    // until the minute is over, but at least once, and a round that has begun is finished.
    for (auto answer : {Meetings::Answer::Late, Meetings::Answer::AtOnce})
        do
            for (const Meetings::Interruption& incident : Meetings::Incidents()) {
                // For the late answer the disturbance is set up a second before the report was
                // seen, or at the very start if the battle was shorter than that.
                const double seconds = answer == Meetings::Answer::Late ? std::max(0.0, length - 1) : tenths(chance) / 10.0;
                report.Note(fmt::format("{} ({}, after {:.0f} of {:.0f} s)", battle.screen, incident.name, seconds, length),
                            Meetings::Disturb(line, battle, incident, seconds, answer));
            }
        while (answer == Meetings::Answer::AtOnce && std::chrono::steady_clock::now() < end);
}

// Of the processes that share the screens, the first one tells it.
bool NothingFits(const CommandLine& line, int part)
{
    // One message is enough, yet each process answers false, so each of them ends with a failure.
    if (part == 0)
        fmt::print(stderr, "no screen fits \"{}\"\n", line.name);
    return false;
}

// Processes share the screens, since each meeting is a game of its own.
bool Meet(const CommandLine& line, int part, int parts)
{
    auto names = AllNames(line);
    std::erase_if(names, [&](const std::string& name) {
        return !Fits(name, line.name) || SampleScreens::IsStartUp(name) || SampleScreens::IsSignIn(name) ||
               Tapper::IsDeadEnd(name);
    });
    if (names.empty())
        return NothingFits(line, part);
    MeetingsReport report;
    bool isContent = true;
    // Of 4 parts, part 1 takes the names at 1, 5, 9 and so on. A part beyond the end of the list
    // takes none.
    for (std::size_t i = std::size_t(part); i < names.size(); i += std::size_t(parts))
        isContent &= Guard(names[i], [&] {
            if (const auto* const battle = Meetings::FindBattle(names[i]))
                MeetBattle(line, *battle, report);
            else
                MeetPresses(line, names[i], report);
        });
    // Close stands first, so the count is printed even when a guarded meeting has failed.
    return report.Close() && isContent;
}

// Shares the names as Meet does, but keeps the sign-in and the dead ends, since a screen is only
// heard here and needs no way onward. The device is shut down after each name, outside the guarded
// block.
bool Listen(const CommandLine& line, int part, int parts)
{
    auto names = AllNames(line);
    std::erase_if(names, [&](const std::string& name) { return !Fits(name, line.name) || SampleScreens::IsStartUp(name); });
    if (names.empty())
        return NothingFits(line, part);
    bool isContent = true;
    for (std::size_t i = std::size_t(part); i < names.size(); i += std::size_t(parts)) {
        Guard(names[i], [&] {
            const auto impression = Listening::Hear(line, names[i]);
            fmt::print("{}\n", impression.ToRow(names[i]));
            std::fflush(stdout);
            isContent &= impression.faults.empty();
        });
        Device::ShutDown();
    }
    return isContent;
}

// The first mode that applies wins, in this order: listening, meeting, tapping, listing names,
// then sheets or a single view. Part and parts matter to the first two alone.
bool Run(const CommandLine& line, int part, int parts)
{
    if (line.listens)
        return Listen(line, part, parts);
    if (line.meets)
        return Meet(line, part, parts);
    if (line.tapSeed)
        return Tap(line);
    if (!line.listsNames)
        return line.isSheet ? ViewSheets(line) : View(line, line.name, nullptr);
    for (const std::string& name : AllNames(line))
        fmt::print("{}\n", name);
    return true;
}

// Answers each of the new processes its number, and the first one -1.
int Fork(int parts)
{
    // A new process returns at once and so starts no others. With 3 parts the first process starts
    // 0, 1 and 2 and leaves the loop with -1.
    for (int part = 0; part < parts; ++part)
        if (fork() == 0)
            return part;
    return -1;
}

// Answers the highest exit code of the parts, and counts one that was ended by a signal as 1. The
// loop stops when wait has no process left to report.
int AwaitParts()
{
    int worst = 0, result = 0;
    while (wait(&result) > 0)
        worst = std::max(worst, WIFEXITED(result) ? WEXITSTATUS(result) : 1);
    return worst;
}

} // namespace

int main(int argc, char** argv)
{
    CommandLine line;
    try {
        line = CommandLine::Parse(std::vector<std::string>(argv + 1, argv + argc));
    } catch (const std::invalid_argument& error) {
        fmt::print(stderr, "viewer: {}\n{}", error.what(),
                   argc > 1 ? "`./play view` alone explains the options.\n" : CommandLine::usage);
        return 1;
    }
    const int parts = line.meets || line.listens ? int(std::thread::hardware_concurrency()) : 1;
    // The processes part before the data folder, the window and the game exist, so each makes its
    // own. The first process only waits for the others; a single part runs without a fork.
    const int part = parts == 1 ? 0 : Fork(parts);
    if (part < 0)
        return AwaitParts();
    if (!line.isVerbose)
        Log::ShowFrom(Log::Level::Warning);

    // The player's own data folder stays untouched.
    std::string folder = std::filesystem::temp_directory_path() / "aldervane-viewer-XXXXXX";
    // mkdtemp writes the final name over the X's in place, so from here on the string names the
    // real folder, which is deleted at the end.
    if (!mkdtemp(folder.data())) {
        fmt::print(stderr, "viewer: {}: {}\n", folder, std::strerror(errno));
        return 1;
    }
    // Nobody sees meetings or what is only heard, and without a window no picture is decoded.
    if (line.meets || line.listens)
        Window::SetSize(line.window.width, line.window.height);
    else if (!Window::Open(line.window))
        return 1;
    Files::SetDataFolder(folder);

    bool isContent = false;
    Guard("the viewer", [&] { isContent = Run(line, part, parts); });
    Frame::ShutDown();
    Window::Close();
    Files::Delete(folder);
    // Meetings, and the tapper over a slow line, tell the errors that count.
    return isContent && (line.meets || line.isSlow || Log::ErrorCount() == 0) ? 0 : 1;
}
