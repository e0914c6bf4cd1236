#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/scene/component.h"

struct BRUnitInfo;

// One slot of another player's hero, on a button. His pieces are looked up in his own record, and their popups only show them.
class RankerSlot : public Component {
public:
    EItemType slot = EItemType::None;
    Link<SceneObject> card; // of the kind that fits the slot; hidden while nothing is worn
    FIELDS_OF(Component, slot, card)

    void Show(Ref<BRUnitInfo> wearer);

protected:
    void Start() override;

private:
    // False when there is nothing to show.
    bool FillCard();
    void OpenInfo();

    Ref<BRUnitInfo> hero;
};
