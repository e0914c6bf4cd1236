/*
 * Offers the towers that can be entered and publishes the group of the one that is pressed. The
 * list is settled in Created, not in Start, because the scene asks for it in its own Start; the
 * buttons follow later from the same list.
 */
#include "screens/ordeal/ordeal_dungeon_select_ui.h"

#include "base/colors.h"
#include "content/assets/asset.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/modes/towers.h"
#include "engine/ui/controls/button.h"
#include "framework/element_holders.h"

COMPONENT(OrdealDungeonSelectUI)

void OrdealDungeonSelectUI::Created()
{
    // Keeps the order of groupID, which becomes the order of the buttons.
    for (const std::int32_t group : groupID)
        if (!BMEvent::CheckOrdealDungeonGroupLockEvent(group) && !BMContents::GetOrdealDungeonStageList(group).empty())
            offered.push_back(group);
}

void OrdealDungeonSelectUI::Start()
{
    for (const std::int32_t group : offered)
        AddButton(group);
}

void OrdealDungeonSelectUI::AddButton(std::int32_t group)
{
    // The copy brings along the template's components and children, which are looked up on it
    // below.
    const auto button = origin->Object()->Copy(btnParent);
    button->name = fmt::format("Tower{}", group);
    button->Show(true);
    button->Get<Button>()->OnPress().Subscribe(this, [this, group] { selectGroup.Publish(group); });

    const auto images = button->Get<Pair4ImageUI>();
    const auto texts = button->Get<Pair2BCTMUI>();
    // A group may have no colour. Its three images then turn white, and its title keeps the colour
    // of the template.
    const auto color = BMUnit::GetGroupColor(group);
    BMUnit::SetGroupIcon(group, images->image1);
    BMAsset::LoadSprite("scenes/ordeal", "champions", fmt::format("champion{}", group),
                        button->Find("Piece/Champion")->Get<Image>());
    for (const auto& image : {images->image2, images->image3, images->image4})
        image->SetColor(color.value_or(BromExtentions::white));
    texts->text1->SetText(BMUnit::GetGroupTitle(group));
    if (color)
        texts->text1->SetColor(*color);

    // Shows the number of the floor to be cleared next. If there is no such floor, the template's
    // text stays.
    if (const auto floor = BMContents::GetDungeonData(BMContents::GetCurrentClearNextDungeon(ContentsType::OrdealTower, group)))
        texts->text2->SetText(floor->Stage_index);
}
