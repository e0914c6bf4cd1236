/*
 * Fills itemTables from the UnitTables pack, one group of tables after another. Most tables go
 * straight into a map, a grouping or a list under the key column named in the call. A few are
 * worked over after reading: sets receive their tiers, artifact levels give a top level, crafting
 * prices become resources, and scene card rows are regrouped. Such a step must stay below the load
 * of the table that it reads.
 */
#include "data/rules/items/tables.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/accessory_rows.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/possessions/item_rows.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "content/tables/table_loader.h"
#include "data/rules/items/item_catalog.h"

namespace BMUnit {

namespace {

void LoadItems()
{
    UnitTables.Map("UniqueEffect", itemTables->itemUniqueEffect, &ItemUniqueEffectInfoTable::UniqueEffectID);
    itemTables->itemInfo = ReadItemCatalog();
    UnitTables.Map("itemSlotOpenState", itemTables->itemSlotOpenState, &ItemSlotOpenState::itemType);
    UnitTables.Map("statDef", itemTables->statDefInfos, &StatDefInfo::StatType);
    UnitTables.Group("itemSelectBox", itemTables->itemSelectBox, &ItemSelectBox::SelectBoxID);
    // Both rune tables share a row type and a key column but stay in separate maps, since the same
    // gradeupid may occur in each.
    UnitTables.Map("runeGradeUp", itemTables->runeGradeUp, &RuneGradeUpTable::gradeupid);
    UnitTables.Map("runeChange", itemTables->runeChange, &RuneGradeUpTable::gradeupid);
}

// A tier of an unknown set is dropped.
void LoadSets()
{
    // The rows are kept in a local list because they must still be writable: itemSetEffect offers
    // them only as const.
    const auto sets = UnitTables.Read<SetEffectInfo>("setList");
    // The map holds refs to the rows of the list, so tiers pushed below are seen through it as
    // well. They keep the order of the StatSetEffect table, since each is appended.
    TablePack::Index("setList", sets, itemTables->itemSetEffect, &SetEffectInfo::setID);
    for (const auto& tier : UnitTables.Read<StatSetEffect>("StatSetEffect"))
        if (const auto set = FindFirst(sets, [&](const SetEffectInfo& row) { return row.setID == tier->setID; }))
            set->setEffect.push_back(tier);
}

void LoadArtifactLevels()
{
    UnitTables.Map("artifactEnhanceTable", itemTables->artifactEnhanceTable, &ArtifactEnhanceTable::Key);
    // The loop only ever raises a value, so a maximum left from an earlier load would survive
    // without this.
    itemTables->artifactTopLevel.clear();
    for (const auto& [key, row] : itemTables->artifactEnhanceTable) {
        // The key leaves out the level, so all levels of one grade and kind meet in one entry.
        // Rows with Enhance 3, 15 and 9 leave 15.
        std::int32_t& top = itemTables->artifactTopLevel[Type3Key::GetKey(row->Grade, row->itemType)];
        top = std::max(top, row->Enhance);
    }
    UnitTables.Map("artifactBaseStatAdd", itemTables->artifactBaseStatAdd, &ArtifactBaseStatAdd::Key);
    UnitTables.Map("artifactUniqueEffect", itemTables->artifactUniqueEffect, &ArtifactUniqueEffect::Key);
}

void LoadArtifactOptions()
{
    UnitTables.Map("artifactRandStatSelect", itemTables->artifactRandStatSelect, &ArtifactRandStatSelect::Key);
    UnitTables.Map("artifactRandStatAdd", itemTables->artifactRandStatAdd, &ArtifactRandStatAdd::Key);
    UnitTables.Map("artifactFixRandStatGroup", itemTables->dicArtifactFixRandStatGroup, &ArtifactFixRandStatGroup::Key);
    UnitTables.Map("artifactOptionEnhanceinfo", itemTables->artifactOptionEnhanceInfo, &ArtifactOptionEnhanceInfo::Key);
    UnitTables.Map("artifactOptionEnhanceMax", itemTables->artifactOptionEnhanceMax, &ArtifactOptionEnhanceMax::Grade);
    UnitTables.Map("artifactOptionEnhanceStat", itemTables->artifactOptionEnhanceStat, &ArtifactOptionEnhanceStat::Key);
}

void LoadArtifactCrafting()
{
    // The price rows are needed only to build the resources below, so they live no longer than
    // this call.
    ItemTables::Map<ArtifactCreateTable> prices;
    UnitTables.Map("artifactCreateTable", prices, &ArtifactCreateTable::artifactCreateGroup);
    // Groups are set one by one, so a group that is gone from the table would otherwise stay.
    itemTables->dicArtifactCreateTable.clear();
    // The group stays the key, and the two type columns and the amount become one resource, ready
    // to be shown or compared as a cost.
    for (const auto& [group, price] : prices)
        itemTables->dicArtifactCreateTable.Set(
            group, ResourceOf(price->Cost_ResourceType_1, price->Cost_ResourceType_2, price->Cost_ResourceVal_1));

    UnitTables.Group("artifactBossCreate", itemTables->listArtifactBossCreate, &ArtifactBossCreate::BossType);
    UnitTables.List("artifactUniqueCreate", itemTables->artifactUniqueCreateList);
}

void LoadAccessories()
{
    // These five are plain lists without a key, so a lookup has to search the rows.
    UnitTables.List("AccessoryData", itemTables->accessoryData);
    UnitTables.List("AccessoryFusionRatio", itemTables->accessoryFusionRatio);
    UnitTables.List("AccessoryRandStatRange", itemTables->accessoryRandStatRange);
    UnitTables.List("AccessorySupport", itemTables->accessorySupport);
    UnitTables.List("GachaAcceList", itemTables->gachaAcceList);
}

void LoadSceneCards()
{
    UnitTables.Map("sceneCardLevelInfo", itemTables->sceneCardLevelInfo, &SceneCardLevelInfo::Key);
    // The same levels a second time, gathered by grade, for callers that need a grade's whole
    // range. It reads the map filled just above.
    Regroup(itemTables->sceneCardLevelInfo, itemTables->sceneCardLevelsOfGrade, &SceneCardLevelInfo::grade);

    // Stat rows are first read under their own key, then gathered by card and level, so that one
    // lookup gives all the stat rows of a card at that level.
    ItemTables::Map<SceneCardStat, Type3Key> stats;
    UnitTables.Map("sceneCardStat", stats, &SceneCardStat::Key);
    Regroup(stats, itemTables->sceneCardStat, [](const SceneCardStat& row) { return Type3Key::GetKey(row.itemID, row.level); });

    UnitTables.Map("sceneCardSkill", itemTables->sceneCardSkill, &SceneCardSkill::Key);

    Log::Info("Load Call LoadsceneCardCreateUnitBonus");
    UnitTables.Map("sceneCardCreateUnitBonus", itemTables->sceneCardCreateUnitBonus, &SceneCardCreateUnitBonus::Key);
    Log::Info("Load Complete LoadsceneCardCreateUnitBonus");
}

} // namespace

void LoadItemTables()
{
    LoadItems();
    LoadSets();
    LoadArtifactLevels();
    LoadArtifactOptions();
    LoadArtifactCrafting();
    LoadAccessories();
    LoadSceneCards();
}

} // namespace BMUnit
