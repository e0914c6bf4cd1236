#pragma once

#include "widgets/social/floating_piece.h"
#include "widgets/social/world_raid_chat_ui.h"

class CanvasGroup;
class Label;
class ResourceIconHelper;
struct BRChatInfo;

// The closed chat. What another player says stands beside it for a while, on the side that has room.
class WorldRaidMiniChatUI : public FloatingPiece {
public:
    Link<WorldRaidChatUI> chatUI;
    Link<Button> chatBtn;
    Link<CanvasGroup> chatInfoCanvasGroup; // both bubbles
    Link<SceneObject> rightMessageObj, leftMessageObj;
    Link<Label> nicknameText, messageText, nicknameText2, messageText2;
    Link<Button> messageBtn, messageBtn2;
    Link<ResourceIconHelper> profile, profile2;
    float fadeDelay = 5;
    float fadeInDuration = 0.1f;
    float fadeOutDufation = 0.5f;
    FIELDS_OF(FloatingPiece, chatUI, chatBtn, chatInfoCanvasGroup, rightMessageObj, leftMessageObj, nicknameText, messageText,
              nicknameText2, messageText2, messageBtn, messageBtn2, profile, profile2, fadeDelay, fadeInDuration, fadeOutDufation)

    WorldRaidMiniChatUI();

protected:
    void Start() override;
    void Shown() override;

private:
    void ShowNewest();
    void PlaceBubble();
    Sequence PlayBubble();

    DateTime createTime; // what was said before is not shown
    RunSlot bubble;
};
