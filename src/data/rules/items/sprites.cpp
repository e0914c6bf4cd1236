/*
 * Turns item ids, slot kinds and table values into sprite names or hero icons and starts the load
 * into the given image. Where there is nothing to show, the image is left untouched.
 */
#include "data/rules/items/sprites.h"

#include "data/rules/common_sprites.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sets.h"

namespace BMUnit {

namespace {

// Empty for a kind without a symbol.
std::string_view SlotSymbol(EItemType type)
{
    // Both artifact kinds share one symbol, as do runes and the three scene card slots.
    switch (type) {
    case EItemType::Weapon: return "icon_046";
    case EItemType::Gloves: return "icon_047";
    case EItemType::Armor: return "icon_048";
    case EItemType::Boots: return "icon_049";
    case EItemType::ArtifactWeapon:
    case EItemType::ArtifactArmor: return "icon_050";
    case EItemType::Rune:
    case EItemType::SceneCardSlot1:
    case EItemType::SceneCardSlot2:
    case EItemType::SceneCardSlot3: return "icon_051";
    default: return {};
    }
}

} // namespace

void SetItemSprite(std::int32_t itemID, Link<Image> image)
{
    // Item 1201 loads the sprite "item_1201".
    LoadCommonSprite(fmt::format("item_{}", itemID), image);
}

void SetItemTypeImg(EItemType type, Link<Image> image)
{
    if (const auto symbol = SlotSymbol(type); !symbol.empty())
        LoadCommonSprite(symbol, image);
}

bool SetUseCondition(std::int32_t itemID, Link<Image> image)
{
    const auto item = ExpectedItemInfo(itemID);
    if (!item)
        return false;
    // The condition's type decides how its value is read: as an element, a hero or a role. The
    // same number means something else under another type.
    switch (static_cast<UseCondition>(item->equipConditionType)) {
    case UseCondition::Element: SetUnitElementIcon(item->equipConditionValue, image); return true;
    case UseCondition::Hero: SetUnitProfile(item->equipConditionValue, image); return true;
    case UseCondition::Role: SetUnitRoleTypeIcon(item->equipConditionValue, image); return true;
    default: return false;
    }
}

Stream<Ref<Sprite>> SetArtifactSetIconImage(std::int32_t itemID, Link<Image> image)
{
    // Goes from the artifact to its set and from the set to its icon number. Either a missing set
    // or an icon of -1 ends in the empty stream, so callers get a stream in both cases.
    const auto set = GetSetEffectInfo(GetArtifactSetID(itemID));
    if (!set || set->setIcon == -1)
        return Stream<Ref<Sprite>>::Empty();
    return LoadCommonSprite(fmt::format("icon_equiptype_{}", set->setIcon), image);
}

} // namespace BMUnit
