/*
 * Finds the presses that make the game send requests, then plays each again while something gets
 * in its way: an interruption, a second press or, in a battle, an incident. A Visit owns one run
 * of the game, records the steps it plays and gathers logged errors and findings; its End turns
 * them into faults and a replay. A Fight is a Visit that drives a battle by auto play. On supplies
 * the presses for Try and TryBoth, and TimeOfReport the length from which a caller picks the
 * moment for Disturb. The game's state is global, so one Visit has to end before the next begins.
 */
#include "tools/viewer/meetings.h"

#include "engine/core/text.h"
#include "engine/flow/clock.h"
#include "engine/scene/scene.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/scenes/bm_scene.h"
#include "tools/viewer/device.h"
#include "tools/viewer/log_watch.h"
#include "tools/viewer/session.h"
#include "tools/viewer/targets.h"

namespace Meetings {

namespace {

using Step = CommandLine::Step;

// What the game asks by itself.
constexpr std::string_view OwnRequests[] = {
    "CheckServerInfoReq",      "CheckEventInfoReq", "CheckRefreshResourceReq", "TotalUnitPowerInfoReq", "ClientPlayCheckLogReq",
    "NewChangeChatChannelReq", "LogInReq",          "AdvertisingCheckReq"};

constexpr float FrameLength = 0.1f;
constexpr std::string_view PixelWord = "PIXEL";
// WordsOf puts the pixel of the press in place of PIXEL. Try asks for the names "twice", "refused"
// and "lost" to decide on further checks, so renaming one of these switches its check off without
// a word.
constexpr Interruption All[] = {
    {"twice", "--late 1.5 --press PIXEL --press PIXEL --wait 6"},
    {"back", "--late 1.5 --press PIXEL --back --wait 6"},
    {"elsewhere", "--late 1.5 --press PIXEL --go EUnitList --wait 6"},
    {"late", "--late 8 --press PIXEL --wait 12"},
    {"refused", "--refuse --press PIXEL --wait 3"},
    {"lost", "--late 3 --press PIXEL --cut --wait 30"},
    {"tapped on", "--wait 0.2 --row 12 PIXEL --wait 3"}, // the finger has rested before
};
constexpr int MostPopupsAbove = 5;
constexpr int MostQuestions = 3; // that one press leads to
constexpr float SecondsBetweenPresses = 3;
// The seconds that HasWayOut waits before each of its rounds, the longest last, so a screen that
// can be left at once costs little time.
constexpr float WaitsForAWayOut[] = {0, 10, 150};

// Played through PlayWhatFits, so a press on No or Yes is passed over when no such button is
// there.
constexpr Interruption AllIncidents[] = {
    {"paused", "--back --wait 1.5 --press No"},
    {"given up", "--back --wait 1.5 --press Yes"},
    {"in the background", "--background 60 --wait 1.5 --press No"},
    {"cut off", "--cut"},
    {"given up without a link", "--back --wait 1.5 --cut --press Yes"},
    {"signed in anew", "--sign-in"},
    {"the next screen missing", "--missing"},
};

// Their pixels are those of a window of the usual size.
constexpr Battle Battles[] = {
    {"DungeonPlayPrefab", "DungeonTeamSelectPrefab --press GameStartBtn"},
    {"HardDungeonPlayPrefab", "HardDungeonTeamSelectPrefab --press GameStartBtn"},
    {"HeroDungeonPlayPrefab", "HeroDungeonTeamSelectPrefab --press GameStartBtn"},
    {"EventDungeonPlayPrefab", "EventDungeonTeamSelectPrefab --press GameStartBtn"},
    {"DungeonOrdealPlayPrefab", "DungeonOrdealTeamSelectPrefab --press GameStartBtn"},
    {"TrainingTowerPlayPrefab", "TrainingTowerDungeonTeamSelectPrefab --press GameStartBtn"},
    {"BossDungeonPlayPrefab", "BossDungeonTeamSelectPrefab --press GameStartBtn"},
    {"DungeonDimensionGapPlayPrefab", "DungeonDimensionGapTeamSelectPrefab --press GameStartBtn"},
    {"alienplayscene", "EMenu --press DungeonButton --wait 2 --press AilienBossBtn --wait 2 --press 800,300 --wait 2 "
                       "--press StartBtn --wait 3 --press GameStartBtn"},
    // Without the fallen hero.
    {"HeartHeaterDungeonPlayPrefab", "EMenu --go EWorldScene --wait 2 --press 420,646 --wait 2 --press 1114,646 --wait 3 "
                                     "--press 650,490 --wait 1 --press 930,573 --wait 3 --press 760,280 --wait 1 "
                                     "--press GameStartBtn"},
    {"GuildDungeonPlayPrefab", "GuildDungeonTeamSelectPrefab --press GameStartBtn"},
    {"GuildWarsPvePlayPrefab", "GuildWarsAttackTeamSelectPrefab.boss --press GameStartBtn"},
    {"GuildWarsPvpPlayPrefab", "EMenu --press GuildButton --wait 2 --press 1162,650 --wait 3 --press 998,326 --wait 2 "
                               "--press 1069,235 --wait 3 --press 142,540 --press 240,540 --press GameStartBtn"},
    {"FriendPvPPlayScene", "FriendAttackTeamSelect --press GameStartBtn"},
    {"WorldRaidSinglePlayPrefab", "WorldRaidSingleTeamSelectScenePrefab --press GameStartBtn"},
    {"WorldRaidPlayPrefab",
     "EMenu --go EWorldRaidMain --wait 3 --press PartyPlayBtn --wait 2 --press 1130,676 --wait 4 --press StartBtn --wait 5 "
     "--press StartBtn"},
    {"PvpPlay", "pvpAttackTeamSelect --press GameStartBtn"},
    {"TagPvpPlay", "TagArenaAttackTeamSelectScenePrefab --press StartPvPBtn"},
    {"WorldAIArenaPlay", "WorldArenaTeamSelect --press StartPvPBtn --wait 120"}, // for want of another player
};
constexpr std::string_view ResultPopup = "Result";
constexpr float Lateness = 5, UntilIncident = 1.5f; // of a late answer
// Seconds of the fight's own time. A battle that hasn't begun after the first is taken as left,
// and one that still runs after the second is given up.
constexpr double LongestStart = 30, LongestBattle = 1200;

// The parser takes the first word as the name of a screen, so a filler word stands in front and
// only the steps are kept.
std::vector<Step> StepsOf(std::string_view words)
{
    return CommandLine::Parse(Split("screen " + std::string(words), ' ')).steps;
}

// Answers a copy, since the list it was found in ends with this call, and nothing if no target is
// a main action.
std::optional<Target> FindMainAction()
{
    const auto targets = Target::FindAll();
    const auto found = std::ranges::find_if(targets, &Target::isMainAction);
    return found == targets.end() ? std::nullopt : std::optional(*found);
}

// Whether something has opened on what stood there.
bool IsAbove(const std::vector<std::string>& place)
{
    // The lowest screen has to be the same one and more has to be open: A with B is above A, but C
    // with D is not, since the press has then led to another screen.
    const auto open = OpenScreens();
    return open.size() > place.size() && open.front() == place.front();
}

// One screen on a device of its own, which keeps nothing afterwards.
class Visit {
public:
    // The watch is in place before the device opens, so errors of the opening become faults. The
    // opening frame, the wait and the way go through Play as well, and so stand in the replay.
    Visit(const CommandLine& line, const std::string& opened, std::span<const Step> way)
        : screen(opened), watch([this](Log::Level level, std::string_view text) {
              if (level == Log::Level::Error && !IsOfMissingScreen(text))
                  faults.push_back(fmt::format("error: {}", text));
          })
    {
        device.emplace(line, screen);
        session.emplace(*device, screen, nullptr);
        Play({.kind = Step::Kind::Frames, .seconds = FrameLength});
        session->AwaitOpening();
        // Read before the way is played, so that a difference made by a later press isn't taken
        // for part of the screen's arrangement.
        isArranged = !device->Servers().StoreDifferences().empty();
        Play({.kind = Step::Kind::Wait, .seconds = 1});
        for (const Step& step : way)
            Play(step);
    }

