#pragma once

#include "base/enums/battle/team_type.h"
#include "base/type3_key.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRUnitInfoAndItem;
struct DealMeta;
struct PlayerDealMetaPacket;

// The numbers of the last battle, for its result popup.
namespace BMContents {

// By team and position. A battle clears it when it starts.
OrderedMap<Type3Key, Ref<DealMeta>>& dealmeta();

// The first record of a place is kept itself, and stays shared with its unit; later ones are added to it.
void AddDealMeta(const Ref<DealMeta>& deal);
void AddDealMeta(const Ref<BRUnitInfoAndItem>& unitInfo, TeamType side, const PlayerDealMetaPacket& packet);

} // namespace BMContents
