// Opens a scene, a popup or any template without a window, plays some steps on it, and writes pictures.
#include "app/game.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "engine/core/files.h"
#include "engine/scene/frame.h"
#include "framework/actions/purchasing.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/sound/bm_sound.h"
#include "sample/server/local_servers.h"
#include "sample/server/sample_screens.h"
#include "sample/server/sample_world.h"
#include "tools/viewer/session.h"

#include <filesystem>
#include <fnmatch.h>

namespace {

// Leaves the client as the start-up would.
void EnterWorld()
{
    BMString::LoadBuildStringInfoScript();
    BMSound::Instance()->InitSound();
    SampleWorld::InstallPacks();
    SampleWorld::LoadTablesOnce();
    BMPopupBox::StartGame();
    BMUserInfo::initPlayRand();
    BMPurchasing::InitObject();
}

void Launch(const CommandLine& line, std::string_view name)
{
    Game::Install();
    SampleScreens::ChooseLanguage(line.language);
    if (!SampleScreens::IsStartUp(name))
        EnterWorld();
}

std::vector<std::string> AllNames(const CommandLine& line)
{
    Launch(line, "");
    std::vector<std::string> all;
    for (const auto& names : {SampleScreens::SceneNames(), {SampleScreens::WidgetGallery}, SampleScreens::PopupNames()})
        std::ranges::copy(names, std::back_inserter(all));
    Frame::ShutDown();
    return all;
}

// Whether the inspector is content.
bool View(const CommandLine& line, const std::string& name, Session::Sheets* sheets)
{
    Session session(name, sheets);
    Guard(name, [&] {
        Launch(line, name);
        std::optional<LocalServers> servers;
        if (!SampleScreens::IsStartUp(name))
            servers.emplace();
        if (servers && !SampleScreens::IsSignIn(name))
            servers->SignIn(line.isNewPlayer ? Server::PlayerKind::New : Server::PlayerKind::Veteran);
        SampleScreens::Open(name);
        session.Play(line.steps);
    });
    Frame::ShutDown();
    return !session.HasFindings();
}

bool Fits(const std::string& name, std::string_view patterns)
{
    const auto fits = [&](const std::string& pattern) { return fnmatch(pattern.c_str(), name.c_str(), FNM_CASEFOLD) == 0; };
    return std::ranges::any_of(Split(patterns, ','), fits);
}

// The start-up is left out: it wants a device with nothing on it.
bool ViewSheets(const CommandLine& line)
{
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

bool Run(const CommandLine& line)
{
    if (!line.listsNames)
        return line.isSheet ? ViewSheets(line) : View(line, line.name, nullptr);
    for (const std::string& name : AllNames(line))
        fmt::print("{}\n", name);
    return true;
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

    bool isContent = false;
    Guard("the viewer", [&] { isContent = Run(line); });
    Frame::ShutDown();
    Window::Close();
    Files::Delete(folder);
    return isContent && Log::ErrorCount() == 0 ? 0 : 1;
}
