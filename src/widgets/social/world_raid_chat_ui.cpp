#include "widgets/social/world_raid_chat_ui.h"

#include "content/texts/bm_string.h"
#include "widgets/social/raid_room_chat.h"
#include "widgets/social/world_raid_mini_chat_ui.h"
#include "widgets/social/world_raid_window_chat_ui.h"

COMPONENT(WorldRaidChatUI)

void WorldRaidChatUI::Start()
{
    uiType.Subscribe(this, [this](Type type) {
        miniChatUI->Object()->Show(type == Type::MiniChatUI);
        windowChatUI->Object()->Show(type == Type::WindowChatUI);
    });
}

bool WorldRaidChatUI::CloseWindow()
{
    const bool wasOpen = uiType.Value() == Type::WindowChatUI;
    SetType(Type::MiniChatUI);
    return wasOpen;
}

void WorldRaidChatUI::BroadcastInGameAlarm(std::int32_t stringID, std::int32_t turn)
{
    const std::string text = turn == -1 ? BMString::GetString(stringID) : BMString::GetString(stringID, turn);
    if (!text.empty())
        SayInRaidRoom(ECHAT_TYPE::INGAME_ALARM, text);
}