    // The session was built on the device and so goes first. The shutdown comes after both, and
    // the watch still listens during all three.
    ~Visit()
    {
        session.reset();
        device.reset();
        Device::ShutDown();
    }

    void Play(const Step& step)
    {
        // Waits in a row are told as one: 1 second and then 2 become a single wait of 3 in the
        // replay. The step is noted before it is played, so the sink already knows of a Missing
        // step when its errors arrive.
        if (step.kind == Step::Kind::Wait && !taken.empty() && taken.back().kind == step.kind)
            taken.back().seconds += step.seconds;
        else
            taken.push_back(step);
        session->Play(step);
    }

    // Passes over presses on what is not there.
    void PlayWhatFits(std::span<const Step> steps)
    {
        for (const Step& step : steps)
            if (step.kind != Step::Kind::Press || SimulatedInput::PointOfNamed(step.text))
                Play(step);
    }

    Outcome End()
    {
        // A new sign-in comes before the comparison where the store was arranged or a reply was
        // lost, as the two sides would differ there without any fault of the press. The findings
        // are read after both steps.
        if (isArranged || mayDiffer)
            Play({Step::Kind::SignIn});
        if (!BMScene::ingameScene()) // what some battles cost is told with their result
            Play({Step::Kind::Compare});
        std::ranges::copy(session->Findings(), std::back_inserter(faults));
        std::string replay = screen;
        for (const Step& step : taken)
            replay += " " + step.ToWords();
        return {faults, replay};
    }

