/*
 * Turns an equipment slot into the resource it holds, and from there into an item's table row. For
 * some slot types the key is itself the resource's id; for the others it names a piece the player
 * owns, whose ID has to be looked up first. An empty record, not null, says that nothing is held.
 */
#include "framework/extensions/resources.h"

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/items/items.h"

namespace BromExtentions {

namespace {

Ref<BRResourceInfo> ById(ResourceType type, std::int64_t id)
{
    // The id is narrowed to 32 bits, so this takes the id of a kind of thing, not the key of an
    // owned piece.
    return Ref<BRResourceInfo>::Make(type, static_cast<std::int32_t>(id), -1);
}

template<class Piece> Ref<BRResourceInfo> ByPiece(ResourceType type, const Ref<Piece>& owned)
{
    return owned ? ById(type, owned->ID) : Ref<BRResourceInfo>::Make();
}

} // namespace

bool IsNone(const BRResourceInfo& resource)
{
    // Relies on a record made without arguments having -1 as its Type1.
    return resource.Type1 == -1;
}

Ref<BRResourceInfo> ToBRResourceInfo(const BRUnitEquipInfo& slot)
{
    using enum EItemType;
    switch (static_cast<EItemType>(slot.ItemType)) {
    case Weapon:
    case Armor:
    case Gloves:
    case Boots:
    case Accessories:
    case ExclusiveLook: return ById(ResourceType::Item, slot.ItemKey);
    case ArtifactWeapon:
    case ArtifactArmor: return ByPiece(ResourceType::Artifact, BMUserInfo::GetArtifactInfo(slot.ItemKey));
    case SceneCardSlot1:
    case SceneCardSlot2:
    case SceneCardSlot3: return ByPiece(ResourceType::SceneCard, BMUserInfo::GetSceneCardInfo(slot.ItemKey));
    case Accessory1:
    case Accessory2: return ByPiece(ResourceType::Accessory, BMUserInfo::GetAccessoryInfo(slot.ItemKey));
    case Skin: return ById(ResourceType::HeroSkin, slot.ItemKey);
    // An unknown slot type counts as empty.
    default: return Ref<BRResourceInfo>::Make();
    }
}

// Only for the slots up to the scene cards.
Ref<const ItemInfo> ToItemInfo(const BRUnitEquipInfo& slot)
{
    const auto held = ToBRResourceInfo(slot);
    // Compares the enum's numbers, so the order of EItemType matters: a type placed after
    // SceneCardSlot3 gets no row, even if the slot is filled.
    if (IsNone(*held) || slot.ItemType > ToInt(EItemType::SceneCardSlot3))
        return nullptr;
    return BMUnit::GetItemInfo(held->Type2);
}

} // namespace BromExtentions
