#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "base/type3_key.h"
#include "content/rows/rows.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"

struct AccessoryData;
struct AccessoryFusionRatio;
struct AccessoryRandStatRange;
struct AccessorySupport;
struct ArtifactBaseStatAdd;
struct ArtifactBossCreate;
struct ArtifactEnhanceTable;
struct ArtifactFixRandStatGroup;
struct ArtifactOptionEnhanceInfo;
struct ArtifactOptionEnhanceMax;
struct ArtifactOptionEnhanceStat;
struct ArtifactRandStatAdd;
struct ArtifactRandStatSelect;
struct ArtifactUniqueCreateInfo;
struct ArtifactUniqueEffect;
struct BRResourceInfo;
struct GachaAcceList;
struct ItemInfo;
struct ItemSelectBox;
struct ItemSlotOpenState;
struct ItemUniqueEffectInfoTable;
struct RuneGradeUpTable;
struct SceneCardCreateUnitBonus;
struct SceneCardLevelInfo;
struct SceneCardSkill;
struct SceneCardStat;
struct SetEffectInfo;
struct StatDefInfo;

// The tables of items: filled at start-up, then only read. A comment names the key where the table's name does not.
struct ItemTables {
    template<class Row, class Key = std::int32_t> using Map = OrderedMap<Key, Ref<const Row>>;
    template<class Row, class Key = std::int32_t> using Groups = OrderedMap<Key, Rows<Row>>;

    // Items of every kind; seven tables fill itemInfo together.
    Map<ItemInfo> itemInfo;
    Map<ItemUniqueEffectInfoTable> itemUniqueEffect;
    Map<SetEffectInfo> itemSetEffect;
    Map<ItemSlotOpenState, EItemType> itemSlotOpenState;
    Map<StatDefInfo, EUnitItemAbilityType> statDefInfos;
    Groups<ItemSelectBox> itemSelectBox;

    // Runes
    Map<RuneGradeUpTable> runeGradeUp;
    Map<RuneGradeUpTable> runeChange;

    // Artifacts
    Map<ArtifactEnhanceTable, Type3Key> artifactEnhanceTable;            // grade, level, kind
    OrderedMap<Type3Key, std::int32_t> artifactTopLevel;                 // grade, kind
    Map<ArtifactBaseStatAdd, Type3Key> artifactBaseStatAdd;              // grade, level, stat
    Map<ArtifactUniqueEffect, Type3Key> artifactUniqueEffect;            // effect, level
    Map<ArtifactRandStatSelect, Type3Key> artifactRandStatSelect;        // group, stat
    Map<ArtifactRandStatAdd, Type3Key> artifactRandStatAdd;              // grade, stat
    Map<ArtifactFixRandStatGroup, Type3Key> dicArtifactFixRandStatGroup; // group, index
    Map<ArtifactOptionEnhanceInfo, Type3Key> artifactOptionEnhanceInfo;  // grade, stat, level
    Map<ArtifactOptionEnhanceMax> artifactOptionEnhanceMax;              // grade
    Map<ArtifactOptionEnhanceStat, Type3Key> artifactOptionEnhanceStat;  // grade, stat
    Map<BRResourceInfo> dicArtifactCreateTable;
    Groups<ArtifactBossCreate> listArtifactBossCreate; // boss
    Rows<ArtifactUniqueCreateInfo> artifactUniqueCreateList;

    // Accessories
    Rows<AccessoryData> accessoryData;
    Rows<AccessoryFusionRatio> accessoryFusionRatio;
    Rows<AccessoryRandStatRange> accessoryRandStatRange;
    Rows<AccessorySupport> accessorySupport;
    Rows<GachaAcceList> gachaAcceList;

    // Scene cards
    Map<SceneCardLevelInfo, Type3Key> sceneCardLevelInfo; // grade, level
    Groups<SceneCardLevelInfo> sceneCardLevelsOfGrade;
    Groups<SceneCardStat, Type3Key> sceneCardStat;                    // card, level
    Map<SceneCardSkill, Type3Key> sceneCardSkill;                     // card, skill grade
    Map<SceneCardCreateUnitBonus, Type3Key> sceneCardCreateUnitBonus; // hero, grade
};

namespace BMUnit {

inline Managed<ItemTables> itemTables;

// The items' share of LoadUnitInfo: the pack is at hand, and the hero skins are loaded.
void LoadItemTables();

} // namespace BMUnit
