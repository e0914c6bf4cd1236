/*
 * Answers questions about a hero's awakening tree by joining the hero's own list of nodes,
 * vecAwakenInfo, with the rows in heroTables. The list says which nodes are learned and active;
 * the rows say what each node asks for, costs and gives. The Check functions combine the two into
 * an error code and change nothing on the hero. Rewards form a second track, measured by the
 * active nodes plus the grade and claimed one index at a time.
 */
#include "data/rules/heroes/awakening.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/tables/row_search.h"
#include "data/rules/costs.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/tables.h"
#include "engine/core/sort.h"

namespace BMUnit {

namespace {

template<class Row> std::vector<Ref<BRResourceInfo>> CostsOf(const Rows<Row>& rows)
{
    std::vector<Ref<BRResourceInfo>> costs;
    for (const auto& row : rows)
        std::ranges::copy(row->GetCost(), std::back_inserter(costs));
    return costs;
}

// Every grade condition must hold. The others are alternatives.
bool IsNodeOpen(const BRUnitInfo& hero, std::int32_t partsID)
{
    // Two flags tell a node without alternatives, which is open, from one whose alternatives all
    // fail. With a condition for grade 3 and two for nodes, a hero of grade 3 needs either node,
    // while one of grade 2 is refused whatever it has learned.
    bool hasAlternatives = false;
    bool meetsAlternative = false;
    for (const auto& condition : GroupOf(heroTables->unitAwakenOpenCondition, hero.ID)) {
        if (condition->partsInfoID != partsID)
            continue;
        const bool met = condition->CheckCondition(hero);
        if (!condition->AsksForGrade()) {
            hasAlternatives = true;
            meetsAlternative |= met;
        } else if (!met) {
            return false;
        }
    }
    return meetsAlternative || !hasAlternatives;
}

// Sorts only what it appended, so the bonuses of nodes added earlier keep their place. Rows whose
// stat type is not an ability are dropped; HeroAbilities uses the type as an array index and
// relies on that.
void AppendBonuses(std::vector<UnitStatEffect>& bonuses, std::int32_t unitID, std::int32_t partsID)
{
    // Kept as a count because push_back can invalidate iterators.
    const auto before = std::ssize(bonuses);
    for (const auto& row : GroupOf(heroTables->unitAwakenBonusStat, {unitID, partsID}))
        if (row->statType >= 0 && row->statType < ToInt(EUnitAbilityType::Max))
            bonuses.push_back({static_cast<EUnitAbilityType>(row->statType), row->statEffect});
    std::ranges::sort(bonuses.begin() + before, bonuses.end(), {}, &UnitStatEffect::stat_Type);
}

} // namespace

Ref<const UnitAwakenPartsInfo> GetUnitAwakenPartsInfo(std::int32_t unitID, std::int32_t partsID)
{
    return heroTables->unitAwakenPartsInfo.Get({unitID, partsID});
}

// Active entries whose node has no row are skipped, so the result can be shorter than the hero's
// list of active nodes.
std::vector<Ref<const UnitAwakenPartsInfo>> GetActiveAwakenParts(const BRUnitInfo& hero)
{
    std::vector<Ref<const UnitAwakenPartsInfo>> nodes;
    nodes.reserve(hero.vecAwakenInfo.size());
    for (const auto& entry : hero.vecAwakenInfo)
        if (entry->State == AwakenState::Active)
            if (auto node = GetUnitAwakenPartsInfo(hero.ID, entry->AwakenID))
                nodes.push_back(std::move(node));
    return nodes;
}

std::vector<Ref<const UnitAwakenOpenCondition>> GetUnitAwakenPartsOpenCondition(std::int32_t unitID, std::int32_t partsID)
{
    return Filtered(GroupOf(heroTables->unitAwakenOpenCondition, unitID),
                    [&](const auto& condition) { return condition.partsInfoID == partsID; });
}

std::vector<Ref<BRResourceInfo>> GetUnitAwakenPartsOpenCost(std::int32_t unitID, std::int32_t partsID)
{
    return CostsOf(GroupOf(heroTables->unitAwakenOpenCost, {unitID, partsID}));
}

std::vector<Ref<BRResourceInfo>> GetUnitAwakenPartsSelectCost(std::int32_t unitID, std::int32_t radioBoxGroup)
{
    return CostsOf(GroupOf(heroTables->unitAwakenSelectCost, {unitID, radioBoxGroup}));
}

// Reads the conditions backwards: if node 5 asks for node 2, this gives 5 for 2, and
// GetUnitAwakenPartsPrevOpenParts gives 2 for 5. awakenOpenValue can also hold a grade, so without
// AsksForNode a condition for grade 2 would be taken for one on node 2.
std::vector<std::int32_t> GetUnitAwakenPartsNextOpenParts(std::int32_t unitID, std::int32_t partsID)
{
    std::vector<std::int32_t> nodes;
    for (const auto& condition : GroupOf(heroTables->unitAwakenOpenCondition, unitID))
        if (condition->AsksForNode() && condition->awakenOpenValue == partsID)
            nodes.push_back(condition->partsInfoID);
    return nodes;
}

std::vector<std::int32_t> GetUnitAwakenPartsPrevOpenParts(std::int32_t unitID, std::int32_t partsID)
{
    std::vector<std::int32_t> nodes;
    for (const auto& condition : GetUnitAwakenPartsOpenCondition(unitID, partsID))
        if (condition->AsksForNode())
            nodes.push_back(condition->awakenOpenValue);
    return nodes;
}

// Makes new entries on each call and sets all nodes active, even those that share a radio group.
// The table is keyed by hero and node together, so all of it is walked to find one hero's nodes.
std::vector<Ref<BRAwakenInfo>> GetUnitAwakenTestPartsInfo(std::int32_t unitID)
{
    std::vector<Ref<BRAwakenInfo>> entries;
    for (const auto& [key, node] : heroTables->unitAwakenPartsInfo)
        if (node->unitID == unitID)
            entries.push_back(Ref<BRAwakenInfo>::Of({.AwakenID = node->partsInfoID, .State = AwakenState::Active}));
    return entries;
}

bool CheckAwakenStatCount(std::int32_t unitID, std::int32_t partsID)
{
    const auto node = GetUnitAwakenPartsInfo(unitID, partsID);
    return node && node->checkConditionRoleStat == 1;
}

std::int32_t GetAwakenState(const BRUnitInfo& hero, std::int32_t partsID)
{
    // The raw state is brought down to three values: no entry or a negative state is NotLearned,
    // and anything from 0 up except Active is Idle.
    const auto entry = FindBy(hero.vecAwakenInfo, &BRAwakenInfo::AwakenID, partsID);
    if (!entry || entry->State < 0)
        return AwakenState::NotLearned;
    return entry->State == AwakenState::Active ? AwakenState::Active : AwakenState::Idle;
}

std::optional<std::int32_t> GetAwakenGradeCondition(std::int32_t unitID, std::int32_t partsID)
{
    for (const auto& condition : GetUnitAwakenPartsOpenCondition(unitID, partsID))
        if (condition->AsksForGrade())
            return condition->awakenOpenValue;
    return std::nullopt;
}

bool HasLearnedAwakenParts(const BRUnitInfo& hero, std::int32_t partsID)
{
    return std::ranges::any_of(hero.vecAwakenInfo, [&](const auto& entry) {
        return entry->AwakenID == partsID && entry->State != AwakenState::NotLearned;
    });
}

BMError CheckAwakenLean(const BRUnitInfo& hero, std::int32_t partsID)
{
    // The order decides which error is reported when several apply: already learned, then
    // conditions, then cost.
    if (HasLearnedAwakenParts(hero, partsID))
        return BMError::Error_CheckAwakenLean;
    if (!IsNodeOpen(hero, partsID))
        return BMError::Error_CheckAwakenNotConditionClear;
    if (!CanPayEach(GetUnitAwakenPartsOpenCost(hero.ID, partsID)))
        return BMError::Error_CheckAwakenResource1;
    return BMError::None;
}

BMError CheckAwakenSelect(const BRUnitInfo& hero, std::int32_t radioBoxGroup)
{
    // An idle node counts too: the group must have a learned node, active or not. The cost also
    // belongs to the group, so it is the same whichever node is chosen.
    const bool learnedOne = std::ranges::any_of(hero.vecAwakenInfo, [&](const auto& entry) {
        const auto node = GetUnitAwakenPartsInfo(hero.ID, entry->AwakenID);
        return node && node->radioBoxGroup == radioBoxGroup && entry->State != AwakenState::NotLearned;
    });
    if (!learnedOne)
        return BMError::Error_CheckAwakenSelectDontLean;
    if (!CanPayEach(GetUnitAwakenPartsSelectCost(hero.ID, radioBoxGroup)))
        return BMError::Error_CheckAwakenSelectCost;
    return BMError::None;
}

std::vector<Ref<const UnitAwakenBonusStat>> GetAwakenBonusStatList(std::int32_t unitID, std::int32_t partsID)
{
    return heroTables->unitAwakenBonusStat.Get({unitID, partsID});
}

std::vector<UnitStatEffect> GetAwakenBonusStat(std::int32_t unitID, std::int32_t partsID)
{
    std::vector<UnitStatEffect> bonuses;
    AppendBonuses(bonuses, unitID, partsID);
    return bonuses;
}

// Bonuses are not merged: two active nodes that raise the same ability leave two entries, in the
// order of the hero's list, and the reader has to add them up.
std::vector<UnitStatEffect> GetAwakenBonusStat(const BRUnitInfo& hero)
{
    std::vector<UnitStatEffect> bonuses;
    bonuses.reserve(hero.vecAwakenInfo.size());
    for (const auto& entry : hero.vecAwakenInfo)
        if (entry->State == AwakenState::Active)
            AppendBonuses(bonuses, hero.ID, entry->AwakenID);
    return bonuses;
}

float GetAwakenBonusStat(EUnitAbilityType type, const BRUnitInfo& hero)
{
    float sum = 0;
    for (const UnitStatEffect& bonus : GetAwakenBonusStat(hero))
        if (bonus.stat_Type == type)
            sum += bonus.stat_Effect;
    return sum;
}

Ref<const UnitAwakenBonusReward> GetUnitAwakenBonusReward(std::int32_t unitID, std::int32_t partsID)
{
    return heroTables->unitAwakenBonusReward.Get({unitID, partsID});
}

Ref<const UnitAwakenReward> GetAwakenReward(std::int32_t rewardGroup, std::int32_t rewardIndex)
{
    return heroTables->unitAwakenReward.Get({rewardGroup, rewardIndex});
}

std::vector<Ref<const UnitAwakenReward>> GetAwakenRewardList(std::int32_t rewardGroup)
{
    // Sorted by index because GetDueAwakenRewards passes this order on to its callers.
    auto rewards = Filtered(heroTables->unitAwakenReward, [&](const auto& row) { return row.awakenRewardGroup == rewardGroup; });
    SortBy(rewards, [](const auto& reward) { return reward->rewardIndex; });
    return rewards;
}

std::int32_t GetAwakenProgress(const BRUnitInfo& hero)
{
    // Four active nodes, one idle node and grade 3 make 7.
    return CountOf(Filtered(hero.vecAwakenInfo, [](const auto& entry) { return entry.State == AwakenState::Active; })) +
           hero.Grade;
}

std::vector<Ref<const UnitAwakenReward>> GetDueAwakenRewards(const BRUnitInfo& hero)
{
    const auto row = GetUnitInfo(hero.ID);
    if (!row)
        return {};
    const std::int32_t progress = GetAwakenProgress(hero);
    // AwakenRewardGrade is the index of the last reward claimed, so only higher ones are
    // considered. With a progress of 7, a reward with a mark of 6 is due and one with a mark of 7
    // is not.
    return Filtered(GetAwakenRewardList(row->awakenRewardGroup), [&](const auto& reward) {
        return reward.rewardIndex > hero.AwakenRewardGrade && reward.conditionValue < progress;
    });
}

BMError CheckAwakenRewardCondition(const BRUnitInfo& hero, std::int32_t rewardIndex)
{
    const auto row = GetUnitInfo(hero.ID);
    const auto reward = row ? GetAwakenReward(row->awakenRewardGroup, rewardIndex) : nullptr;
    // An unknown hero and an index without a reward row end in the same error.
    if (!reward)
        return BMError::Error_CheckAwakenRewardConditionNoneInfo;
    // Rewards go strictly one by one: with AwakenRewardGrade at 2, index 2 is refused as already
    // claimed and 4 as too early, and only 3 goes on to the progress check.
    if (rewardIndex <= hero.AwakenRewardGrade)
        return BMError::Error_CheckAwakenRewardConditionOverIndex;
    if (rewardIndex > hero.AwakenRewardGrade + 1)
        return BMError::Error_CheckAwakenRewardConditionGetIndex;

    if (GetAwakenProgress(hero) < reward->conditionValue)
        return BMError::Error_CheckAwakenRewardConditionDontCondition;
    return BMError::None;
}

BMError CheckAwakenReward(const BRUnitInfo& hero)
{
    // Once the last reward is claimed the next index has no row, so the answer is the error for
    // missing reward info.
    return CheckAwakenRewardCondition(hero, hero.AwakenRewardGrade + 1);
}

} // namespace BMUnit
