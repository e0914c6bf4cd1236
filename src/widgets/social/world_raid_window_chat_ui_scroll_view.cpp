#include "widgets/social/world_raid_window_chat_ui_scroll_view.h"

#include "base/records/social/br_chat_info.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/social/chat_lines.h"

COMPONENT(WorldRaidWindowChatUIScrollViewItem)
COMPONENT(WorldRaidWindowChatUIScrollView)

void WorldRaidWindowChatUIScrollViewItem::Init(Ref<BRClientChatInfo> line)
{
    chatInfo = std::move(line);
    const BRChatInfo& said = *chatInfo->chatInfo;
    chatObj->Show(ChatLines::IsSpoken(said));
    alarmObj->Show(ChatLines::TypeOf(said) == ECHAT_TYPE::INGAME_ALARM);
    if (alarmObj->IsOn())
        alarmText->SetText(ChatLines::Message(said));
    if (!chatObj->IsOn())
        return;

    nicknameText->SetText(ChatLines::Speaker(said));
    messageText->SetText(ChatLines::Message(said));
    for (const auto& label : {nicknameText, messageText})
        label->SetColor(ChatLines::IsOwn(said) ? myChatColor : userChatColor);
}
