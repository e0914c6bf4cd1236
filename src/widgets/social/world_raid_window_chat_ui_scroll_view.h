#pragma once

#include "base/colors.h"
#include "engine/core/color.h"
#include "widgets/social/chat_list.h"

class BCTMPro;
class Label;

// A name and what was said, or the notice of a battle.
class WorldRaidWindowChatUIScrollViewItem : public Component {
public:
    Link<SceneObject> chatObj, alarmObj;
    Link<Label> nicknameText, messageText;
    Link<BCTMPro> alarmText;
    Color userChatColor = Color::White();
    Color myChatColor = BromExtentions::yellow_br;
    FIELDS_OF(Component, chatObj, alarmObj, nicknameText, messageText, alarmText, userChatColor, myChatColor)

    Ref<BRClientChatInfo> chatInfo;

    void Init(Ref<BRClientChatInfo> line);
    std::int64_t UID() const { return chatInfo ? chatInfo->uid : -1; }
};

// The compact list of chat lines. Template: "common:CompactChatList".
class WorldRaidWindowChatUIScrollView : public ChatList<WorldRaidWindowChatUIScrollViewItem> {
public:
    WorldRaidWindowChatUIScrollView() : ChatList(30) {}
    FIELDS_OF(ChatList)
};
