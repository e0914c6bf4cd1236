#include "tools/viewer/tapper.h"

#include "content/patch/downloader.h"
#include "data/player/player_state.h"
#include "engine/flow/clock.h"
#include "engine/scene/scene.h"
#include "framework/inspector/inspector.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/core/dispatch.h"
#include "sample/server/sample_screens.h"
#include "tools/viewer/device.h"
#include "tools/viewer/log_watch.h"

namespace {

constexpr std::string_view Typings[] = {"Wren", "<b>{}",   "영웅의 길",
                                        "0",    "WELCOME", "a name that is far too long for any field"};
constexpr float Pauses[] = {0.5f, 1, 3, 8};
constexpr float Delays[] = {0.5f, 1, 3, 8, 25}; // the last outlasts the wait for a reply, and so brings a reconnection
constexpr float FrameLengths[] = {0.005f, 0.02f, 0.02f, 0.05f, 0.15f, 0.3f};
constexpr int LongestDrag = 400;
constexpr int LongestRow = 12; // of quick taps

// So many steps in one place make it look for the way out. The longest wait that the game has for a server is a quarter of an
// hour.
constexpr int Patience = 150;
constexpr float WaitsForAWayOut[] = {1, 30, 120, 900};
constexpr std::string_view FilterButton = "/SortFilterBtn", ClearFilters = "/ClearFilters", CloseFilter = "/CloseFilterObj";
// After so many steps that showed neither a new screen nor a new request it begins elsewhere.
constexpr int Curiosity = Patience + 10; // more, or it would leave a dead end untold
constexpr std::string_view DeadEnds[] = {
    "battle", "sandbox", "Gallery", "CheatScene", "PopupboxNetWait", "PopupboxWaitUI", "PopupBoxPatchForceUpdate"};
// The later tutorials want heroes, whom a new player has not got. A veteran finds his way through them all.
constexpr const char* FirstTutorial = "TutorialScenePrefab1_0";
constexpr std::string_view FirstSceneOfTutorial = "_0";
// He puts the device away for days. Were only the servers' clock moved ahead, the game would go on counting by the old one.
constexpr int LongestAbsence = 8;
constexpr float SecondsOfDay = 24 * 60 * 60;
constexpr float SecondsOfBattle = 20;
// A finding counts if it outlasts every motion.
constexpr float SecondsToSettle = 1.5f;
constexpr int LooksAtAFinding = 3;

// Over a slow line, and without harm.
constexpr std::string_view BrokenDownload = "the connection broke off";

std::vector<std::string> Findings()
{
    std::vector<std::string> lines;
    if (BMScene::isMoveScene() || BMDownloader::Needed().total > 0)
        return lines;
    // A battle that waits for an answer may stand still in the middle of a motion.
    for (const Inspector::Finding& finding : Inspector::Look())
        if (!Clock::IsPaused() || !finding.path.starts_with(Scene::Name()))
            lines.push_back(finding.ToString());
    return lines;
}

bool IsSignedIn()
{
    return BMScene::CurrentScene() != SceneType::EAuth && BRNetGameServer::Instance().GetConnectedState() == IsConnectedState::OK;
}

std::string Lacking(std::string_view what, std::set<std::string> all, const std::set<std::string>& found)
{
    std::erase_if(all, [&](const std::string& name) { return found.contains(name); });
    return fmt::format("{} ({}): {}", what, all.size(), fmt::join(all, " "));
}

} // namespace

Tapper::Tapper(Device& device, const CommandLine& line, Experience& experience)
    : device(device), line(line), experience(experience), session(device, line.name, nullptr), chance(line.tapSeed.value())
{
}

std::vector<std::string> Tapper::Run(const std::function<bool()>& goesOn)
{
    const LogWatch watch([this](Log::Level level, std::string_view text) {
        const bool isBrokenDownload = this->line.isSlow && text.ends_with(BrokenDownload);
        if (level == Log::Level::Error && !isBrokenDownload)
            faults.push_back(fmt::format("error: {}", text));
    });

    session.AwaitOpening();
    NotePlace();
    stepsWithoutNews = 0;
    // Some screens are opened with a store that was arranged for them.
    mayDiffer = IsSignedIn() && !device.Servers().StoreDifferences().empty();
    while (faults.empty() && goesOn() && !IsBored()) {
        TakeAnyStep();
        Inspect();
        if (stepsInScene > Patience)
            ClearFilter();
        if (stepsInPlace > Patience && faults.empty() && !GetsAway())
            faults.push_back("no press and no waiting leads out of " + place);
    }
    if (faults.empty())
        CompareStore();
    return faults;
}

std::string Tapper::Place()
{
    return fmt::format("{}", fmt::join(OpenScreens(), " + "));
}

