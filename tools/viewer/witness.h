#pragma once

#include "base/records/account/br_resource_info.h"
#include "engine/core/geometry.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class LocalServers;
class PopupBoxBase;

// Remembers what could be read whenever a finger came down. So it finds requests that take what the player has not read, or give
// him for good heroes other than those that he was shown.
class Witness {
public:
    // After each start of the servers.
    void Watch(LocalServers& servers);

    // Before a finger comes down there.
    void Look(Vec2 point);
    // Before a quick tap. What has come to lie under a finger that goes on tapping, nobody has read.
    void LookAgain(Vec2 point);
    // Before the servers answer a request.
    void Hear(std::string_view name);

    // Since the last call.
    std::vector<std::string> TakeFaults();

private:
    struct View {
        Link<PopupBoxBase> popup; // none for the scene
        std::string text;
    };

    void Judge();
    bool HasShown(std::int64_t amount) const;
    bool HasShown(const std::string& name) const;
    bool AnyView(const std::function<bool(const std::string& text)>& shows) const;

    std::vector<View> views;  // from the scene up to what was touched last
    std::vector<View> former; // what the last touch has left, and those before it while their requests were on their way
    std::int64_t settled = 0; // the number of the latest request that is no longer awaited
    Link<SceneObject> meant;  // what the finger hit
    Vec2 place{};             // where it came down last
    Micros time = 0;          // of that

    std::string request; // the latest
    std::vector<BRResourceInfo> taken, granted;
    std::vector<std::string> faults;
    Owner watching;
};
