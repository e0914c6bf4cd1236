#pragma once

#include "engine/scene/component.h"
#include "widgets/team/party_map.h"

// One team of a TagArenaTeamScrollView: a row that is dragged up or down among its siblings. Template: "common:TagTeamRow".
class TagArenaTeamDragDrop : public Component {
public:
    Link<SceneObject> dragBtn; // the handle
    Link<SceneObject> dragObj; // all that is seen of the row; it follows the finger
    FIELDS_OF(Component, dragBtn, dragObj)

    std::int32_t originIndex = 0; // its first place, which names its team
    Subject<> OnEndDrag;

    // Its present place.
    std::int32_t teamIndex() const;
    // A new slot for each of its TeamViewUnitMiniProfile cards, with the stored skill switches.
    PartySlots GetPartyInfo() const;

protected:
    void Created() override;
    void Start() override;

private:
    void Lift(std::int32_t pointerId);
    void Drag(float distance);
    void PutDown();

    std::optional<std::int32_t> dragger;
    float deltaOffset = 0; // dragged since the row last changed its place
};
