#include "widgets/social/world_raid_mini_chat_ui.h"

#include "account/chat_block_list.h"
#include "account/save_auth_list.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/social/br_chat_info.h"
#include "data/player/records/br_client_chat_info.h"
#include "data/player/server_time.h"
#include "data/player/social/chat.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/screen.h"
#include "engine/ui/tweens.h"
#include "net/match_server/raid_rooms.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/social/chat_lines.h"

COMPONENT(WorldRaidMiniChatUI)

WorldRaidMiniChatUI::WorldRaidMiniChatUI()
    : FloatingPiece(&SaveAuthList::worldRaidMiniChatUIPositionX, &SaveAuthList::worldRaidMiniChatUIPositionY)
{
}

void WorldRaidMiniChatUI::Start()
{
    createTime = BMUserInfo::GetTime();
    for (const auto& button : {chatBtn, messageBtn, messageBtn2}) {
        button->OnPress().Subscribe(this, [this] { chatUI->SetType(WorldRaidChatUI::Type::WindowChatUI); });
        DragBy(button->Object());
    }
    // A boss's warning doesn't bring back what was said before it.
    MatchServer::OnWorldRaidChatNot()
        .Where([this](const Ref<BRChatInfo>& line) {
            return IsShown() && ChatLines::TypeOf(*line) == ECHAT_TYPE::ROOM && !BMAuth::IsBlockedChatUser(line->AccountID);
        })
        .Subscribe(this, [this] { ShowNewest(); });
}

void WorldRaidMiniChatUI::Shown()
{
    bubble.Stop();
    Tween::KillAllOn(chatInfoCanvasGroup.Get());
    chatInfoCanvasGroup->SetAlpha(0);
    chatInfoCanvasGroup->SetBlocksTouches(false);
    TakePlace();
}

void WorldRaidMiniChatUI::ShowNewest()
{
    const auto lines = BMUserInfo::GetWorldRaidChatList();
    const auto newest = std::find_if(lines.rbegin(), lines.rend(), [this](const Ref<BRClientChatInfo>& line) {
        const BRChatInfo& said = *line->chatInfo;
        return line->time > createTime && ChatLines::TypeOf(said) == ECHAT_TYPE::ROOM && !ChatLines::IsOwn(said);
    });
    if (newest == lines.rend())
        return;
    const BRChatInfo& said = *(*newest)->chatInfo;
    for (const auto& label : {nicknameText, nicknameText2})
        label->SetText(ChatLines::Name(said.Nickname));
    for (const auto& label : {messageText, messageText2})
        label->SetText(ChatLines::Message(said));
    for (const auto& face : {profile, profile2})
        face->SetIconType(ToInt(ResourceType::Profile), said.RepresentProfile, BMUnit::GetSkinIndexBySkinID(said.SkinID));
    PlaceBubble();
    bubble = RunWith(this, PlayBubble());
}

void WorldRaidMiniChatUI::PlaceBubble()
{
    const Transform& own = Object()->transform;
    const float end = own.AnchoredPosition().x + own.Width() / 2 + rightMessageObj->transform.Width();
    leftMessageObj->Show(end > Screen::CanvasSize().x);
    rightMessageObj->Show(!leftMessageObj->IsOn());
}

Sequence WorldRaidMiniChatUI::PlayBubble()
{
    Tween::KillAllOn(chatInfoCanvasGroup.Get());
    Tweens::Fade(chatInfoCanvasGroup, 1, fadeInDuration).InRealTime();
    chatInfoCanvasGroup->SetBlocksTouches(true);
    co_await RealSeconds(fadeDelay);
    Tweens::Fade(chatInfoCanvasGroup, 0, fadeOutDufation).InRealTime();
    chatInfoCanvasGroup->SetBlocksTouches(false);
}
