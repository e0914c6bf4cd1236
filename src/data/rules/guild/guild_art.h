#pragma once

#include "engine/scene/link.h"

class Image;

// The emblems of guilds and the icons of their buffs. An unknown mark or buff leaves the image as it is.
namespace BMGuild {

void SetGuildIcon(std::int32_t guildIcon, Link<Image> image);
// By the index that a guild's record holds.
void SetGuildIconFromMarkIndex(std::int32_t markIndex, Link<Image> image);

void SetGuildBuffIcon(std::int32_t viewType, Link<Image> image);
void SetGuildWarBuffIconSprite(std::int32_t buffID, Link<Image> image);

} // namespace BMGuild
