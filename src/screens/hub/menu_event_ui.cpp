/*
 * Turns the strip of event banners page by page and opens the event box on a tap. The timer, the
 * tap and the badge work apart from one another; only the leafing keeps a state, its direction.
 */
#include "data/rules/hub_alarms.h"
#include "framework/actions/day_refresh.h"
#include "framework/debug_x.h"
#include "framework/pagers/scroll_snap_rect.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"
#include "net/game_server/events.h"
#include "net/game_server/server_info.h"

namespace {

constexpr double SecondsOnAPage = 3;
constexpr double ReplyLull = 0.3;

} // namespace

// The strip of event banners, which leafs back and forth by itself and opens the event box.
class MenuEventUI : public Component {
public:
    Link<HorizontalScrollSnapRect> snapRect;
    Link<SceneObject> attendanceAlarm;
    FIELDS_OF(Component, snapRect, attendanceAlarm)

protected:
    void Start() override
    {
        snapRect->Init();
        Interval(SecondsOnAPage).Subscribe(this, [this] { TurnPage(); });
        // The box is handed to the day's refresh as its follow-up, and is not opened directly.
        Object()->Get<Button>()->OnPress().Subscribe(
            this, [this] { refresh.Begin(/*awaitsEvents=*/true, [] { BMPopupBox::ShowPopupBox(Ref<PBEventBox>::Make()); }); });

        // The pause applies only to the two replies above it; the others update the badge at once,
        // as does the start.
        GameServer::OnAttendanceEvent2RewardAck()
            .Merge(GameServer::OnGetAttendanceEventRewardAck())
            .Debounce(ReplyLull)
            .Merge(GameServer::OnAttendanceRewardAck())
            .Merge(GameServer::OnCheckServerinfo()) // the login carries no attendance
            .AsSignal()
            .StartWith()
            .Subscribe(this, [this] { UpdateAlarm(); });
    }

private:
    void UpdateAlarm()
    {
        attendanceAlarm->Show(BMUserInfo::IsAlarmAnyAttendance());
        DebugX::Log("UpdateAlarm");
    }

    void TurnPage()
    {
        // A skipped turn leaves the direction as it was.
        if (snapRect->dragable.Value())
            return;
        // Page 0 always turns to the right, and the last page turns back. Three pages run 0, 1, 2,
        // 1, 0, 1; on page 1 the kept direction decides.
        directionRight = snapRect->currentPage.Value() == 0 || (directionRight && !snapRect->IsLastPage());
        directionRight ? snapRect->NextItem() : snapRect->PrevItem();
    }

    bool directionRight = true;
    DayRefresh refresh;
};
COMPONENT(MenuEventUI)
