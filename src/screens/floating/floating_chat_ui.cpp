/*
 * Keeps the chat in one of two forms, the button or the window, by a single reactive state. Each
 * change passes through the subscription in Start, which stores the value with the player's state
 * and shows the matching part, so a chat made later opens in the same form. It also offers the
 * streams of incoming lines that the window listens to, with blocked senders already taken out.
 */
#include "screens/floating/floating_chat_ui.h"

#include "account/chat_block_list.h"
#include "base/records/social/br_chat_info.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/chat.h"
#include "net/match_server/raid_rooms.h"
#include "screens/floating/floating_chat_mini_button.h"
#include "screens/floating/floating_chat_window_ui.h"

COMPONENT(FloatingChatUI)

namespace {

bool IsWelcome(const Ref<BRChatInfo>& line)
{
    return !BMAuth::IsBlockedChatUser(line->AccountID);
}

} // namespace

// It is made anew in the hub, where every raid party has been left.
void FloatingChatUI::Created()
{
    BMUserInfo::State().worldRaidChatList.clear();
}

void FloatingChatUI::Start()
{
    // The stored form is set before the subscription, whose first run then shows it. NONE is
    // neither shown nor stored.
    state.Set(static_cast<EState>(BMUserInfo::State().ChatChannelState));
    state.Where([](EState value) { return value != EState::NONE; }).Subscribe(this, [this](EState value) {
        BMUserInfo::State().ChatChannelState = static_cast<std::int32_t>(value);
        miniBtn->Object()->Show(value == EState::MINI);
        chatUI->Object()->Show(value == EState::CHAT);
        UpdateBackgroundButton();
    });
    backgroundBtn->OnPress().Subscribe(this, [this] { SetModeState(EState::MINI); });
    chatUI->OnChangeSize().Subscribe(this, [this] { UpdateBackgroundButton(); });
}

Vec2 FloatingChatUI::GetSize() const
{
    return Object()->transform.Size();
}

void FloatingChatUI::UpdateBackgroundButton()
{
    // Depends on both the form and the window's size, so a change of either has to call it.
    backgroundBtn->Object()->Show(GetModeState() == EState::CHAT && chatUI->Size() == FloatingChatWindowUI::ESIZE::LARGE);
}

bool FloatingChatUI::IsInRaidRoom()
{
    const SceneType scene = BMScene::CurrentScene();
    return scene == SceneType::EWorldRaidPartyMatchSetting || scene == SceneType::EWorldRaidPartyTeamSetting;
}

Stream<Ref<BRChatInfo>> FloatingChatUI::OnChannelLine()
{
    return GameServer::OnNewChatNot().Where(IsWelcome);
}

Stream<Ref<BRChatInfo>> FloatingChatUI::OnRoomLine()
{
    // The scene is asked for each line, not once at the subscription, so a listener may stay
    // subscribed across scenes.
    return MatchServer::OnWorldRaidChatNot().Where(IsInRaidRoom).Where(IsWelcome);
}
