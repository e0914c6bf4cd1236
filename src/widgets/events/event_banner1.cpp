/*
 * Fills an event's banner from its row and can switch off the countdown inherited from DayTimerUI.
 * A row with hideViewEventTime equal to 1 sets hideEndTime, which also holds back later updates of
 * the text.
 */
#include "widgets/events/event_banner1.h"

#include "content/assets/asset.h"
#include "content/rows/event_rows.h"
#include "engine/ui/graphics/image.h"

COMPONENT(EventBanner1)

void EventBanner1::initEventBanner1(const EventList& eventList)
{
    if (eventList.bannerID > 0)
        BMAsset::LoadSprite("spritepacker/eventbanner", "eventbanner", fmt::format("eventbanner_{}", eventList.bannerID),
                            bannerImage->Get<Image>());
    textTitle->SetStringID(eventList.eventTitle);
    textDesc1->SetStringID(eventList.eventDesc1);

    // An id of 0 or less means that the figure says nothing, so the bubble is hidden as well.
    const bool speaks = eventList.eventDesc2 > 0;
    speechImage->Show(speaks);
    if (speaks)
        textDesc2->SetStringID(eventList.eventDesc2);

    hideEndTime = eventList.hideViewEventTime == 1;
    if (hideEndTime)
        TimeOff();
}

void EventBanner1::UpdateText()
{
    if (!hideEndTime)
        DayTimerUI::UpdateText();
}

void EventBanner1::TimeOff()
{
    stop = true;
    ShowLabels(false, false);
    if (timeObj)
        timeObj->Show(false);
}
