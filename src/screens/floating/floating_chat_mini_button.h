#pragma once

#include "widgets/social/floating_piece.h"

class ChatUIOnMiniBtn;
class FloatingChatUI;

// The closed chat: a button that marks new lines, and shows the newest beside it for a while.
class FloatingChatMiniButton : public FloatingPiece {
public:
    Link<FloatingChatUI> chatUI;
    Link<Button> miniBtn;
    Link<SceneObject> newMessageIcon;
    Link<SceneObject> callMeIcon;  // the server has a notice
    Link<ChatUIOnMiniBtn> newChat; // may be none; it fades by its CanvasGroup
    Vec2 homeInBattle;             // from the upper left corner, since a battle's panel takes the lower edge
    FIELDS_OF(FloatingPiece, chatUI, miniBtn, newMessageIcon, callMeIcon, newChat, homeInBattle)

    FloatingChatMiniButton();

protected:
    void Shown() override;
    void Start() override;
    Vec2 HomePlace() const override;

private:
    void HidePreview();
    void PlacePreview();
    Sequence UpdateNewChat();

    RunSlot preview;
};
