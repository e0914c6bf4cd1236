#pragma once

struct BREventInfo;
struct EventList;

// Where an event's button leads.
struct EventTarget {
    static constexpr std::int32_t Scene = 0; // a greater kind is a popup, a lesser one nothing

    std::string link; // of a page outside the game; it comes first
    std::int32_t kind = Scene;
    std::int32_t value = 0; // the EventAction that SceneMoveButtonInfo::SetMoveBtn takes, or an EPopupboxType

    static EventTarget Of(const BREventInfo& notice);
    static EventTarget Of(const EventList& event);

    bool HasLink() const { return !link.empty(); }

    // Opens the page or the popup. A scene is left to the button's own UIButtonMoveScene.
    void Open() const;
};
