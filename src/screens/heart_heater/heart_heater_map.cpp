/*
 * Draws the nodes of the route and stands the player's figure on the current one. Init has to run
 * before the two Move methods: it makes the nodes work out their state, which CurrentItem
 * searches, and it creates the character that MoveCharacter places. The figure itself loads
 * asynchronously, and is placed once more when it is ready.
 */
#include "screens/heart_heater/heart_heater_map.h"

#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/items/common_item_info.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/tweens.h"
#include "screens/heart_heater/heart_heater_map_item.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"

COMPONENT(HeartHeaterMap)

namespace {

constexpr double ScrollSeconds = 0.01;
constexpr float CharacterScale = 0.62f;
constexpr Vec2 CharacterSize{100, 100};

DungeonSearchUnitCanvas::Items SkinItemsOf(std::int32_t profileID)
{
    // An id below 1 means that the profile has no skin item, and the figure then gets an empty
    // list.
    const std::int32_t skinItemID = BMUserInfo::GetUnitSkinItemIDFromID(profileID);
    if (skinItemID < 1)
        return {};
    return {CommonItemInfo::GetCopyInfo(skinItemID)};
}

} // namespace

void HeartHeaterMap::Init()
{
    for (const auto& item : items)
        item->Init();
    // Init is repeated on later redraws, while the character is created once and kept.
    if (!character)
        CreateUnit();
}

Link<HeartHeaterMapItem> HeartHeaterMap::CurrentItem() const
{
    const auto current = std::ranges::find_if(items, [](const auto& item) { return item->IsCurrent(); });
    return current != items.end() ? *current : nullptr;
}

void HeartHeaterMap::MoveScroll()
{
    const auto current = CurrentItem();
    Tweens::Scroll(scrollRect, current ? current->scrollPosition : Vec2{}, ScrollSeconds);
}

void HeartHeaterMap::MoveCharacter()
{
    const auto current = CurrentItem();
    character->transform.SetAnchoredPosition(current ? current->GetPosition() : Vec2{});
}

void HeartHeaterMap::CreateUnit()
{
    character = mapObj->AddChild("char");
    character->transform.SetLocalScale(CharacterScale);
    character->transform.SetSize(CharacterSize);
    // The character stands over the nodes and would otherwise catch the touches meant for their
    // buttons.
    character->Add<CanvasGroup>()->SetBlocksTouches(false);
    character->Add<SkeletonGraphic>();

    const std::int32_t profileID = BMUserInfo::State().ProfileID;
    const auto figure = character->Add<DungeonSearchUnitCanvas>();
    figure->InstantiateUnitSDPrefabAsync(BMUnit::GetProfileSDImage(profileID, -1), SkinItemsOf(profileID), [this, figure] {
        figure->WaitAni();
        // The current node is looked up again here, as the run may have moved on during the load.
        MoveCharacter();
    });
}
