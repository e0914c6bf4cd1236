#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class StarReward;
struct DungeonData;

// One flag on the map's road: a dungeon's number, its stars, and what keeps the player out.
class DungeonListPlace : public Component {
public:
    Link<BCTMPro> number;
    Link<SceneObject> openMark;
    Link<SceneObject> closeMark; // an earlier dungeon is not cleared
    Link<SceneObject> lockMark;  // the player's rank is too low
    Link<BCTMPro> lockText;
    Link<StarReward> starReward;
    FIELDS_OF(Component, number, openMark, closeMark, lockMark, lockText, starReward)

    // None hides the place.
    void Show(const Ref<const DungeonData>& dungeon);
    void ShowMarks(const Ref<const DungeonData>& dungeon);
};
