/*
 * Builds the item catalogue by folding several tables into one map keyed by item ID. Entry finds
 * or creates the record for an ID, and the Merge overloads, one per row type, write their columns
 * into it. Plain fields are overwritten by whichever table comes later, while the stat lists grow,
 * so the order of the calls in ReadItemCatalog decides the result. The records stay writable until
 * the end, when they are handed over as const.
 */
#include "data/rules/items/item_catalog.h"

#include "content/rows/possessions/accessory_rows.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/item_rows.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/tables/table_loader.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/items/tables.h"

namespace {

using Catalog = OrderedMap<std::int32_t, Ref<ItemInfo>>;

// The item of that id. One that no table has named yet is added, and only then takes the kind.
ItemInfo& Entry(Catalog& catalog, std::int32_t itemID, EItemType kindIfNew = EItemType::None)
{
    // Indexing puts a null Ref in the map for an unknown ID, which is how a new entry is told from
    // an old one.
    Ref<ItemInfo>& item = catalog[itemID];
    if (!item) {
        item = Ref<ItemInfo>::Make();
        item->itemID = itemID;
        item->itemType = kindIfNew;
    }
    return *item;
}

// Stats accumulate: an item that two tables fill has the stats of both.
void AddStats(ItemInfo& item, const std::vector<StatEffect>& stats)
{
    item.statEffect.insert(item.statEffect.end(), stats.begin(), stats.end());
}

template<class Row> std::vector<StatEffect> ThreeStats(const Row& row)
{
    return FilledStats(
        {{row.stat_Type_1, row.stat_Effect_1}, {row.stat_Type_2, row.stat_Effect_2}, {row.stat_Type_3, row.stat_Effect_3}});
}

void Merge(Catalog& catalog, const ItemInfoTable& row)
{
    // The kind passed here counts just for an ID that has no record yet. If a definition has
    // entered the ID, its kind stays, while the columns below overwrite what the record held.
    ItemInfo& item = Entry(catalog, row.itemID, static_cast<EItemType>(row.itemType));
    item.itemGrade = row.itemGrade;
    item.viewIMG = row.viewIMG;
    item.viewColor = row.viewColor;
    item.viewStar = row.viewStar;
    item.result_itemID = row.result_itemID;
    item.UniqueEffectID = row.UniqueStat;
    item.setID = row.setID;
    item.req_itemID = row.req_itemID;
    item.req_itemCount = row.req_itemCount;
    item.gradeUp_gold = row.gradeUp_gold;
    item.gradeUp_Diamond = row.gradeUp_Diamond;
    item.ResourceType_1 = row.ResourceType_1;
    item.ResourceType_2 = row.ResourceType_2;
    item.ResourceVal_1 = row.ResourceVal_1;
    item.StartItemID = row.StartItemID;
    item.artifactCreateID = row.artifactCreateGroup;
    item.SuccessRatio = row.SuccessRatio;
    item.FusionCount = row.FusionCount;
    item.lookSkinID = row.lookSkinID;
    item.lookUnitID = row.lookUnitID;
    AddStats(item, ThreeStats(row));
    // This reads the unique effects already loaded into itemTables; a UniqueStat that finds no row
    // there adds no effect.
    if (const auto unique = BMUnit::itemTables->itemUniqueEffect.Get(row.UniqueStat))
        item.UniqueStatEffect.push_back(unique->CopyInfo());
}

void Merge(Catalog& catalog, const ArtifactListTable& row)
{
    ItemInfo& item = Entry(catalog, row.artifactID);
    item.itemGrade = row.artifactGrade;
    item.itemType = static_cast<EItemType>(row.itemType);
    item.viewIMG = row.viewIMG;
    item.setID = row.setID;
    item.InitRandStatCount = row.InitRandStatCount;
    item.UniqueRandEffectGroupID = row.UniqueRandEffectGroupID;
    item.FixRandStatGroup = row.FixRandStatGroup;
    item.RandStatGroupID = row.RandStatGroupID;
    item.IsNew = row.IsNew;
    item.DuplicateEquipGroup = row.DuplicateEquip;
    AddStats(item, FilledStats({{row.stat_Type, row.stat_Effect}}));
}

void Merge(Catalog& catalog, const SceneCardInfo& row)
{
    ItemInfo& item = Entry(catalog, row.itemID);
    item.itemType = static_cast<EItemType>(row.itemType);
    item.itemGrade = row.startGrade;
    item.setID = row.setID;
    item.nameID = row.name;
    item.equipConditionType = row.equipConditionType;
    item.equipConditionValue = row.equipConditionValue;
    // imageNum lands in viewStar, the field that BMUnit::GetItemGrade returns.
    item.viewStar = row.imageNum;
    item.desc = row.desc;
    item.maxLevel = row.maxLevel;
    item.maxSkillLevel = row.maxSkillLevel;
    item.baseMaterialValue = row.baseMaterialValue;
    item.slotCondition = row.slotCondition;
}

void Merge(Catalog& catalog, const RuneInfo& row)
{
    // Rune is the kind just for an ID that no earlier table has entered; a kind from itemDef or
    // itemList stays.
    ItemInfo& item = Entry(catalog, row.runeID, EItemType::Rune);
    item.viewColor = row.viewColor;
    item.viewStar = row.viewStar;
    item.gradeUpTableID = row.gradeUpTableID;
    item.fixGradeUpRuneID = row.fixGradeUpRuneID;
    item.changeTableID = row.changeTableID;
    AddStats(item, ThreeStats(row));
}

void Merge(Catalog& catalog, const AccessoryInfo& row)
{
    ItemInfo& item = Entry(catalog, row.AccessoryID);
    item.itemGrade = row.Grade;
    item.itemType = static_cast<EItemType>(row.itemType);
    item.viewIMG = row.viewIMG;
    item.InitRandStatCount = row.StatCount;
    item.RandStatGroupID = row.RandStatGroupID;
    item.DuplicateEquipGroup = row.DuplicateEquip;
}

template<class Row> void MergeTable(Catalog& catalog, std::string_view asset)
{
    for (const auto& row : UnitTables.Read<Row>(asset))
        Merge(catalog, *row);
}

} // namespace

