/*
 * Looks up the hero's unit group among the pallet's chapters and gives each image the first
 * match's colour, or a clear one.
 */
#include "screens/hero_dungeon/hero_dungeon_color_pack_ui.h"

#include "data/rules/heroes/lookups.h"

void HeroDungeonColorPackUI::Init(std::int32_t selectHeroDungeonUnitID)
{
    const auto entry = std::ranges::find(pallet, BMUnit::GetUnitGroup(selectHeroDungeonUnitID), &WebtoonPallete::chapter);
    for (const auto& image : drawingImages)
        image->SetColor(entry != pallet.end() ? entry->color : Color::Clear());
}

COMPONENT(HeroDungeonColorPackUI)
