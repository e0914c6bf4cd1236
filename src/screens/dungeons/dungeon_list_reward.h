#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class ResourceReward;

// The map's box of what the selected dungeon pays.
class DungeonListReward : public Component {
public:
    Link<BCTMPro> tmReward;
    Link<ResourceReward> originalReward; // is copied for each reward
    Link<SceneObject> rewardRoot;
    FIELDS_OF(Component, tmReward, originalReward, rewardRoot)

    // The first clear's rewards, framed, until the dungeon is cleared; then those of every further clear.
    void SetRewardBox();

protected:
    void Created() override;

private:
    std::vector<Link<ResourceReward>> listReward;
};
