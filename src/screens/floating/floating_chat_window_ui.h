#pragma once

#include "base/enums/echat_type.h"
#include "net/session/request_guard.h"
#include "widgets/social/floating_piece.h"

class BCTMPro;
class CanvasGroup;
class ChatScrollView;
class EmptyScrollViewUI;
class FloatingChatUI;
class IChatScrollView;
class InputField;
class Label;
class Slider;
class Toggle;
class UIButtonLimitContent2;
class WorldRaidWindowChatUIScrollView;
struct BRChatInfo;
struct BRClientChatInfo;

// The open chat, with a tab each for the channel, the guild and a raid party's room. Small, it can be dragged and has a
// compact list; large, it fills the screen's height and shows who speaks.
class FloatingChatWindowUI : public FloatingPiece {
public:
    enum class ESIZE { SMALL, LARGE };

    Link<FloatingChatUI> chatUI;
    Link<Toggle> channelChatBtn, guildChatBtn;
    Link<Toggle> worldChatBtn; // the room of a world raid; the store's "world" list is that of the channel
    Link<BCTMPro> channelNameText;
    Link<Button> lastChatBtn; // leads to a line that came while the player was reading older ones
    Link<Label> lastChatName, lastChatMessage;
    Link<InputField> inputField;
    Link<Button> chatSendBtn;
    Link<UIButtonLimitContent2> contentLimit; // may be none
    Link<CanvasGroup> largeScrollViewBox, smallScrollViewBox;
    Link<ChatScrollView> largeScrollView;
    Link<WorldRaidWindowChatUIScrollView> smallScrollView;
    Link<EmptyScrollViewUI> smallEmptyImage, largeEmptyImage;
    Link<Slider> alphaSlider;
    Link<CanvasGroup> canvasGroup;
    Link<Button> closeBtn, sizeDownBtn, sizeUpBtn;
    Link<BCTMPro> noticeMessage;
    Link<SceneObject> noticeObj;
    Link<Button> channelChangeBtn, chatPreViewBtnOn, chatPreViewBtnOff; // each may be none
    float offset = 15;                                                  // this far from the end the player has scrolled back
    float chatSendDelay = 2;
    float duration = 0.5f; // of a change of size
    std::string commandPrefix = "/!";
    FIELDS_OF(FloatingPiece, chatUI, channelChatBtn, guildChatBtn, worldChatBtn, channelNameText, lastChatBtn, lastChatName,
              lastChatMessage, inputField, chatSendBtn, contentLimit, largeScrollViewBox, smallScrollViewBox, largeScrollView,
              smallScrollView, smallEmptyImage, largeEmptyImage, alphaSlider, canvasGroup, closeBtn, sizeDownBtn, sizeUpBtn,
              noticeMessage, noticeObj, channelChangeBtn, chatPreViewBtnOn, chatPreViewBtnOff, offset, chatSendDelay, duration,
              commandPrefix)

    FloatingChatWindowUI();

    Stream<ESIZE> OnChangeSize() const { return sizeState; }
    ESIZE Size() const { return sizeState.Value(); }
    // The list of the present size.
    IChatScrollView& scrollView() const;

    // Shows the tab's lines anew; and one line that has just been stored.
    void UpdateChat();
    void UpdateChat(const Ref<BRChatInfo>& info);
    void UpdateNotification();

    // For a scene without a back key of its own; that of BaseScene shrinks the chat already.
    void SetBackPressKey();
    METHODS(SetBackPressKey)

protected:
    void Shown() override;
    void Start() override;
    bool MayBeDragged() const override { return !IsLarge() && !resizing.IsRunning(); }
    void TakePlace() override;

private:
    bool IsLarge() const { return Size() == ESIZE::LARGE; }

    // Tabs and lines.
    void WireTabs();
    void FollowSessions();
    void WireNewerLine();
    void SetTab(ECHAT_TYPE tab);
    void ShowChannel();
    std::vector<Ref<BRClientChatInfo>> LinesOfTab() const;
    float DistanceToEnd() const;
    void ScrollToEnd();
    void ShowEmptyMark();

    // Size and options, in floating_chat_window_frame.cpp.
    void WireFrame();
    void WirePreviewSwitch();
    void ShowSize();
    Rect FrameOf(ESIZE size) const;
    Sequence PlaySizeUpDownAnimation(ESIZE size);

    // What the player types, in floating_chat_window_input.cpp.
    void WireInput();
    void Send();
    bool SendToChannel(const std::string& typed);
    void RunCommand(std::string_view command);
    Sequence PauseSending();

    ECHAT_TYPE tabState = ECHAT_TYPE::ALL;
    Reactive<ESIZE> sizeState{ESIZE::SMALL};
    RunSlot resizing;
    RequestGuard saying;
};
