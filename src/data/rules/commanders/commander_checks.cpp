/*
 * Decides whether a commander may gain a level or a tier, learn or upgrade a piece of music, or
 * raise a skill. Each check rules out the impossible, finds the row with the price and leaves the
 * rest to CheckCosts. That order matters, because CheckCosts calls the offer, which can open a
 * popup, and a step refused for another reason must not get that far. Such a refusal has an empty
 * cost list, while a lack of resources still returns the full one.
 */
#include "data/rules/commanders/commander_checks.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/commander_rows.h"
#include "data/player/possessions/resources.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/commanders.h"
#include "data/rules/heroes/passives.h"

namespace BMCommander {

namespace {

CommanderCheck Refused(BMError error)
{
    return {error, {}};
}

// Every cost that the player lacks is offered, and the last of them decides the error.
CommanderCheck CheckCosts(std::vector<Ref<BRResourceInfo>> costs, PurchaseOffer offer)
{
    // If the first missing cost opens an offer and the second cannot, the result is
    // Error_CommanderCost. An empty list passes.
    BMError error = BMError::None;
    for (const auto& cost : costs)
        if (!BMUserInfo::CompareResourceValue(*cost))
            error = offer(cost) ? BMError::Error_Invisible : BMError::Error_CommanderCost;
    return {error, std::move(costs)};
}

} // namespace

CommanderCheck CheckCommanderLevelup(const BRCommanderInfo& commander, PurchaseOffer offer)
{
    // A tier without a row has a maximum of -1, so a commander of level 0 or more is refused here.
    // Prices are kept under the level to be reached: going from 9 to 10 reads row 10.
    if (commander.Level >= GetCommanderMaxLevel(commander.Tier))
        return Refused(BMError::Error_CommanderMaxLevel);
    const auto next = GetCommanderLevelupInfo(commander.Level + 1);
    if (!next)
        return Refused(BMError::Error_CommanderNoneLevelupInfo);
    return CheckCosts(next->GetCost(), offer);
}

CommanderCheck CheckCommanderTierup(const BRCommanderInfo& commander, PurchaseOffer offer)
{
    // The level is tested before the tier, so a commander of the highest tier that can still gain
    // levels gets Error_CommanderNotMaxLevel.
    if (commander.Level < GetCommanderMaxLevel(commander.Tier))
        return Refused(BMError::Error_CommanderNotMaxLevel);
    if (commander.Tier >= CommanderMaxTier())
        return Refused(BMError::Error_CommanderMaxTier);
    const auto next = GetCommanderTierUpTableInfo(commander.Tier + 1);
    if (!next)
        return Refused(BMError::Error_CommanderNoneTierupInfo);
    return CheckCosts(next->GetCost(), offer);
}

CommanderCheck CheckLearnBgm(const BRCommanderInfo& commander, std::int32_t bgmID, PurchaseOffer offer)
{
    if (CheckLearnBGM(commander, bgmID))
        return Refused(BMError::Error_CommanderLeanBGM);
    const auto bgm = GetBGMInfo(bgmID);
    if (!bgm)
        return Refused(BMError::Error_CommanderNoneBGMInfo);
    const auto price = GetBgmLearnInfo(bgm);
    if (!price)
        return Refused(BMError::Error_CommanderNoneBGMLearnInfo);
    return CheckCosts(price->GetCost(), offer);
}

CommanderCheck CheckGradeUpBgm(const BRCommanderInfo& commander, const Ref<const BGMInfo>& bgm, PurchaseOffer offer)
{
    if (!bgm || !CheckLearnBGM(commander, bgm->BgmID))
        return Refused(BMError::Error_CommanderNotLeanBGM);
    const auto next = GetBgmGradeUpInfo(bgm->GradeUpTable);
    if (!next)
        return Refused(BMError::Error_CommanderNoneBGMGradeUpInfo);
    // The top grade can have a row too, marked by a ResultBgmID of -1, and must be caught before
    // its cost is read.
    if (next->ResultBgmID == -1)
        return Refused(BMError::Error_CommanderBGMMaxGrade);
    return CheckCosts(next->GetCost(), offer);
}

CommanderCheck CheckSkillLevelUp(const BRCommanderInfo&, const BRCommanderSkillInfo& skill, PurchaseOffer offer)
{
    const auto passive = BMUnit::GetPassiveInfo(skill.ID);
    if (!passive)
        return Refused(BMError::Error_CommanderNonePassiveInfo);
    const auto next = GetCommanderPassiveLvUpInfo(passive->LvUpType, skill.Level + 1);
    // Here the top level shows by the lack of a next row: at level 5, none is found for the
    // passive's LvUpType and 6.
    if (!next)
        return Refused(BMError::Error_CommanderPassiveMaxLevel);
    return CheckCosts(next->GetCost(), offer);
}

} // namespace BMCommander
