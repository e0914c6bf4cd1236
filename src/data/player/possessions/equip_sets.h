#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/core/ref.h"

struct BRUnitEquipInfo;
struct BRUnitInfo;
struct UnitEquipSaveData;

// Saved equipment sets. The game server keeps them all as one compressed text.
namespace BMUserInfo {

// Saves what the hero wears as that set, and answers the text of all sets, for the server. It is empty, and nothing changes, if
// they no longer fit.
std::string SetEquipSaveData(std::int32_t saveIndex, const BRUnitInfo& unit);
// The text of a collection whose only set is what the hero wears.
std::string ToSavedSetsText(std::int32_t saveIndex, const BRUnitInfo& unit);
Ref<UnitEquipSaveData> GetEquipSaveData(std::int32_t saveIndex, std::int32_t unitID);

// Takes over the text that the login brought. An empty or unreadable one gives no sets.
void LoadUserLocalEquipInfo(const std::string& saveData);

// These append to sendList the slot changes to ask the server for; the store itself stays as it is.
// A slot whose saved item is gone, or worn by another hero, is emptied.
void SetUnitSaveEquip(const UnitEquipSaveData& set, const BRUnitInfo& unit, std::vector<Ref<BRUnitEquipInfo>>& sendList,
                      bool skinSave);
void SetUnitSaveEquip(EItemType slot, const UnitEquipSaveData& set, const BRUnitInfo& unit,
                      std::vector<Ref<BRUnitEquipInfo>>& sendList);
void SetUnitEmptyEquip(const BRUnitInfo& unit, std::vector<Ref<BRUnitEquipInfo>>& sendList, bool skinEmpty);
// Takes off only weapon, armour, gloves and boots.
void SetUnitEmptyBaseSetEquip(const BRUnitInfo& unit, std::vector<Ref<BRUnitEquipInfo>>& sendList);
// Fills those four with the best held pieces of a family of sets; a piece of another family comes off in any case.
void SetUnitSetsItem(std::int32_t setType, const BRUnitInfo& unit, std::vector<Ref<BRUnitEquipInfo>>& sendList);

} // namespace BMUserInfo
