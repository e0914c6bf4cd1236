/*
 * Covers the three ways a hero grows, by level, tier and grade: what the next step costs, how far
 * it may go and whether it may be taken now. The Check functions look for the row of the step
 * first, then test limits and costs, and return the first error found; they do not change the
 * hero. Tier sets the level cap, and awakening nodes can raise the highest tier. The last two
 * functions build heroes for display or testing from the same limits.
 */
#include "data/rules/heroes/growth.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "data/player/user_rank.h"
#include "data/rules/costs.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/tables.h"

namespace BMUnit {

namespace {

// The highest normal tier while the server keeps the tiers above it switched off.
constexpr std::int32_t LockedNormalMaxTier = 6;
constexpr std::int32_t LevelWithoutTierRow = 110;
constexpr std::int32_t FullGrade = 5;

// Nodes add to the normal maximum after the server's lock has been applied, so the result can
// exceed LockedNormalMaxTier: 6 with one node of addTier 1 is 7. A negative addTier counts as 0.
std::int32_t MaxTier(const BRUnitInfo& hero)
{
    std::int32_t tier = GetUnitNormalMaxTier(hero.ID);
    for (const auto& entry : hero.vecAwakenInfo)
        if (const auto node = GetUnitAwakenPartsInfo(hero.ID, entry->AwakenID))
            tier += std::max(node->addTier, 0);
    return tier;
}

Ref<BRResourceInfo> Cost(std::int32_t type, std::int64_t amount, std::int32_t id = -1)
{
    return Ref<BRResourceInfo>::Make(type, id, -1, amount);
}

} // namespace

Ref<const LevelUpInfo> GetUnitLevelUpinfo(std::int32_t level)
{
    return heroTables->levelUpInfo.Get(level);
}

Ref<const TierUpInfo> GetUnitTierUpinfo(std::int32_t tier, std::int32_t elementID)
{
    return heroTables->tierUpInfo.Get({tier, elementID});
}

std::vector<Ref<BRResourceInfo>> GetLevelUpCost(const BRUnitInfo& hero)
{
    // The row of the level to be reached holds the price: a hero of level 10 pays what row 11
    // says. An empty list means that there is no further level, not that it is free.
    const auto next = GetUnitLevelUpinfo(hero.Level + 1);
    if (!next)
        return {};
    return {Cost(next->ResourceID_1, next->Val_1), Cost(next->ResourceID_2, next->Val_2)};
}

std::vector<Ref<BRResourceInfo>> GetTierUpCost(const BRUnitInfo& hero)
{
    const auto next = GetUnitTierUpinfo(hero.Tier + 1, GetUnitElement(hero.ID));
    if (!next)
        return {};
    // Only the third resource carries an id of its own; the first two are given by type alone,
    // with -1 as id.
    return {Cost(next->ResourceID_1, next->Val_1), Cost(next->ResourceID_2, next->Val_2),
            Cost(next->ResourceID_3, next->Val_3, next->ResourceID_3_Type2)};
}

// Keyed by the grade the hero has now, unlike levels and tiers, whose costs stand in the row of
// the next step: going from grade 2 to 3 reads the rows of grade 2.
std::vector<Ref<BRResourceInfo>> GetUnitGradeUpMaterial(std::int32_t unitID, std::int32_t grade)
{
    std::vector<Ref<BRResourceInfo>> costs;
    for (const auto& row : GroupOf(heroTables->gradeUpMaterial, {unitID, grade}))
        costs.push_back(ResourceOf(row->ResourceType1, row->ResourceType2, row->ResourceType3, row->ResourceVal1, 0, 0));
    return costs;
}

std::int32_t GetGradeFamePoint(std::int32_t grade)
{
    const auto row = heroTables->gradeTable.Get(grade);
    return row ? row->FamePoint : 0;
}

Ref<const UnitRarenessInfo> GetUnitRarenessInfo(std::int32_t unitID, std::int32_t currentRareness)
{
    return FindFirst(heroTables->unitRarenessInfo,
                     [&](const auto& row) { return row.unitID == unitID && row.currentRareness == currentRareness; });
}

Ref<const UnitRarenessInfo> GetUnitRarenessInfoWithAwakenRoleStatID(std::int32_t unitID, std::int32_t awakenRoleStatID)
{
    return FindFirst(heroTables->unitRarenessInfo,
                     [&](const auto& row) { return row.unitID == unitID && row.reqAwakenRoleStat == awakenRoleStatID; });
}

std::int32_t GetUnitNormalMaxTier(std::int32_t unitID)
{
    const auto row = GetUnitInfo(unitID);
    if (!row)
        return 0;
    // The lock only ever lowers: while it is on, a NormalTierMax of 8 gives 6, and one of 5 stays
    // 5.
    if (row->NormalTierMax > LockedNormalMaxTier && BMEvent::CheckSystemFunctionOff(SystemFunction::HigherTiers))
        return LockedNormalMaxTier;
    return row->NormalTierMax;
}

std::int32_t GetUnitMaxTier(const Ref<const BRUnitInfo>& hero)
{
    return hero ? MaxTier(*hero) : 0;
}

std::int32_t GetUnitMaxLevel(std::int32_t unitID, std::int32_t tier)
{
    const auto row = GetUnitTierUpinfo(tier, GetUnitElement(unitID));
    // A missing row gives a fixed level here, whereas CheckMaxLevelUnit answers false in that
    // case.
    return row ? row->MaxLv : LevelWithoutTierRow;
}

bool CheckMaxLevelUnit(std::int32_t unitID, std::int32_t level, std::int32_t tier)
{
    const auto row = GetUnitInfo(unitID);
    const auto tierRow = row ? GetUnitTierUpinfo(tier, row->ElementID) : nullptr;
    return tierRow && level >= tierRow->MaxLv;
}

bool CheckMaxLevelUnit(const BRUnitInfo& hero)
{
    return CheckMaxLevelUnit(hero.ID, hero.Level, hero.Tier);
}

bool IsUnitGradeMax(std::int32_t unitID, std::int32_t grade)
{
    const auto row = ExpectedUnitInfo(unitID);
    return row && grade >= row->MaxGrade;
}

BMError CheckLevelUp(const BRUnitInfo& hero)
{
    const auto next = GetUnitLevelUpinfo(hero.Level + 1);
    if (!next)
        return BMError::Error_CheckLevelUpNoneLevelupInfo;
    // The player's rank holds back the level only while the lock event is on.
    if (BMUserInfo::GetUserRank() < next->Lv && BMEvent::CheckLimitUnitLevelLockEvent())
        return BMError::Error_CheckLevelUpUserRank;
    return CheckCosts(GetLevelUpCost(hero), BMError::Error_CheckLevelUpResource1);
}

BMError CheckTierUp(const BRUnitInfo& hero)
{
    const auto next = GetUnitTierUpinfo(hero.Tier + 1, GetUnitElement(hero.ID));
    if (!next)
        return BMError::Error_CheckTierUpNoneTierInfo;
    if (hero.Tier >= MaxTier(hero))
        return BMError::Error_CheckTierUpGrade;
    // Costs are checked before the grade, so a hero short of both gets the resource error.
    if (const BMError error = CheckCosts(GetTierUpCost(hero), BMError::Error_CheckTierUpResource1); error != BMError::None)
        return error;
    if (hero.Grade < next->UnitGrade)
        return BMError::Error_CheckTierUpNotEnoughUnitGrade;
    return BMError::None;
}

BMError CheckGradeUp(const BRUnitInfo& hero, std::int32_t nextGrade)
{
    const auto row = GetUnitInfo(hero.ID);
    if (!row)
        return BMError::Error_CheckGradeUpNoneGradeUpInfo;
    // Only the very next grade is accepted: at grade 2, asking for 2 or 4 fails and 3 goes on. The
    // maximum is tested after this.
    if (nextGrade != hero.Grade + 1)
        return BMError::Error_CheckGradeUpNotNextGrade;
    if (hero.Grade >= row->MaxGrade)
        return BMError::Error_CheckGradeUpMaxGrade;
    return CheckCosts(GetUnitGradeUpMaterial(hero.ID, hero.Grade), BMError::Error_CheckGradeUpResource1);
}

// Shows the hero one grade up, at the highest tier its present nodes allow and at that tier's
// level cap. The tier must be set first, since the level is read from its row; without a row the
// level stays as it was.
Ref<BRUnitInfo> GetDummyGradeUpUnit(const BRUnitInfo& hero)
{
    auto preview = hero.CopyInfo();
    preview->Tier = MaxTier(hero);
    preview->Grade = hero.Grade + 1;
    if (const auto tier = Expected(GetUnitTierUpinfo(preview->Tier, GetUnitElement(hero.ID)), "TierUpTable", preview->Tier))
        preview->Level = tier->MaxLv;
    return preview;
}

// The level is the cap of the normal highest tier, so the tier has to be known first. The grade is
// the fixed FullGrade, not the hero's MaxGrade, and the awakening list is replaced by one with all
// nodes active.
Ref<BRUnitInfo> FullyGrownHero(std::int32_t unitID)
{
    const std::int32_t tier = GetUnitNormalMaxTier(unitID);
    const auto hero = BRResourceToInfo({ResourceType::Unit, unitID, -1, GetUnitMaxLevel(unitID, tier), tier, FullGrade});
    hero->vecAwakenInfo = GetUnitAwakenTestPartsInfo(unitID);
    return hero;
}

} // namespace BMUnit
