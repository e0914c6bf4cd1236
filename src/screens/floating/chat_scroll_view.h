#pragma once

#include "widgets/social/chat_list.h"

class ChatUI;

// A row of the large chat. It makes its content from the template that suits its line.
class ChatTypeUI : public Component {
public:
    Ref<Template> mineChat, yourChat, advertise;
    FIELDS_OF(Component, mineChat, yourChat, advertise)

    Ref<BRClientChatInfo> chatInfo;

    void Init(Ref<BRClientChatInfo> line);

private:
    // None for a line that this list doesn't show.
    Ref<Template> TemplateFor(const BRClientChatInfo& line) const;

    Link<ChatUI> uiObj;
};

class ChatScrollView : public ChatList<ChatTypeUI> {
public:
    ChatScrollView() : ChatList(15) {}
    FIELDS_OF(ChatList)
};
