/*
 * Lists the guild missions of the chosen tab and shows for both tabs how many rewards are claimed.
 * The tab's index picks the mission type, whose missions come from the rules and are matched to
 * the player's own records by ID. The list is filled when the panel opens or a tab is pressed,
 * while the counts are also redrawn after a reward reply.
 */
#include "base/enums/rewards/mission_type.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/core/share.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "screens/guild/guild_panel.h"
#include "widgets/missions/mission_scroll_view.h"

namespace {

// In the order of the tabs.
constexpr std::array MissionTypes{MissionType::GuildDaily, MissionType::GuildWeekly};

} // namespace

// The tab of the guild's daily and weekly missions. It opens on the daily ones.
class GuildMainMissionUI : public GuildPanel {
public:
    Link<BCTMPro> dailyMissionCount, weeklyMissionCount;
    Link<Image> dailyMissionProgress, weeklyMissionProgress;
    Link<Toggle> dailyMissionToggle, weeklyMissionToggle;
    Link<MissionScrollView> scrollView;
    FIELDS_OF(GuildPanel, dailyMissionCount, weeklyMissionCount, dailyMissionProgress, weeklyMissionProgress, dailyMissionToggle,
              weeklyMissionToggle, scrollView)

protected:
    void Start() override
    {
        dailyMissionToggle->OnPress().Subscribe(this, [this] { ShowList(0); });
        weeklyMissionToggle->OnPress().Subscribe(this, [this] { ShowList(1); });
        KeepDrawn(this, [this] { ShowCounts(); }, GameServer::OnGetMissionRewardAck());
        GuildPanel::Start();
    }

    void Opened() override
    {
        // Turning the toggle on marks the tab, and the list, which otherwise follows presses, is
        // filled directly to match.
        dailyMissionToggle->SetOn(true);
        ShowList(0);
        ShowCounts();
    }

private:
    void ShowList(std::size_t selectTab)
    {
        std::vector<Ref<BRMissionInfo>> missions;
        // Rows keep the order of the rules, and a mission that the player has no record of is left
        // out.
        for (const auto& mission : BMMission::GetMissionList(MissionTypes.at(selectTab)))
            if (const auto held = BMUserInfo::GetMission(mission->missionID))
                missions.push_back(held);
        scrollView->SetItemList(std::move(missions));
    }

    void ShowCounts()
    {
        ShowCount(MissionType::GuildDaily, dailyMissionCount, dailyMissionProgress);
        ShowCount(MissionType::GuildWeekly, weeklyMissionCount, weeklyMissionProgress);
    }

    // Claimed missions are counted among the player's records but the total among the rules, so a
    // mission without a record still adds to the total. With 3 of 4 claimed, the label gets 3 and
    // 4 and the bar their share.
    void ShowCount(MissionType type, Link<BCTMPro> label, Link<Image> bar)
    {
        const auto claimed = std::ranges::count(BMUserInfo::GetMission(type), true, &BRMissionInfo::IsReceived);
        const auto total = std::ssize(BMMission::GetMissionList(type));
        label->SetText(claimed, total);
        bar->SetFillAmount(ShareOf(claimed, total));
    }
};
COMPONENT(GuildMainMissionUI)
