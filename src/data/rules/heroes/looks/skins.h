#pragma once

#include "engine/core/enum.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRUnitInfoAndItem;
struct CommonItemInfo;
struct ItemInfo;
struct UnitSkinInfo;

// The skins of a field model's skeleton, which exclusive-look items choose.
ENUM(UnitSkinName, sp_0 = 0, sp_1 = 1)

// What owning a hero skin gives the whole account: the first four per mille, the others as counts.
ENUM(SkinCollecitonEffect,
    AutoPlayAddGold = 0,
    AutoPlayAddLevelupMaterial = 1,
    ItemGradeUpCostSale = 2,
    ArtifactLevelupCostSale = 3,
    SceneCardAddInventory = 4,
    ArtifactAddInventory = 5,
    end = 6)

// A hero's looks. A skin that a running event locks is treated as if it had no row.
namespace BMUnit {

Ref<const UnitSkinInfo> GetSkinInfoBySkinID(std::int32_t skinItemID);
Ref<const UnitSkinInfo> GetSkinInfoByUnitIDAndIndex(std::int32_t unitID, std::int32_t skinIndex);
std::vector<Ref<const UnitSkinInfo>> GetSkinListByUnitID(std::int32_t unitID);
std::int32_t GetSkinIndexBySkinID(std::int32_t skinItemID);

// The item id of the first exclusive look, and of the first hero skin, among the items; -1 without one.
std::int32_t CheckSkinItemID(std::int32_t unitID, const std::vector<Ref<CommonItemInfo>>& items);
std::int32_t CheckHeroSkinItemID(std::int32_t unitID, const std::vector<Ref<CommonItemInfo>>& items);
// The number of the skeleton skin that an exclusive look gives this hero; 0 without one.
std::int32_t CheckSkin(std::int32_t unitID, const std::vector<Ref<CommonItemInfo>>& items);
std::int32_t CheckSkin(std::int32_t unitID, const ItemInfo& item);
// The name of that skeleton skin; "default" for a model that has no others.
std::string GetSkin(std::int32_t unitID, const std::vector<Ref<CommonItemInfo>>& items);
std::string GetSkin(const BRUnitInfoAndItem& hero);

struct SkinEffectName {
    std::int32_t stringID = -1;
    bool percent = false;
};

// Summed over the skins that the player owns.
OrderedMap<SkinCollecitonEffect, std::int32_t> GetSkinCollectionEffect();
std::int32_t GetSkinCollectionEffectValue(SkinCollecitonEffect effect);
SkinEffectName GetSkinCollectionEffectStringID(SkinCollecitonEffect effect);
// Name and value of the skin's effect in slot 1, 2 or 3.
std::string GetSkinCollectionEffectString(std::int32_t skinItemID, std::int32_t slot);

} // namespace BMUnit
