#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class WorldRaidMiniChatUI;
class WorldRaidWindowChatUI;

// The chat of a raid party in its battle: a button with a bubble for the newest line, or a window. It also tells the others what
// the client that computes the battle announces. Template: "common:WorldRaidChatUI".
class WorldRaidChatUI : public Component {
public:
    ENUM_IN_CLASS(Type, MiniChatUI = 0, WindowChatUI = 1)

    Link<WorldRaidMiniChatUI> miniChatUI;
    Link<WorldRaidWindowChatUI> windowChatUI;
    FIELDS_OF(Component, miniChatUI, windowChatUI)

    void SetType(Type type) { uiType.Set(type); }
    // Tells whether it was open.
    bool CloseWindow();

    // -1 for a text without a number of turns.
    static void BroadcastInGameAlarm(std::int32_t stringID, std::int32_t turn);

protected:
    void Start() override;

private:
    Reactive<Type> uiType{Type::MiniChatUI};
};
