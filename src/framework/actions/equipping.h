#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/core/ref.h"
#include "engine/flow/owner.h"

#include <functional>

struct BRUnitEquipInfo;
struct BRUnitInfo;

// Opens what one of the player's heroes wears in that slot, or else the list to fill it from.
void ShowSlotPopup(const Ref<BRUnitInfo>& hero, EItemType slot);

// These ask the server to change slots, in the order given; the hero then comes on OnUnitDetailUpdateObservable.
// An empty list sends nothing.
void SendEquipChange(const std::vector<Ref<BRUnitEquipInfo>>& changes);
// The key is a piece's uid or an item's id; -1 takes off.
void SendEquipChange(std::int64_t unitUID, EItemType slot, std::int64_t itemKey);
// Until the answer to the last change has come, the player's state tells what heroes wore before.
void OnceGearIsKnown(Owner* screen, std::function<void()> action);
