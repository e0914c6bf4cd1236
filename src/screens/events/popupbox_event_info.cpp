/*
 * Opens a bubble about one event, with its dates, texts and rewards. PopupboxEventInfo looks up
 * the rows by the event's UID, and EventInfo fills the controls from them. Two subjects in the
 * argument report back: subjectArrow tells whether the bubble is up, and subject that the go
 * button was pressed.
 */
#include "content/rows/event_rows.h"
#include "data/rules/events/events.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/events.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/tooltips/tooltip_popup.h"

// What the calendar tells of an event: when it runs, what it is about, and what there is to gain.
class EventInfo : public Component {
public:
    Link<BCTMPro> titleText, titleDate, titleDesc;
    Link<ResourceRewardScrollView> scrollView;
    Link<Button> btngo;
    FIELDS_OF(Component, titleText, titleDate, titleDesc, scrollView, btngo)

    void Init(const PBEventInfo& arg, const EventList& event, const Rows<EventRewardView>& gains)
    {
        const auto& [uid, start, end] = arg.eventInfo;
        titleText->SetStringID(event.eventTabName);
        titleDesc->SetStringID(event.eventComment);
        // Eight numbers in a fixed order, which the text's placeholders depend on: month, day,
        // hour and minute of the start, then the same of the end.
        titleDate->SetText(start.Month(), start.Day(), start.Hour(), start.Minute(), end.Month(), end.Day(), end.Hour(),
                           end.Minute());
        std::vector<Ref<BRResourceInfo>> rewards;
        for (const auto& gain : gains)
            rewards.push_back(gain->GetReward());
        scrollView->SetItemList(std::move(rewards));
        // Without a tab there is nothing for the button to lead to.
        btngo->SetUsable(arg.hasTab);
    }
};
COMPONENT(EventInfo)

// A bubble with that, beside the event's bar. A touch beside it closes it.
class PopupboxEventInfo : public TooltipPopup {
public:
    Ref<Template> content;
    FIELDS_OF(TooltipPopup, content)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBEventInfo>(boxArg); }
    void ClosePopup() override { arg->subjectArrow.Publish(false); }

protected:
    void Start() override
    {
        const std::int32_t uid = arg->eventInfo.eventListUID;
        const auto event = BMResource::GetEventListInfo(uid);
        const auto gains = BMResource::GetEventRewardView(uid);
        // An event without its row or without rewards gets no bubble; this returns before
        // subjectArrow publishes true.
        if (!event || gains.empty())
            return CloseSelf();

        const auto info = MakeTooltip<EventInfo>(content);
        info->Init(*arg, *event, gains);
        info->btngo->OnPress().Subscribe(this, [this] {
            // The press is reported before the popup is told to close.
            arg->subject.Publish();
            CloseSelf();
        });
        CloseOnPress(MakeTouchCatcher());
        arg->subjectArrow.Publish(true);
        Run(PlaceTooltip(arg->position));
    }

private:
    Ref<PBEventInfo> arg;
};
COMPONENT(PopupboxEventInfo)