    // Those that the player has caused since the last call.
    std::vector<std::string> TakeRequests()
    {
        auto requests = device->TakeRequests();
        std::erase_if(requests, [](const std::string& name) { return std::ranges::count(OwnRequests, name) > 0; });
        return requests;
    }

    std::vector<std::string> RequestsAt(const std::string& pixel)
    {
        // Throws away what was asked before, so the answer holds just the requests that go out
        // while this press is played.
        TakeRequests();
        Play({Step::Kind::Press, pixel});
        return TakeRequests();
    }

    // Closes what has come to lie on the screen, and answers whether it stands as before.
    bool ReturnTo(const std::vector<std::string>& place)
    {
        // The bound ends the loop on a screen where the back key closes nothing or opens something
        // new. These steps are recorded too and become part of the replay.
        for (int popup = 0; popup < MostPopupsAbove && OpenScreens() != place; ++popup)
            Play({Step::Kind::Back});
        return OpenScreens() == place;
    }

    // Some screens are left only by their button, when a motion has ended, or when another player's time is up.
    bool HasWayOut()
    {
        // Tries to leave by pressing whatever it finds, and so spoils the screen for further
        // checks. Each round waits, goes back twice, and then presses the targets that are still
        // there, until the list of open screens changes.
        const auto place = OpenScreens();
        const auto leadsAway = [&](const Step& step) {
            Play(step);
            Play({.kind = Step::Kind::Wait, .seconds = 1});
            return OpenScreens() != place;
        };
        for (const float seconds : WaitsForAWayOut) {
            // A screen may have two faces, which the first press changes.
            if (leadsAway({.kind = Step::Kind::Wait, .seconds = seconds}) || leadsAway({Step::Kind::Back}) ||
                leadsAway({Step::Kind::Back}))
                return true;
            for (const Target& target : Target::FindAll())
                if (leadsAway({Step::Kind::Press, target.Pixel()}))
                    return true;
        }
        return false;
    }

    std::vector<std::string> faults;
    std::optional<Device> device;
    std::optional<Session> session;
    bool mayDiffer = false; // what a lost reply has told comes back only with the next login

private:
    // Once a Missing step has been played, these two messages are what it was meant to bring
    // about. Other errors stay faults, and without that step these do too.
    bool IsOfMissingScreen(std::string_view text) const
    {
        return std::ranges::count(taken, Step::Kind::Missing, &Step::kind) > 0 &&
               (text.starts_with("the change to the scene") || text.ends_with("the connection broke off"));
    }

    const std::string screen;
    bool isArranged = false; // the screen was opened with a store of its own
    std::vector<Step> taken;
    // Declared last, so it is built after the faults and the steps that its sink uses, and gives
    // the log back before they are gone. The sink holds the address of this object, which
    // therefore must not move.
    LogWatch watch;
};

// A battle that runs by itself.
class Fight : public Visit {
public:
    // The first word of the battle's way is the screen to open, the rest are the steps to the
    // fight. The parsed line is a temporary, which is enough because the steps are played within
    // the constructor.
    Fight(const CommandLine& line, const Battle& battle) : Fight(line, CommandLine::Parse(Split(battle.way, ' '))) {}

    double Time() const { return ToSeconds(Clock::RealTime() - start); }

    // Looks at the battle only at the end of the wait, so callers go on in small pieces. Both
    // flags stay set once they are true: a result still counts after its popup has been closed.
    void GoOn(double seconds)
    {
        PlayWhatFits({{{Step::Kind::Press, "autoBtn"}}});
        Play({.kind = Step::Kind::Wait, .seconds = float(seconds)});
        hasBegun |= BMScene::ingameScene();
        hasResult |= std::ranges::any_of(OpenScreens(), [](const auto& name) { return name.ends_with(ResultPopup); });
    }

