/*
 * Answers the player's accessory requests and gives the veteran his accessories. A fusion uses up
 * its materials at once and, if it works, puts a new accessory in place of the base. A re-roll
 * takes two calls: AccessoryStatChange leaves its offer in lastAccessoryResult, and
 * AccessoryStatChangeFix applies or drops it.
 */
#include "data/player/possessions/accessories.h"
#include "content/rows/possessions/accessory_rows.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/accessories.h"
#include "data/rules/items/tables.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/equipping.h"
#include "server/calls/game/accessories.h"

// Locking, fusing and re-rolling accessories.
namespace Server {

namespace {

constexpr std::size_t MaterialCount = 2;

// The veteran's.
constexpr std::int32_t DressedHero = 3;
constexpr std::int32_t WornAccessory = 40104;
// Each entry makes an accessory of its own, so 40103 comes four times. Fusions need such spares as
// materials.
constexpr std::int32_t SpareAccessories[] = {40105, 40104, 40104, 40103, 40103, 40103, 40103, 40901, 40901, 40201, 40201, 40201};

Ref<BRAccessoryInfo> Unlocked(std::int64_t uid)
{
    const auto accessory = OwnAccessory(uid);
    Require(accessory->LockEnable == 0, BMError::Error_AccessroyLock);
    return accessory;
}

// Without the check for distinct UIDs, one accessory named twice would pass as both materials.
// Each one must also be on the list of materials allowed for this base.
void SpendMaterials(const BRAccessoryInfo& base, const std::vector<std::int64_t>& uids)
{
    Require(uids.size() == MaterialCount);
    const auto allowed = BMUserInfo::GetFusionMaterialAccessoryList(base);
    RequireDistinct(uids);
    for (const std::int64_t uid : uids)
        Require(FindBy(allowed, &BRAccessoryInfo::UID, uid));
    BMUserInfo::RemoveAccessory(uids);
}

// A full bar buys a success.
bool IsSure(const AccessoryData& data, const BRAccessoryComposeRelayPoint& points)
{
    // With a bar of 10, 23 points earned and 10 used, 13 are left and success is sure. A
    // ResultRelayPoint of 0 means there is no bar, so nothing is ever sure.
    return data.ResultRelayPoint > 0 && points.RelayPoint - points.UseRelayPoint >= data.ResultRelayPoint;
}

// Each failure earns a point.
bool TryFusion(const AccessoryData& data, std::int32_t perMille, BRAccessoryComposeRelayPoint& points)
{
    if (IsSure(data, points)) {
        // Spending raises the used points and leaves the earned ones alone; the balance is the
        // difference. From 23 earned and 10 used it goes to 20 used, with 3 left over.
        points.UseRelayPoint += data.ResultRelayPoint;
        return true;
    }
    // The draw ends at 999, so a chance of 1000 always works and a chance of 0 never does.
    const bool hasWorked = Between(0, 999) < perMille;
    points.RelayPoint += hasWorked ? 0 : 1;
    return hasWorked;
}

// The new one takes the old one's place on its wearer.
void Replace(const BRAccessoryInfo& base, std::int32_t itemID)
{
    // The old accessory goes last, because its wearer and UID are still read from base. An
    // EquipUnitUID of -1 means that nobody wears it.
    const auto made = NewAccessory(itemID);
    if (base.EquipUnitUID != -1)
        Wear(*OwnHero(base.EquipUnitUID), EItemType::Accessory1, made->UID);
    BMUserInfo::RemoveAccessory(base.UID);
}

// If the roll has drawn the locked stat elsewhere, that slot gets what was drawn for the locked one.
void KeepStat(std::vector<Ref<BRAccessoryEffectInfo>>& rolled, const Ref<BRAccessoryEffectInfo>& locked)
{
    // Say slot 1 is locked with stat A, and the roll gives B in slot 1 and A in slot 2. Slot 2
    // then takes B with its value, and slot 1 gets the locked A back, so A doesn't appear twice.
    // If the roll has put A in slot 1 itself, the swap changes nothing.
    const auto displaced = Require(FindBy(rolled, &BRAccessoryEffectInfo::SlotNum, locked->SlotNum));
    if (const auto twin = FindBy(rolled, &BRAccessoryEffectInfo::StatTypeID, locked->StatTypeID)) {
        twin->StatTypeID = displaced->StatTypeID;
        twin->StatEffectValue = displaced->StatEffectValue;
    }
    *displaced = *locked;
}

} // namespace

HANDLER(AccessoryChangeLock, std::int64_t uid, std::int32_t lockEnable)
{
    Require(lockEnable == 0 || lockEnable == 1);
    OwnAccessory(uid)->LockEnable = lockEnable;
    Reply(Changes());
}

HANDLER(AccessoryCompose, std::int64_t baseUID, std::vector<std::int64_t> materialUIDs, std::vector<std::int32_t> supportIDs)
{
    const auto base = Unlocked(baseUID);
    const auto data = Require(BMUnit::GetAccessoryData(base->ID));
    const auto results = Filtered(BMUnit::itemTables->accessoryFusionRatio, [&](const AccessoryFusionRatio& row) {
        return row.FusionResultGroup == data->FusionResultGroup;
    });
    // A fusion with no possible result is refused before anything is spent, since Draw needs a row
    // to choose from.
    Require(!results.empty() && supportIDs.size() <= 1);
    SpendMaterials(*base, materialUIDs);
    const std::int32_t supportID = supportIDs.empty() ? -1 : Require(BMUnit::GetAccessorySupportInfo(supportIDs[0]))->ItemID;

    // Points are kept for each grade. The reference makes sure that an entry created on first use
    // lands in the player's state.
    auto& points = State().AccessoryComposeRelayPoint[data->Grade];
    if (!points)
        points = Ref<BRAccessoryComposeRelayPoint>::Of({.AccessoryRare = data->Grade});
    // Asked before TryFusion, which changes the points. When a full bar already makes success
    // sure, no support is charged.
    if (!IsSure(*data, *points))
        Pay(ResourceType::AccessSupport, supportID, CountOf(supportIDs));
    const bool hasWorked = TryFusion(*data, BMUnit::GetAccessoryFusionRatioWithAccessorySupport(base->ID, supportID), *points);
    if (hasWorked)
        Replace(*base, Draw(results, &AccessoryFusionRatio::Frequency)->AccessoryID);
    Reply(hasWorked, points, Changes());
}

HANDLER(AccessoryStatChange, std::int64_t uid, std::vector<std::int32_t> lockedSlots)
{
    // A clone, so that the player's accessory keeps its old stats until he accepts the offer.
    const auto offered = Unlocked(uid)->Clone();
    // At least one effect must stay free to change: an accessory with a single effect can't have
    // it locked, and one with no effects is refused outright.
    Require(lockedSlots.size() <= 1 && lockedSlots.size() < offered->vecEffectInfo.size());
    // Paid for the roll itself, whether or not the player keeps the result.
    Pay(BMUnit::GetAccessoryStatChangeCost(offered->ID, !lockedSlots.empty()));

    auto rolled = RollOptions(*offered);
    for (const std::int32_t slot : lockedSlots)
        KeepStat(rolled, Require(FindBy(offered->vecEffectInfo, &BRAccessoryEffectInfo::SlotNum, slot)));
    offered->vecEffectInfo = rolled;
    State().lastAccessoryResult = offered;
    Reply(Changes(), offered);
}

// Discarding is never refused for lack of a roll: it is the player's only way out of the question.
HANDLER(AccessoryStatChangeFix, std::int64_t uid, std::int32_t keeps)
{
    // The offer is taken out whatever the answer, so it can't be applied a second time. The UID
    // check below keeps it from going to another accessory.
    const auto offered = std::exchange(State().lastAccessoryResult, Ref<BRAccessoryInfo>::Make());
    if (keeps == 1) {
        Require(offered && offered->UID == uid);
        const auto accessory = OwnAccessory(uid);
        accessory->vecEffectInfo = offered->vecEffectInfo;
        if (accessory->EquipUnitUID != -1)
            OwnHero(accessory->EquipUnitUID);
    }
    Reply(Changes());
}

WHEN(MadeVeteran)
{
    Wear(*BMUserInfo::GetUnitInfoFromID(DressedHero), EItemType::Accessory1, NewAccessory(WornAccessory)->UID);
    for (const std::int32_t itemID : SpareAccessories)
        NewAccessory(itemID);
    for (const auto& support : BMUnit::GetAccessorySupportList())
        Grant(ResourceType::AccessSupport, support->ItemID, 3);
}

} // namespace Server