void Tapper::Take(Step step)
{
    steps.push_back(std::move(step));
    ++experience.steps;
    session.Play(steps.back());
    NotePlace();
}

void Tapper::NotePlace()
{
    const auto known = [&] { return experience.reached.size() + experience.requests.size(); };
    const std::size_t before = known();
    std::ranges::copy(OpenScreens(), std::inserter(experience.reached, experience.reached.end()));
    std::ranges::copy(device.Requests(), std::inserter(experience.requests, experience.requests.end()));
    stepsWithoutNews = known() == before ? stepsWithoutNews + 1 : 0;
    ++experience.stays[Place()];
    stepsInScene = std::exchange(scene, Scene::Name()) == scene ? stepsInScene + 1 : 0;
    stepsInPlace = std::exchange(place, Place()) == place ? stepsInPlace + 1 : 0;
}

bool Tapper::IsBored()
{
    if (stepsWithoutNews < Curiosity)
        return false;
    stepsWithoutNews = 0;
    std::mt19937 anyChance;
    return !experience.UnknownScreen(line.isNewPlayer, anyChance).empty();
}

void Tapper::TakeAnyStep()
{
    const auto targets = Target::FindAll();
    const int percent = Below(100);
    if (percent < 5)
        Sabotage();
    else if (percent < 6)
        Take({.kind = Background, .seconds = float(1 + Below(LongestAbsence)) * SecondsOfDay});
    else if (percent < 11)
        Take({Back});
    else if (percent < 20 || targets.empty())
        Take({.kind = Wait, .seconds = Pauses[Below(std::size(Pauses))]});
    else
        Touch(targets);
}

void Tapper::Sabotage()
{
    switch (Below(5)) {
    case 0: mayDiffer = true; return Take({Cut});
    case 1:
    case 2: return Take({.kind = Frames, .seconds = FrameLengths[Below(std::size(FrameLengths))]});
    case 3: return Take({.kind = Late, .seconds = Delays[Below(std::size(Delays))]});
    default: return Take({Refusal});
    }
}

void Tapper::Touch(const std::vector<Target>& targets)
{
    if (Fight(targets))
        return;
    const Target target = Choose(targets);
    const std::string point = target.Pixel();
    ++experience.tries[target.path];
    if (target.takesDrags && Below(3) > 0) {
        // Half of the drags end on another thing.
        const Vec2 anywhere{float(Below(2 * LongestDrag) - LongestDrag), float(Below(2 * LongestDrag) - LongestDrag)};
        const Vec2 way = Below(2) == 0 ? anywhere : targets[Below(targets.size())].point - target.point;
        return Take({.kind = DragBy, .text = point, .way = way});
    }
    if (Below(25) == 0) {
        Take({Hold, point});
        Take({.kind = Wait, .seconds = 1});
        return Take({Release});
    }
    if (Below(8) == 0) {
        Take({.kind = Row, .text = point, .count = Below(2) == 0 ? 1 : 2 + Below(LongestRow)});
    } else {
        if (Below(20) == 0)
            Take({With, targets[Below(targets.size())].Pixel()});
        Take({Press, point});
    }
    experience.doors[target.path] = place;
    if (target.takesText)
        Write();
}

// Mostly it hands in what it has written.
void Tapper::Write()
{
    Take({Type, std::string(Typings[Below(std::size(Typings))])});
    const auto targets = Target::FindAll();
    const auto yes = std::ranges::find_if(targets, &Target::isMainAction);
    if (yes != targets.end() && Below(3) > 0)
        Take({Press, yes->Pixel()});
}

// Now and then it lets a battle run by itself, so that it sees the end.
bool Tapper::Fight(const std::vector<Target>& targets)
{
    if (Below(3) > 0)
        return false;
    for (const std::string_view name : {"/autoBtn", "/speedPlay2x", "/manualBtn"}) {
        const auto found = std::ranges::find_if(targets, [&](const Target& target) { return target.path.ends_with(name); });
        if (found == targets.end())
            continue;
        if (name == "/manualBtn")
            Take({.kind = Wait, .seconds = SecondsOfBattle});
        else
            Take({Press, found->Pixel()});
        return true;
    }
    return false;
}

// Mostly the one that it knows least, and often a yes, but all have their turn.
const Target& Tapper::Choose(const std::vector<Target>& targets)
{
    const int mood = Below(10);
    if (mood < 3)
        return targets[Below(targets.size())];

    std::vector<const Target*> choice;
    for (const Target& target : targets)
        if (mood < 6 && target.isMainAction)
            choice.push_back(&target);
    if (choice.empty()) {
        int least = std::numeric_limits<int>::max();
        for (const Target& target : targets)
            least = std::min(least, Weariness(target));
        for (const Target& target : targets)
            if (Weariness(target) == least)
                choice.push_back(&target);
    }
    return *choice[Below(choice.size())];
}

