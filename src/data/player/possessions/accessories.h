#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "data/player/change_map.h"
#include "engine/core/ref.h"

struct BRAccessoryComposeRelayPoint;
struct BRAccessoryInfo;

namespace BMUserInfo {

void AddAccessory(const Ref<BRAccessoryInfo>& accessory);
void AddAccessory(const std::vector<Ref<BRAccessoryInfo>>& accessories, ChangeMap& changeValue);
void DelAccessory(const std::vector<Ref<BRAccessoryInfo>>& accessories);
void RemoveAccessory(std::int64_t uid);
void RemoveAccessory(const std::vector<std::int64_t>& uids);

Ref<BRAccessoryInfo> GetAccessoryInfo(std::int64_t uid);

// Best first: by grade, then id. The two lists below keep this order.
std::vector<Ref<BRAccessoryInfo>> GetAccessoryList();
std::int32_t GetAccessoryListCount();

// Accessories of an item type that nobody wears.
std::vector<Ref<BRAccessoryInfo>> GetEquipableAccessoryList(EItemType itemType);
// What may be fused into this accessory: unworn, unlocked, of its grade, and of its type or a material.
std::vector<Ref<BRAccessoryInfo>> GetFusionMaterialAccessoryList(const BRAccessoryInfo& target);

// Whether a stat re-roll waits for the player to keep or drop it.
bool CheckAccessoryStatChangeFix();

void AddAccessoryComposeRelayPoint(const Ref<BRAccessoryComposeRelayPoint>& points);
// The compose points of that accessory's grade.
Ref<BRAccessoryComposeRelayPoint> GetAccessoryRelayPointInfo(std::int32_t accessoryID);

} // namespace BMUserInfo
