// Opens a scene, a popup or any template without a window, plays some steps on it, and writes pictures.
#include "account/auth.h"
#include "app/game.h"
#include "base/settings.h"
#include "content/texts/bm_string.h"
#include "engine/core/files.h"
#include "engine/scene/frame.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/sound/bm_sound.h"
#include "sample/server/sample_player.h"
#include "sample/server/sample_screens.h"
#include "sample/server/sample_world.h"
#include "tools/viewer/command_line.h"

#include <filesystem>

namespace {

constexpr double FrameSeconds = 0.02;
constexpr double SecondsToOpen = 0.5;
constexpr double SecondsToReact = 0.4; // longer than a button rests after a press

void Pass(double seconds)
{
    for (double passed = 0; passed < seconds; passed += FrameSeconds)
        Frame::Step(FrameSeconds);
}

void Play(const CommandLine::Step& step)
{
    using enum CommandLine::Step::Kind;
    switch (step.kind) {
    case Wait: return Pass(step.seconds);
    case Press:
        if (!SimulatedInput::TapNamed(step.text))
            throw std::runtime_error(fmt::format("\"{}\" can't be tapped: it is absent, hidden or covered", step.text));
        return Pass(SecondsToReact);
    case Type: SimulatedInput::Type(step.text); return Pass(SecondsToReact);
    case Back: SimulatedInput::PressKey(Key::Escape); return Pass(SecondsToReact);
    case Out:
        if (!Window::ReadFrame().WritePng(step.text))
            throw std::runtime_error(step.text + " can't be written");
    }
}

void ChooseLanguage(Language language)
{
    if (language == Language::ChineseTraditional)
        Settings::Current().identifier = "com.bromworks.avglobal";
    BMAuth::State().selectNationID = ToInt(language);
    BMAuth::State().selectLanguage = ToInt(language);
}

// Leaves the client as the start-up and a sign-in would.
void EnterWorld()
{
    BMString::LoadBuildStringInfoScript();
    BMSound::Instance()->InitSound();
    SampleWorld::InstallPacks();
    SampleWorld::LoadTables();
    SampleWorld::AddPlayer();
}

void ListNames()
{
    for (const auto& names : {SampleScreens::SceneNames(), {SampleScreens::WidgetGallery}, SampleScreens::PopupNames()})
        for (const std::string& name : names)
            fmt::print("{}\n", name);
}

void View(const CommandLine& line)
{
    Game::Install();
    ChooseLanguage(line.language);
    if (!SampleScreens::IsStartUp(line.name))
        EnterWorld();

    if (line.listsNames)
        return ListNames();
    SampleScreens::Open(line.name);
    Pass(SecondsToOpen);
    std::ranges::for_each(line.steps, Play);
}

} // namespace

int main(int argc, char** argv)
{
    CommandLine line;
    try {
        line = CommandLine::Parse(std::vector<std::string>(argv + 1, argv + argc));
    } catch (const std::invalid_argument& error) {
        fmt::print(stderr, "viewer: {}\n\n{}", error.what(), CommandLine::usage);
        return 1;
    }
    if (!line.isVerbose)
        Log::ShowFrom(Log::Level::Warning);

    // The player's own data folder stays untouched.
    std::string folder = std::filesystem::temp_directory_path() / "aldervane-viewer-XXXXXX";
    if (!Window::Open(line.window) || !mkdtemp(folder.data()))
        return 1;
    Files::SetDataFolder(folder);

    Guard("the viewer", [&] { View(line); });
    Frame::ShutDown();
    Window::Close();
    Files::Delete(folder);
    return Log::ErrorCount() > 0 ? 1 : 0;
}
