/*
 * Builds sprite names for guild emblems and buffs and has them loaded into an image. Emblems given
 * by mark index and guild war buffs are first looked up in the tables to get the number of their
 * picture.
 */
#include "data/rules/guild/guild_art.h"

#include "content/rows/guild_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/common_sprites.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_rows.h"
#include "engine/scene/link.h"
#include "engine/ui/graphics/image.h"

namespace BMGuild {

void SetGuildIcon(std::int32_t guildIcon, Link<Image> image)
{
    // Pads to three digits: 7 gives icon_guild_007.
    LoadCommonSprite(fmt::format("icon_guild_{:03}", guildIcon), image);
}

void SetGuildIconFromMarkIndex(std::int32_t markIndex, Link<Image> image)
{
    // A mark's index and its MarkID are separate numbers, and only the latter names the sprite.
    if (const auto mark = FindBy(guildMark(), &GuildMark::Index, markIndex))
        SetGuildIcon(mark->MarkID, image);
}

void SetGuildBuffIcon(std::int32_t viewType, Link<Image> image)
{
    LoadCommonSprite(fmt::format("guild_buff_{:03}", viewType), image);
}

void SetGuildWarBuffIconSprite(std::int32_t buffID, Link<Image> image)
{
    if (const auto buff = GetGuildWarsBuffInfo(buffID))
        LoadCommonSprite(fmt::format("icon_guildbuff_{}", buff->IconID), image);
}

} // namespace BMGuild
