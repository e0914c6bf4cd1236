#pragma once

#include "engine/core/color.h"

// The folder "theme" of the built-in pack: the templates, sprites and colours that all screens share.
namespace Theme {

// A name without a pack is the theme's; any other address stays as it is.
std::string Address(std::string_view name);

// From palette.json, by a name in any case. Color::Parse asks here.
std::optional<Color> FindColor(std::string_view name);

} // namespace Theme
