// Components without behaviour, which templates of mission lists may carry.
#include "base/records/events/br_mission_info.h"
#include "engine/ui/controls/button.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

// Holds fields and nothing else: neither component here has a method, so filling them in and
// reacting to a press are left to other code.
class BaseMissionScrollViewItem : public Component {
public:
    Link<SceneObject> clear;
    Link<Button> nonClear;
    Link<SceneObject> rewardEffect;
    Link<BCTMPro> titletext, descText;
    Link<SceneObject> rewardParent;
    Link<ResourceReward> reward;
    FIELDS_OF(Component, clear, nonClear, rewardEffect, titletext, descText, rewardParent, reward)
};
COMPONENT(BaseMissionScrollViewItem)

class QuestSimple : public Component {
public:
    // Listed among the fields below, unlike the missionInfo of MissionScrollViewItem, which is
    // left out of its list.
    Ref<BRMissionInfo> missionInfo;
    FIELDS_OF(Component, missionInfo)
};
COMPONENT(QuestSimple)
