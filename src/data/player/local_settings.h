#pragma once

#include "base/enums/modes/contents_type.h"
#include "data/player/records/inventory_filters.h"
#include "engine/core/ref.h"

struct UnitSortData;

// Settings that the server does not keep, in the file saveinfo.json. Setters change them in memory only.
// Before the first sign-in the getters answer false or none, and the setters do nothing.
namespace BMUserInfo {

// A missing file gives empty settings; so does an unreadable one, which is set aside.
void LoadUserLocalInfo();
// Writes the settings, with the mails that are read but not claimed.
void SaveUserLocalInfo();
// At logout: empties the settings and their file, and calls BMAuth::InitAuthInfo.
void ClearUserLocalInfo();

// Auto play and double speed. Some contents force them.
bool GetContentsAutoState(ContentsType type);
bool GetContentsSpeedState(ContentsType type);
void SetContentsLocalDataAuto(ContentsType type, bool autoChain);
void SetContentsLocalDataSpeed(ContentsType type, bool speed);

Ref<UnitSortData> GetContentSortData(std::int32_t contentType);
void SetContentSortData(const Ref<UnitSortData>& data);

// The inventory's settings: none while never set, or while the server has switched the feature off.
Ref<WeaponFilterData> GetWeaponFilterData(WeaponFilterData::SAVE_INDEX saveIndex);
Ref<SceneCardFilterData> GetSceneCardFilterData();
Ref<AccessoryFilterData> GetAccessoryFilterData();
Ref<ExclusiveLookItemFilterData> GetExclusiveLookItemFilterData();
Ref<InventoryEquipedHeroVisibleData> GetInventoryEquipedHeroVisibleData();
void SetWeaponFilterData(const Ref<WeaponFilterData>& data);
void SetSceneCardFilterData(const Ref<SceneCardFilterData>& data);
void SetAccesoryFilterData(const Ref<AccessoryFilterData>& data);
void SetExclusiveLookItemFilter(const Ref<ExclusiveLookItemFilterData>& data);
void SetInventoryEquipedHeroVisibleData(const Ref<InventoryEquipedHeroVisibleData>& data);

} // namespace BMUserInfo
