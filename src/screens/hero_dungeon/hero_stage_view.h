#pragma once

#include "engine/scene/component.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

class Graphic;
struct DungeonData;

// What the page and the card of a hero dungeon's stage share.
class HeroStageView : public Component {
public:
    std::vector<Link<ResourceReward>> rewardList;
    Link<SceneObject> firstRewardObj, repeatRewardObj; // optional captions
    FIELDS_OF(Component, rewardList, firstRewardObj, repeatRewardObj)

    Ref<const DungeonData> stageInfoSc;

    // Those of the next win.
    void UpdateReward(std::int32_t dungeonID);

protected:
    static Color ColorOf(bool isFine);
    // The plays that are left today. Both texts are red while the stage can't be played.
    void ShowPlays(Link<BCTMPro> count, Link<Graphic> caption) const;
    // Tells the player when it can't be played.
    bool MayPlay() const;
    void OpenTeamScreen() const;
};
