/*
 * Moves things between the player's possessions and the slots of his heroes. Wear empties the slot
 * first and then, unless the key is -1, checks and takes the new thing by the rules of its family.
 * Items are counted in stock, so they go back when taken off and are deducted when put on.
 * Artifacts, accessories and scene cards are single pieces with their own number, so they are
 * removed from their present wearer instead.
 */
#include "sample/server/game/equipping.h"

#include "content/rows/possessions/hero_rows.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/items/items.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/items/slots.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/items.h"

namespace Server {

namespace {

constexpr std::int64_t Empty = -1;

// A key too large for an item's ID is refused, since cutting it down could turn it into the ID of
// some other item.
std::int32_t ItemID(std::int64_t key)
{
    Require(std::in_range<std::int32_t>(key), NotOwned);
    return static_cast<std::int32_t>(key);
}

// The entry stays in the list with the key -1, ready to be filled again. The loop goes on until
// the slot shows nothing worn, and each item found returns to the stock.
void TakeOff(BRUnitInfo& hero, EItemType slot)
{
    while (const auto worn = BMUnit::GetWornEntry(hero, slot)) {
        if (BMUnit::GetSlotFamily(slot) == SlotFamily::Item)
            ++Holding(ResourceType::Item, ItemID(worn->ItemKey))->Value1;
        worn->ItemKey = Empty;
    }
}

// The family is compared as well as the number, because a piece of another family, or a plain
// item's ID, may have the same value.
void TakeFromWearer(SlotFamily family, std::int64_t uid)
{
    for (const auto& hero : BMUserInfo::GetUnitList())
        for (const auto& entry : hero->vecEquipInfo)
            if (entry->ItemKey == uid && BMUnit::GetSlotFamily(static_cast<EItemType>(entry->ItemType)) == family)
                entry->ItemKey = Empty;
}

// Materials are pieces too, but of no family.
void TakePiece(SlotFamily family, std::int64_t uid, std::int32_t itemID)
{
    Require(BMUnit::GetSlotFamily(BMUnit::GetItemType(itemID)) == family);
    TakeFromWearer(family, uid);
}

// Either slot takes any artifact, but a hero wears no two of one item or of one group.
void TakeArtifact(const BRUnitInfo& hero, std::int64_t uid)
{
    const auto item = Require(BMUnit::GetItemInfo(OwnArtifact(uid)->ID));
    // This takes the artifact off its wearer before the comparison. Otherwise an artifact that
    // moves between the two slots of one hero would clash with itself.
    TakePiece(SlotFamily::Artifact, uid, item->itemID);
    for (const auto slot : {EItemType::ArtifactWeapon, EItemType::ArtifactArmor})
        if (const auto worn = State().UserArtifact.Get(BMUnit::GetWornKey(hero, slot))) {
            // The group -1 means no group, so two artifacts without one don't exclude each other
            // unless they are the same item.
            const std::int32_t group = BMUnit::GetItemInfo(worn->ID)->DuplicateEquipGroup;
            Require(worn->ID != item->itemID && (group == -1 || group != item->DuplicateEquipGroup));
        }
}

void TakeSceneCard(const BRUnitInfo& hero, EItemType slot, std::int64_t uid)
{
    const auto card = OwnSceneCard(uid);
    TakeFromWearer(SlotFamily::SceneCard, uid);
    card->EquipUnitUID = -1;
    Require(BMUnit::CheckSceneCardEquip(slot, hero, *card));
}

void Take(const BRUnitInfo& hero, EItemType slot, std::int64_t key)
{
    switch (const SlotFamily family = BMUnit::GetSlotFamily(slot)) {
    case SlotFamily::Item:
        Require(BMUnit::GetItemType(ItemID(key)) == slot);
        // The comparison uses the number held before the deduction, so the last copy can still be
        // worn and a stock of 0 is refused.
        return Require(Holding(ResourceType::Item, ItemID(key))->Value1-- > 0, NotOwned);
    case SlotFamily::Skin:
        // A skin fits just the hero named in its row. It is only checked for, not deducted, so
        // TakeOff has nothing to give back.
        Require(Require(BMUnit::GetSkinInfoBySkinID(ItemID(key)))->equipUnitID == hero.ID);
        return Require(BMUserInfo::CompareResourceValue(1, ResourceType::HeroSkin, ItemID(key)), NotOwned);
    case SlotFamily::Artifact: return TakeArtifact(hero, key);
    case SlotFamily::Accessory: return TakePiece(family, key, OwnAccessory(key)->ID);
    case SlotFamily::SceneCard: return TakeSceneCard(hero, slot, key);
    case SlotFamily::Other: return;
    }
}

} // namespace

void Wear(BRUnitInfo& hero, EItemType slot, std::int64_t key)
{
    Require(BMUnit::GetSlotFamily(slot) != SlotFamily::Other);
    // Coming off first puts the old item back in stock, so a hero can be given again the only copy
    // he wears.
    TakeOff(hero, slot);
    if (key == Empty)
        return;
    Require(BMUnit::CheckItemOpenSlot(slot, hero));
    Take(hero, slot, key);
    // The entry is matched by its slot type, which fills the emptied one instead of adding a
    // second for the same slot.
    ReplaceOrAppend(hero.vecEquipInfo, Ref<BRUnitEquipInfo>::Of({hero.UID, ToInt(slot), key}), &BRUnitEquipInfo::ItemType);
}

// All that is named comes off first, so that two pieces can change places.
HANDLER(UnitEquipInfoChange, std::vector<Ref<BRUnitEquipInfo>> changes)
{
    Require(!changes.empty());
    for (const auto& change : changes)
        Wear(*OwnHero(change->UnitUID), static_cast<EItemType>(change->ItemType), Empty);
    for (const auto& change : changes)
        Wear(*OwnHero(change->UnitUID), static_cast<EItemType>(change->ItemType), change->ItemKey);
    Reply(changes, Changes());
}

} // namespace Server
