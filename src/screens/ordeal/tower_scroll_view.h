#pragma once

#include "engine/scene/component.h"

class Image;
class VerticalScrollSnapRect;

// A tower of any height, beside a pager of three pages. For each floor it glides one page, and jumps back to the middle one.
class TowerScrollView : public Component {
public:
    Link<Image> tower0, tower1, tower2, tower3, tower4; // hold the sprites of the groups; the first serves any other too
    Link<SceneObject> towerParent;                      // its children are painted
    FIELDS_OF(Component, tower0, tower1, tower2, tower3, tower4, towerParent)

    Reactive<std::int32_t> CurrentPage; // the floor

    // Stands at that floor at once, and ends any move.
    void InitPage(std::int32_t page);
    void towerPainting(std::int32_t group);
    // Climbs there floor by floor. It is ignored while another move is on its way.
    void SkipMove(std::int32_t page);
    bool IsOnItsWay() const { return bMove && CurrentPage.Value() != nextPage; }
    void TowerUP();
    void TowerDown();

protected:
    void Created() override;
    void Start() override;

private:
    Sequence BeginMove();
    void CameToRest();
    void Step();

    Link<VerticalScrollSnapRect> snapRect;
    bool bMove = false;
    std::int32_t nextPage = 0;
    RunSlot move;
};
