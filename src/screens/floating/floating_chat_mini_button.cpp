/*
 * Runs a small floating button that opens the chat, and a strip that briefly shows the newest
 * line. Start merges the lines of the channel and of the raid room into one stream; a line that
 * arrives while the button is shown lights the icon and, if the player has previews on, runs
 * UpdateNewChat. That fills the strip, places it and fades it in and out. Shown clears the icon
 * and the strip, so nothing old is left when the button returns.
 */
#include "screens/floating/floating_chat_mini_button.h"

#include "account/save_auth_list.h"
#include "base/colors.h"
#include "base/records/social/br_chat_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_client_chat_info.h"
#include "data/player/social/chat.h"
#include "data/rules/events/event_lookups.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/screen.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/bm_scene.h"
#include "screens/floating/floating_chat_ui.h"
#include "widgets/social/chat_lines.h"

namespace {

constexpr double FadeInSeconds = 0.1;
constexpr double PreviewSeconds = 5;
constexpr double FadeOutSeconds = 3;

} // namespace

// The strip with the newest line.
class ChatUIOnMiniBtn : public Component {
public:
    Link<SceneObject> chatObj;
    Link<Label> messageText;
    Color userChatColor = Color::White();
    Color myChatColor = BromExtentions::yellow_br;
    FIELDS_OF(Component, chatObj, messageText, userChatColor, myChatColor)

    void Init(Ref<BRClientChatInfo> line)
    {
        chatInfo = std::move(line);
        const BRChatInfo& said = *chatInfo->chatInfo;
        // An in-game alarm is shown as well as a spoken line. For other lines the strip is hidden,
        // and its text and colour are left alone.
        chatObj->Show(ChatLines::IsSpoken(said) || ChatLines::TypeOf(said) == ECHAT_TYPE::INGAME_ALARM);
        if (!chatObj->IsOn())
            return;
        messageText->SetText(ChatLines::Speaker(said) + ChatLines::Message(said));
        messageText->SetColor(ChatLines::IsOwn(said) ? myChatColor : userChatColor);
    }

    // Gives -1 until the first Init.
    std::int64_t UID() const { return chatInfo ? chatInfo->uid : -1; }

private:
    Ref<BRClientChatInfo> chatInfo;
};
COMPONENT(ChatUIOnMiniBtn)
COMPONENT(FloatingChatMiniButton)

FloatingChatMiniButton::FloatingChatMiniButton()
    : FloatingPiece(&SaveAuthList::worldRaidMiniChatUIPositionX, &SaveAuthList::worldRaidMiniChatUIPositionY)
{
}

void FloatingChatMiniButton::Shown()
{
    newMessageIcon->Show(false);
    callMeIcon->Show(BMEvent::TryGetEventChatNotice().has_value());
    HidePreview();
    TakePlace();
}

Vec2 FloatingChatMiniButton::HomePlace() const
{
    // In battle the offset is added to the canvas height: with a height of 720 and homeInBattle at
    // (40, -60), the place is (40, 660).
    return BMScene::ingameScene() ? Vec2{0, Screen::CanvasSize().y} + homeInBattle : FloatingPiece::HomePlace();
}

void FloatingChatMiniButton::Start()
{
    miniBtn->OnPress().Subscribe(this, [this] { chatUI->SetModeState(FloatingChatUI::EState::CHAT); });
    DragBy(miniBtn->Object());
    // The raid test stands before Merge and so holds back channel lines only; the test for being
    // shown stands after it and applies to both.
    FloatingChatUI::OnChannelLine()
        .Where([] { return !FloatingChatUI::IsInRaidRoom(); })
        .Merge(FloatingChatUI::OnRoomLine())
        .Where([this] { return IsShown(); })
        .Subscribe(this, [this] {
            newMessageIcon->Show(true);
            if (newChat && BMUserInfo::State().ChatPreView)
                preview = Run(UpdateNewChat());
        });
}

void FloatingChatMiniButton::HidePreview()
{
    if (const auto group = newChat ? newChat->Object()->Get<CanvasGroup>() : nullptr) {
        // A fade still running would go on changing the alpha after it has been set to 0.
        Tween::KillAllOn(group.Get());
        group->SetAlpha(0);
    }
}

// To the right of the button, unless the screen ends there.
void FloatingChatMiniButton::PlacePreview()
{
    const Transform& button = Object()->transform;
    Transform& strip = newChat->Object()->transform;
    // Takes x as the button's centre. At x 100, with a button 80 wide and a strip of 400, the sum
    // is 540 and fits a canvas of 1280. At x 1000 it is 1440, so anchor and pivot swap sides and
    // the strip goes to the left.
    const bool fitsRight = button.AnchoredPosition().x + button.Width() / 2 + strip.Width() <= Screen::CanvasSize().x;
    strip.SetAnchor({fitsRight ? 1.0f : 0.0f, 0.5f});
    strip.SetPivot({fitsRight ? 0.0f : 1.0f, 0.5f});
}

Sequence FloatingChatMiniButton::UpdateNewChat()
{
    const auto lines = FloatingChatUI::IsInRaidRoom() ? BMUserInfo::GetWorldRaidChatList() : BMUserInfo::GetWorldChatList();
    if (lines.empty())
        co_return;
    newChat->Init(lines.back());
    PlacePreview();

    // It fades in from where it is, or a lively chat would keep it from ever being readable.
    const auto group = newChat->Object()->Get<CanvasGroup>();
    if (!group)
        co_return;
    Tweens::Fade(group, 1, FadeInSeconds).InRealTime();
    // The fade-in isn't awaited, so its 0.1 s falls within these 5 s; the fade-out begins at 5 s
    // and ends at 8 s. Real time keeps that pace even if game time is slowed or halted.
    co_await RealSeconds(PreviewSeconds);
    Tweens::Fade(group, 0, FadeOutSeconds).InRealTime();
}
