/*
 * Handles the window's frame: its size, place, transparency, notice and closing. The size buttons
 * only set sizeState; its subscribers then refill the list for the new size and animate the frame.
 * FrameOf works out where either size belongs, and both the animation and TakePlace rely on it, so
 * they end at the same spot. Transparency and the preview choice are written to the player's data
 * as soon as they change.
 */
#include "data/player/player_state.h"
#include "data/player/social/chat.h"
#include "data/rules/events/event_lookups.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/input/input.h"
#include "engine/ui/tweens.h"
#include "framework/story/bm_tutorial.h"
#include "framework/text/bctm_pro.h"
#include "screens/floating/chat_scroll_view.h"
#include "screens/floating/floating_chat_ui.h"
#include "screens/floating/floating_chat_window_ui.h"

namespace {

constexpr Vec2 SmallSize{556, 332};
constexpr Vec2 LargeShare{0.6f, 1}; // of the screen
constexpr double QuickFade = 0.7;   // of the duration

} // namespace

void FloatingChatWindowUI::WireFrame()
{
    DragBy(Object());
    WirePreviewSwitch();
    closeBtn->OnPress().Subscribe(this, [this] { chatUI->SetModeState(FloatingChatUI::EState::MINI); });

    alphaSlider->SetValue(BMUserInfo::ChatAlphaValue());
    alphaSlider->OnValue().Subscribe(this, [this](float alpha) {
        canvasGroup->SetAlpha(alpha);
        BMUserInfo::SetChatAlphaValue(alpha);
    });

    sizeDownBtn->OnPress().Subscribe(this, [this] { sizeState.Set(ESIZE::SMALL); });
    sizeUpBtn->OnPress().Subscribe(this, [this] { sizeState.Set(ESIZE::LARGE); });
    sizeState.Subscribe(this, [this] { ShowSize(); });
    // A subscriber gets the present value at once. ShowSize needs it to set up the window, while
    // Skip(1) keeps the animation from playing before the size has changed.
    sizeState.Skip(1).Subscribe(this, [this](ESIZE size) { resizing = RunWith(this, PlaySizeUpDownAnimation(size)); });
}

void FloatingChatWindowUI::WirePreviewSwitch()
{
    // Each button names what it will do, so the one that turns the preview on is shown while it is
    // off. The handlers hold their own copy of this lambda, which outlives the function.
    const auto setPreview = [this](bool on) {
        BMUserInfo::State().ChatPreView = on;
        ShowPart(chatPreViewBtnOn, !on);
        ShowPart(chatPreViewBtnOff, on);
    };
    setPreview(BMUserInfo::State().ChatPreView);
    for (const auto& [button, on] : {std::pair{chatPreViewBtnOn, true}, {chatPreViewBtnOff, false}})
        if (button)
            button->OnPress().Subscribe(this, [setPreview, on] { setPreview(on); });
}

void FloatingChatWindowUI::ShowSize()
{
    sizeDownBtn->Object()->Show(IsLarge());
    sizeUpBtn->Object()->Show(!IsLarge());
    UpdateNotification();
    UpdateChat();
}

// The large list begins below the notice.
void FloatingChatWindowUI::UpdateNotification()
{
    const auto notice = BMEvent::TryGetEventChatNotice();
    if (notice)
        noticeMessage->SetText(*notice);
    noticeObj->Show(notice && IsLarge());
    Transform& list = largeScrollView->Object()->transform;
    // A negative top offset lowers the list's upper edge: a notice 40 high gives -40, and a hidden
    // one gives 0, the full height.
    list.SetOffsets(list.OffsetMin(), {list.OffsetMax().x, noticeObj->IsOn() ? -noticeObj->transform.Height() : 0});
}

Rect FloatingChatWindowUI::FrameOf(ESIZE size) const
{
    // The large frame starts in the corner and takes the share of the chat's area: 1920 by 1080
    // gives 1152 by 1080. The small one reaches 278 and 166 to either side of its saved middle.
    if (size == ESIZE::LARGE)
        return Rect::Between({0, 0}, chatUI->GetSize() * LargeShare);
    const Vec2 middle = SavedPlace(SmallSize);
    return Rect::Between(middle - SmallSize / 2, middle + SmallSize / 2);
}

void FloatingChatWindowUI::TakePlace()
{
    const Rect frame = FrameOf(Size());
    // A tween still running would move the frame away again after it is set here.
    Tween::KillAllOn(Object().Get());
    Object()->transform.SetSize(frame.Size());
    Object()->transform.SetAnchoredPosition(frame.Center());
}

Sequence FloatingChatWindowUI::PlaySizeUpDownAnimation(ESIZE size)
{
    const bool grows = size == ESIZE::LARGE;
    const auto coming = grows ? largeScrollViewBox : smallScrollViewBox;
    const auto going = grows ? smallScrollViewBox : largeScrollViewBox;
    const Rect frame = FrameOf(size);
    coming->Object()->Show(true);
    Tweens::MoveAnchored(Object(), frame.Center(), duration).InRealTime();
    Tweens::Resize(Object(), frame.Size(), duration).InRealTime();
    // With a duration of 0.5, the old list is gone after 0.35 seconds. The large list comes in as
    // quickly, the small one takes the whole 0.5.
    Tweens::Fade(coming, 1, grows ? duration * QuickFade : duration).InRealTime();
    Tweens::Fade(going, 0, duration * QuickFade).InRealTime();
    co_await RealSeconds(duration);

    going->Object()->Show(false);
    // Settles the exact frame, whatever the tweens have reached. ShowSize scrolled while the frame
    // still had its old size, so the list is sent to its end again.
    TakePlace();
    ScrollToEnd();
}

void FloatingChatWindowUI::SetBackPressKey()
{
    // Asked once, at the call: if a tutorial is playing then, the back key stays unwired after it
    // ends.
    if (!BMTutorial::IsPlaying())
        Input::BackPresses().Subscribe(this, [this] { chatUI->SetModeState(FloatingChatUI::EState::MINI); });
}
