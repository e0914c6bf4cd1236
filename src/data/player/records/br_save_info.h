#pragma once

#include "data/player/records/br_contents_setting_data.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/records/inventory_filters.h"
#include "data/player/records/unit_sort_data.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

// The file of local settings. A single record is none until it has been set, or read back from the file as all false.
struct BRSaveInfo {
    std::vector<Ref<BRContentsSettingData>> contentsSetting;
    std::vector<Ref<UnitSortData>> unitSortData;
    std::vector<Ref<BRPostClientInfo>> postState; // mails that are read but not claimed
    std::vector<Ref<WeaponFilterData>> weaponFilterData;
    Ref<SceneCardFilterData> sceneCardFilterData;
    Ref<AccessoryFilterData> accessoryFilterData;
    Ref<ExclusiveLookItemFilterData> exclusiveLookItemFilterData;
    Ref<InventoryEquipedHeroVisibleData> inventoryEquipedHeroVisibleData;

    FIELDS(contentsSetting, unitSortData, postState, weaponFilterData, sceneCardFilterData, accessoryFilterData,
           exclusiveLookItemFilterData, inventoryEquipedHeroVisibleData)
};
