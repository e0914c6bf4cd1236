#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/ref.h"

struct BRGachaChoiceCubeInfo;

// Summons for which the player picks the hero beforehand.
namespace BMUserInfo {

void AddGachaChoiceCubeInfo(const Ref<BRGachaChoiceCubeInfo>& cube);
void AddGachaChoiceCubeInfo(const std::vector<Ref<BRGachaChoiceCubeInfo>>& cubes);

// The picked hero, or -1.
std::int32_t GetChoiceCubeSummonUnitID(std::int32_t gachaID);

// None without the summon's row, the player's record or a running event.
struct ChoiceCubeCount {
    std::int32_t remainCount = 0;
    std::int32_t summonMax = 0;
};
std::optional<ChoiceCubeCount> TryGetChoiceCubeSummonCountInfo(std::int32_t gachaID);

// Whether that hero may be picked, and whether the cube may be used now.
BMError IsChoiceCubeSummonableUnit(std::int32_t unitID);
BMError CheckChoiceCubeSummon(std::int32_t gachaID);

} // namespace BMUserInfo
