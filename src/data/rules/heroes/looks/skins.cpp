/*
 * Answers which skins exist, which one a hero's items put on him, and what the owned skins add up
 * to. Lookups by id and by hero both hide skins that an event has locked, and the functions built
 * on them inherit this. Worn items are told apart by type: a Skin leads to a skin row and its
 * index, an ExclusiveLook to the name of a skin on the model's skeleton. The collection functions
 * read the three effect slots of a skin, either summed over all owned skins or as text for one
 * slot.
 */
#include "data/rules/heroes/looks/skins.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/items/common_item_info.h"

namespace BMUnit {

namespace {

// The names of the effects have string ids in the order of the effects.
constexpr std::int32_t FirstEffectName = 35201;
constexpr std::int32_t PercentValueText = 26137;
constexpr std::int32_t PlainValueText = 2289;
// Marks an effect slot that is not in use.
constexpr std::int32_t NoEffect = -1;

struct CollectionEffect {
    std::int32_t type;
    std::int32_t value;
};

// Gathers the three numbered pairs of fields in slot order, so that callers can loop over them or
// pick one by index.
std::array<CollectionEffect, 3> EffectsOf(const UnitSkinInfo& skin)
{
    return {{{skin.collection_1_EffectType, skin.collection_1_EffectVal},
             {skin.collection_2_EffectType, skin.collection_2_EffectVal},
             {skin.collection_3_EffectType, skin.collection_3_EffectVal}}};
}

bool IsLocked(const UnitSkinInfo& skin)
{
    // The list is fetched for each skin tested and not stored, so a change in the locks shows at
    // the next lookup.
    const auto locked = BMEvent::CheckSkinLockEvent();
    return std::ranges::count(locked, skin.skinItemID) > 0;
}

} // namespace

// A locked skin is treated like one without a row. Its index becomes -1, its effect texts are
// empty, and it adds nothing to the collection sums, even if the player owns it.
Ref<const UnitSkinInfo> GetSkinInfoBySkinID(std::int32_t skinItemID)
{
    const auto skin = heroTables->unitSkinInfo.Get(skinItemID);
    return skin && !IsLocked(*skin) ? skin : nullptr;
}

Ref<const UnitSkinInfo> GetSkinInfoByUnitIDAndIndex(std::int32_t unitID, std::int32_t skinIndex)
{
    return FindBy(GetSkinListByUnitID(unitID), &UnitSkinInfo::unitSkinIndex, skinIndex);
}

std::vector<Ref<const UnitSkinInfo>> GetSkinListByUnitID(std::int32_t unitID)
{
    return Filtered(heroTables->unitSkinInfo, [&](const auto& skin) { return skin.equipUnitID == unitID && !IsLocked(skin); });
}

std::int32_t GetSkinIndexBySkinID(std::int32_t skinItemID)
{
    const auto skin = GetSkinInfoBySkinID(skinItemID);
    return skin ? skin->unitSkinIndex : -1;
}

// The hero's id is not used: the item found is reported whichever hero it is for. CheckSkin is the
// one that compares the hero.
std::int32_t CheckSkinItemID(std::int32_t, const std::vector<Ref<CommonItemInfo>>& items)
{
    const auto look = FindBy(items, &ItemInfo::itemType, EItemType::ExclusiveLook);
    return look ? look->itemID : -1;
}

std::int32_t CheckHeroSkinItemID(std::int32_t, const std::vector<Ref<CommonItemInfo>>& items)
{
    const auto skin = FindBy(items, &ItemInfo::itemType, EItemType::Skin);
    return skin ? skin->itemID : -1;
}

std::int32_t CheckSkin(std::int32_t unitID, const std::vector<Ref<CommonItemInfo>>& items)
{
    const auto look = FindBy(items, &ItemInfo::itemType, EItemType::ExclusiveLook);
    return look ? CheckSkin(unitID, *look) : 0;
}

std::int32_t CheckSkin(std::int32_t unitID, const ItemInfo& item)
{
    // A look made for another hero counts as none and gives 0.
    return item.itemType == EItemType::ExclusiveLook && item.lookUnitID == unitID ? item.lookSkinID : 0;
}

std::string GetSkin(std::int32_t unitID, const std::vector<Ref<CommonItemInfo>>& items)
{
    // Heroes without an entry in skinTypeData use the skeleton's "default" skin, whatever they
    // wear.
    if (!FindBy(heroTables->skinTypeData, &SkinTypeData::UnitID, unitID))
        return "default";
    // The name of the enum constant is itself the skin name given to the skeleton, so renaming a
    // constant in UnitSkinName changes which skin is asked for. Without a fitting look the
    // constant numbered 0 is used.
    return EnumName(static_cast<UnitSkinName>(CheckSkin(unitID, items)));
}

std::string GetSkin(const BRUnitInfoAndItem& hero)
{
    return GetSkin(hero.ID, hero.itemList);
}

OrderedMap<SkinCollecitonEffect, std::int32_t> GetSkinCollectionEffect()
{
    OrderedMap<SkinCollecitonEffect, std::int32_t> sums;
    for (const auto& owned : BMUserInfo::GetResourceSkinList())
        if (const auto skin = GetSkinInfoBySkinID(owned->Type2))
            for (const auto [type, value] : EffectsOf(*skin))
                sums[static_cast<SkinCollecitonEffect>(type)] += value;
    return sums;
}

// Recalculates the sums of all effects for one value; a caller that needs several should take the
// map once.
std::int32_t GetSkinCollectionEffectValue(SkinCollecitonEffect effect)
{
    return GetSkinCollectionEffect().Get(effect);
}

SkinEffectName GetSkinCollectionEffectStringID(SkinCollecitonEffect effect)
{
    using enum SkinCollecitonEffect;
    // Relies on the order of the enum: the first and last effects bound the range, and those up to
    // ArtifactLevelupCostSale are percentages. A new effect has to respect that split and the run
    // of string ids, where effect number 4 has text 35205.
    if (effect < AutoPlayAddGold || effect > ArtifactAddInventory)
        return {};
    return {.stringID = FirstEffectName + ToInt(effect), .percent = effect <= ArtifactLevelupCostSale};
}

std::string GetSkinCollectionEffectString(std::int32_t skinItemID, std::int32_t slot)
{
    const auto skin = GetSkinInfoBySkinID(skinItemID);
    if (!skin)
        return {};
    // Slots count from 1: 2 and 3 read entries 1 and 2, and any other number reads the first.
    const auto [type, value] = EffectsOf(*skin)[slot == 2 || slot == 3 ? slot - 1 : 0];
    if (type == NoEffect)
        return {};

    const SkinEffectName name = GetSkinCollectionEffectStringID(static_cast<SkinCollecitonEffect>(type));
    // Percentages are stored in tenths, so a value of 125 is shown as 12.5. Other values are shown
    // as stored.
    const std::string amount = name.percent ? BMString::GetString(PercentValueText, static_cast<float>(value) * 0.1f)
                                            : BMString::GetString(PlainValueText, value);
    return BMString::GetString(name.stringID) + amount;
}

} // namespace BMUnit
