#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/core/ref.h"
#include "engine/flow/stream.h"

#include <functional>

struct BRUnitEquipInfo;
struct BRUnitInfo;

// Opens what one of the player's heroes wears in that slot, or else the list to fill it from. Not while a change of gear is under
// way: until its answer, the slots show what was worn before, and a grade-up would take the new piece at its own price.
void ShowSlotPopup(const Ref<BRUnitInfo>& hero, EItemType slot);

// These ask the server to change slots, in the order given; the hero then comes on OnUnitDetailUpdateObservable.
// An empty list sends nothing.
void SendEquipChange(const std::vector<Ref<BRUnitEquipInfo>>& changes);
// The key is a piece's uid or an item's id; -1 takes off.
void SendEquipChange(std::int64_t unitUID, EItemType slot, std::int64_t itemKey);
// Until the answer to the last change has come, the player's state tells what heroes wore before.
bool IsGearChanging();
void OnceGearIsKnown(Owner* screen, std::function<void()> action);
// The server has made the last change.
Stream<> OnGearChanged();