    bool HasResult() const { return hasResult; }
    // On the team selection there is no battle scene either, so its absence means something only
    // after the battle has begun or the time for a start is over. A change of scene under way
    // doesn't count as left.
    bool IsLeft() const { return !BMScene::ingameScene() && !BMScene::isMoveScene() && (hasBegun || Time() > LongestStart); }

    // Answers what lies on it, as far as a player would.
    void Answer()
    {
        // With a single entry nothing lies on the battle. Otherwise the back key is tried first,
        // and the main action is pressed only if the back key has changed nothing.
        const auto place = OpenScreens();
        if (place.size() == 1)
            return;
        Play({Step::Kind::Back});
        if (OpenScreens() != place)
            return;
        if (const auto yes = FindMainAction())
            Play({Step::Kind::Press, yes->Pixel()});
    }

    void PlayToItsEnd()
    {
        while (!IsLeft() && Time() < LongestBattle) {
            GoOn(1);
            Answer();
        }
        // A battle that was left must have shown a result, unless it led back to the menu, as
        // giving up may do. One that never began is not reported here.
        if (!IsLeft())
            faults.push_back(fmt::format("the battle does not end: {}", fmt::join(OpenScreens(), " + ")));
        else if (hasBegun && !hasResult && BMScene::CurrentScene() != SceneType::EMenu)
            faults.push_back(fmt::format("it ends without a result in {}", Scene::Name()));
        // One second longer than a late answer takes, so the last reply has arrived before End
        // compares.
        Play({.kind = Step::Kind::Wait, .seconds = Lateness + 1});
    }

private:
    // Time counts from the end of the way, and the requests made on the way are dropped, so
    // neither is taken for part of the battle.
    Fight(const CommandLine& line, const CommandLine& way) : Visit(line, way.name, way.steps)
    {
        start = Clock::RealTime();
        TakeRequests();
    }

