/*
 * Looks up the shared colours by name and gives names without a pack their address in the theme
 * folder. Its colour table comes from the built-in pack's palette, and a static initialiser hands
 * the lookup to Color.
 */
#include "engine/scene/theme.h"

#include "engine/core/managed.h"
#include "engine/core/text.h"
#include "engine/scene/pack.h"

namespace {

struct Palette {
    Palette()
    {
        // Without the pack or the file the table stays empty, and each lookup finds none.
        const auto pack = Pack::Find(Pack::BuiltIn);
        const JsonDocument document((pack ? pack->Read("theme/palette.json") : std::nullopt).value_or("{}"));
        for (const auto& [name, digits] : document.Root().Members())
            if (digits.AsText().starts_with('#'))
                colors[ToLower(name)] = Color::FromJson(digits);
    }

    std::unordered_map<std::string, Color> colors;
};
Managed<Palette> palette;

[[maybe_unused]] const auto installed = Color::findInPalette = &Theme::FindColor;

} // namespace

std::string Theme::Address(std::string_view name)
{
    return name.empty() || name.find(':') != name.npos ? std::string(name) : fmt::format("{}:theme/{}", Pack::BuiltIn, name);
}

std::optional<Color> Theme::FindColor(std::string_view name)
{
    const auto found = palette->colors.find(ToLower(name));
    return found == palette->colors.end() ? std::nullopt : std::optional(found->second);
}
