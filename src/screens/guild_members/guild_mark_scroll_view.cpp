/*
 * Fills each emblem of the carousel with its picture, place and index, and publishes a pressed
 * one, whose place tells the form which page to move to.
 */
#include "screens/guild_members/guild_mark_scroll_view.h"

#include "data/rules/guild/guild_art.h"
#include "data/rules/guild/guild_rows.h"

COMPONENT(GuildMarkScrollViewItem)
COMPONENT(GuildMarkScrollView)

void GuildMarkScrollViewItem::Init(const Ref<const GuildMark>& row, std::int32_t place)
{
    pos = place;
    index = row->Index;
    BMGuild::SetGuildIcon(row->MarkID, mark);
}

void GuildMarkScrollView::InitFirstItem(Link<SceneObject> made)
{
    made->Get<Button>()->OnPress().Subscribe(
        this, [this, item = made->Get<GuildMarkScrollViewItem>()] { itemClickSubject.Publish(item); });
}
