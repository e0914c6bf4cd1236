/*
 * Fills a strip of mission icons for the kind of arena that missionType names, with the player's
 * gathered points beside it. Start subscribes to each icon's two click streams once, then hands
 * UpdateUI to KeepDrawn together with the missions' update stream, so a redraw rebinds the icons
 * without subscribing again. The icons pass on just a mission ID: a reached one goes through the
 * claim guard to ClaimMission, the other opens a popup.
 */
#include "base/enums/rewards/mission_type.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "framework/actions/mission_claims.h"
#include "framework/popup_args/arena_missions.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "net/session/request_guard.h"
#include "widgets/missions/mission_reward_icon_ui.h"

// The missions of an arena's win points, in a strip. A touch claims one that is reached, and explains another.
class ArenaAttackWinPointMissionUI : public Component {
public:
    std::vector<Link<MissionRewardIconUI>> missionUIList;
    Link<BCTMPro> attackWinPoint; // optional
    MissionType missionType = MissionType::ArenaDaily;
    FIELDS_OF(Component, missionUIList, attackWinPoint, missionType)

    void UpdateUI()
    {
        auto missions = BMMission::GetMissionList(missionType);
        // Icons are bound by position, so this order decides which icon stands for which target,
        // whatever order the list came in.
        SortBy(missions, [](const Ref<const MissionInfo>& mission) { return mission->ClearVal_1; });
        for (std::size_t i = 0; i < missionUIList.size(); ++i) {
            // With five icons and three missions, icons 0 to 2 are shown and bound, while 3 and 4
            // are hidden and not bound anew. Missions beyond the last icon are left out.
            missionUIList[i]->Object()->Show(i < missions.size());
            if (i < missions.size())
                missionUIList[i]->InitMission(missions[i]->missionID);
        }
        if (attackWinPoint)
            attackWinPoint->SetText(GatheredPoints());
    }

protected:
    void Start() override
    {
        for (const auto& icon : missionUIList) {
            icon->OnClickMissionClear().Subscribe(this, [this](std::int32_t missionID) { ClaimMission(claim, missionID); });
            icon->OnClickMissionNotClear().Subscribe(this, Explain);
        }
        KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnUpdateMissions());
    }

private:
    std::int32_t GatheredPoints() const
    {
        switch (missionType) {
        case MissionType::ArenaDaily: return BMMission::GetArenaAttackWinPoint();
        case MissionType::TagArenaDaily: return BMMission::GetTagArenaAttackWinPoint();
        case MissionType::WorldArenaWeekly: return BMMission::GetWorldArenaPlayPoint();
        // A kind without a counter here shows 0 points.
        default: return 0;
        }
    }

    static void Explain(std::int32_t missionID)
    {
        const auto mission = Ref<PBArenaAttackWinPointMissionReward>::Make();
        mission->missionID = missionID;
        BMPopupBox::ShowPopupBox(mission);
    }

    RequestGuard claim;
};
COMPONENT(ArenaAttackWinPointMissionUI)
