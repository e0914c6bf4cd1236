#pragma once

#include "engine/core/ordered_map.h"
#include "engine/flow/stream.h"
#include "engine/scene/scene_object.h"

class BossGroupButton;

// The choice among the bosses. While one is repeated in the background the others are locked.
class BossDungeonSelectUI : public Component {
public:
    std::vector<std::int32_t> groupID; // in the buttons' order
    Link<SceneObject> btnParent, origin;
    FIELDS_OF(Component, groupID, btnParent, origin)

    // A group is tapped: without a background run, and with one.
    Subject<std::int32_t> OnSelectGroup, OnSelectGroupAdventure;

    // Shows the background run as it stands now.
    void updateUI();

protected:
    void Start() override;

private:
    void AddButton(std::int32_t group);

    OrderedMap<std::int32_t, Link<BossGroupButton>> groupButtonList;
};
