#pragma once

#include "engine/scene/component.h"

class Button;

// The ordeal towers that are open, as a button for each.
class OrdealDungeonSelectUI : public Component {
public:
    std::vector<std::int32_t> groupID; // in the order of their buttons
    Link<SceneObject> btnParent;
    Link<Button> origin; // beside a Pair4ImageUI and a Pair2BCTMUI, and with an image "Piece/Champion" below it
    FIELDS_OF(Component, groupID, btnParent, origin)

    Stream<std::int32_t> OnSelectGroup() const { return selectGroup; }
    // Those of `groupID` that have floors, and that no event closes.
    const std::vector<std::int32_t>& Offered() const { return offered; }
    bool CheckOneGroup() const { return offered.size() == 1; }

protected:
    void Created() override;
    void Start() override;

private:
    void AddButton(std::int32_t group);

    std::vector<std::int32_t> offered;
    Subject<std::int32_t> selectGroup;
};
