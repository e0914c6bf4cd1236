/*
 * Fills an event's tab with its name and icon, and lets it slide and fade in after a delay.
 */
#include "screens/events/event_box_tab.h"

#include "content/rows/event_rows.h"
#include "data/rules/common_sprites.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"

COMPONENT(EventBoxTab)

namespace {

constexpr double FadeSeconds = 0.2;
constexpr double SlideSeconds = 0.1;
constexpr float SlideWay = 24;

} // namespace

void EventBoxTab::initTab(const EventList& event)
{
    LoadEventIcon(this, iconImage, event);
    nameText->SetStringID(event.eventTabName);
}

void EventBoxTab::SetAlram(bool on)
{
    ShowPart(alarm, on);
}

void EventBoxTab::Appear(double delay)
{
    // A tab without the group simply stands in its place from the start.
    if (!canvasGroup)
        return;
    const auto face = canvasGroup->Object();
    // Position and transparency are set at once and only the tweens wait, so the tab stays unseen
    // until its turn. With a delay of 0.3 it arrives at 0.4 seconds and is opaque at 0.5.
    face->transform.SetAnchoredPosition({-SlideWay, 0});
    Tweens::MoveX(face, 0, SlideSeconds).SetEase(Ease::OutQuad).SetDelay(delay);
    canvasGroup->SetAlpha(0);
    Tweens::Fade(canvasGroup, 1, FadeSeconds).SetEase(Ease::InSine).SetDelay(delay);
}

void LoadEventIcon(Owner* owner, Link<Image> image, const EventList& event)
{
    // Hidden until the sprite is there, and for good if the load yields none.
    image->Object()->Show(false);
    LoadCommonSprite(fmt::format("icon_event_{}", event.eventIcon), image).Subscribe(owner, [image](const Ref<Sprite>& icon) {
        image->Object()->Show(bool(icon));
    });
}
