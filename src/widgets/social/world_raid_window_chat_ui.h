#pragma once

#include "widgets/social/floating_piece.h"
#include "widgets/social/world_raid_chat_ui.h"

class CanvasGroup;
class InputField;
class Slider;
class WorldRaidWindowChatUIScrollView;

// The open chat: the last lines, and what the player types.
class WorldRaidWindowChatUI : public FloatingPiece {
public:
    Link<WorldRaidChatUI> chatUI;
    Link<WorldRaidWindowChatUIScrollView> chatScrollView;
    Link<Slider> alphaSlider;
    Link<CanvasGroup> canvasGroup;
    Link<Button> closeButton, chatSendBtn;
    Link<InputField> inputField;
    FIELDS_OF(FloatingPiece, chatUI, chatScrollView, alphaSlider, canvasGroup, closeButton, chatSendBtn, inputField)

    WorldRaidWindowChatUI();

protected:
    void Start() override;
    void Shown() override;

private:
    void Refresh();
    void Send();
};
