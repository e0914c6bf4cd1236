#include "screens/events/event_target.h"

#include "base/enums/e_popupbox_type.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/event_rows.h"
#include "data/player/br_local_data.h"
#include "data/rules/events/event_arguments.h"
#include "engine/platform/links.h"
#include "framework/actions/menu_event_popup.h"
#include "framework/popup_args/tutorial.h"
#include "framework/popups/bm_popup_box.h"

namespace {

constexpr std::string_view Unset = "-1";

void OpenPopup(std::int32_t number)
{
    const auto popup = static_cast<EPopupboxType>(number);
    if (!std::ranges::count(EnumValues<EPopupboxType>(), popup))
        return Log::Warning("an event leads to popup {}, which there is none of", number);
    BMPopupBox::ClosePopupBox(popup); // it may lie open below the one that leads to it
    if (popup != "PopupBoxEventCombined"_popup)
        return void(BMPopupBox::ShowPopupBox(Ref<PBTutorialArg>::Make(popup)));

    // It shows the notices, also to a player who has closed them before.
    BRLocalData::Instance().bCombinedPopupAleadyShown = false;
    ShowMenuEventPopup(/*first=*/false);
}

} // namespace

EventTarget EventTarget::Of(const BREventInfo& notice)
{
    return {notice.Arg3 == Unset ? std::string() : notice.Arg3, BMEvent::ArgumentToInt(notice.Arg7),
            BMEvent::ArgumentToInt(notice.Arg8)};
}

EventTarget EventTarget::Of(const EventList& event)
{
    constexpr std::int32_t Popup = 1; // as is every type but that of a scene
    return {{}, event.buttonActionType == Scene ? Scene : Popup, event.buttonActionValue};
}

void EventTarget::Open() const
{
    if (HasLink())
        Links::OpenStorePage(link);
    else if (kind > Scene)
        OpenPopup(value);
}
