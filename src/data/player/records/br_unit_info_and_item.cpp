/*
 * Builds the full form of a hero, its values plus a flat list of item views, from an owned hero, a
 * party slot, a dungeon monster or loose values, and converts it for saving. The long
 * CreateUnitInfo is the base of the others and derives views from the pieces that it receives.
 * Code that already has the views, or gets them elsewhere, therefore creates the unit without
 * pieces and attaches these afterwards, or the views would appear twice.
 */
#include "data/player/records/br_unit_info_and_item.h"

#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/br_save_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/items/common_item_info.h"

namespace {

// The hero's values and the records that it carries, with an item list that is still empty.
Ref<BRUnitInfoAndItem> WithoutViews(const BRUnitInfo& hero)
{
    // No pieces are passed, so no views are made; the lists below are attached only afterwards.
    const auto unit =
        BRUnitInfoAndItem::CreateUnitInfo(hero.UID, hero.ID, hero.Level, hero.Tier, hero.Grade, hero.currentRareness);
    unit->SelectSpecialSkillID = hero.SelectSpecialSkillID;
    unit->vecArtifactInfo = hero.vecArtifactInfo;
    unit->vecAwakenInfo = hero.vecAwakenInfo;
    unit->vecSceneCardInfo = hero.vecSceneCardInfo;
    unit->vecAccessory = hero.vecAccessory;
    return unit;
}

void AppendViewsOfPieces(BRUnitInfoAndItem& unit)
{
    // Adds behind whatever the list holds, in the order artifacts, accessories, cards. It does not
    // clear the list, so run it once per unit.
    for (const auto& artifact : unit.vecArtifactInfo)
        unit.itemList.push_back(CommonItemInfo::GetCopyInfo(artifact));
    for (const auto& accessory : unit.vecAccessory)
        unit.itemList.push_back(CommonItemInfo::GetCopyInfo(accessory));
    for (const auto& card : unit.vecSceneCardInfo)
        unit.itemList.push_back(CommonItemInfo::GetCopyInfo(card));
}

} // namespace

Ref<BRUnitInfoAndItem> BRUnitInfoAndItem::CreateUnitInfo(const Ref<BRUnitInfo>& hero, std::int32_t level)
{
    if (!hero)
        return nullptr;
    const auto unit = WithoutViews(*hero);
    // Zero or a negative level means the hero's own.
    if (level >= 1)
        unit->Level = level;
    // Equipment reaches the unit only through these views, as WithoutViews does not copy
    // vecEquipInfo.
    unit->itemList =
        BMUnit::GetConvertCommonItemInfo(hero->vecEquipInfo, hero->vecArtifactInfo, hero->vecSceneCardInfo, hero->vecAccessory);
    return unit;
}

Ref<BRUnitInfoAndItem> BRUnitInfoAndItem::CreateUnitInfo(const Ref<BRPartyInfo>& slot)
{
    // Looks up the player's party by slot type and index, not by the uid in the slot. A position
    // without a hero gives none.
    return slot ? CreateUnitInfo(BMUserInfo::GetPartyUnitInfo(slot->SlotType, slot->SlotIndex)) : nullptr;
}

Ref<BRUnitInfoAndItem>
BRUnitInfoAndItem::CreateUnitInfo(std::int64_t uid, std::int32_t id, std::int32_t level, std::int32_t tier, std::int32_t grade,
                                  std::int32_t rareness, std::vector<Ref<CommonItemInfo>> items,
                                  std::vector<Ref<BRArtifactInfo>> artifacts, std::vector<Ref<BRAwakenInfo>> awakenings,
                                  std::vector<Ref<BRSceneCard>> sceneCards, std::vector<Ref<BRAccessoryInfo>> accessories)
{
    const auto unit = Ref<BRUnitInfoAndItem>::Make();
    unit->UID = uid;
    unit->ID = id;
    unit->Level = level;
    unit->Tier = tier;
    unit->Grade = grade;
    unit->currentRareness = rareness;
    unit->itemList = std::move(items);
    unit->vecArtifactInfo = std::move(artifacts);
    unit->vecAwakenInfo = std::move(awakenings);
    unit->vecSceneCardInfo = std::move(sceneCards);
    unit->vecAccessory = std::move(accessories);
    // Must follow the moves above, since it reads the unit's own lists and adds to the items
    // given.
    AppendViewsOfPieces(*unit);
    return unit;
}

Ref<BRUnitInfoAndItem> BRUnitInfoAndItem::CreateUnitInfo(const BRDungeonMonsterData& monster)
{
    std::vector<Ref<CommonItemInfo>> items;
    // An id of -1 means no equipment. Nulls are left out because CreateSaveUnitInfo dereferences
    // each item.
    for (const std::int32_t itemID : {monster.equip_id, monster.equip_id2})
        if (const auto item = itemID != -1 ? CommonItemInfo::GetCopyInfo(itemID) : nullptr)
            items.push_back(item);
    // A monster is not an owned hero, so its uid is -1.
    return CreateUnitInfo(-1, monster.unit_id, monster.unit_level, monster.unit_tier, monster.unit_grade, monster.unit_rareness,
                          std::move(items));
}

Ref<BRUnitInfoAndItem> BRUnitInfoAndItem::CopyInfoAndItem() const
{
    const auto copy = WithoutViews(*this);
    // The temporary uid keeps the copy from being taken for the owned hero.
    copy->UID = ToInt(ETYPE::TEMP);
    copy->RegDate = RegDate;
    // The list is new but its items are shared, so a change to an item shows in both units.
    copy->itemList = itemList;
    return copy;
}

Ref<BRSaveUnitInfoAndItem> BRUnitInfoAndItem::CreateSaveUnitInfo() const
{
    const auto saved = Ref<BRSaveUnitInfoAndItem>::Make();
    saved->ID = ID;
    saved->Level = Level;
    saved->Tier = Tier;
    saved->Grade = Grade;
    saved->skillOnOff = skillOnOff;
    saved->currentRareness = currentRareness;
    // Pieces are saved both as records and, through itemList, as views; loading restores the two
    // separately. The uid is not saved, as a loaded hero gets TEMP.
    saved->vecAwakenInfo = vecAwakenInfo;
    saved->vecArtifactInfo = vecArtifactInfo;
    saved->vecSceneCardInfo = vecSceneCardInfo;
    saved->vecAccessory = vecAccessory;
    for (const auto& item : itemList) {
        // Each item gets a fresh record because SetItemInfo appends its effects.
        saved->itemList.push_back(Ref<CommonSaveItemInfo>::Make());
        saved->itemList.back()->SetItemInfo(*item);
    }
    return saved;
}
