#include "tools/viewer/meetings.h"

#include "engine/core/files.h"
#include "engine/core/text.h"
#include "engine/scene/frame.h"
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
    "NewChangeChatChannelReq", "LogInReq"};

constexpr std::string_view PressWord = "PRESS";
constexpr Interruption All[] = {
    {"twice", "--late 1.5 PRESS PRESS --wait 6"},
    {"back", "--late 1.5 PRESS --back --wait 6"},
    {"elsewhere", "--late 1.5 PRESS --go EUnitList --wait 6"},
    {"late", "--late 8 PRESS --wait 12"},
    {"refused", "--refuse PRESS --wait 3"},
    {"lost", "--late 3 PRESS --cut --wait 30"},
};
constexpr int MostPopupsAbove = 5;
constexpr int MostStepsBack = 8;

// One screen on a device of its own, which keeps nothing afterwards.
class Visit {
public:
    Visit(const CommandLine& line, const std::string& screen)
        : watch([this](Log::Level level, std::string_view text) {
              if (level == Log::Level::Error)
                  faults.push_back(fmt::format("error: {}", text));
          })
    {
        device.emplace(line, screen);
        session.emplace(*device, screen, nullptr);
        session->AwaitOpening();
        Play({.kind = Step::Kind::Wait, .seconds = 1});
    }

    ~Visit()
    {
        session.reset();
        device.reset();
        const std::string folder = Files::DataFolder();
        Frame::ShutDown();
        Files::Delete(folder);
        Files::SetDataFolder(folder);
    }

    void Play(const Step& step) { session->Play(step); }

    // Those that the player has caused since the last call.
    std::vector<std::string> TakeRequests()
    {
        auto requests = device->TakeRequests();
        std::erase_if(requests, [](const std::string& name) { return std::ranges::count(OwnRequests, name) > 0; });
        return requests;
    }

    // Closes what has come to lie on the screen, and answers whether it stands as before.
    bool ReturnTo(const std::vector<std::string>& place)
    {
        for (int popup = 0; popup < MostPopupsAbove && OpenScreens() != place; ++popup)
            Play({Step::Kind::Back});
        return OpenScreens() == place;
    }

    bool HasWayOut()
    {
        const auto place = OpenScreens();
        for (int step = 0; step < MostStepsBack && OpenScreens() == place; ++step) {
            Play({Step::Kind::Back});
            Play({.kind = Step::Kind::Wait, .seconds = 1});
        }
        return OpenScreens() != place;
    }

    std::vector<std::string> faults;
    std::optional<Device> device;
    std::optional<Session> session;

private:
    LogWatch watch;
};

std::string WordsOf(const Press& press, const Interruption& interruption)
{
    std::string words(interruption.steps);
    for (std::size_t at = words.find(PressWord); at != std::string::npos; at = words.find(PressWord, at))
        words.replace(at, PressWord.size(), "--press " + press.pixel);
    return words;
}

const Target* Find(const std::vector<Target>& targets, const Press& press)
{
    const auto found = std::ranges::find_if(
        targets, [&](const Target& target) { return target.path == press.path && target.Pixel() == press.pixel; });
    return found == targets.end() ? nullptr : &*found;
}

} // namespace

std::vector<Press> On(const CommandLine& line, const std::string& screen)
{
    std::vector<Target> targets;
    {
        Visit look(line, screen);
        targets = Target::FindAll();
    }
    std::vector<Press> presses;
    std::set<std::string> tried;
    for (const Target& target : targets) {
        if (!tried.insert(target.path).second)
            continue;
        Visit visit(line, screen);
        visit.TakeRequests();
        visit.Play({Step::Kind::Press, target.Pixel()});
        if (const auto requests = visit.TakeRequests(); !requests.empty())
            presses.push_back({screen, target.path, target.Pixel(), requests});
    }
    return presses;
}

std::span<const Interruption> Interruptions()
{
    return All;
}

std::vector<std::string> Try(const CommandLine& line, const Press& press, const Interruption& interruption)
{
    const auto words = Split("screen " + WordsOf(press, interruption), ' ');
    const auto steps = CommandLine::Parse(words).steps;

    Visit visit(line, press.screen);
    const auto place = OpenScreens();
    visit.TakeRequests();
    for (const Step& step : steps) {
        // Before the reply a second press must not ask again.
        if (interruption.name == "twice" && step.kind == Step::Kind::Wait) {
            const auto sent = visit.TakeRequests();
            for (const std::string& request : press.requests)
                if (std::ranges::count(sent, request) > std::ranges::count(press.requests, request))
                    visit.faults.push_back(fmt::format("{} went out {} times", request, std::ranges::count(sent, request)));
        }
        visit.Play(step);
    }

    // A refusal changes nothing, so the same press must do the same again.
    if (interruption.name == "refused" && visit.ReturnTo(place)) {
        if (!Find(Target::FindAll(), press)) {
            visit.faults.push_back(fmt::format("{} is dead after a refusal", press.path));
        } else {
            visit.TakeRequests();
            visit.Play({Step::Kind::Press, press.pixel});
            if (visit.TakeRequests() != press.requests)
                visit.faults.push_back(fmt::format("{} does nothing after a refusal", press.path));
        }
    }
    visit.Play({.kind = Step::Kind::Wait, .seconds = 2});
    if (interruption.name == "lost")
        visit.Play({Step::Kind::SignIn});
    visit.Play({Step::Kind::Compare});
    std::ranges::copy(visit.session->Findings(), std::back_inserter(visit.faults));
    if (BMScene::CurrentScene() != SceneType::EMenu && !visit.HasWayOut())
        visit.faults.push_back(fmt::format("nothing leads out of {}", fmt::join(OpenScreens(), " + ")));
    return visit.faults;
}

std::string Replay(const Press& press, const Interruption& interruption)
{
    return press.screen + " --wait 1 " + WordsOf(press, interruption);
}

} // namespace Meetings
