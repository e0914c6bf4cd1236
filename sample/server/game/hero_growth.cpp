#include "content/rows/possessions/hero_rows.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/lookups.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

constexpr std::array VeteranGradeUps{1, 8, 11}; // heroes whose next grade he can pay
constexpr std::int32_t VeteranMasterpiece = 59;
constexpr std::int32_t ElementCount = 5;
constexpr std::int64_t VeteranElementStones = 60;

BRResourceInfo CostOf(const GradeUpMaterial& row)
{
    return {row.ResourceType1, row.ResourceType2, row.ResourceType3, row.ResourceVal1};
}

} // namespace

HANDLER(UnitLevelUp, std::int64_t uid)
{
    const auto hero = OwnHero(uid);
    Require(!BMUnit::CheckMaxLevelUnit(*hero));
    Require(BMUnit::CheckLevelUp(*hero));

    Pay(BMUnit::GetLevelUpCost(*hero));
    ++hero->Level;
    CountUpTo(CollectionType::UnitLevelUp, hero->ID, hero->Level);
    Reply(Changes());
}

HANDLER(UnitTierUp, std::int64_t uid)
{
    const auto hero = OwnHero(uid);
    Require(BMUnit::CheckMaxLevelUnit(*hero));
    Require(BMUnit::CheckTierUp(*hero));

    Pay(BMUnit::GetTierUpCost(*hero));
    ++hero->Tier;
    Reply(Changes());
}

// No heroes are spent as material.
HANDLER(UnitGradeUp, std::int64_t uid, std::vector<std::int64_t>, std::vector<std::int64_t>)
{
    const auto hero = OwnHero(uid);
    Require(BMUnit::CheckGradeUp(*hero, hero->Grade + 1));

    for (const auto& material : BMUnit::GetUnitGradeUpMaterial(hero->ID, hero->Grade))
        Pay(CostOf(*material));
    ++hero->Grade;
    Count(CollectionType::GetUnitCount, hero->ID, hero->Grade, 1);
    Count(CollectionType::UnitGradeGetCount, hero->Grade);
    Reply(Changes());
}

WHEN(MadeVeteran)
{
    BMUserInfo::GetUnitInfoFromID(VeteranMasterpiece)->currentRareness = ToInt(EUnitClass::SSS);
    CountUpTo(CollectionType::UnitRareness, VeteranMasterpiece, ToInt(EUnitClass::SSS));

    for (const std::int32_t heroID : VeteranGradeUps)
        for (const auto& material : BMUnit::GetUnitGradeUpMaterial(heroID, BMUserInfo::GetUnitInfoFromID(heroID)->Grade))
            if (material->ResourceType1 != ToInt(ResourceType::Gold))
                Grant(CostOf(*material));
    for (std::int32_t element = 1; element <= ElementCount; ++element) {
        const auto tier = BMUnit::GetUnitTierUpinfo(1, element);
        Grant(tier->ResourceID_3, tier->ResourceID_3_Type2, VeteranElementStones);
    }
}

} // namespace Server
