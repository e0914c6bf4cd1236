/*
 * Draws the choice of a raid group and publishes the group when its toggle goes on. Init decides
 * whether it is open, and the colour follows from that and from the toggle's value, by way of
 * SetColor, which the tab extends to its background.
 */
#include "screens/world_raid/world_raid_group_toggle.h"

#include "base/colors.h"
#include "data/player/battles/world_raid.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

COMPONENT(WorldRaidParytPlayGroupTabUI)
COMPONENT(WorldRaidCreateRoomToggleUI)

namespace {

constexpr std::int32_t AllGroupsText = 25989;

} // namespace

void WorldRaidGroupToggle::Start()
{
    // Switching off only recolours; a listener hears the group that goes on, not the one given up.
    toggle->OnValue().Subscribe(this, [this](bool isOn) {
        UpdateButtonColor();
        if (isOn)
            clicks.Publish(groupID);
    });
}

void WorldRaidGroupToggle::Init(std::int32_t group)
{
    groupID = group;
    isOpen = group == AllGroups || BMUserInfo::CheckWorldRaidPartyDungeonOpen(group);
    toggle->SetUsable(isOpen);
    lockIcon->Object()->Show(!isOpen);
    if (group == AllGroups)
        text->SetStringID(AllGroupsText);
    else
        text->ShowText(BMContents::GetWorldRaidDungeonNameByGroupID(group));
    UpdateButtonColor();
}

void WorldRaidGroupToggle::UpdateButtonColor()
{
    // Locked comes first, so a closed group doesn't look chosen even if its toggle is on.
    if (!isOpen)
        return SetColor(BromExtentions::worldraid_lock_color);
    SetColor(toggle->IsOn() ? BromExtentions::worldraid_hover_color : BromExtentions::worldraid_normal_color);
}

void WorldRaidGroupToggle::SetColor(Color color)
{
    text->SetColor(color);
}

// Hides the base's Init, which isn't virtual, so a call through the base type would leave out the
// boss's face.
void WorldRaidCreateRoomToggleUI::Init(std::int32_t group)
{
    WorldRaidGroupToggle::Init(group);
    if (const auto raid = BMContents::GetWorldRaidSinglePlayDungeonInfo(group))
        BMUnit::SetUnitProfile(raid->worldRaidDungeonList->BossID, bossFace);
}

void WorldRaidParytPlayGroupTabUI::SetColor(Color color)
{
    WorldRaidGroupToggle::SetColor(color);
    background->SetColor(color);
}
