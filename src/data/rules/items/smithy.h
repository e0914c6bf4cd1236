#pragma once

struct BRSceneCardSlot;
struct SceneCardCreateSlot;

// The blacksmith's slots, each of which makes one scene card or one artifact at a time.
namespace BMUnit {

// Whether the player's rank allows that slot.
bool IsSmithySlotAllowed(const SceneCardCreateSlot& row);
// The item that the slot makes or has made; -1 for an idle one.
std::int32_t GetSmithySlotResult(const BRSceneCardSlot& slot);
// How many finish-now items it takes to end the work at once.
std::int64_t GetSmithyFinishNowCost(const BRSceneCardSlot& slot);
// The group of artifacts that two pieces of this equipment can be forged into; -1 for none.
std::int32_t GetArtifactCreateGroup(std::int32_t itemID);

} // namespace BMUnit