// 0 for a control that it has not tried yet, little for the way into a place where it has seldom been.
int Tapper::Weariness(const Target& target) const
{
    const auto tries = experience.tries.find(target.path);
    if (tries == experience.tries.end())
        return 0;
    const auto door = experience.doors.find(target.path);
    return tries->second + (door == experience.doors.end() ? 0 : experience.stays.at(door->second));
}

void Tapper::Inspect()
{
    std::ranges::copy(session.Findings(), std::back_inserter(faults));
    auto lasting = Findings();
    for (int look = 1; look < LooksAtAFinding && !lasting.empty(); ++look) {
        Take({.kind = Wait, .seconds = SecondsToSettle});
        const auto later = Findings();
        // A text that code has asked for in vain is told only once.
        std::erase_if(lasting, [&](const std::string& line) {
            return !line.ends_with("was asked for") && std::ranges::count(later, line) == 0;
        });
    }
    for (const std::string& finding : lasting)
        faults.push_back("inspector: " + finding);
}

// Some team screens are left only with a hero placed, whom a filter may hide.
void Tapper::ClearFilter()
{
    stepsInScene = 0;
    for (const std::string_view name : {CloseFilter, FilterButton, ClearFilters, CloseFilter}) {
        const auto targets = Target::FindAll();
        const auto found = std::ranges::find_if(targets, [&](const Target& target) { return target.path.ends_with(name); });
        if (found != targets.end()) {
            Take({Press, found->Pixel()});
            Take({.kind = Wait, .seconds = 1});
        }
    }
}

// Tries the back key and all that can be pressed, between ever longer waits.
bool Tapper::GetsAway()
{
    const auto leadsAway = [this](Step step) {
        Take(std::move(step));
        return stepsInPlace == 0 || !faults.empty();
    };
    for (const float seconds : WaitsForAWayOut) {
        if (leadsAway({.kind = Wait, .seconds = seconds}) || leadsAway({Back}))
            return true;
        for (const Target& target : Target::FindAll())
            if (!target.path.ends_with(FilterButton) && leadsAway({Press, target.Pixel()}))
                return true;
    }
    return false;
}

// What a reply carried beside its change set is lost with it, and comes back only with the next login.
void Tapper::CompareStore()
{
    Take({.kind = Wait, .seconds = 60}); // a lost request, and the reconnection after it
    if (!IsSignedIn())
        return;

    if (mayDiffer)
        Take({SignIn});
    Take({Compare});
    std::ranges::copy(session.Findings(), std::back_inserter(faults));
}

std::string Tapper::Replay() const
{
    std::string words = fmt::format("{} --as {} --language {} --size {}x{}", line.name, line.isNewPlayer ? "new" : "veteran",
                                    BMString::LanguageTag(line.language), line.window.width, line.window.height);
    if (line.isSlow)
        words += " --slow";
    for (const Step& step : steps)
        words += " " + step.ToWords();
    return words;
}

bool Tapper::IsDeadEnd(const std::string& name)
{
    return std::ranges::count(DeadEnds, name.substr(0, name.find('.'))) > 0;
}

std::string Tapper::Experience::UnknownScreen(bool isNewPlayer, std::mt19937& chance) const
{
    std::vector<std::string> names{FirstTutorial};
    if (!isNewPlayer) {
        names = SampleScreens::SceneNames();
        std::ranges::copy(SampleScreens::PopupNames(), std::back_inserter(names));
    }
    std::erase_if(names, [&](const std::string& name) {
        const std::string screen = name.substr(0, name.find('.'));
        return reached.contains(screen) || SampleScreens::IsStartUp(name) || IsDeadEnd(screen) ||
               (SampleScreens::IsTutorial(name) && !name.ends_with(FirstSceneOfTutorial));
    });
    return names.empty() ? "" : names[chance() % names.size()];
}

std::string Tapper::Experience::Coverage() const
{
    std::set<std::string> scenes, popups, handled;
    for (const std::string& example : SampleScreens::SceneNames())
        scenes.insert(example.substr(0, example.find('.')));
    for (const std::string& example : SampleScreens::PopupNames())
        popups.insert(example.substr(0, example.find('.')));
    std::ranges::copy(Server::HandledRequests(), std::inserter(handled, handled.end()));
    return fmt::format("{} steps\n{}\n{}\n{}", steps, Lacking("scenes never reached", scenes, reached),
                       Lacking("popups never reached", popups, reached), Lacking("requests never sent", handled, requests));
}
