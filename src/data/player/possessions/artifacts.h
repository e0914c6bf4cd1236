#pragma once

#include "data/player/change_map.h"
#include "engine/core/ref.h"

struct BRArtifactInfo;

namespace BMUserInfo {

void AddArtifact(const Ref<BRArtifactInfo>& artifact);
void AddArtifact(const std::vector<Ref<BRArtifactInfo>>& artifacts, ChangeMap& changeValue);
void DelArtifact(const std::vector<Ref<BRArtifactInfo>>& artifacts);
void RemoveArtifact(std::int64_t uid);
void RemoveArtifact(const std::vector<std::int64_t>& uids);

Ref<BRArtifactInfo> GetArtifactInfo(std::int64_t uid);

// Best first: by grade, upgrade points, enchant level.
std::vector<Ref<BRArtifactInfo>> GetArtifactList();
std::int32_t GetArtifactListCount();

// Places in the inventory, with those that the player's skins add, and the free ones among them.
std::int32_t GetArtifactInventoryMax();
std::int32_t GetArtifactInventorySpace();
// Whether there is a place for each play. Also true whenever fewer than six places are left.
bool CheckArtifactInventorySpace(std::int32_t playCount);

} // namespace BMUserInfo
