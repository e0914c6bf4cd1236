#pragma once

#include "engine/scene/scene_object.h"

class BCTMPro;
class Battle;

// The number of the turn, and of the last one. It is hidden before the first. Template: "common:Text_turn".
class DungeonTurnCountTextUI : public Component {
public:
    Link<BCTMPro> text;
    Vec2 pvpPosition{0, -96};
    Vec2 bossPosition{0, -122};
    Vec2 defaultPosition{0, -82};
    Vec2 worldRaidPosition{-70, -72};
    FIELDS_OF(Component, text, pvpPosition, bossPosition, defaultPosition, worldRaidPosition)

    // Follows the battle from now on.
    void Init(Link<const Battle> counted);
    void UpdateUI();

private:
    Vec2 Position() const;

    Link<const Battle> battle;
};
