/*
 * Gives access to three stores in the player state: cards by uid, card slots by index and
 * manufacture events by EventCreateID.
 */
#pragma once

#include "data/player/change_map.h"
#include "engine/core/ref.h"

struct BRSceneCard;
struct BRSceneCardManufactureEvent;
struct BRSceneCardSlot;

// Owned scene cards, and the blacksmith's slots and events that make them.
namespace BMUserInfo {

// Replaces a card that is stored under the same uid.
void AddSceneCard(const Ref<BRSceneCard>& card);
// Also notes each card in changeValue.
void AddSceneCard(const std::vector<Ref<BRSceneCard>>& cards, ChangeMap& changeValue);
void DelSceneCard(const Ref<BRSceneCard>& card);
void DelSceneCard(const std::vector<Ref<BRSceneCard>>& cards);

// None when no card with that uid is held.
Ref<BRSceneCard> GetSceneCardInfo(std::int64_t uid);
std::vector<Ref<BRSceneCard>> GetSceneCardList();

void AddSceneCardSlot(const Ref<BRSceneCardSlot>& slot);
void AddSceneCardSlot(const std::vector<Ref<BRSceneCardSlot>>& slots);
std::vector<Ref<BRSceneCardSlot>> GetSceneCardSlotList();
Ref<BRSceneCardSlot> GetSceneCardSlotInfo(std::int32_t slot);

// Replaces the event with the same EventCreateID, if there is one.
void AddSceneCardManufactureEvent(const Ref<BRSceneCardManufactureEvent>& event);
void AddSceneCardManufactureEvent(const std::vector<Ref<BRSceneCardManufactureEvent>>& events);
Ref<BRSceneCardManufactureEvent> GetSceneCardManufactureEvent(std::int32_t eventCreateID);

} // namespace BMUserInfo
