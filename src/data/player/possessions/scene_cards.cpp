/*
 * Keeps scene cards by uid, card slots by index and manufacture events by EventCreateID, all in
 * State(). Adding under a key that is already there replaces the record, so the same calls serve
 * new and updated ones. Cards can also be removed here, while slots and events can only be added
 * or replaced.
 */
#include "data/player/possessions/scene_cards.h"

#include "base/record_lists.h"
#include "base/records/events/br_scene_card_manufacture_event.h"
#include "base/records/items/br_scene_card.h"
#include "base/records/items/br_scene_card_slot.h"
#include "data/player/player_state.h"

namespace BMUserInfo {

void AddSceneCard(const Ref<BRSceneCard>& card)
{
    State().SceneCard.Set(card->UID, card);
}

void AddSceneCard(const std::vector<Ref<BRSceneCard>>& cards, ChangeMap& changeValue)
{
    for (const auto& card : cards) {
        // The single-card overload leaves no such note, so gains that are to be reported have to
        // come through this one.
        NoteNewPiece(changeValue, *card);
        AddSceneCard(card);
    }
}

void DelSceneCard(const Ref<BRSceneCard>& card)
{
    // Only the uid is used, so the record passed in need not be the stored one.
    State().SceneCard.Remove(card->UID);
}

void DelSceneCard(const std::vector<Ref<BRSceneCard>>& cards)
{
    for (const auto& card : cards)
        DelSceneCard(card);
}

Ref<BRSceneCard> GetSceneCardInfo(std::int64_t uid)
{
    // WearerOf in equip_sets.cpp takes none from here as a card that the player no longer owns.
    return State().SceneCard.Get(uid);
}

std::vector<Ref<BRSceneCard>> GetSceneCardList()
{
    return State().SceneCard.Values();
}

void AddSceneCardSlot(const Ref<BRSceneCardSlot>& slot)
{
    State().dicSceneCardSlot.Set(slot->SlotIndex, slot);
}

void AddSceneCardSlot(const std::vector<Ref<BRSceneCardSlot>>& slots)
{
    for (const auto& slot : slots)
        AddSceneCardSlot(slot);
}

std::vector<Ref<BRSceneCardSlot>> GetSceneCardSlotList()
{
    return State().dicSceneCardSlot.Values();
}

Ref<BRSceneCardSlot> GetSceneCardSlotInfo(std::int32_t slot)
{
    return State().dicSceneCardSlot.Get(slot);
}

void AddSceneCardManufactureEvent(const Ref<BRSceneCardManufactureEvent>& event)
{
    // The events are not in a map, so the one with the same id has to be searched for, or two
    // would stand under one id.
    ReplaceOrAppend(State()._vecSceneCardManufactureEvent, event, &BRSceneCardManufactureEvent::EventCreateID);
}

void AddSceneCardManufactureEvent(const std::vector<Ref<BRSceneCardManufactureEvent>>& events)
{
    for (const auto& event : events)
        AddSceneCardManufactureEvent(event);
}

Ref<BRSceneCardManufactureEvent> GetSceneCardManufactureEvent(std::int32_t eventCreateID)
{
    return FindBy(State()._vecSceneCardManufactureEvent, &BRSceneCardManufactureEvent::EventCreateID, eventCreateID);
}

} // namespace BMUserInfo
