#include "data/rules/events/event_lookups.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/button.h"
#include "framework/debug_x.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/story/bm_tutorial.h"
#include "net/game_server/events.h"
#include "net/game_server/missions.h"
#include "net/game_server/server_info.h"
#include "net/game_server/social.h"

// The button of the daily gifts. Its badge tells of a gift or a daily mission that can be claimed.
class MenuAttendanceIcon : public Component {
public:
    Link<Button> iconBtn;
    Link<SceneObject> alarm;
    FIELDS_OF(Component, iconBtn, alarm)

protected:
    void Start() override
    {
        iconBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupBoxAttendance"_popup); });
        UpdateUI();
    }

private:
    void UpdateUI()
    {
        if (BMTutorial::IsPlaying())
            return Object()->Show(false);
        GameServer::OnAttendanceRewardAck()
            .Merge(GameServer::OnGetMissionRewardAck())
            .Merge(GameServer::OnCheckServerinfo()) // the login carries no attendance
            .AsSignal()
            .Merge(GameServer::OnUpdateFriends().AsSignal()) // gifts to friends are a daily mission
            .StartWith()
            .Subscribe(this, [this] { badgeRun = Run(UpdateAlarm()); });
    }

    Sequence UpdateAlarm()
    {
        alarm->Show(false);
        co_await Seconds(1);
        alarm->Show(BMEvent::GetIsAttendanceAlram() || BMMission::CheckDailyMissionAlram());
        DebugX::Log("UpdateAlarm");
    }

    RunSlot badgeRun;
};
COMPONENT(MenuAttendanceIcon)
