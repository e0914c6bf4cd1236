/*
 * Wires a mission icon's touches: an uncleared mission opens its rewards popup, a cleared one is
 * claimed.
 */
#include "screens/dimension_gap/mission_touches.h"

#include "framework/actions/mission_claims.h"
#include "framework/popup_args/dimension_gap.h"
#include "framework/popups/bm_popup_box.h"
#include "net/session/request_guard.h"
#include "widgets/missions/mission_reward_icon_ui.h"

void WireMissionTouches(MissionRewardIconUI& icon)
{
    icon.OnClickMissionNotClear().Subscribe(&icon, [](std::int32_t missionID) {
        const auto rewards = Ref<PBDimensionGapStageMissionReward>::Make();
        rewards->missionID = missionID;
        BMPopupBox::ShowPopupBox(rewards);
    });
    // The callback owns the guard, so each icon has its own and claims on different icons don't
    // share one.
    icon.OnClickMissionClear().Subscribe(
        &icon, [claim = Ref<RequestGuard>::Make()](std::int32_t missionID) { ClaimMission(*claim, missionID); });
}
