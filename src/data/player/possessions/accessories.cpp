/*
 * Keeps the player's accessories in a map of the current state and picks lists from it for
 * equipping and fusing. The batch functions go through the single add and remove, and the lists
 * are built afresh at each call, so there is no cached order to update after a change. Grade and
 * item type are looked up by table ID, while wearing and locking are read from the record itself.
 */
#include "data/player/possessions/accessories.h"

#include "base/record_lists.h"
#include "base/records/items/br_accessory_compose_relay_point.h"
#include "base/records/items/br_accessory_info.h"
#include "data/player/player_state.h"
#include "data/rules/items/accessories.h"
#include "engine/core/sort.h"

namespace BMUserInfo {

// Keyed by UID, not by ID, so two accessories of the same kind are separate entries.
void AddAccessory(const Ref<BRAccessoryInfo>& accessory)
{
    State().UserAccessory.Set(accessory->UID, accessory);
}

// Unlike the overload for one accessory, this also notes each piece in changeValue.
void AddAccessory(const std::vector<Ref<BRAccessoryInfo>>& accessories, ChangeMap& changeValue)
{
    for (const auto& accessory : accessories) {
        NoteNewPiece(changeValue, *accessory);
        AddAccessory(accessory);
    }
}

void DelAccessory(const std::vector<Ref<BRAccessoryInfo>>& accessories)
{
    // Only the UID is used, so the records passed need not be the stored ones.
    for (const auto& accessory : accessories)
        RemoveAccessory(accessory->UID);
}

void RemoveAccessory(std::int64_t uid)
{
    State().UserAccessory.Remove(uid);
}

void RemoveAccessory(const std::vector<std::int64_t>& uids)
{
    for (const auto uid : uids)
        RemoveAccessory(uid);
}

Ref<BRAccessoryInfo> GetAccessoryInfo(std::int64_t uid)
{
    return State().UserAccessory.Get(uid);
}

std::vector<Ref<BRAccessoryInfo>> GetAccessoryList()
{
    auto accessories = State().UserAccessory.Values();
    SortByDescending(accessories, [](const Ref<BRAccessoryInfo>& accessory) {
        // The ID only decides between equal grades: grade 5 with ID 10 comes before grade 4 with
        // ID 900.
        return std::pair(BMUnit::GetAccessoryGrade(accessory->ID), accessory->ID);
    });
    return accessories;
}

std::int32_t GetAccessoryListCount()
{
    return CountOf(State().UserAccessory);
}

std::vector<Ref<BRAccessoryInfo>> GetEquipableAccessoryList(EItemType itemType)
{
    return Filtered(GetAccessoryList(), [itemType](const BRAccessoryInfo& accessory) {
        // An EquipUnitUID of -1 means that no hero wears it.
        return accessory.EquipUnitUID == -1 && BMUnit::GetAccessoryItemType(accessory.ID) == itemType;
    });
}

std::vector<Ref<BRAccessoryInfo>> GetFusionMaterialAccessoryList(const BRAccessoryInfo& target)
{
    const auto type = BMUnit::GetAccessoryItemType(target.ID);
    const auto grade = BMUnit::GetAccessoryGrade(target.ID);
    return Filtered(GetAccessoryList(), [&](const BRAccessoryInfo& accessory) {
        // The target is in the list too and matches its own grade and type, so it has to be ruled
        // out by UID.
        const bool spare = accessory.UID != target.UID && accessory.LockEnable == 0 && accessory.EquipUnitUID == -1;
        // A material accessory is excused from the type only; its grade must still match.
        return spare && BMUnit::GetAccessoryGrade(accessory.ID) == grade &&
               (BMUnit::GetAccessoryItemType(accessory.ID) == type || BMUnit::IsMaterialAccessory(accessory.ID));
    });
}

bool CheckAccessoryStatChangeFix()
{
    const auto& rolled = State().lastAccessoryResult;
    // The ID tells whether a re-roll is pending; the lookup also rejects one whose accessory has
    // been removed since.
    return rolled->ID != -1 && State().UserAccessory.Contains(rolled->UID);
}

void AddAccessoryComposeRelayPoint(const Ref<BRAccessoryComposeRelayPoint>& points)
{
    // Looked up below by GetAccessoryGrade, so AccessoryRare has to use the same numbering as the
    // grades.
    State().AccessoryComposeRelayPoint.Set(points->AccessoryRare, points);
}

Ref<BRAccessoryComposeRelayPoint> GetAccessoryRelayPointInfo(std::int32_t accessoryID)
{
    return State().AccessoryComposeRelayPoint.Get(BMUnit::GetAccessoryGrade(accessoryID));
}

} // namespace BMUserInfo
