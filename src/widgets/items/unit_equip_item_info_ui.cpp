/*
 * Draws one piece of equipment: its icon and texts, and, where the template has a holder for them,
 * rows for its stats and its set. The Init with arguments only stores them and calls the other,
 * which draws from the fields and can be called again after they change. ShowRows appends, so the
 * holder has to be cleared before it.
 */
#include "widgets/items/unit_equip_item_info_ui.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/rules/items/items.h"
#include "data/rules/items/sets.h"
#include "data/rules/resources.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "framework/element_holders.h"
#include "framework/extensions/resources.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/items/stat_rows.h"

COMPONENT(UnitEquipItemInfoUI)

void UnitEquipItemInfoUI::Init(Ref<BRResourceInfo> item, EItemType type, Ref<BRUnitInfo> wearer)
{
    itemInfo = std::move(item);
    itemType = type;
    unit = std::move(wearer);
    Init();
}

void UnitEquipItemInfoUI::Init()
{
    // An empty slot gets a record whose Type2 is -1, so that the icon below still has one to draw.
    // It stays in itemInfo, which is why emptiness is then told by Type2 and not by null.
    if (!itemInfo)
        itemInfo = Ref<BRResourceInfo>::Make(ResourceType::Item, -1, -1);
    const bool isEmpty = itemInfo->Type2 == -1;

    icon->brResourceInfo = itemInfo;
    icon->Init(itemType);
    ShowPart(icon->textCount, itemInfo->Value1 > 0);
    typeText->SetText(BMUnit::GetItemEquipTypeText(itemType));
    nameText->SetText(isEmpty ? "" : BMResource::GetResourceName(itemInfo));
    descText->SetText(isEmpty ? "" : BMResource::GetResourceDesc(itemInfo->Type1, itemInfo->Type2, itemInfo->Type3));
    if (!descParent)
        return;

    // Cleared even for an empty slot, or the rows of the piece drawn before would remain.
    StatRows::Clear(*descParent);
    descParent->Show(!isEmpty);
    if (!isEmpty)
        ShowRows();
}

void UnitEquipItemInfoUI::ShowRows()
{
    const auto stats = BMUnit::GetFixStatDef(*itemInfo);
    // Add hides the third text of each row; it is shown again only when compareInfo is set and is
    // not a "none" resource.
    const bool compares = compareInfo && !BromExtentions::IsNone(*compareInfo);
    for (const StatText& stat : stats)
        ShowPart(StatRows::Add(*baseOption, descParent, stat)->text3, compares);

    const auto set = BMUnit::GetSetOption(*itemInfo, unit);
    if (!set)
        return;
    // With no stats above it there is nothing to divide, so the line is left out.
    if (!stats.empty())
        arrow->Copy(descParent)->Show(true);
    StatRows::Add(*setTitle, descParent, set->name);
    for (const SetEffectText& tier : set->tiers)
        StatRows::Add(*setOptionText, descParent, {tier.name, tier.value});
}
