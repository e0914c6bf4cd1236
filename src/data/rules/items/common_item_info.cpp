/*
 * Turns an item ID, an owned artifact, scene card or accessory, or an equipment slot into a
 * CommonItemInfo. Each path starts from a fresh copy of the item's row, to which an owned piece
 * then adds its level and options. A slot is routed to one of the other overloads by its item
 * type, and the list version runs this over a hero's slots. Null and an empty view differ: null
 * says that the slot holds nothing, an empty view that its item could not be described.
 */
#include "data/rules/items/common_item_info.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/items/br_accessory_effect_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/scene_cards.h"

namespace {

Ref<CommonItemInfo> EmptyView()
{
    return Ref<CommonItemInfo>::Make();
}

// None without a row.
Ref<CommonItemInfo> CopyOfRow(std::int32_t itemID)
{
    const auto row = BMUnit::ExpectedItemInfo(itemID);
    if (!row)
        return nullptr;
    auto view = EmptyView();
    view->SetInfo(*row);
    return view;
}

} // namespace

Ref<CommonItemInfo> CommonItemInfo::GetCopyInfo(std::int32_t itemID)
{
    const auto view = CopyOfRow(itemID);
    return view ? view : EmptyView();
}

Ref<CommonItemInfo> CommonItemInfo::GetCopyInfo(const Ref<const BRArtifactInfo>& artifact)
{
    // A null artifact and one whose ID has no row end the same way, so the code below can rely on
    // both view and artifact.
    const auto view = artifact ? CopyOfRow(artifact->ID) : nullptr;
    if (!view)
        return EmptyView();
    // The enchant level raises the row's own stats, by an amount that also depends on the grade
    // and the stat's type. The random options go into randomStat afterwards and are not touched by
    // it.
    for (StatEffect& stat : view->statEffect)
        stat.stat_Effect += BMUnit::GetArtifactLevelBaseStatAdd(view->itemGrade, artifact->EnchantLevel, stat.stat_Type);
    view->randomStat.reserve(artifact->vecEffectInfo.size());
    for (const auto& option : artifact->vecEffectInfo)
        view->randomStat.push_back(
            {static_cast<EUnitItemAbilityType>(option->StatTypeID), BMUnit::GetArtifactRandomStatValue(artifact->ID, *option)});
    if (const auto unique = BMUnit::GetArtifactUniqueEffectInfo(artifact->UniqueRandEffectID, artifact->EnchantLevel))
        view->uniqueArtifactStatEffect.push_back(unique);
    return view;
}

Ref<CommonItemInfo> CommonItemInfo::GetCopyInfo(const Ref<const BRSceneCard>& card)
{
    const auto view = card ? CopyOfRow(card->ID) : nullptr;
    if (!view)
        return EmptyView();
    // The level must be set first, since the stat lookup below reads it back from the view. The
    // card's stats then go behind those of the row.
    view->sceneCardLevel = BMUnit::GetSceneCardLevel(view->itemGrade, card->EXP);
    const auto stats = BMUnit::GetSceneCardStat(view->itemID, view->sceneCardLevel, card->IsGolden());
    view->statEffect.insert(view->statEffect.end(), stats.begin(), stats.end());
    return view;
}

Ref<CommonItemInfo> CommonItemInfo::GetCopyInfo(const Ref<const BRAccessoryInfo>& accessory)
{
    const auto view = accessory ? CopyOfRow(accessory->ID) : nullptr;
    if (!view)
        return EmptyView();
    view->randomStat.reserve(accessory->vecEffectInfo.size());
    // An option with an AccessoryUID of -1 is left out, so the view can hold fewer options than
    // the accessory lists.
    for (const auto& option : accessory->vecEffectInfo)
        if (option->AccessoryUID != -1)
            view->randomStat.push_back({static_cast<EUnitItemAbilityType>(option->StatTypeID), option->StatEffectValue});
    return view;
}

Ref<CommonItemInfo> CommonItemInfo::GetCopyInfo(const Ref<const BRUnitEquipInfo>& slot,
                                                const std::vector<Ref<BRArtifactInfo>>& artifacts,
                                                const std::vector<Ref<BRSceneCard>>& cards,
                                                const std::vector<Ref<BRAccessoryInfo>>& accessories)
{
    if (!slot || slot->ItemKey == -1)
        return nullptr;
    switch (static_cast<EItemType>(slot->ItemType)) {
    case EItemType::ArtifactWeapon:
    case EItemType::ArtifactArmor: return GetCopyInfo(FindBy(artifacts, &BRArtifactInfo::UID, slot->ItemKey));
    case EItemType::SceneCardSlot1:
    case EItemType::SceneCardSlot2:
    case EItemType::SceneCardSlot3: return GetCopyInfo(FindBy(cards, &BRSceneCard::UID, slot->ItemKey));
    case EItemType::Accessory1:
    case EItemType::Accessory2: return GetCopyInfo(FindBy(accessories, &BRAccessoryInfo::UID, slot->ItemKey));
    // For other types the key is the item ID itself and not the UID of an owned piece, so no list
    // is searched.
    default: return GetCopyInfo(static_cast<std::int32_t>(slot->ItemKey));
    }
}

std::vector<Ref<CommonItemInfo>> BMUnit::GetConvertCommonItemInfo(const std::vector<Ref<BRUnitEquipInfo>>& slots,
                                                                  const std::vector<Ref<BRArtifactInfo>>& artifacts,
                                                                  const std::vector<Ref<BRSceneCard>>& cards,
                                                                  const std::vector<Ref<BRAccessoryInfo>>& accessories)
{
    std::vector<Ref<CommonItemInfo>> views;
    views.reserve(slots.size());
    // Positions in the result need not match those in slots: if the second of three slots has an
    // ItemKey of -1, the third slot's view is at index 1. A filled slot whose item has no row
    // still adds an empty view.
    for (const auto& slot : slots)
        if (auto view = CommonItemInfo::GetCopyInfo(slot, artifacts, cards, accessories))
            views.push_back(std::move(view));
    return views;
}
