/*
 * Builds the settings from two JSON layers, the built-in pack first and the shipped file second,
 * so that a value in the later one replaces the earlier.
 */
#include "base/settings.h"

#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/scene/pack.h"

namespace {

constexpr const char* FileName = "settings.json";

void ReadOver(Settings& settings, const std::optional<std::string>& text, std::string_view place)
{
    // A layer without text is skipped, which leaves the values set so far.
    if (text)
        Guard(place, [&] { ReadJsonInto(settings, *text); });
}

struct State {
    State()
    {
        if (const Ref<Pack> builtIn = Pack::Find("res"))
            ReadOver(settings, builtIn->Read(FileName), "the built-in settings");
        ReadOver(settings, Files::Read(Files::ShippedFolder() + "/" + FileName), "the shipped settings");
    }

    Settings settings;
};

Managed<State> state;

} // namespace

Settings& Settings::Current()
{
    return state->settings;
}
