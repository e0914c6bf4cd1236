/*
 * Converts item views to their saved form and back, and rebuilds a hero from its saved form.
 * Static item data is looked up again by item id when loading, while rolled effects and levels
 * come from the save.
 */
#include "data/player/records/br_save_unit_info_and_item.h"

#include "base/enums/heroes/e_item_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/items/common_item_info.h"
#include "data/rules/items/items.h"

namespace {

template<class T> void Append(std::vector<T>& list, const std::vector<T>& more)
{
    list.insert(list.end(), more.begin(), more.end());
}

} // namespace

void CommonSaveItemInfo::SetItemInfo(const CommonItemInfo& item)
{
    itemID = item.itemID;
    itemType = ToInt(item.itemType);
    sceneCardLevel = item.sceneCardLevel;
    // Effects are added to those already held, so call this once on a fresh object; a second call
    // would double them.
    Append(statEffect, item.statEffect);
    Append(randomStat, item.randomStat);
    Append(uniqueArtifactStatEffect, item.uniqueArtifactStatEffect);
}

Ref<CommonItemInfo> CommonSaveItemInfo::CreateItemInfo() const
{
    const auto item = Ref<CommonItemInfo>::Make();
    // The row goes in first so that the saved values below win over it. An id without a row still
    // gives an item with the saved values.
    if (const auto row = BMUnit::GetItemInfo(itemID))
        item->SetInfoNotStatEffect(*row);
    item->itemID = itemID;
    item->itemType = static_cast<EItemType>(itemType);
    item->sceneCardLevel = sceneCardLevel;
    item->statEffect = statEffect;
    item->randomStat = randomStat;
    item->uniqueArtifactStatEffect = uniqueArtifactStatEffect;
    return item;
}

Ref<BRUnitInfoAndItem> BRSaveUnitInfoAndItem::CopyInfoAndItem() const
{
    const auto unit = BRUnitInfoAndItem::CreateUnitInfo(ToInt(BRUnitInfo::ETYPE::TEMP), ID, Level, Tier, Grade, currentRareness);
    unit->skillOnOff = skillOnOff;
    // These lists are set after creation because CreateUnitInfo would add a view for each piece
    // passed to it, and the saved itemList already holds those views.
    unit->vecAwakenInfo = vecAwakenInfo;
    unit->vecArtifactInfo = vecArtifactInfo;
    unit->vecSceneCardInfo = vecSceneCardInfo;
    unit->vecAccessory = vecAccessory;
    for (const auto& item : itemList)
        unit->itemList.push_back(item->CreateItemInfo());
    return unit;
}
