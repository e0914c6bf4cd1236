#pragma once

#include "engine/core/geometry.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class Button;
class FloatingChatMiniButton;
class FloatingChatWindowUI;
struct BRChatInfo;

// The chat that floats above the scenes, either as a small button or as a window.
class FloatingChatUI : public Component {
public:
    enum class EState : std::int32_t { NONE = -1, MINI = 0, CHAT = 1 };

    Link<FloatingChatMiniButton> miniBtn;
    Link<FloatingChatWindowUI> chatUI;
    Link<Button> backgroundBtn; // covers the scene behind the large window
    FIELDS_OF(Component, miniBtn, chatUI, backgroundBtn)

    void SetModeState(EState value) { state.Set(value); }
    EState GetModeState() const { return state.Value(); }
    Vec2 GetSize() const;
    void UpdateBackgroundButton();

    // Whether the scene is one of a raid party, which talks in its room.
    static bool IsInRaidRoom();
    // The lines of those who are not blocked, once they are stored: of channel and guild, and while in a room of that.
    static Stream<Ref<BRChatInfo>> OnChannelLine();
    static Stream<Ref<BRChatInfo>> OnRoomLine();

protected:
    void Created() override;
    void Start() override;

private:
    Reactive<EState> state{EState::NONE};
};
