#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class ResourceRewardScrollView;

// How many of today's rewards have been taken. It hides for a group that has none.
class BossDungeonDailyRewardStateBar : public Component {
public:
    std::int32_t groupID = 0;
    Link<BCTMPro> missionCount;
    FIELDS_OF(Component, groupID, missionCount)

    void UpdateUI();

protected:
    void Start() override { UpdateUI(); }
};

// What one of today's first wins on a floor brings. It hides once they are all taken.
class BossDungeonDailyRewardUI : public Component {
public:
    std::int32_t iGroupID = 0;
    Link<ResourceRewardScrollView> rewards;
    FIELDS_OF(Component, iGroupID, rewards)

    void UpdateUI(std::int32_t dungeonID);
};
