/*
 * Fills the event banners from an event's row. The shared Present sets picture, texts, speech
 * bubble and countdown, skipping optional parts that a template lacks; EventBanner3 adds a third
 * description and an animation that arrives later. The countdown comes from DayTimerUI and is
 * silenced when the row hides the end time.
 */
#include "widgets/events/event_banners.h"

#include "content/assets/asset.h"
#include "content/rows/event_rows.h"
#include "data/rules/events/summon_objects.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/skeleton_graphic.h"

COMPONENT(EventBanner1)
COMPONENT(EventBanner2)
COMPONENT(EventBanner3)
COMPONENT(EventSceneMoveButtonBox)

void EventBanner::Present(const EventList& eventList)
{
    // The picture is left as it is when its object has no Image or the row has no banner id.
    if (const auto image = bannerImage->Get<Image>(); image && eventList.bannerID > 0)
        BMAsset::LoadSprite("spritepacker/eventbanner", "eventbanner", fmt::format("eventbanner_{}", eventList.bannerID), image);
    ShowText(textTitle, eventList.eventTitle);
    ShowText(textDesc1, eventList.eventDesc1);
    ShowText(textDesc2, eventList.eventDesc2);
    ShowPart(speechImage, eventList.eventDesc2 > 0);

    hideEndTime = eventList.hideViewEventTime == 1;
    if (hideEndTime)
        TimeOff();
}

void EventBanner::ShowText(Link<BCTMPro> label, std::int32_t stringID)
{
    // Templates differ in which labels they have, so an unlinked one is skipped.
    if (!label)
        return;
    label->Object()->Show(stringID > 0);
    if (stringID > 0)
        label->SetStringID(stringID);
}

void EventBanner::UpdateText()
{
    // Keeps the base class from writing the countdown again after TimeOff has hidden it.
    if (!hideEndTime)
        DayTimerUI::UpdateText();
}

void EventBanner::TimeOff()
{
    stop = true;
    ShowLabels(false, false);
    ShowPart(timeObj, false);
}

void EventBanner3::initEventBanner3(const EventList& eventList)
{
    Present(eventList);
    ShowText(textDesc3, eventList.eventDesc3);
    // An aniID of 0 or less means no animation.
    if (eventList.aniID > 0)
        OpenAni(eventList.aniID, eventList.aniPosY);
}

void EventBanner3::OpenAni(std::int32_t aniID, std::int32_t aniPosY)
{
    // The animation is handed to a callback, and may be null, in which case the banner stays a
    // plain picture.
    BMEvent::GetEventAni(aniID).Subscribe(this, [this, aniPosY](Link<SceneObject> animation) {
        if (!animation)
            return;
        animation->SetParent(bannerImage);
        // Only the height comes from the row; the animation keeps its own horizontal position.
        animation->transform.SetAnchoredPosition({animation->transform.AnchoredPosition().x, float(aniPosY)});
        if (const auto figure = animation->Get<SkeletonGraphic>())
            figure->Play("wait", {.loop = true});
    });
}
