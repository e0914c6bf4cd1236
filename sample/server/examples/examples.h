#pragma once

#include "base/enums/scene_type.h"
#include "base/records/account/br_resource_info.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/scene_arg.h"

// What the viewer and the tests open screens with. Each feature has a file beside this one, which holds a `Popups`, a `Scenes` or
// both. The veteran is signed in when an example runs.
namespace Examples {

// A fitting argument for a popup. A popup without an example gets the empty one.
struct PopupExample {
    EPopupboxType type;
    Ref<PopupBoxArg> (*argument)(); // may also set up the player's state
    std::string_view variant = {};  // tells further examples of one type apart: "PopupboxYesNo.icon"
    bool hasOverlay = true;
};

// What the way to a scene leaves behind, such as the chosen hero. A scene that needs nothing has no example.
struct SceneExample {
    SceneType type;
    void (*prepare)();
    std::string_view variant = {};
    Ref<SceneArg> (*shown)() = nullptr; // what the scene is told to show
};

template<class Arg, auto... Values> Ref<SceneArg> Shown()
{
    return Ref<Arg>::Make(Values...);
}

struct Popups {
    Popups(std::initializer_list<PopupExample> examples);
};

struct Scenes {
    Scenes(std::initializer_list<SceneExample> examples);
};

// At least one, if only the plain one.
std::vector<PopupExample> Of(EPopupboxType type);
std::vector<SceneExample> Of(SceneType type);

// For a scene that is entered after a request: lets the servers answer. No time passes.
void AwaitReplies();

Ref<BRResourceInfo> Amount(ResourceType type, std::int64_t amount, std::int32_t id = -1);
// Gold and four kinds of material.
std::vector<Ref<BRResourceInfo>> Materials();

} // namespace Examples
