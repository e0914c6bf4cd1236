#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/heroes/e_item_type.h"
#include "base/enums/heroes/e_unit_item_ability_type.h"
#include "base/enums/modes/boss_dungeon_artifact_boss_type.h"
#include "engine/core/ref.h"

struct ArtifactBossCreate;
struct ArtifactEnhanceTable;
struct ArtifactFixRandStatGroup;
struct ArtifactOptionEnhanceInfo;
struct ArtifactOptionEnhanceMax;
struct ArtifactOptionEnhanceStat;
struct ArtifactRandStatAdd;
struct ArtifactUniqueCreateInfo;
struct ArtifactUniqueEffect;
struct BRArtifactEffectInfo;
struct BRArtifactInfo;
struct BRResourceInfo;
struct BRUnitInfo;

// Artifacts level up ("enhance") by absorbing others; at the top level their options ("random stats") can be raised.
namespace BMUnit {

inline constexpr std::int32_t MostArtifactOptions = 4;

Ref<const ArtifactEnhanceTable> GetArtifactEnhanceInfo(const BRArtifactInfo& artifact);
Ref<const ArtifactEnhanceTable> GetArtifactEnhanceInfo(std::int32_t grade, std::int32_t level, EItemType type);
// What that level adds to a base stat.
float GetArtifactLevelBaseStatAdd(std::int32_t grade, std::int32_t level, EUnitItemAbilityType type);
Ref<const ArtifactUniqueEffect> GetArtifactUniqueEffectInfo(std::int32_t uniqueEffectID, std::int32_t level);
std::int32_t GetArtifactSetID(std::int32_t itemID);
std::int64_t GetSellArtifactPrice(const std::vector<Ref<BRArtifactInfo>>& artifacts);
// Any hero may wear any artifact.
BMError CheckArtifactEquip(EItemType slot, const BRUnitInfo& hero, const BRArtifactInfo& artifact);

// What the materials give, and what it costs to use them, less the discount that the player's skins give on artifacts.
std::int64_t GetArtifactMaterialExp(const std::vector<Ref<BRArtifactInfo>>& materials);
std::int64_t GetArtifactMaterialGold(const std::vector<Ref<BRArtifactInfo>>& materials);
std::int32_t GetArtifactGoldSale();
// A copy of the artifact after absorbing the experience.
Ref<BRArtifactInfo> GetNextArtifactInfo(const BRArtifactInfo& artifact, std::int64_t addedExp);
// Whether one more material may join those selected.
BMError CheckArtifactEnhance(const BRArtifactInfo& target, const std::vector<Ref<BRArtifactInfo>>& selected,
                             const BRArtifactInfo& candidate);
// Whether the artifact can still level up.
bool CheckArtifactEnhance(const BRArtifactInfo& artifact);
bool IsArtifactEnhanceMaxLevel(const BRArtifactInfo& artifact);

Ref<const ArtifactOptionEnhanceMax> GetArtifactOptionEnhanceMaxInfo(std::int32_t grade);
Ref<const ArtifactOptionEnhanceInfo> GetArtifactOptionEnhanceInfo(std::int32_t grade, std::int32_t statType, std::int32_t level);
Ref<const ArtifactOptionEnhanceStat> GetArtifactOptionEnhanceStatInfo(std::int32_t grade, std::int32_t statType);
// The ranges in which an option is rolled, and the options that a group of artifacts always has.
Ref<const ArtifactRandStatAdd> GetArtifactRandomStatAdd(std::int32_t grade, std::int32_t statType);
std::vector<Ref<const ArtifactFixRandStatGroup>> GetArtifactFixRandStatGroupList(std::int32_t group);
// The options that it really has, without the slots that stand empty.
std::vector<Ref<BRArtifactEffectInfo>> GetFilledOptions(const BRArtifactInfo& artifact);
// How many points the artifact may spend on all its options (-1 without a limit row), and what one point adds.
std::int32_t GetArtifactRandomStatUpgradeMaxCount(std::int32_t itemID);
float GetArtifactUpgradeStatOfRandomStat(std::int32_t itemID, std::int32_t statType);
// The option's rolled value with its points.
float GetArtifactRandomStatValue(std::int32_t itemID, const BRArtifactEffectInfo& option);
// Whether that option, or any, can be raised.
BMError CheckArtifactRandomStatUpgrade(const BRArtifactInfo& artifact, std::int32_t slotNum);
bool CheckArtifactRandomStatUpgrade(const BRArtifactInfo& artifact);
std::vector<Ref<BRResourceInfo>> GetArtifactRandomStatUpgradeCost(const BRArtifactInfo& artifact, std::int32_t slotNum);
// The same less the discount: what is paid.
std::vector<Ref<BRResourceInfo>> GetArtifactOptionUpgradePrice(const BRArtifactInfo& artifact, std::int32_t slotNum);
// Whether an option can be raised and no event forbids it.
bool IsArtifactOptionUpgradeOffered(const BRArtifactInfo& artifact);

// The blacksmith's price.
Ref<const BRResourceInfo> GetArtifactCreateTable(std::int32_t artifactCreateID);
// Highest grade first.
std::vector<Ref<const ArtifactBossCreate>> GetBossArtifactCreateList(BossDungeonArtifactBossType boss);
const std::vector<Ref<const ArtifactUniqueCreateInfo>>& GetUniqueArtifactCreateList();
Ref<const ArtifactUniqueCreateInfo> GetUniqueArtifactInfoByUnitID(std::int32_t unitID);

} // namespace BMUnit