    Micros start = 0;
    bool hasBegun = false, hasResult = false;
};

std::string WordsOf(const Press& press, const Interruption& interruption)
{
    std::string words(interruption.steps);
    // The search goes on where the last word stood, so a press at 800,300 fills both places of
    // "twice". It ends because a pixel's text doesn't contain the word itself.
    for (std::size_t at = words.find(PixelWord); at != std::string::npos; at = words.find(PixelWord, at))
        words.replace(at, PixelWord.size(), press.pixel);
    return words;
}

// The pointer leads into the caller's list. With a list made for the call it may only be tested,
// not kept. Path and pixel both have to match, so a target that has moved counts as gone.
const Target* Find(const std::vector<Target>& targets, const Press& press)
{
    const auto found = std::ranges::find_if(
        targets, [&](const Target& target) { return target.path == press.path && target.Pixel() == press.pixel; });
    return found == targets.end() ? nullptr : &*found;
}

// Before the reply a second press must not ask again.
void FindRepeats(Visit& visit, const Press& press)
{
    // A press may ask the same thing more than once by itself, so its own count is the measure. If
    // it asks once and two requests went out, that is a fault; if it asks twice, two are fine.
    const auto sent = visit.TakeRequests();
    for (const std::string& request : press.requests)
        if (const auto times = std::ranges::count(sent, request); times > std::ranges::count(press.requests, request))
            visit.faults.push_back(fmt::format("{} went out {} times", request, times));
}

} // namespace

// A press that has asked for nothing leaves the screen to the next one, if it can be made to stand as before.
std::vector<Press> On(const CommandLine& line, const std::string& screen, std::string_view control)
{
    std::vector<Press> presses;
    // Holds paths across all ways, so a button that shows again above an opened popup isn't tried
    // a second time. A main action is noted together with the path that led to it, since different
    // questions may share one button.
    std::set<std::string> tried;
    std::vector<std::vector<Step>> ways{{}}; // to the screen, and to what it opens for a choice
    for (std::size_t next = 0; next < ways.size(); ++next) {
        // A copy, since the list of ways grows within the loop and may then move its elements. The
        // loop goes by index for the same reason.
        const auto way = ways[next];
        std::optional<Visit> visit;
        bool isFresh = false;
        const auto arrive = [&] {
            visit.reset();
            visit.emplace(line, screen, line.steps);
            for (const Step& step : way)
                visit->Play(step);
            isFresh = true;
        };
        // Uses the running visit as long as the target still stands at its place, and otherwise
        // opens the screen anew. This saves a start of the game for each press that did nothing.
        const auto requestsAt = [&](const Press& press) {
            if (!visit || !Find(Target::FindAll(), press))
                arrive();
            return visit->RequestsAt(press.pixel);
        };

        arrive();
        const auto place = OpenScreens();
        for (const Target& target : Target::FindAll()) {
            // The control is the end of a path and only narrows the targets of the screen itself;
            // behind an opened choice all of them count. An empty one lets everything pass.
            if ((way.empty() && !target.path.ends_with(control)) || !tried.insert(target.path).second)
                continue;
            Press press{screen, way, target.path, target.Pixel()};
            press.requests = requestsAt(press);
            // Earlier presses may have changed what this one asks. On a used screen it is
            // therefore pressed once more after a fresh start, and those requests are the ones
            // kept.
            if (!press.requests.empty() && !isFresh) {
                visit.reset();
                press.requests = requestsAt(press);
            }
            // Follows a press that only opened something. If A opens a question whose main action
            // sends X, the entry becomes that action, with A as its way and X as its request.
            // Where no main action is found at first, opening it becomes a way of its own, and its
            // targets are tried in a later round; this goes one level deep, as only an empty way
            // adds another.
            for (int question = 0; question < MostQuestions && press.requests.empty() && IsAbove(place); ++question) {
                const auto yes = FindMainAction();
                if (!yes && question == 0 && way.empty())
                    ways.push_back({{Step::Kind::Press, press.pixel}});
                if (!yes || !tried.insert(target.path + yes->path).second)
                    break;
                press.way.push_back({Step::Kind::Press, press.pixel});
                press = {screen, press.way, yes->path, yes->Pixel(), visit->RequestsAt(yes->Pixel())};
            }
            isFresh = false;
            // After a press that sent something the game has changed, so the visit is dropped and
            // the next target starts anew. The same happens when the screen can't be brought back.
            if (!press.requests.empty() || !visit->ReturnTo(place))
                visit.reset();
            if (!press.requests.empty())
                presses.push_back(std::move(press));
        }
    }
    return presses;
}

std::span<const Interruption> Interruptions()
{
    return All;
}

Outcome Try(const CommandLine& line, const Press& press, const Interruption& interruption, const std::function<void()>& prepare)
{
    Visit visit(line, press.screen, line.steps);
    prepare();
    // Noted before the way to the press is played, so the check after a refusal returns to the
    // bare screen and can play the way again.
    const auto place = OpenScreens();
    const auto lead = [&] {
        for (const Step& step : press.way)
            visit.Play(step);
    };
    lead();
    // Where the press takes the quick menu away, nothing leads elsewhere.
    const auto hasMenu = [] {
        const auto button = Scene::Root().FindBelow("OpenQuickMenu");
        return button && button->IsShown();
    };
    // A step to another screen is passed over only if the press has taken the menu away. Where
    // none was shown before either, the step is played all the same.
    const bool hadMenu = hasMenu();
    // Drops the requests of the way, so that FindRepeats counts just those of the interruption.
    visit.TakeRequests();
    for (const Step& step : StepsOf(WordsOf(press, interruption))) {
        // The count is taken before the wait is played, while the answer, held back for 1.5
        // seconds, is still on its way.
        if (interruption.name == "twice" && step.kind == Step::Kind::Wait)
            FindRepeats(visit, press);
        if (step.kind != Step::Kind::Go || hasMenu() || !hadMenu)
            visit.Play(step);
    }

    // A refusal changes nothing, so the same press must do the same again, or the second one where the first takes back a choice.
    // Some requests can't be refused.
    const bool isRefused = std::ranges::count(press.requests, visit.device->RefusedRequest()) > 0;
    if (interruption.name == "refused" && isRefused && visit.ReturnTo(place)) {
        const auto works = [&] {
            lead();
            return visit.RequestsAt(press.pixel) == press.requests || OpenScreens() != place;
        };
        if (!works() && !works())
            visit.faults.push_back(fmt::format("{} does nothing after a refusal", press.path));
    }
    visit.Play({.kind = Step::Kind::Wait, .seconds = 2});
    // Has to be set before End, which signs in anew because of it.
    visit.mayDiffer = interruption.name == "lost";
    Outcome outcome = visit.End();
    // Looked for after End, so the many presses of the search stay out of the replay and of the
    // comparison. The fault goes straight into the outcome, which already has its copy of the
    // others.
    if (BMScene::CurrentScene() != SceneType::EMenu && !visit.HasWayOut())
        outcome.faults.push_back(fmt::format("nothing leads out of {}", fmt::join(OpenScreens(), " + ")));
    return outcome;
}

std::optional<Outcome> TryBoth(const CommandLine& line, const Press& first, const Press& second, Timing timing)
{
    const bool isSame = &first == &second;
    if (isSame && first.way.empty()) // one that asks nothing first meets itself as an interruption
        return std::nullopt;
    Visit visit(line, first.screen, line.steps);
    // False both when the target is no longer there and when its press asks nothing. Either way
    // the two presses can't meet, and the pair is left out.
    const auto sendsAt = [&visit](const Press& press) {
        return Find(Target::FindAll(), press) && !visit.RequestsAt(press.pixel).empty();
    };
    for (const Step& step : first.way)
        visit.Play(step);
    // From here on answers take 3 seconds. The second press either follows at once or after a wait
    // of the same length, when the first answer is in.
    visit.Play({.kind = Step::Kind::Late, .seconds = SecondsBetweenPresses});
    if (!sendsAt(first) || (isSame && Find(Target::FindAll(), second))) // or it stays for the next time
        return std::nullopt;
    for (const Step& step : second.way)
        visit.Play(step);
    // The second way has been played by now, so the first answer arrives over what that way has
    // opened. The list of screens is noted before the wait to tell the two apart.
    if (timing == Timing::AfterReply) {
        const auto question = OpenScreens();
        visit.Play({.kind = Step::Kind::Wait, .seconds = SecondsBetweenPresses});
        if (IsAbove(question)) // what the answer tells
            visit.ReturnTo(question);
    }
    if (!sendsAt(second))
        return std::nullopt;
    if (isSame)
        visit.faults.push_back(fmt::format("{} was asked for anew while it was under way", fmt::join(first.requests, " ")));
    // Twice the delay of an answer, so the reply to the second press is in before End compares.
    visit.Play({.kind = Step::Kind::Wait, .seconds = SecondsBetweenPresses * 2});
    return visit.End();
}

// Needs the exact name of the battle's screen. Null means that the name is no battle, which
// callers use to choose how to play it.
const Battle* FindBattle(std::string_view screen)
{
    const auto* const found = std::ranges::find(Battles, screen, &Battle::screen);
    return found == std::end(Battles) ? nullptr : found;
}

std::span<const Interruption> Incidents()
{
    return AllIncidents;
}

// Answers when the last request before the result was seen, or 0 if there was none. The battle
// goes on in steps of a second, so a report sent between 41 and 42 seconds is noted at about 42.
double TimeOfReport(const CommandLine& line, const Battle& battle)
{
    Fight fight(line, battle);
    double lastRequest = 0;
    while (!fight.HasResult() && !fight.IsLeft() && fight.Time() < LongestBattle) {
        fight.GoOn(1);
        if (!fight.TakeRequests().empty())
            lastRequest = fight.Time();
        // The result is left unanswered, as requests made by closing it would otherwise pass for
        // the report.
        if (!fight.HasResult())
            fight.Answer();
    }
    return lastRequest;
}

Outcome Disturb(const CommandLine& line, const Battle& battle, const Interruption& incident, double moment, Answer answer)
{
    Fight fight(line, battle);
    // Goes in steps of at most a second and shortens the last one: 12.3 takes twelve whole steps
    // and one of 0.3. Half a frame of tolerance keeps rounding from adding another tiny step.
    while (fight.Time() + FrameLength / 2 < moment)
        fight.GoOn(std::min(1.0, moment - fight.Time()));
    // With a report at 40 seconds the moment is 39. Answers are late from then on, and the
    // incident comes at about 40.5, while the reply to a report sent at 40 is due only at 45.
    if (answer == Answer::Late) {
        fight.Play({.kind = Step::Kind::Late, .seconds = Lateness});
        fight.GoOn(UntilIncident);
    }
    // Elsewhere the back key asks something else.
    if (!fight.IsLeft())
        fight.PlayWhatFits(StepsOf(incident.steps));
    // Also runs when the battle was already left and the incident passed over, so each outcome
    // covers the way to the end and the wait for late replies.
    fight.PlayToItsEnd();
    return fight.End();
}

} // namespace Meetings
