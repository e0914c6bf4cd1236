#include "widgets/social/world_raid_window_chat_ui.h"

#include "account/chat_block_list.h"
#include "account/save_auth_list.h"
#include "base/records/social/br_chat_info.h"
#include "content/texts/word_filter.h"
#include "data/player/player_state.h"
#include "data/player/social/chat.h"
#include "engine/core/text.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/slider.h"
#include "net/match_server/raid_rooms.h"
#include "widgets/social/raid_room_chat.h"
#include "widgets/social/world_raid_window_chat_ui_scroll_view.h"

COMPONENT(WorldRaidWindowChatUI)

WorldRaidWindowChatUI::WorldRaidWindowChatUI()
    : FloatingPiece(&SaveAuthList::worldRaidWindowChatUIPositionX, &SaveAuthList::worldRaidWindowChatUIPositionY)
{
}

void WorldRaidWindowChatUI::Start()
{
    DragBy(Object());
    closeButton->OnPress().Subscribe(this, [this] { chatUI->SetType(WorldRaidChatUI::Type::MiniChatUI); });
    alphaSlider->SetValue(BMUserInfo::ChatAlphaValue());
    alphaSlider->OnValue().Subscribe(this, [this](float alpha) {
        canvasGroup->SetAlpha(alpha);
        BMUserInfo::SetChatAlphaValue(alpha);
    });
    chatSendBtn->OnPress().Subscribe(this, [this] { Send(); });
    inputField->OnSubmit().Subscribe(this, [this] {
        chatSendBtn->Press();
        inputField->Focus(); // for the next line
    });

    const auto isWelcome = [](const Ref<BRChatInfo>& line) { return !BMAuth::IsBlockedChatUser(line->AccountID); };
    MatchServer::OnWorldRaidChatNot()
        .Where(isWelcome)
        .AsSignal()
        .Merge(MatchServer::OnWorldRaidChatAck().AsSignal())
        .Where([this] { return IsShown(); })
        .Subscribe(this, [this] { Refresh(); });
}

void WorldRaidWindowChatUI::Shown()
{
    Refresh();
}

void WorldRaidWindowChatUI::Refresh()
{
    chatScrollView->SetItems(BMUserInfo::GetWorldRaidChatList());
    chatScrollView->GetScrollRect()->SetVerticalPosition(0);
}

void WorldRaidWindowChatUI::Send()
{
    const std::string typed = inputField->Text();
    if (Trim(typed).empty())
        return;
    SayInRaidRoom(ECHAT_TYPE::ROOM, BMString::Filter(typed));
    inputField->Clear();
    Refresh();
}
