#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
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
    Link<Image> selectedFlag; // only of the place that is selected: its ground tells the difficulty too
    FIELDS_OF(Component, number, openMark, closeMark, lockMark, lockText, starReward, selectedFlag)

    // None hides the place.
    void Show(const Ref<const DungeonData>& dungeon);
};
