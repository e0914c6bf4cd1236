#pragma once

#include "data/player/records/inventory_filters.h"
#include "engine/core/ref.h"

#include <any>

struct ItemInfo;

// A saved filter of any kind, as a row of flags that lead into its record. The flags come in two groups, the kinds (set types or
// wearing conditions) and the five grades. A group without a set flag lets everything through.
class ItemFilter {
public:
    explicit ItemFilter(const Ref<WeaponFilterData>& record);
    explicit ItemFilter(const Ref<SceneCardFilterData>& record);
    explicit ItemFilter(const Ref<AccessoryFilterData>& record);
    explicit ItemFilter(const Ref<ExclusiveLookItemFilterData>& record);

    // In the order of the record's fields.
    const std::vector<bool*>& Flags() const { return flags; }
    bool IsActive() const;
    // An item without a row never passes.
    bool Passes(std::int32_t itemID) const;

private:
    template<class Record> void AddGrades(const Ref<Record>& record);

    std::vector<bool*> flags;
    std::int32_t (*kindOf)(const ItemInfo&) = nullptr; // the place of the item's flag among the kinds, or -1
    std::any keptRecord;
};
