#include "screens/guild_wars/guild_wars_buff_icon.h"

#include "data/rules/guild/guild_art.h"
#include "widgets/cells/cell_parts.h"

COMPONENT(GuildWarsBuffIcon)

void GuildWarsBuffIcon::Init(std::int32_t buffID)
{
    BMGuild::SetGuildWarBuffIconSprite(buffID, icon);
}

Sequence ShowGuildWarsBuffs(Link<SceneObject> list, std::vector<std::int32_t> buffs)
{
    list->DestroyChildren();
    for (const std::int32_t buffID : buffs)
        if (const auto icon = co_await Next(CellParts::Make("GuildWarsBuffIcon", list)))
            icon->Get<GuildWarsBuffIcon>()->Init(buffID);
}
