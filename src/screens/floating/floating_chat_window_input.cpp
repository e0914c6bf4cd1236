/*
 * Takes what the player types and sends it where the open tab leads. Send sorts the text into a
 * command, a line for the raid room or one for a channel, and clears the field once it has been
 * dealt with. A channel line is guarded so that one is under way at a time, and is followed by a
 * pause of the send button.
 */
#include "account/firebase_message.h"
#include "base/records/social/br_chat_info.h"
#include "content/texts/word_filter.h"
#include "data/player/player_state.h"
#include "data/player/social/chat.h"
#include "engine/core/text.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/chat.h"
#include "screens/floating/floating_chat_window_ui.h"
#include "widgets/buttons/ui_button_limit_content2.h"
#include "widgets/social/chat_lines.h"
#include "widgets/social/raid_room_chat.h"

void FloatingChatWindowUI::WireInput()
{
    chatSendBtn->OnPress().Subscribe(this, [this] { Send(); });
    inputField->OnSubmit().Subscribe(this, [this] {
        // Enter goes by way of the button, so both share one path to Send.
        chatSendBtn->Press();
        inputField->Focus(); // for the next line
    });
    GameServer::OnDungeonEnd().Subscribe(this, [this] {
        if (contentLimit && contentLimit->IsLocked())
            contentLimit->Init();
    });
}

void FloatingChatWindowUI::Send()
{
    const std::string typed = inputField->Text();
    // Trimming serves this test alone; the text goes on with its outer spaces.
    if (Trim(typed).empty())
        return;
    // Every text starts with an empty prefix, so without the first test an empty one would turn
    // all lines into commands.
    if (!commandPrefix.empty() && typed.starts_with(commandPrefix))
        RunCommand(std::string_view(typed).substr(commandPrefix.size()));
    else if (tabState == ECHAT_TYPE::ROOM)
        SayInRaidRoom(ECHAT_TYPE::ROOM, BMString::Filter(typed));
    else if (!SendToChannel(typed))
        return;
    // A command clears the field even if RunCommand doesn't know it; a line that could not be sent
    // has returned above and stays.
    inputField->Clear();
}

// The line shows when the server sends it back, and returns to the field when it is refused. False while the tab has no channel,
// or another line is under way.
bool FloatingChatWindowUI::SendToChannel(const std::string& typed)
{
    const auto line = ChatLines::Compose(tabState, BMString::Filter(typed));
    line->ChannelID = tabState == ECHAT_TYPE::GUILD ? BMUserInfo::GetGuildChatChannel() : BMUserInfo::State().ChatChannel;
    if (line->ChannelID == -1)
        return false;
    // The refusal comes after Send has returned, hence the copy of the text. It is put back as
    // typed, before the filter, and only into an empty field, so that it doesn't overwrite the
    // next line.
    const auto takeBack = [this, typed] {
        if (inputField->Text().empty())
            inputField->SetText(typed);
    };
    if (!saying.Send(this, [&] { GameServer::NewChatReq(line); }, nullptr, takeBack))
        return false;
    if (chatSendDelay > 0)
        RunWith(this, PauseSending());
    return true;
}

// "print pushid" shows the player, and only him, what the push service knows his device by.
void FloatingChatWindowUI::RunCommand(std::string_view command)
{
    const auto words = Split(command, ' ');
    if (words.size() < 2 || words[0] != "print" || words[1] != "pushid" || BMFirebaseMessage::OnesignalUserID().empty())
        return;
    const auto line = ChatLines::Compose(ECHAT_TYPE::ALL, BMFirebaseMessage::OnesignalUserID());
    line->ChannelID = BMUserInfo::State().ChatChannel;
    // Stored first, because UpdateChat takes only the line that is last in the open tab's list.
    BMUserInfo::AddChat(line);
    UpdateChat(line);
}

Sequence FloatingChatWindowUI::PauseSending()
{
    chatSendBtn->SetUsable(false);
    // The delay is counted from the next frame and in real time, so a halted game clock doesn't
    // prolong it.
    co_await NextFrame();
    co_await RealSeconds(chatSendDelay);
    chatSendBtn->SetUsable(true);
}
