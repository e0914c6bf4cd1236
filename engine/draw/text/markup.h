#pragma once

#include "engine/draw/pixels.h"

#include <optional>
#include <string>
#include <vector>

// A character with what the tags around it ask for.
struct StyledCharacter {
    char32_t code = 0;
    std::optional<Rgba> color{}; // none: the label's
    float scale = 1;             // of the label's size
    bool bold = false, italic = false;
};

// Tags: <#RRGGBB>, <#RRGGBBAA>, <color=...>, <b>, <i>, and <size=...> with 24, +4, -4 or 150%, each with its closing tag.
// Anything else is shown as typed.
namespace Markup {

std::vector<StyledCharacter> Parse(std::string_view text, float size);
// The same without reading any tag.
std::vector<StyledCharacter> Plain(std::string_view text);

// Makes text that a player typed safe to insert into markup: it is shown as it is.
std::string Escape(std::string_view text);
int CountCharacters(std::string_view text);
// The text up to its first `count` characters; no tag is cut.
std::string FirstCharacters(std::string_view text, int count);

} // namespace Markup
