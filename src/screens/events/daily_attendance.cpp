/*
 * Lists the gifts of the daily attendance and asks the server for the one that is due. UpdateUI
 * takes the reward set from the player's record, and each cell reads the same record again to find
 * the state of its day. A press travels from the cell's button through the list's subject to
 * Claim, and the server's answer leads back to UpdateUI.
 */
#include "screens/events/daily_attendance.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_attendance_info.h"
#include "content/rows/event_rows.h"
#include "data/player/player_state.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/events.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/events.h"
#include "net/game_server/server_info.h"
#include "net/protocol/game/events.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/events/attendance_days.h"

// The gift of one day.
class AttendanceRewardScrollViewItem : public Component {
public:
    Link<ResourceReward> reward;
    Link<BCTMPro> text1; // the day
    Link<SceneObject> received, claimable;
    Link<Button> btn;
    FIELDS_OF(Component, reward, text1, received, claimable, btn)

    void Init(const Ref<const Attendance>& gift)
    {
        const auto& record = *BMUserInfo::State().Attendance;
        // Both marks below come from this one state, so a cell can't show itself as received and
        // claimable at once.
        const DayState state = StateOfDay(gift->Day, record.iAttendanceCount, record.iRewardCount);
        reward->Init(gift->ToBRResource());
        text1->SetText(gift->Day);
        received->Show(state == DayState::Taken);
        claimable->Show(state == DayState::Claimable);
    }
};
COMPONENT(AttendanceRewardScrollViewItem)

class AttendanceRewardScrollView : public RowScrollView<AttendanceRewardScrollViewItem, Ref<const Attendance>> {
    void InitFirstItem(Link<SceneObject> object) override
    {
        const auto cell = object->Get<AttendanceRewardScrollViewItem>();
        // The button's press is handed on as a selection of the list, which AttendanceUI::Start
        // listens to.
        cell->btn->OnPress().Subscribe(this, [this, cell] { itemClickSubject.Publish(cell); });
    }

    Link<AttendanceRewardScrollViewItem> RecycleItem(const Views& cells, const Ref<const Attendance>&) override
    {
        // Any spare cell will do, whatever the gift, because Init sets every part again; null when
        // none is spare.
        return cells.empty() ? nullptr : cells.front();
    }
};
COMPONENT(AttendanceRewardScrollView)

COMPONENT(AttendanceUI)

void AttendanceUI::Start()
{
    // The server's information may bring a new day.
    KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnAttendanceRewardAck(), GameServer::OnCheckServerinfo());
    // The pressed cell is not passed on, as the request names no day.
    scrollView->OnItemSelect().Subscribe(this, [this] { Claim(); });
}

void AttendanceUI::UpdateUI()
{
    const auto& record = *BMUserInfo::State().Attendance;
    attendanceText->SetText(record.iRewardCount);
    // The list is set anew on each update, so that the cells read the new counts and a changed
    // reward set brings its own gifts.
    scrollView->SetItemList(BMResource::GetAttendanceInfo(record.iRewardSetID));
}

void AttendanceUI::Claim()
{
    // Nothing is sent unless a gift is waiting, so presses on other days cost no request.
    if (BMEvent::GetIsAttendanceAlram())
        request.Send([&] { GameServer::AttendanceRewardReq(); });
}
