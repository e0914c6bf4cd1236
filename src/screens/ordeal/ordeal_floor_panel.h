#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class ResourceReward;
class UnitDetailSkeletonHelper;
struct DungeonData;

// What there is to know of a floor of an ordeal tower: its rule, its party, its rewards and its first foe.
class OrdealFloorPanel : public Component {
public:
    Link<BCTMPro> stageIndex;
    Link<SceneObject> floorClear; // the mark of a cleared floor
    Link<BCTMPro> partyInfo, partyCount;
    std::vector<Link<SceneObject>> partyImage; // a marker for each hero
    Link<ResourceReward> reward;               // the cell that is copied
    Link<SceneObject> clearRewardParent, waitRewardParent;
    Link<UnitDetailSkeletonHelper> foe;
    FIELDS_OF(Component, stageIndex, floorClear, partyInfo, partyCount, partyImage, reward, clearRewardParent, waitRewardParent,
              foe)

    void Show(const DungeonData& floor);

private:
    void ShowRewards(std::int32_t rewardGroup, Link<SceneObject> parent);
};
