#include "data/rules/items/artifacts.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/items/discount.h"
#include "data/rules/items/items.h"
#include "data/rules/items/tables.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

namespace BMUnit {

namespace {

// No experience leads beyond the top level.
bool IsTopLevel(const ArtifactEnhanceTable& level)
{
    return level.GradeUpEXP == -1;
}

Ref<const ArtifactEnhanceTable> ExpectedEnhanceInfo(const BRArtifactInfo& artifact)
{
    return Expected(GetArtifactEnhanceInfo(artifact), "artifactEnhanceTable", artifact.ID);
}

// The price of the next point on that option; none when it can take no more.
Ref<const ArtifactOptionEnhanceInfo> NextOptionPrice(const BRArtifactInfo& artifact, std::int32_t slotNum)
{
    const auto item = ExpectedItemInfo(artifact.ID);
    const auto option = FindFirst(artifact.vecEffectInfo, [&](const auto& effect) { return effect.SlotNum == slotNum; });
    if (!item || !option)
        return nullptr;
    return GetArtifactOptionEnhanceInfo(item->itemGrade, option->StatTypeID, option->UseUpgradePoint + 1);
}

std::int64_t SpentOptionPoints(const BRArtifactInfo& artifact)
{
    return SumOf(GetFilledOptions(artifact), &BRArtifactEffectInfo::UseUpgradePoint);
}

} // namespace

Ref<const ArtifactEnhanceTable> GetArtifactEnhanceInfo(const BRArtifactInfo& artifact)
{
    const auto item = GetItemInfo(artifact.ID);
    return item ? GetArtifactEnhanceInfo(item->itemGrade, artifact.EnchantLevel, item->itemType) : nullptr;
}

Ref<const ArtifactEnhanceTable> GetArtifactEnhanceInfo(std::int32_t grade, std::int32_t level, EItemType type)
{
    return itemTables->artifactEnhanceTable.Get(Type3Key::GetKey(grade, level, type));
}

float GetArtifactLevelBaseStatAdd(std::int32_t grade, std::int32_t level, EUnitItemAbilityType type)
{
    const auto row = itemTables->artifactBaseStatAdd.Get(Type3Key::GetKey(grade, level, type));
    return row ? row->Stat_Effect : 0;
}

Ref<const ArtifactUniqueEffect> GetArtifactUniqueEffectInfo(std::int32_t uniqueEffectID, std::int32_t level)
{
    return itemTables->artifactUniqueEffect.Get({uniqueEffectID, level});
}

std::int32_t GetArtifactSetID(std::int32_t itemID)
{
    const auto item = ExpectedItemInfo(itemID);
    return item ? item->setID : -1;
}

std::int64_t GetSellArtifactPrice(const std::vector<Ref<BRArtifactInfo>>& artifacts)
{
    std::int64_t gold = 0;
    for (const auto& artifact : artifacts)
        if (const auto level = GetArtifactEnhanceInfo(*artifact))
            gold += level->sellGold;
    return gold;
}

BMError CheckArtifactEquip(EItemType, const BRUnitInfo&, const BRArtifactInfo&)
{
    return BMError::None;
}

std::int64_t GetArtifactMaterialExp(const std::vector<Ref<BRArtifactInfo>>& materials)
{
    std::int64_t exp = 0;
    for (const auto& material : materials)
        if (const auto level = ExpectedEnhanceInfo(*material))
            exp += std::int64_t{level->materialEXP} + material->MaterialEXP;
    return exp;
}

std::int64_t GetArtifactMaterialGold(const std::vector<Ref<BRArtifactInfo>>& materials)
{
    const std::int32_t sale = GetArtifactGoldSale();
    std::int64_t gold = 0;
    for (const auto& material : materials)
        if (const auto level = ExpectedEnhanceInfo(*material))
            gold += GetDiscountedGold(level->costGold, sale);
    return gold;
}

std::int32_t GetArtifactGoldSale()
{
    return GetSkinCollectionEffectValue(SkinCollecitonEffect::ArtifactLevelupCostSale);
}

Ref<BRArtifactInfo> GetNextArtifactInfo(const BRArtifactInfo& artifact, std::int64_t addedExp)
{
    const auto next = artifact.Clone();
    std::int64_t exp = SaturatingAdd(artifact.MaterialEXP, addedExp);
    while (const auto level = GetArtifactEnhanceInfo(*next)) {
        if (IsTopLevel(*level)) {
            exp = 0;
            break;
        }
        if (exp < level->GradeUpEXP)
            break;
        exp -= level->GradeUpEXP;
        ++next->EnchantLevel;
    }
    next->MaterialEXP = Saturate32(exp);
    return next;
}

// The candidate's own experience is not counted: it may be the one that reaches the top.
BMError CheckArtifactEnhance(const BRArtifactInfo& target, const std::vector<Ref<BRArtifactInfo>>& selected,
                             const BRArtifactInfo&)
{
    const auto reached = ExpectedEnhanceInfo(*GetNextArtifactInfo(target, GetArtifactMaterialExp(selected)));
    return reached && IsTopLevel(*reached) ? BMError::Error_ArtifactEnhanceMaxLevelOverExp : BMError::None;
}

bool CheckArtifactEnhance(const BRArtifactInfo& artifact)
{
    const auto level = GetArtifactEnhanceInfo(artifact);
    return level && !IsTopLevel(*level) && GetItemType(artifact.ID) != EItemType::MaterialArtifact;
}

bool IsArtifactEnhanceMaxLevel(const BRArtifactInfo& artifact)
{
    const auto item = ExpectedItemInfo(artifact.ID);
    if (!item)
        return false;
    const std::int32_t* top = itemTables->artifactTopLevel.Find(Type3Key::GetKey(item->itemGrade, item->itemType));
    if (!top)
        LogMissingRow("artifactEnhanceTable", artifact.ID);
    return top && artifact.EnchantLevel >= *top;
}

Ref<const ArtifactOptionEnhanceMax> GetArtifactOptionEnhanceMaxInfo(std::int32_t grade)
{
    return itemTables->artifactOptionEnhanceMax.Get(grade);
}

Ref<const ArtifactOptionEnhanceInfo> GetArtifactOptionEnhanceInfo(std::int32_t grade, std::int32_t statType, std::int32_t level)
{
    return itemTables->artifactOptionEnhanceInfo.Get({grade, statType, level});
}

Ref<const ArtifactOptionEnhanceStat> GetArtifactOptionEnhanceStatInfo(std::int32_t grade, std::int32_t statType)
{
    return itemTables->artifactOptionEnhanceStat.Get({grade, statType});
}

Ref<const ArtifactRandStatAdd> GetArtifactRandomStatAdd(std::int32_t grade, std::int32_t statType)
{
    return itemTables->artifactRandStatAdd.Get({grade, statType});
}

std::vector<Ref<const ArtifactFixRandStatGroup>> GetArtifactFixRandStatGroupList(std::int32_t group)
{
    return Filtered(itemTables->dicArtifactFixRandStatGroup, [&](const auto& row) { return row.FixRandStatGroup == group; });
}

std::vector<Ref<BRArtifactEffectInfo>> GetFilledOptions(const BRArtifactInfo& artifact)
{
    return Filtered(artifact.vecEffectInfo, [](const auto& option) { return option.ArtifactUID != -1; });
}

std::int32_t GetArtifactRandomStatUpgradeMaxCount(std::int32_t itemID)
{
    const auto item = ExpectedItemInfo(itemID);
    const auto limit = item ? GetArtifactOptionEnhanceMaxInfo(item->itemGrade) : nullptr;
    return limit ? limit->Max : -1;
}

float GetArtifactUpgradeStatOfRandomStat(std::int32_t itemID, std::int32_t statType)
{
    const auto item = ExpectedItemInfo(itemID);
    const auto row = item ? GetArtifactOptionEnhanceStatInfo(item->itemGrade, statType) : nullptr;
    return row ? row->StatValue : 0;
}

float GetArtifactRandomStatValue(std::int32_t itemID, const BRArtifactEffectInfo& option)
{
    const float perPoint = GetArtifactUpgradeStatOfRandomStat(itemID, option.StatTypeID);
    return option.StatEffectValue + perPoint * static_cast<float>(option.UseUpgradePoint);
}

BMError CheckArtifactRandomStatUpgrade(const BRArtifactInfo& artifact, std::int32_t slotNum)
{
    if (!IsArtifactEnhanceMaxLevel(artifact))
        return BMError::Error_ArtifactRandomStatUpgradeNotYetEnhanceMaxLevel;
    const auto limit = GetArtifactOptionEnhanceMaxInfo(GetItemInfo(artifact.ID)->itemGrade);
    if (limit && SpentOptionPoints(artifact) >= limit->Max)
        return BMError::Error_ArtifactRandomStatUpgradeAlreadyMaxLevel;
    if (!limit || !NextOptionPrice(artifact, slotNum))
        return BMError::Error_ArtifactRandomStatUpgradeCanNotFoundArtifactOptionEnhanceInfo;
    return BMError::None;
}

bool CheckArtifactRandomStatUpgrade(const BRArtifactInfo& artifact)
{
    return std::ranges::any_of(artifact.vecEffectInfo, [&](const auto& option) {
        return CheckArtifactRandomStatUpgrade(artifact, option->SlotNum) == BMError::None;
    });
}

std::vector<Ref<BRResourceInfo>> GetArtifactRandomStatUpgradeCost(const BRArtifactInfo& artifact, std::int32_t slotNum)
{
    const auto price = NextOptionPrice(artifact, slotNum);
    if (!price)
        return {};
    const auto first = ResourceOf(price->Cost_1_ResourceType1, price->Cost_1_ResourceType2, price->Cost_1_ResourceVal1);
    if (price->Cost_2_ResourceType1 == -1)
        return {first};
    const auto second = ResourceOf(price->Cost_2_ResourceType1, price->Cost_2_ResourceType2, price->Cost_2_ResourceVal1);
    if (!first->CompareKey(*second))
        return {first, second};
    first->AddValue(*second);
    return {first};
}

std::vector<Ref<BRResourceInfo>> GetArtifactOptionUpgradePrice(const BRArtifactInfo& artifact, std::int32_t slotNum)
{
    const auto price = GetArtifactRandomStatUpgradeCost(artifact, slotNum);
    for (const auto& cost : price)
        if (cost->Type1 == ToInt(ResourceType::Gold))
            cost->Value1 = GetDiscountedGold(cost->Value1, GetArtifactGoldSale());
    return price;
}

bool IsArtifactOptionUpgradeOffered(const BRArtifactInfo& artifact)
{
    return !BMEvent::CheckArtifactRandomStatUpgradeLockEvent() && CheckArtifactRandomStatUpgrade(artifact);
}

Ref<const BRResourceInfo> GetArtifactCreateTable(std::int32_t artifactCreateID)
{
    return itemTables->dicArtifactCreateTable.Get(artifactCreateID);
}

std::vector<Ref<const ArtifactBossCreate>> GetBossArtifactCreateList(BossDungeonArtifactBossType boss)
{
    auto recipes = itemTables->listArtifactBossCreate.Get(ToInt(boss));
    SortByDescending(recipes, [](const auto& recipe) { return recipe->Grade; });
    return recipes;
}

const std::vector<Ref<const ArtifactUniqueCreateInfo>>& GetUniqueArtifactCreateList()
{
    return itemTables->artifactUniqueCreateList;
}

Ref<const ArtifactUniqueCreateInfo> GetUniqueArtifactInfoByUnitID(std::int32_t unitID)
{
    return FindFirst(GetUniqueArtifactCreateList(), [&](const auto& recipe) { return recipe.UnitID == unitID; });
}

} // namespace BMUnit