OrderedMap<std::int32_t, Ref<const ItemInfo>> ReadItemCatalog()
{
    OrderedMap<std::int32_t, Ref<const ItemDef>> definitions;
    UnitTables.Map("itemDef", definitions, &ItemDef::itemID);

    Catalog catalog;
    // Definitions go in first, so their kind and name are the starting point. If ID 10 is defined
    // as Weapon and itemList calls it Armor, it stays Weapon; if artifactListTable calls it
    // ArtifactArmor, that replaces Weapon.
    for (const auto& [itemID, definition] : definitions)
        Entry(catalog, itemID, static_cast<EItemType>(definition->itemType)).nameID = definition->nameID;
    MergeTable<ItemInfoTable>(catalog, "itemList");
    MergeTable<ArtifactListTable>(catalog, "artifactListTable");
    MergeTable<SceneCardInfo>(catalog, "sceneCardInfo");
    MergeTable<RuneInfo>(catalog, "runeList");
    MergeTable<AccessoryInfo>(catalog, "AccessoryList");
    // Skins come last, so an ID in the skin table ends as Skin whatever kind it had before. An ID
    // that no other table names gets a new record here.
    for (const auto& [itemID, skin] : BMUnit::heroTables->unitSkinInfo)
        Entry(catalog, itemID).itemType = EItemType::Skin;

    // The map is rebuilt with const Refs so that users of the catalogue can read the records but
    // not change them.
    OrderedMap<std::int32_t, Ref<const ItemInfo>> finished;
    for (const auto& [itemID, item] : catalog)
        finished.Set(itemID, item);
    return finished;
}
