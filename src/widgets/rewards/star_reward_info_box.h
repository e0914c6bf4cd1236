#pragma once

#include "engine/scene/component.h"

class Image;
class Label;
class ResourceIconHelper;
struct StarSystemReward;

// One star of a dungeon: what it asks, what it gives, and whether it is earned. Template: "common:StarRewardInfo".
class StarRewardInfo : public Component {
public:
    Link<Image> star; // grey until it is earned
    Link<Label> instantMissionText, rewardCount;
    Link<ResourceIconHelper> resourceIcon;
    Link<SceneObject> rewardClear; // takes the icon's place
    FIELDS_OF(Component, star, instantMissionText, rewardCount, resourceIcon, rewardClear)

    // Hides itself when there is no such mission.
    void initStar(const StarSystemReward& starData, std::int32_t instantID);
};

// The stars of a story or hard dungeon. Template: "common:StarRewardInfoBox", a row.
class StarRewardInfoBox : public Component {
public:
    std::vector<Link<StarRewardInfo>> starRewardInfoList;
    FIELDS_OF(Component, starRewardInfoList)

    void InitStarRewardInfoBox(std::int32_t dungeonID);
};
