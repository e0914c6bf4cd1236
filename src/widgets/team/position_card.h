#pragma once

#include "engine/scene/component.h"
#include "widgets/team/party_map.h"

struct BRUnitInfo;

// The base of the cards that show one position of a party while it is edited.
class PositionCard : public Component {
public:
    EUnitPosition position = EUnitPosition::EBack_1;
    Link<SceneObject> select, deSelect; // optional: shown with a hero, and without one
    Link<SceneObject> LockObj;          // shown if the party has no such position; without it the card is hidden then
    FIELDS_OF(Component, position, select, deSelect, LockObj)

    Ref<BRUnitInfo> unitInfo;              // none while it is empty
    Subject<Ref<BRUnitInfo>> onChangeUnit; // after each drawing

    std::int64_t UnitUID() const;
    // For a card that has just been emptied: its hero vanishes now, instead of fading.
    void SkipFarewell();

protected:
    // Draws the cell's records from now on; for none it is locked.
    void Follow(const Ref<PartyCell>& cell);
    virtual void Show(const BRPartyInfo& slot);
    // None empties the card.
    void ShowHero(Ref<BRUnitInfo> hero);
    virtual void Draw(const Ref<BRUnitInfo>& hero) = 0;
    void ShowTaken();

private:
    Sequence Detach();
    void ShowEmpty();

    RunSlot detaching;
};
