#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/core/ref.h"

// Saved equipment sets. For the server they are one flat list of numbers: the count of sets, then for each set its index,
// its hero, the count of its entries, and slot and key of each entry.

// One filled slot of a set.
struct UnitEquipSaveInfo {
    EItemType equipType = EItemType::None;
    std::int64_t itemKey = 0; // the uid of an artifact, card or accessory; else the item's id

    void ConvertSerializeData(std::vector<std::int64_t>& numbers) const;
};

// One set. Heroes of the same table id share their sets.
struct UnitEquipSaveData {
    std::int32_t saveIndex = -1;
    std::int32_t unitID = -1;
    std::vector<UnitEquipSaveInfo> equipInfo;

    // The key saved for that slot, or -1.
    std::int64_t GetEquipInfo(EItemType type) const;
    void ConvertSerializeData(std::vector<std::int64_t>& numbers) const;
};

struct UnitEquipSaveDataList {
    std::vector<Ref<UnitEquipSaveData>> saveData;

    UnitEquipSaveDataList() = default;
    // A damaged set ends the list, which keeps those before it. Throws when the count of sets is wrong.
    explicit UnitEquipSaveDataList(std::span<const std::int64_t> numbers);

    std::vector<std::int64_t> ConvertSerializeData() const;
};
