/*
 * Shows the rewards of one mission and the player's progress toward it. The argument brings just
 * the mission's ID: the rule found by it gives the rewards and the target, and the player's own
 * record gives the value from which progress is counted. Everything is drawn once, in Start.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/arena_missions.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward_scroll_view.h"

// What a win-point mission gives, and how far the player has come.
class PopupboxArenaAttackWinPointMissionReward : public PopupBoxBase {
public:
    Link<ResourceRewardScrollView> scrollView;
    Link<Button> closeBtn;
    Link<BCTMPro> missionPoint;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn, missionPoint)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBArenaAttackWinPointMissionReward>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        const auto mission = BMMission::GetMissionInfo(arg->missionID);
        scrollView->SetItemList(mission->GetRewards());

        const auto record = BMUserInfo::GetMission(arg->missionID);
        // Without a record the player has not begun, so a mission with a clear value of 50 is
        // shown as 0 of 50. With one, the mission works out both numbers from the record's
        // StartCollectionValue.
        const MissionProgress progress =
            record ? mission->CheckMissionProgress(record->StartCollectionValue) : MissionProgress{0, mission->GetClearValue()};
        missionPoint->SetText(progress.cur, progress.clear);
    }

private:
    Ref<PBArenaAttackWinPointMissionReward> arg;
};
COMPONENT(PopupboxArenaAttackWinPointMissionReward)
