#pragma once

#include "engine/scene/component.h"

class BCTMPro;

// The lock on a dungeon for which the player's rank is too low. Template: "common:ContentsRankLimitUI".
class ContentsRankLimitUI : public Component {
public:
    Link<BCTMPro> rankText;
    Link<SceneObject> contents; // the lock
    FIELDS_OF(Component, rankText, contents)

    // An unknown dungeon has no lock.
    void Init(std::int32_t dungeonID);
};
