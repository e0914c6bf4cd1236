#pragma once

#include "content/rows/possessions/item_info.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct ArtifactUniqueEffect;
struct BRAccessoryInfo;
struct BRArtifactInfo;
struct BRSceneCard;
struct BRUnitEquipInfo;

// A piece of equipment as rules, screens and battles see it: a copy of its row, with the level and the options of the
// owned piece folded in. Made on demand, never sent. A piece that is none, or has no row, gives an empty view.
struct CommonItemInfo : ItemInfo {
    std::vector<StatEffect> randomStat;
    std::vector<Ref<const ArtifactUniqueEffect>> uniqueArtifactStatEffect;
    std::int32_t sceneCardLevel = 0;

    static Ref<CommonItemInfo> GetCopyInfo(std::int32_t itemID);
    static Ref<CommonItemInfo> GetCopyInfo(const Ref<const BRArtifactInfo>& artifact);
    static Ref<CommonItemInfo> GetCopyInfo(const Ref<const BRSceneCard>& card);
    static Ref<CommonItemInfo> GetCopyInfo(const Ref<const BRAccessoryInfo>& accessory);
    // What fills the slot, looked up in the hero's lists; none for an empty slot.
    static Ref<CommonItemInfo> GetCopyInfo(const Ref<const BRUnitEquipInfo>& slot,
                                           const std::vector<Ref<BRArtifactInfo>>& artifacts,
                                           const std::vector<Ref<BRSceneCard>>& cards,
                                           const std::vector<Ref<BRAccessoryInfo>>& accessories);
};

namespace BMUnit {

// The view of every filled slot, in the order of the slots.
std::vector<Ref<CommonItemInfo>> GetConvertCommonItemInfo(const std::vector<Ref<BRUnitEquipInfo>>& slots,
                                                          const std::vector<Ref<BRArtifactInfo>>& artifacts,
                                                          const std::vector<Ref<BRSceneCard>>& cards,
                                                          const std::vector<Ref<BRAccessoryInfo>>& accessories);

} // namespace BMUnit
