/*
 * Works out how the copies of one item family merge upward, how far the held copies reach and what
 * the merging costs. Both searches use the family's grades up to the item itself: GetMostMerges
 * climbs from the lowest grade and carries results up, while PlanMerges descends from the item and
 * hands each shortfall down. A finished plan then goes to GetMergeGold and GetMergeExtras, which
 * price its steps through GetMergeCost.
 */
#include "data/rules/items/merge_plan.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/resource_columns.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/discount.h"
#include "data/rules/items/items.h"
#include "engine/core/numbers.h"

namespace BMUnit {

namespace {

// From the family's lowest grade up to the item itself; empty for one that leads nowhere.
std::vector<Ref<const ItemInfo>> GradesUpTo(std::int32_t itemID)
{
    auto grades = GetItemGenealogy(itemID);
    const auto own = PlaceOf(grades, &ItemInfo::itemID, itemID);
    // The end() test has to come first, since an id that is not in its own genealogy leaves
    // nothing to dereference.
    if (own == grades.end() || (*own)->result_itemID == -1)
        return {};
    // Keeps the item as the last element, because PlanMerges starts from back().
    grades.erase(own + 1, grades.end());
    return grades;
}

std::int64_t HeldMaterial(const ItemInfo& grade)
{
    return BMUserInfo::GetResourceIntValue(ResourceType::Item, grade.req_itemID);
}

} // namespace

std::int64_t MergeStep::Consumption() const
{
    return std::int64_t{merges} * item->req_itemCount;
}

std::array<Ref<BRResourceInfo>, 4> GetMergeCost(const ItemInfo& item, std::int64_t merges)
{
    const auto cost = [&](std::int32_t type1, std::int32_t type2, std::int64_t ofOne) {
        // Passing -1 as type1 switches a cost off, which is how an item without req_itemID gets no
        // copies entry.
        const bool isAsked = item.result_itemID != -1 && type1 != -1 && ofOne > 0;
        return isAsked ? ResourceOf(type1, type2, merges * ofOne) : nullptr;
    };
    return {cost(item.req_itemID == -1 ? -1 : ToInt(ResourceType::Item), item.req_itemID, item.req_itemCount),
            cost(item.ResourceType_1, item.ResourceType_2, item.ResourceVal_1),
            cost(ToInt(ResourceType::Gold), -1, GetItemGradeUpGold(item)),
            cost(ToInt(ResourceType::TotalCash), -1, item.gradeUp_Diamond)};
}

std::int32_t GetMostMerges(std::int32_t itemID)
{
    std::int32_t carry = 0;
    // With 3 copies asked per merge, 7 held below and 2 held above, the lower grade yields 7 / 3 =
    // 2 and the upper (2 + 2) / 3 = 1. A grade that asks for no copies resets the carry to 0.
    for (const auto& grade : GradesUpTo(itemID))
        carry = grade->req_itemCount > 0 ? Saturate32((carry + HeldMaterial(*grade)) / grade->req_itemCount) : 0;
    return carry;
}

std::optional<MergePlan> PlanMerges(std::int32_t itemID, std::int32_t count)
{
    MergePlan plan;
    auto grades = GradesUpTo(itemID);
    // For 2 merges at 3 copies each with 4 held, 6 - 4 = 2 are lacking, so the grade below must
    // merge twice. The loop ends once held copies cover a step; a count of 0 or less gives an
    // empty plan, not a failure.
    for (std::int64_t lacking = count; lacking > 0; grades.pop_back()) {
        if (grades.empty() || grades.back()->req_itemCount < 1 || !std::in_range<std::int32_t>(lacking))
            return std::nullopt;
        plan.insert(plan.begin(), {grades.back(), static_cast<std::int32_t>(lacking)});
        lacking = plan.front().Consumption() - HeldMaterial(*grades.back());
    }
    return plan;
}

std::int64_t GetMergeGold(const MergePlan& plan)
{
    std::int64_t sum = 0;
    for (const auto& [item, merges] : plan) {
        const auto [copies, further, gold, diamonds] = GetMergeCost(*item, merges);
        sum = SaturatingAdd(sum, gold ? gold->Value1 : 0);
    }
    return sum;
}

std::vector<Ref<BRResourceInfo>> GetMergeExtras(const MergePlan& plan)
{
    std::vector<Ref<BRResourceInfo>> extras;
    for (const auto& [item, merges] : plan) {
        const auto [copies, further, gold, diamonds] = GetMergeCost(*item, merges);
        for (const auto& cost : {further, diamonds}) {
            if (!cost)
                continue;
            // CompareKey decides what counts as the same resource, so a cost that recurs in
            // several steps is added to the record already listed.
            if (const auto same = FindFirst(extras, [&](const BRResourceInfo& other) { return other.CompareKey(*cost); }))
                same->AddValue(*cost);
            else
                extras.push_back(cost);
        }
    }
    return extras;
}

} // namespace BMUnit
