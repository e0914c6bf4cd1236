/*
 * Sorts the running notices into one shared popup and a list of single ones, then shows the shared
 * one before the others.
 */
#include "framework/actions/menu_event_popup.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "data/player/br_local_data.h"
#include "data/player/user_rank.h"
#include "data/rules/events/seen_events.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"

namespace {

constexpr std::string_view Unset = "-1";

// Arg4 sends a notice to another screen, and Arg6 is the highest rank that doesn't see it.
bool IsForTheHub(const BREventInfo& notice)
{
    // An Arg6 that is not a number counts as 0. With an Arg6 of 10, a player of rank 10 is left
    // out and one of rank 11 sees the notice.
    return notice.Arg4 == Unset && ParseInt(notice.Arg6).value_or(0) < BMUserInfo::GetUserRank();
}

} // namespace

void ShowMenuEventPopup(bool first)
{
    const auto combined = Ref<PBEventCombined>::Make();
    std::vector<Ref<BREventInfo>> singles;
    // An Arg5 of "-1" gives a notice a popup of its own, and another value puts it into the shared
    // one.
    for (const auto& notice : BMEvent::TryGetEventTimeCheckEvent(EventKind::Notice))
        if (IsForTheHub(*notice))
            (notice->Arg5 == Unset ? singles : combined->listEvents).push_back(notice);

    if (!BRLocalData::Instance().bCombinedPopupAleadyShown && !combined->listEvents.empty())
        BMPopupBox::ShowPopupBox(combined);
    if (!first)
        return;
    for (const auto& notice : singles) {
        const auto single = Ref<PBEvent>::Make();
        single->eventInfo = notice;
        BMPopupBox::ShowPopupBox(single);
    }
}
