/*
 * Draws an item with its fixed stats, its special effect stats and the hero they belong to, or an
 * empty state with a guide. Each filling passes through the plain Init, which removes the old rows
 * and turns the item and comparison parts off; the fuller forms then turn on what they need. The
 * copied rows are kept in cloneList for their removal, and the special ones also in
 * uniqueStatTexts, so that they can be recoloured without a new filling.
 */
#include "widgets/items/exclusive_look_item_info_ui.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/item_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/items.h"
#include "data/rules/resources.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "framework/element_holders.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/stat_rows.h"

COMPONENT(ExclusiveLookItemInfoUI)

namespace {

constexpr std::int32_t ChangesLookText = 26984;
constexpr std::int32_t KeepsLookText = 26985;

} // namespace

void ExclusiveLookItemInfoUI::Init()
{
    for (const auto& row : std::exchange(cloneList, {}))
        row->Object()->Destroy();
    // These rows were in cloneList as well and are destroyed by now, so here only the links are
    // dropped.
    uniqueStatTexts.clear();
    itemInfo = nullptr;
    ShowItemParts(false);
    ShowComparison(false);
}

// `item` must not be none, since its stats are read through it.
void ExclusiveLookItemInfoUI::Init(Ref<BRResourceInfo> item, bool isActiveSpecialEffect)
{
    Init();
    itemInfo = std::move(item);
    ShowItemParts(true);
    equipItem->Init(itemInfo);
    nameText->SetText(BMResource::GetResourceName(itemInfo));

    for (const StatText& stat : BMUnit::GetFixStatDef(*itemInfo))
        cloneList.push_back(StatRows::Add(*statObj, statParent, stat));
    for (const StatText& stat : BMUnit::GetSpecialEffectStatDef(itemInfo->Type2)) {
        cloneList.push_back(StatRows::Add(*uniqueStatObj, uniqueStatParent, stat));
        uniqueStatTexts.push_back(cloneList.back());
    }

    const auto row = BMUnit::GetItemInfo(itemInfo->Type2);
    // An item without a row is treated like one whose lookUnitID is -1: both get the second text.
    specialEffectText->SetText(BMString::GetString(row && row->lookUnitID != -1 ? ChangesLookText : KeepsLookText));
    ShowHero();
    // Comes last, as it colours only the rows gathered above.
    SetActiveUniqueStat(isActiveSpecialEffect);
}

void ExclusiveLookItemInfoUI::Init(Ref<BRResourceInfo> equipItemInfo, Ref<BRResourceInfo> newItem, bool isActiveSpecialEffect)
{
    newItem ? Init(std::move(newItem), isActiveSpecialEffect) : Init();
    // Has to follow the call above, because both forms of Init hide the comparison.
    ShowComparison(true);
    if (currentEquipItem)
        currentEquipItem->Init(equipItemInfo);
    if (currentEequipItemNameText)
        currentEequipItemNameText->SetText(BMResource::GetResourceName(equipItemInfo));
}

void ExclusiveLookItemInfoUI::SetActiveUniqueStat(bool isActive)
{
    for (const auto& row : uniqueStatTexts)
        for (const auto& label : {row->text1, row->text2})
            label->SetColor(isActive ? activeUniqueStatColor : deactiveUniqueStatColor);
}

void ExclusiveLookItemInfoUI::ShowItemParts(bool on)
{
    for (const auto& label : {heroNameText, nameText, specialEffectText})
        ShowPart(label, on);
    ShowPart(equipItem, on);
    statParent->Show(on);
    uniqueStatParent->Show(on);
    ShowPart(guideText, !on);
}

void ExclusiveLookItemInfoUI::ShowComparison(bool on)
{
    ShowPart(currentEquipItemObj, on);
    ShowPart(currentEquipItem, on);
    ShowPart(currentEequipItemNameText, on);
    ShowPart(arrowObj, on);
}

// Runs after ShowItemParts(true), which turns the hero's name on; here it is hidden again if the
// effect's Unique_Value is not a known unit.
void ExclusiveLookItemInfoUI::ShowHero()
{
    const auto effect = BMUnit::GetItemUniqueEffectInfo(itemInfo->Type2);
    const bool hasHero = effect && BMUnit::CheckUnit(effect->Unique_Value);
    ShowPart(heroNameText, hasHero);
    if (hasHero)
        heroNameText->SetText(
            BMString::GetString("gear.heroBonus"_text, BMString::GetString(BMUnit::GetUnitNameStringID(effect->Unique_Value))));
}
