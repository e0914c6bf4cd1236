/*
 * Looks up the mission that the argument names and shows its description and rewards; InitPopupbox
 * has to store the argument before Start reads it.
 */
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/dimension_gap.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward_scroll_view.h"

// What a mission of the dimension gap asks, and what it gives.
class PopupboxDimensionGapStageMissionReward : public PopupBoxBase {
public:
    Link<ResourceRewardScrollView> scrollView;
    Link<Button> closeBtn;
    Link<BCTMPro> goalText;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn, goalText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDimensionGapStageMissionReward>(boxArg); }

protected:
    void Start() override
    {
        // The result is used without a check for none, so whoever opens the popup must pass the ID
        // of a mission that exists.
        const auto mission = BMMission::GetMissionInfo(arg->missionID);
        goalText->SetStringID(mission->Desc);
        scrollView->SetItemList(mission->GetRewards());
        CloseOnPress(closeBtn);
    }

private:
    Ref<PBDimensionGapStageMissionReward> arg;
};
COMPONENT(PopupboxDimensionGapStageMissionReward)
