#pragma once

#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"

#include <span>
#include <variant>

// One entry of the inventory: an amount of a resource, or a card, which is a piece with a uid of its own.
struct InventoryItem {
    explicit InventoryItem(const Ref<BRResourceInfo>& resource) : record(resource), itemID(resource->Type2) {}
    template<class Card> explicit InventoryItem(const Ref<Card>& card)
        : record(card), itemID(card->ID), uid(card->UID), isWorn(card->EquipUnitUID != -1), isLocked(card->LockEnable == 1)
    {
    }

    template<class Record> const Ref<Record>& As() const { return std::get<Ref<Record>>(record); }
    template<class Record> bool Is() const { return std::holds_alternative<Ref<Record>>(record); }
    bool IsSpare() const { return !isWorn && !isLocked; }

    std::variant<Ref<BRResourceInfo>, Ref<BRArtifactInfo>, Ref<BRSceneCard>, Ref<BRAccessoryInfo>> record;
    std::int32_t itemID = -1;
    std::int64_t uid = -1;
    bool isWorn = false;
    bool isLocked = false;
};

// All of one kind of record.
using InventoryItems = std::vector<InventoryItem>;

template<class Record> InventoryItems ItemsOf(const std::vector<Ref<Record>>& records)
{
    return InventoryItems(records.begin(), records.end());
}

// Those of that kind.
template<class Record> std::vector<Ref<Record>> RecordsOf(std::span<const InventoryItem> items)
{
    std::vector<Ref<Record>> records;
    for (const InventoryItem& item : items)
        if (item.Is<Record>())
            records.push_back(item.As<Record>());
    return records;
}
