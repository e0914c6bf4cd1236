#pragma once

#include "engine/scene/component.h"

class Image;
struct BRUnitInfo;

// Shows on a hero's card what the hero carries from battle to battle; one that has fallen is grey. It stands on or below a
// PositionCard or a UnitProfile. A mode says where its states are kept.
// Templates, to which it is added: "common:CarriedBars" for a position's "Card", "common:CarriedBarsSmall" for a list's cell.
class CarriedStateBars : public Component {
public:
    Link<Image> hpBar;
    Link<Image> spBar; // optional
    Link<Image> profileImage;
    Link<SceneObject> fallenObj; // optional
    FIELDS_OF(Component, hpBar, spBar, profileImage, fallenObj)

    struct Carried {
        float hp = 1, sp = 0; // shares of the maxima
        bool hasFallen = false;
    };

protected:
    virtual Carried CarriedBy(const BRUnitInfo& hero) const = 0;
    void Start() override;
    void Draw(const Ref<BRUnitInfo>& hero);

private:
    template<class Card> void Follow(Card& card, const Ref<BRUnitInfo>& shown);
};
