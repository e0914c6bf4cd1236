#pragma once

#include "engine/scene/link.h"

class Image;
struct BRGuildBase;

// Draws a guild's mark and tints the second image in the guild's colour. Both may be the same image.
void ShowGuildMark(std::int32_t markFlag, std::int32_t colorIndex, Link<Image> mark, Link<Image> color);
void ShowGuildMark(const BRGuildBase& guild, Link<Image> mark, Link<Image> color);
