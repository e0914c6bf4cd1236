#pragma once

#include "engine/scene/component.h"

class HeartHeaterMapItem;
class ScrollArea;

// The route of the current chapter, on which the player's profile hero stands.
class HeartHeaterMap : public Component {
public:
    std::vector<Link<HeartHeaterMapItem>> items;
    Link<ScrollArea> scrollRect;
    Link<SceneObject> mapObj; // holds the character
    FIELDS_OF(Component, items, scrollRect, mapObj)

    // Draws every node as the run stands.
    void Init();
    // Both go to the current node, or to the origin if there is none.
    void MoveScroll();
    void MoveCharacter();

private:
    Link<HeartHeaterMapItem> CurrentItem() const;
    void CreateUnit();

    Link<SceneObject> character;
};
