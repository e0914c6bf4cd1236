/*
 * Lists what a selection box offers and how many rewards may be picked, leaving out what events
 * lock. VisibleRewards fetches the three lock lists and filters the box's rows through the
 * combined check, which joins the checks for cards, units and exclusive looks. Both the reward
 * list and the pick count start from that filtered set, so they agree on what is offered.
 */
#include "data/rules/items/select_boxes.h"

#include "content/rows/possessions/item_rows.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "data/rules/events/locks.h"
#include "data/rules/items/items.h"
#include "data/rules/items/tables.h"

namespace BMUnit {

namespace {

bool IsAmong(const ItemSelectBox& reward, ResourceType type, const std::vector<std::int32_t>& ids)
{
    // The type is compared as well as the id, since ids of different kinds may coincide: a lock on
    // card 7 must not hide unit 7.
    return reward.ResourceType1 == ToInt(type) && std::ranges::count(ids, reward.ResourceType2) > 0;
}

// A lock event lists in its first argument what cannot be obtained, in its second what the collection book hides.
Rows<ItemSelectBox> VisibleRewards(std::int32_t selectBoxID)
{
    // Fetched once before filtering, so that each row is tested against the same lists.
    const auto cards = BMEvent::CheckSceneCardLockEventArg1();
    const auto units = BMEvent::CheckUnitLockEventArg1();
    const auto looks = BMEvent::CheckExclusiveLookLockEvent();
    return Filtered(GroupOf(itemTables->itemSelectBox, selectBoxID), [&](const ItemSelectBox& reward) {
        return CheckLockSceneCardAndUnitAndExclusiveLookSelectBoxItems(reward, cards, units, looks);
    });
}

} // namespace

std::vector<Ref<BRResourceInfo>> GetSelectBoxItems(std::int32_t selectBoxID)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& reward : VisibleRewards(selectBoxID))
        rewards.push_back(ResourceOf(reward->ResourceType1, reward->ResourceType2, reward->ResourceValue));
    return rewards;
}

std::int32_t GetSelectBoxSelectCount(std::int32_t selectBoxID)
{
    const auto rewards = VisibleRewards(selectBoxID);
    // The count is read from the first row still visible, and a box that is unknown or fully
    // locked gives 0.
    return rewards.empty() ? 0 : rewards.front()->RewardCount;
}

bool CheckLockUnitSelectBoxItems(const ItemSelectBox& reward, const std::vector<std::int32_t>& lockedUnits)
{
    return !IsAmong(reward, ResourceType::Unit, lockedUnits);
}

bool CheckLockSceneCardSelectBoxItems(const ItemSelectBox& reward, const std::vector<std::int32_t>& lockedCards)
{
    return !IsAmong(reward, ResourceType::SceneCard, lockedCards);
}

bool CheckLockExclusiveLookSelectBoxItems(const ItemSelectBox& reward, const std::vector<std::int32_t>& lockedLooks)
{
    // Looks are held as ordinary items, so a match in the list is not enough: the item's kind must
    // also be ExclusiveLook. An item of another kind stays on offer even if its id is listed.
    return !IsAmong(reward, ResourceType::Item, lockedLooks) || GetItemType(reward.ResourceType2) != EItemType::ExclusiveLook;
}

bool CheckLockSceneCardAndUnitAndExclusiveLookSelectBoxItems(const ItemSelectBox& reward,
                                                             const std::vector<std::int32_t>& lockedCards,
                                                             const std::vector<std::int32_t>& lockedUnits,
                                                             const std::vector<std::int32_t>& lockedLooks)
{
    return CheckLockSceneCardSelectBoxItems(reward, lockedCards) && CheckLockUnitSelectBoxItems(reward, lockedUnits) &&
           CheckLockExclusiveLookSelectBoxItems(reward, lockedLooks);
}

} // namespace BMUnit
