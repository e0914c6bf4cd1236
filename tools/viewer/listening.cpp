/*
 * Hear plays one named screen, battle or story and reports what the device's ear measured, joined
 * by log lines about sounds. It turns the name into a way, opens a device and a session on it,
 * plays the steps, and then lets time pass in the branch for a battle, a story or a plain screen.
 * The log watch is set before the device exists, so warnings from the opening count too. The ear
 * belongs to the device and has to be read before Hear ends.
 */
#include "tools/viewer/listening.h"

#include "content/rows/content_rows.h"
#include "data/rules/dungeons/stories.h"
#include "engine/core/text.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/story_playback.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "tools/viewer/device.h"
#include "tools/viewer/ear.h"
#include "tools/viewer/log_watch.h"
#include "tools/viewer/meetings.h"
#include "tools/viewer/session.h"

namespace Listening {

namespace {

using Step = CommandLine::Step;

constexpr std::string_view StoryPrefix = "story.";
constexpr int MostStories = 100;
constexpr float SecondsOfScreen = 12, SecondsOfBattle = 60, LongestStory = 180;
constexpr float UntilBattle = 4;
constexpr std::string_view HubMusic = "main5";

void Wait(Session& session, float seconds)
{
    session.Play({.kind = Step::Kind::Wait, .seconds = seconds});
}

void HearBattle(Session& session)
{
    Wait(session, UntilBattle);
    if (!BMScene::ingameScene())
        throw std::runtime_error("the battle doesn't begin");
    if (SimulatedInput::PointOfNamed("autoBtn"))
        session.Play({Step::Kind::Press, "autoBtn"});
    Wait(session, SecondsOfBattle);
}

void HearStory(Session& session, std::int32_t set)
{
    // The flag is shared with the callback, so a story that ends after the loop has given up still
    // writes to living memory. The end is noticed at the next whole second, and after 180 waits
    // the loop stops without it.
    const auto isOver = std::make_shared<bool>(false);
    BMContents::StartStory(BMContents::GetStory(set, 1), [isOver] { *isOver = true; });
    for (float seconds = 0; !*isOver && seconds < LongestStory; ++seconds)
        Wait(session, 1);
}

} // namespace

std::string Impression::ToRow(std::string_view name) const
{
    return fmt::format("{:<44} {:6.1f} {:6.1f}  {:<18} {}", name, loudness, peak, fmt::join(music, " "), fmt::join(faults, "; "));
}

std::vector<std::string> StoryNames()
{
    std::vector<std::string> names;
    for (int set = 1; set < MostStories; ++set)
        if (BMContents::GetStory(set, 1))
            names.push_back(fmt::format("{}{}", StoryPrefix, set));
    return names;
}

Impression Hear(const CommandLine& line, const std::string& name)
{
    const auto* const battle = Meetings::FindBattle(name);
    const bool isStory = name.starts_with(StoryPrefix);
    // A copy, since a battle puts the name and steps of its own way here, while the caller's line
    // serves the next name too. A story opens the menu and still plays the line's own steps before
    // it starts.
    CommandLine way = line;
    if (battle) {
        const CommandLine toBattle = CommandLine::Parse(Split(battle->way, ' '));
        way.name = toBattle.name;
        way.steps = toBattle.steps;
    } else {
        way.name = isStory ? EnumName(SceneType::EMenu) : name;
    }

    std::set<std::string> lines;
    // The set keeps a line that is logged repeatedly just once. It is declared before the watch,
    // whose sink writes to it, and so outlives it.
    const LogWatch watch([&lines](Log::Level level, std::string_view text) {
        if (level != Log::Level::Info && text.find("sound") != text.npos)
            lines.emplace(text);
    });
    Device device(way, way.name);
    Session session(device, way.name, nullptr);
    session.AwaitOpening();
    // A popup opens by itself here, and in the game over a screen's music.
    if (BMSound::Instance()->LastBackground().empty() && device.Hearing()->Music().empty())
        BMSound::Instance()->PlayAudioClipBackground(std::string(HubMusic));
    for (const Step& step : way.steps)
        session.Play(step);
    if (battle)
        HearBattle(session);
    else if (isStory)
        HearStory(session, ParseInt(name.substr(StoryPrefix.size())).value_or(0));
    else
        Wait(session, SecondsOfScreen);

    const Ear& ear = *device.Hearing();
    Impression impression{ear.Loudness(), ear.Peak(), ear.Music(), ear.Faults()};
    std::ranges::copy(lines, std::back_inserter(impression.faults));
    return impression;
}

} // namespace Listening
