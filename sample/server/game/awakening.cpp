/*
 * Awakens heroes: a player learns nodes, switches between those of one choice, takes the rewards
 * that come due, opens role stats and raises a hero's rareness. Learn adds a node and Choose puts
 * it in force, for the handlers and for the veteran's heroes alike. Handlers with a price check
 * everything first, then pay, and only then change the hero.
 */
#include "data/player/possessions/awakening.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/growth.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/recall.h"
#include "server/calls/game/awakening.h"
#include "server/notices.h"

namespace Server {

namespace {

constexpr std::int32_t HalfAwakenedHero = 7;
constexpr std::int32_t AwakenedHero = 59;
constexpr std::int32_t PromotableHero = 9;

// Puts a learned node in force, in place of the others of its choice.
void Choose(BRUnitInfo& hero, const UnitAwakenPartsInfo& node)
{
    for (const auto& entry : hero.vecAwakenInfo) {
        const auto other = BMUnit::GetUnitAwakenPartsInfo(hero.ID, entry->AwakenID);
        if (entry->AwakenID == node.partsInfoID)
            entry->State = AwakenState::Active;
        else if (node.radioBoxGroup > 0 && other && other->radioBoxGroup == node.radioBoxGroup)
            entry->State = AwakenState::Idle;
    }
}

void Learn(BRUnitInfo& hero, const UnitAwakenPartsInfo& node)
{
    hero.vecAwakenInfo.push_back(Ref<BRAwakenInfo>::Of({hero.UID, node.partsInfoID}));
    // The node must be in the hero's list by now, as Choose looks for it there.
    Choose(hero, node);
    Count(CollectionType::AwakenPartsSlotOpenCount, node.partsInfoID);
}

Ref<BRAwakenStat> OpenRoleStat(std::int32_t roleStatID)
{
    const auto stat = Ref<BRAwakenStat>::Of({roleStatID, AwakenState::Active});
    BMUserInfo::AddAwakenStat({stat});
    return stat;
}

// Gives one of the veteran's heroes a past, and pieces to go on with.
void Raise(std::int32_t heroID, std::int32_t grade, std::initializer_list<std::int32_t> nodes, std::int64_t pieces)
{
    const auto hero = BMUserInfo::GetUnitInfoFromID(heroID);
    while (hero->Grade < grade) {
        // Counts each grade on the way: a hero raised from 2 to 4 is counted for 3 and for 4. The
        // grade goes up within this call, so the next line already has the new one.
        Count(CollectionType::GetUnitCount, heroID, ++hero->Grade, 1);
        Count(CollectionType::UnitGradeGetCount, hero->Grade);
    }
    // Learned without the checks and prices of UnitAwaken, in the order given. Of two nodes in one
    // choice, the later one stays active.
    for (const std::int32_t node : nodes)
        Learn(*hero, *BMUnit::GetUnitAwakenPartsInfo(heroID, node));
    // UnitAwakenReward keeps the index of the last reward taken here, so 0 leaves them all to be
    // taken.
    hero->AwakenRewardGrade = 0;
    Grant(ResourceType::UnitPieces, heroID, pieces);
}

} // namespace

HANDLER(UnitAwaken, std::int64_t uid, std::int32_t partsID)
{
    const auto hero = OwnHero(uid);
    const auto node = Require(BMUnit::GetUnitAwakenPartsInfo(hero->ID, partsID));
    Require(BMUnit::CheckAwakenLean(*hero, partsID));

    Pay(BMUnit::GetUnitAwakenPartsOpenCost(hero->ID, partsID));
    Learn(*hero, *node);
    // A node that counts as forgotten is paid for and learned like any other, but brings no fame
    // or bonus again.
    if (!HasForgotten(hero->ID, partsID)) {
        Grant(ResourceType::FamePoint, -1, std::max(node->FamePoint, 0));
        if (const auto bonus = BMUnit::GetUnitAwakenBonusReward(hero->ID, partsID))
            Grant(*bonus->ToBRResource());
    }
    Reply(Changes());
}

HANDLER(UnitAwakenStateChange, std::int64_t uid, std::int32_t partsID)
{
    const auto hero = OwnHero(uid);
    const auto node = Require(BMUnit::GetUnitAwakenPartsInfo(hero->ID, partsID));
    // The node must be learned and not in force, so nobody pays to choose what is active already.
    Require(BMUnit::GetAwakenState(*hero, partsID) == AwakenState::Idle);
    Require(BMUnit::CheckAwakenSelect(*hero, node->radioBoxGroup));

    Pay(BMUnit::GetUnitAwakenPartsSelectCost(hero->ID, node->radioBoxGroup));
    Choose(*hero, *node);
    Reply(Changes());
}

HANDLER(UnitAwakenReward, std::int64_t uid)
{
    const auto hero = OwnHero(uid);
    const auto due = BMUnit::GetDueAwakenRewards(*hero);
    Require(!due.empty(), BMError::Error_CheckAwakenRewardConditionDontCondition);

    // A row without a reward grants nothing, but still counts as taken through the index below.
    for (const auto& row : due)
        if (const auto reward = row->ToBRResource())
            Grant(*reward);
    // Takes the last row's index for all of them, so the rows must come in rising order.
    hero->AwakenRewardGrade = due.back()->rewardIndex;
    Reply(Changes());
}

HANDLER(AwakenStatOpen, std::int32_t roleStatID)
{
    Require(BMUserInfo::CheckOpenUnitAwakenRoleStat(roleStatID));
    // Answers with the opened stat itself, where the other handlers send the changes.
    Reply(roleStatID, std::vector{OpenRoleStat(roleStatID)});
}

HANDLER(UnitRarenessUpgrade, std::int64_t uid)
{
    const auto hero = OwnHero(uid);
    // The step is found by the rareness the hero has now, so each request raises it by one row.
    const auto step = Require(BMUnit::GetUnitRarenessInfo(hero->ID, hero->currentRareness));
    Require(BMUserInfo::CheckLeanUnitAwakenRoleStat(step->reqAwakenRoleStat));

    Pay(step->GetResult());
    hero->currentRareness = step->resultRareness;
    CountUpTo(CollectionType::UnitRareness, hero->ID, hero->currentRareness);
    Reply(Changes());
}

// One hero has a choice to switch, rewards and a role stat due; the other may rise in class.
WHEN(MadeVeteran)
{
    Raise(HalfAwakenedHero, 4, {1, 3, 4, 5, 7, 14, 13}, 160);
    OpenRoleStat(BMUnit::GetUnitAwakenRoleStatList(HalfAwakenedHero).front()->awakenRoleStatID);

    Raise(AwakenedHero, 5, {1, 2, 3, 4, 5, 6, 7, 9, 12, 13, 10}, 20);

    Raise(PromotableHero, 4, {1, 2, 3, 4, 5, 6, 9, 12, 10}, 240);
    for (const auto& stat : BMUnit::GetUnitAwakenRoleStatList(PromotableHero))
        OpenRoleStat(stat->awakenRoleStatID);
}

} // namespace Server
