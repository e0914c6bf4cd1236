/*
 * Each upgrade first finds the item in the tables or the entry a hero wears, then takes the price,
 * and at last grants the result or writes it into the entry. Worn equipment and looks are
 * themselves one of the copies a recipe asks for, so the stock pays one less and the entry changes
 * in place. Looks can fail, in which case the price is gone but the look stays. Runes are handled
 * only while worn, and their result is mostly drawn at random within a grade.
 */
#include "base/enums/heroes/exclusive_look_grade_up.h"
#include "content/rows/possessions/item_rows.h"
#include "data/player/possessions/equip_sets.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/items.h"
#include "data/rules/items/merge_plan.h"
#include "data/rules/items/runes.h"
#include "data/rules/items/slots.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/equipping.h"
#include "server/calls/game/items.h"
#include "server/calls/game/session.h"

// Grade-ups of equipment, exclusive looks and runes, and the text in which the client keeps its saved sets.
namespace Server {

namespace {

using enum ResourceType;

constexpr std::size_t LongestSavedSets = 200'000;

// The veteran's hero who shows all of this, and what he wears.
constexpr std::int32_t DressedHero = 3;
constexpr std::int32_t PlainPieces[] = {10101, 10201, 10301, 10401};
constexpr std::int32_t WornGrade = 2;
constexpr std::int32_t Look = 60001;
constexpr std::int32_t WornRune = 20101;

// Refuses items that are unknown or have no next grade. The flag keeps looks out of the plain
// handlers, which know no failure, and other items out of the look handlers.
Ref<const ItemInfo> Rising(std::int64_t itemID, bool isLook)
{
    const auto item = Require(BMUnit::GetItemInfo(static_cast<std::int32_t>(itemID)));
    Require(item->result_itemID > 0 && (item->itemType == EItemType::ExclusiveLook) == isLook);
    return item;
}

// `ownCopies` of the material are the item itself, which is not taken here.
void PayRecipe(const ItemInfo& item, std::int64_t times, std::int32_t ownCopies)
{
    // The first part of the cost is the material, and parts may be null. If three copies are
    // needed and one is the item itself, two are paid.
    const auto cost = BMUnit::GetMergeCost(item, times);
    if (const auto& copies = cost.front())
        copies->Value1 -= ownCopies;
    for (const auto& part : cost)
        if (part)
            Pay(*part);
}

// Pays for the try, all but the look itself, and tells whether it has worked.
bool TryLook(const ItemInfo& look, std::int32_t way, bool isWorn)
{
    // This way can't fail, but costs copies of the look. With a FusionCount of 3, two are paid
    // here and the look itself is the third.
    if (way == ToInt(ExclusiveLookGradeUp::Fix)) {
        Pay(Item, look.itemID, look.FusionCount - 1);
        return true;
    }
    Require(way == ToInt(ExclusiveLookGradeUp::Normal));
    PayRecipe(look, 1, isWorn || look.req_itemID == look.itemID ? 1 : 0);
    // The ratio counts in thousandths: at 250 the numbers 0 to 249 succeed, which is one try in
    // four.
    return Between(0, 999) < look.SuccessRatio;
}

Ref<BRUnitEquipInfo> WornBy(std::int64_t heroUID, EItemType slot)
{
    return Require(BMUnit::GetWornEntry(*OwnHero(heroUID), slot), NotOwned);
}

Ref<const ItemInfo> RuneIn(const BRUnitEquipInfo& slot)
{
    return Require(BMUnit::GetItemInfo(static_cast<std::int32_t>(slot.ItemKey)));
}

// Any rune of the same grade as that one, but for one.
std::int32_t DrawRuneLike(std::int32_t runeID, std::int32_t exceptID = -1)
{
    // The given rune serves only to name the grade. The default exception of -1 shuts out no rune.
    return Draw(Filtered(BMUnit::GetItemListFromItemType(EItemType::Rune),
                         [=](const ItemInfo& rune) {
                             return rune.viewStar == BMUnit::GetItemGrade(runeID) && rune.itemID != exceptID;
                         }))
        ->itemID;
}

} // namespace

HANDLER(ItemGradeUp, std::int32_t itemID, std::int32_t count)
{
    // A count of 0 or less would turn the price and the grant into nothing or their opposite.
    Require(count > 0);
    const auto item = Rising(itemID, /*isLook=*/false);
    PayRecipe(*item, count, 0);
    Grant(Item, item->result_itemID, count);
    Count(CollectionType::ItemGradeUpCount, -1, count);
    Reply(Changes());
}

HANDLER(EquipItemGradeUp, std::int64_t heroUID, std::int32_t itemType)
{
    const auto slot = static_cast<EItemType>(itemType);
    // Only in this family is the worn key an item's ID, which Rising can look up.
    Require(BMUnit::GetSlotFamily(slot) == SlotFamily::Item);
    const auto worn = WornBy(heroUID, slot);
    const auto item = Rising(worn->ItemKey, /*isLook=*/false);
    PayRecipe(*item, 1, 1);
    worn->ItemKey = item->result_itemID;
    Count(CollectionType::ItemGradeUpCount);
    Reply(Changes());
}

HANDLER(ExclusiveLookItemGradeUp, std::int32_t way, std::int32_t itemID)
{
    const auto look = Rising(itemID, /*isLook=*/true);
    const bool hasWorked = TryLook(*look, way, /*isWorn=*/false);
    // TryLook has left the look itself out of the price, so one must remain after the payment. It
    // is taken only on success.
    Require(BMUserInfo::CompareResourceValue(1, Item, itemID), TooPoor);
    if (hasWorked) {
        Pay(Item, itemID, 1);
        Grant(Item, look->result_itemID, 1);
    }
    Reply(Changes(), hasWorked);
}

HANDLER(EquipExclusiveLookItemGradeUp, std::int64_t heroUID, std::int32_t way)
{
    const auto worn = WornBy(heroUID, EItemType::ExclusiveLook);
    const auto look = Rising(worn->ItemKey, /*isLook=*/true);
    const bool hasWorked = TryLook(*look, way, /*isWorn=*/true);
    // A failed try has cost its materials, and the hero goes on wearing the same look.
    if (hasWorked)
        worn->ItemKey = look->result_itemID;
    Reply(Changes(), hasWorked);
}

HANDLER(RuneGradeUp, Ref<BRUnitEquipInfo> named, bool isFix)
{
    const auto worn = WornBy(named->UnitUID, EItemType::Rune);
    // The client must name the rune that is worn now. A repeated request is refused once the first
    // has put another rune in its place.
    Require(worn->ItemKey == named->ItemKey, NotOwned);
    const auto rune = RuneIn(*worn);
    const auto price = Require(BMUnit::GetRuneGradeUpInfo(rune->gradeUpTableID));
    Pay(BMUnit::GetRuneCost(*price, isFix));
    // The fixed way gives the one rune named in the row. The other way gives any rune of the
    // result's grade, not necessarily the result itself.
    worn->ItemKey = isFix ? rune->fixGradeUpRuneID : DrawRuneLike(price->resultID);
    Reply(Changes());
}

HANDLER(RuneChange, Ref<BRUnitEquipInfo> named)
{
    const auto worn = WornBy(named->UnitUID, EItemType::Rune);
    Require(worn->ItemKey == named->ItemKey, NotOwned);
    const auto rune = RuneIn(*worn);
    const auto price = Require(BMUnit::GetRuneChangeInfo(rune->changeTableID));
    Pay(BMUnit::GetRuneCost(*price));
    // The present rune is shut out, so the change always brings a different one of the same grade.
    worn->ItemKey = DrawRuneLike(rune->itemID, rune->itemID);
    Reply(Changes());
}

HANDLER(ClientStringDataSave, std::string savedSets)
{
    Require(savedSets.size() <= LongestSavedSets);
    Own<BRLogInAck04>()->customStringData = savedSets;
    Reply();
}

// Copies enough to merge through three grades, and a dressed hero whose clothes are his first saved set.
WHEN(MadeVeteran)
{
    const auto hero = BMUserInfo::GetUnitInfoFromID(DressedHero);
    for (const std::int32_t lowest : PlainPieces) {
        Grant(Item, lowest, 20);
        Grant(Item, lowest + 1, 5);
        // Wear takes one of these three from the stock, which leaves two. For 10101 the worn piece
        // is 10103.
        Grant(Item, lowest + WornGrade, 3);
        Wear(*hero, BMUnit::GetItemType(lowest), lowest + WornGrade);
    }
    Grant(Item, Look, 6);
    Wear(*hero, EItemType::ExclusiveLook, Look);
    // The text is made before the rune is added below, so the saved set doesn't contain it.
    Own<BRLogInAck04>()->customStringData = BMUserInfo::ToSavedSetsText(1, *hero);
    hero->vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({hero->UID, ToInt(EItemType::Rune), WornRune}));
}

} // namespace Server
