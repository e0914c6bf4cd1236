/*
 * Runs the smithy: slots are bought open, filled with a scene card or an artifact, and emptied
 * once the time is up or the remaining wait is paid off. The result is drawn when work begins and
 * lies in the slot beside its end time, so collecting only hands over what was already decided. A
 * slot with result -1 is free, and SlotThatIs checks this for the handlers that fill or empty one.
 * Unique and boss artifacts use no slot and are handed over at once.
 */
#include "server/calls/game/blacksmith.h"
#include "base/enums/modes/boss_dungeon_artifact_boss_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_scene_card_slot.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/rows/resource_columns.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/items/smithy.h"
#include "data/rules/summons/summon_lists.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/scene_cards.h"

namespace Server {

namespace {

// The client answers these two with an offer to buy what is lacking.
constexpr std::int32_t NoFinishNowItems = -461;
constexpr std::int32_t NoArtifactMaterial = -507;

constexpr double MinutesPerGrade = 20;
constexpr double BonusCardChance = 0.5;

// Refuses a slot that was never opened with NotOwned, and one in the wrong state with the default
// error. Filling needs a free slot, so that no uncollected result is overwritten.
Ref<BRSceneCardSlot> SlotThatIs(bool atWork, std::int32_t index)
{
    const auto slot = Require(State().dicSceneCardSlot.Get(index), NotOwned);
    Require(atWork == (BMUnit::GetSmithySlotResult(*slot) != -1));
    return slot;
}

Ref<BRSceneCardSlot> OpenSlot(std::int32_t index)
{
    const auto slot = Ref<BRSceneCardSlot>::Of({.SlotIndex = index, .tmEndTime = Now()});
    State().dicSceneCardSlot.Set(index, slot);
    return slot;
}

// The member pointer picks which of the two results is set; the other must already be -1. An item
// of grade 3 takes 3 * 20 = 60 minutes.
void BeginWork(BRSceneCardSlot& slot, std::int32_t BRSceneCardSlot::* result, const ItemInfo& item)
{
    slot.*result = item.itemID;
    slot.tmEndTime = Now() + TimeSpan::FromMinutes(MinutesPerGrade * item.itemGrade);
}

// What finds no room stays with the smith.
void HandOver(ResourceType kind, std::int32_t itemID)
{
    Require(HasRoomFor({ResourceOf(ToInt(kind), itemID, 1)}), NoRoom);
    if (kind == ResourceType::SceneCard)
        NewSceneCard(itemID);
    else
        NewArtifact(itemID);
}

// The slot is cleared only after HandOver has succeeded, and the kind is read from
// ResultSceneCardID before it is reset.
void Deliver(BRSceneCardSlot& slot)
{
    HandOver(slot.ResultSceneCardID != -1 ? ResourceType::SceneCard : ResourceType::Artifact, BMUnit::GetSmithySlotResult(slot));
    slot.ResultSceneCardID = slot.ResultArtifactID = -1;
}

// Any of that grade, but no hero's own artifact.
Ref<const ItemInfo> DrawItem(std::initializer_list<EItemType> kinds, std::int32_t grade)
{
    std::vector<Ref<const ItemInfo>> items;
    for (const EItemType kind : kinds)
        for (const auto& item : BMUnit::GetItemListFromItemType(kind))
            if (item->itemGrade == grade &&
                !FindBy(BMUnit::GetUniqueArtifactCreateList(), &ArtifactUniqueCreateInfo::artifactID, item->itemID))
                items.push_back(item);
    // With no item of that grade there is nothing to draw from, so the request is refused before
    // Draw sees an empty list.
    Require(!items.empty());
    return Draw(items);
}

// Takes the percentages off the drawn number one by one; each that leaves it at zero or more
// raises the grade. With 50, 30, 15 and 5, a draw of 85 goes to 35, 5, -10 and -15, which gives
// grade 3. Whatever lies beyond all four is grade 5.
std::int32_t DrawGrade(const SceneCardCreateCost& level)
{
    double left = Chance() * 100;
    std::int32_t grade = 1;
    for (const float percent : {level.Grade_1_Percent, level.Grade_2_Percent, level.Grade_3_Percent, level.Grade_4_Percent})
        if ((left -= percent) >= 0)
            ++grade;
    return grade;
}

Ref<const ItemInfo> DrawCard(const SceneCardCreateCost& level, std::int32_t unitID)
{
    const std::int32_t grade = DrawGrade(level);
    const auto bonus = FindBy(BMUnit::GetSceneCardCreateUnitBonusItemList(unitID), &SceneCardCreateUnitBonus::Grade, grade);
    // A fixed bonus is certain and needs no second draw. Any other bonus card must win against
    // BonusCardChance, or the card comes from the general list of the same grade.
    if (bonus && (bonus->Fixed_Reward != 0 || Chance() < BonusCardChance))
        return BMUnit::GetItemInfo(bonus->itemID);
    return DrawItem({EItemType::SceneCardSlot1, EItemType::SceneCardSlot2}, grade);
}

// The number of pieces alone names the level, and it must match a row exactly: if the rows take 20
// and 60, then 40 is refused.
Ref<const SceneCardCreateCost> LevelThatTakes(std::int64_t pieces)
{
    for (std::int32_t level = 1; level <= BMContents::GetSceneCardCreateCostMaxLevel(); ++level)
        if (const auto row = BMContents::GetSceneCardCreateCost(level); row && row->UnitPieceCount == pieces)
            return row;
    throw Refusal(NotAllowed);
}

} // namespace

HANDLER(SceneCardSlotOpen, std::int32_t index)
{
    const auto row = Require(BMContents::GetSceneCardCreateSlotInfo(index));
    Require(BMUnit::IsSmithySlotAllowed(*row) && !State().dicSceneCardSlot.Get(index));
    // Paid only after the slot is known to be allowed and not yet open, so the same slot can't be
    // bought twice.
    Pay(*row->ToOpenCost());
    const auto slot = OpenSlot(index);
    Reply(slot, Changes());
}

HANDLER(SceneCardManufacture, std::int32_t index, Ref<BRResourceInfo> pieces)
{
    const auto slot = SlotThatIs(/*atWork=*/false, index);
    // The client names the pieces and they are paid as named, so their type is checked here and
    // their number by LevelThatTakes. Type2 is the unit whose bonus cards may be drawn.
    Require(pieces->Type1 == ToInt(ResourceType::UnitPieces));
    const auto level = LevelThatTakes(pieces->Value1);
    Pay({pieces, level->ToCost()});
    BeginWork(*slot, &BRSceneCardSlot::ResultSceneCardID, *DrawCard(*level, pieces->Type2));
    Reply(slot, Changes());
}

HANDLER(ArtifactManufacture, std::int32_t index, std::vector<Ref<BRResourceInfo>> items)
{
    const auto slot = SlotThatIs(/*atWork=*/false, index);
    Require(items.size() == 2);
    // The first item sets the group, and the loop then holds both items to it, the first included.
    // Each must be a single item.
    const std::int32_t group = BMUnit::GetArtifactCreateGroup(items[0]->Type2);
    for (const auto& item : items)
        Require(item->Type1 == ToInt(ResourceType::Item) && item->Value1 == 1 &&
                BMUnit::GetArtifactCreateGroup(item->Type2) == group);
    const auto price = Require(BMUnit::GetArtifactCreateTable(group));
    // Asked before Pay so that a lack of material is answered with the code on which the client
    // offers a purchase.
    Require(BMUserInfo::CompareResourceValue(*price), NoArtifactMaterial);
    Pay(*price);
    Pay(items);

    const auto artifact =
        DrawItem({EItemType::ArtifactWeapon, EItemType::ArtifactArmor}, BMUnit::GetItemViewColor(items[0]->Type2));
    BeginWork(*slot, &BRSceneCardSlot::ResultArtifactID, *artifact);
    Reply(slot, Changes());
}

HANDLER(SceneCardSlotReward, std::int32_t index)
{
    const auto slot = SlotThatIs(/*atWork=*/true, index);
    // Work that ends at this very moment can already be collected.
    Require(slot->tmEndTime <= Now());
    Deliver(*slot);
    Reply(slot, Changes());
}

// Work that has ended while the player was asked costs nothing.
HANDLER(SceneCardSlotImmediateCommit, std::int32_t index)
{
    const auto slot = SlotThatIs(/*atWork=*/true, index);
    // The cost is worked out anew from the slot, never taken from the client.
    const std::int64_t cost = slot->tmEndTime > Now() ? BMUnit::GetSmithyFinishNowCost(*slot) : 0;
    Require(BMUserInfo::CompareResourceValue(cost, ResourceType::SceneCardSlotImmediateCommit), NoFinishNowItems);
    Pay(ResourceType::SceneCardSlotImmediateCommit, -1, cost);
    Deliver(*slot);
    Reply(slot, Changes());
}

HANDLER(CreateUniqueArtifact, std::int32_t artifactID, std::vector<std::int64_t> materialUids)
{
    const auto recipe = Require(FindBy(BMUnit::GetUniqueArtifactCreateList(), &ArtifactUniqueCreateInfo::artifactID, artifactID));
    Require(materialUids.size() == 2, BMError::Error_SelectMaterialArtifact);
    for (const auto& material : OwnEach(materialUids, OwnArtifact)) {
        Require(material->EquipUnitUID == -1, BMError::Error_MaterialArtifactVaildEquipUnitUID);
        Require(material->LockEnable == 0 && BMUnit::GetItemInfo(material->ID)->itemGrade == recipe->Cost_Atrifact_Grade);
        // The materials go before HandOver asks for room, so the place they took can already be
        // free for the new artifact.
        State().UserArtifact.Remove(material->UID);
    }
    Pay(recipe->Cost_1_ResourceType1, recipe->Cost_1_ResourceType2, recipe->Cost_1_ResourceVal1);
    Pay(recipe->Cost_2_ResourceType1, recipe->Cost_2_ResourceType2, recipe->Cost_2_ResourceVal1);
    Pay(ResourceType::Gold, -1, recipe->Gold);
    HandOver(ResourceType::Artifact, artifactID);
    Reply(Changes());
}

HANDLER(BossArtifactManufacture, std::int32_t recipeID)
{
    using enum BossDungeonArtifactBossType;
    // The request doesn't say which boss the recipe belongs to, so the lists are searched in turn
    // and the first match is kept. An unknown id leaves this null and is refused before anything
    // is paid.
    Ref<const ArtifactBossCreate> recipe;
    for (const auto boss : {Phoenix, Salamender, Colossus})
        if (!recipe)
            recipe = FindBy(BMUnit::GetBossArtifactCreateList(boss), &ArtifactBossCreate::CreateGroup, recipeID);
    Pay(Require(recipe)->GetCost());
    Pay(ResourceType::Gold, -1, recipe->Gold);
    HandOver(ResourceType::Artifact, recipe->ResultID);
    Reply(Changes());
}

// A finished, a running and a free slot, and the makings of each kind of work.
WHEN(MadeVeteran)
{
    OpenSlot(1)->ResultSceneCardID = 50005;
    // The end time lies in the past, so this card can be collected at once.
    State().dicSceneCardSlot.Get(1)->tmEndTime = Now() - TimeSpan::FromMinutes(5);
    BeginWork(*OpenSlot(2), &BRSceneCardSlot::ResultArtifactID, *BMUnit::GetItemInfo(30103));
    OpenSlot(3);

    Grant(ResourceType::ArtifactMaterial, -1, 600);
    for (const std::int32_t unitID : {1, 2, 3})
        Grant(ResourceType::UnitPieces, unitID, 60);
    for (const std::int32_t itemID : {10104, 10204, 10305})
        Grant(ResourceType::Item, itemID, 2);
    for (const std::int32_t artifactID : {30105, 30205})
        NewArtifact(artifactID);
    for (const auto boss : {BossDungeonArtifactBossType::Phoenix, BossDungeonArtifactBossType::Salamender})
        Grant(BMUnit::GetBossArtifactCreateList(boss).front()->GetCost());
}

} // namespace Server
