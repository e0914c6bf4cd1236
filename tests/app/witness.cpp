// Linked only into the game of a test build. Once a frame it answers the test that has started the game.
#include "account/auth.h"
#include "app/sight.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/settings.h"
#include "battle/scene/play_base_scene.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "engine/core/json/json.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "support/pointer_follower.h"

#include <sys/socket.h>
#include <unistd.h>

namespace {

// The first of the named controls that can be reached, else where a tutorial's pointer shows.
std::vector<Vec2> NextTouch(const std::string& names)
{
    // The order of the names is their priority. Empty names are skipped, so a message of one space
    // goes straight to the tutorial's pointer.
    for (const std::string& name : Split(names, ' '))
        if (const auto point = name.empty() ? std::nullopt : SimulatedInput::PointOfNamed(name))
            return {*point};
    return PointerFollower::NextTouch();
}

bool HasPopup()
{
    return BMPopupBox::GetCountActivePopupbox() > 0;
}

// In the hub's own scene, EMenu, only an open popup counts as being off the hub. While a tutorial
// plays or the scene changes the answer is no, so the tester doesn't press Escape then.
bool IsOffHub()
{
    const SceneType scene = BMScene::CurrentScene();
    return scene != SceneType::EAuth && (scene != SceneType::EMenu || HasPopup()) && !BMTutorial::IsPlaying() &&
           !BMScene::isMoveScene();
}

bool IsFighting()
{
    const auto scene = Scene::Root().GetBelow<PlayBaseScene>();
    return scene && scene->battle && scene->battle->isControlOpen;
}

Sight Look(const std::string& names)
{
    Sight sight{
        .touch = NextTouch(names),
        .scene = BMScene::CurrentScene(),
        .isFreeInHub = PointerFollower::IsFreeInHub() && !HasPopup(),
        .isOffHub = IsOffHub(),
        .isFighting = IsFighting(),
        .options = ToJson<SaveAuthList>(BMAuth::State()),
        .errors = Log::ErrorCount(),
    };
    // The game counts y from the bottom and the tester from the top: in a window 720 high, 100
    // becomes 620.
    for (Vec2& point : sight.touch)
        point.y = Window::Size().y - point.y;
    const PlayerState& player = BMUserInfo::State();
    sight.player =
        fmt::format("account {}, exp {}, lessons {}, heroes", player.AccountID, player.Exp, fmt::join(player.vecTutorial, " "));
    for (const auto& hero : BMUserInfo::GetUnitList())
        sight.player += fmt::format(" {}:{}", hero->ID, hero->Level);
    return sight;
}

void Answer()
{
    std::array<char, Sight::LongestMessage> names;
    // The call doesn't wait, so a frame without a question goes on at once.
    const auto size = recv(STDIN_FILENO, names.data(), names.size(), MSG_DONTWAIT);
    if (size <= 0)
        return;
    SimulatedInput::Aim(); // who looks first means what he touches
    const std::string sight = ToJson(Look({names.data(), static_cast<std::size_t>(size)}));
    send(STDIN_FILENO, sight.data(), sight.size(), MSG_NOSIGNAL);
}

// This runs while static objects are initialised, so Frame::Add has to work before main. Without
// the variable nothing is added, and standard input is left alone.
[[maybe_unused]] const bool isWatched = [] {
    const char* content = std::getenv(Sight::ContentVariable);
    if (content)
        Frame::Add(Frame::Phase::Draw, [content] {
            // The host is set in each drawn frame rather than once, so a value that the game puts
            // there itself lasts until the next draw at most.
            Settings::Current().contentHost = content;
            Answer();
        });
    return content != nullptr;
}();

} // namespace
