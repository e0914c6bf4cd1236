/*
 * Draws a guild's mark from its index and tints an image in the guild's colour; the overload for a
 * record just unpacks the two numbers.
 */
#include "widgets/guild/guild_mark.h"

#include "base/records/guild/br_guild_base.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_art.h"
#include "engine/ui/graphics/image.h"

void ShowGuildMark(std::int32_t markFlag, std::int32_t colorIndex, Link<Image> mark, Link<Image> color)
{
    BMGuild::SetGuildIconFromMarkIndex(markFlag, mark);
    // The tint image may be missing, and then only the mark is drawn.
    if (color)
        color->SetColor(BMGuild::GetGuildIconColor(colorIndex));
}

void ShowGuildMark(const BRGuildBase& guild, Link<Image> mark, Link<Image> color)
{
    ShowGuildMark(guild.MarkFlag, guild.MarkColorIndex, mark, color);
}
