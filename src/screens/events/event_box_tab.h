#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class CanvasGroup;
class Image;
struct EventList;

// An event's tab: icon, name, and a badge while a gift waits in it. Template: "common:EventBoxTab".
class EventBoxTab : public Component {
public:
    Link<SceneObject> alarm; // may be none
    Link<BCTMPro> nameText;
    Link<Image> iconImage;
    Link<CanvasGroup> canvasGroup; // optional: on the part that slides and fades in
    FIELDS_OF(Component, alarm, nameText, iconImage, canvasGroup)

    void initTab(const EventList& event);
    void SetAlram(bool on);
    // Slides and fades in, so many seconds from now.
    void Appear(double delay);
};

// Shows an event's icon where there is one.
void LoadEventIcon(Owner* owner, Link<Image> image, const EventList& event);
