#pragma once

#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;
class Image;
struct BRResourceInfo;
struct DungeonData;

// One chest of a floor, which opens at a number of stars.
class StarFloorReward : public Component {
public:
    enum class GetState { NoGet, GetAble, Geted, None };

    Link<SceneObject> getLine, getIcon; // optional: shown once it is claimed
    Link<SceneObject> getEffect;        // optional: shown while it can be claimed
    Link<BCTMPro> goalCount;
    FIELDS_OF(Component, getLine, getIcon, getEffect, goalCount)

    GetState starState = GetState::None;
    std::int32_t GoalCount = -1;
    std::vector<Ref<BRResourceInfo>> rewards;

    void initFloorReward(GetState state, std::int32_t iGoalCount);
};

// A floor's stars and its three chests. A press claims a chest that is earned, and shows what one that is not yet holds.
class StarFloorRewardBox : public Component {
public:
    Link<StarFloorReward> starFloorReward1, starFloorReward2, starFloorReward3; // each with a button on its object
    Link<BCTMPro> starCount;
    Link<Image> starBar; // optional
    FIELDS_OF(Component, starFloorReward1, starFloorReward2, starFloorReward3, starCount, starBar)

    void InitStarFloorReward(Ref<const DungeonData> dungeonData);

protected:
    void Start() override;

private:
    std::array<Link<StarFloorReward>, 3> Slots() const { return {starFloorReward1, starFloorReward2, starFloorReward3}; }
    void Open(const StarFloorReward& slot);

    Ref<const DungeonData> currentDungeonData;
    RequestGuard claim;
};
