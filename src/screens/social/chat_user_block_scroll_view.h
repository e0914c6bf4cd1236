#pragma once

#include "account/save_auth_list.h"
#include "framework/lists/row_scroll_view.h"

class BCTMPro;
class Button;
class Label;
class ResourceIconHelper;

// Takes a player off the block list, and says so.
void ReleaseChatBlock(std::int32_t accountID);

// A blocked player, as he was when he was blocked.
class ChatUserBlockScrollViewItem : public Component {
public:
    Link<BCTMPro> level, atk;
    Link<Label> nick;
    Link<ResourceIconHelper> profile;
    Link<Button> blockReleaseBtn;
    FIELDS_OF(Component, level, atk, nick, profile, blockReleaseBtn)

    void Init(const ChatUserBlockInfo& entry);
    Stream<std::int32_t> OnReleaseBlock() const { return releases; }

protected:
    void Start() override;

private:
    ChatUserBlockInfo info;
    Subject<std::int32_t> releases;
};

// Its host fills it from BMAuth::GetChatUserBlockList, also after each release. Template: "popupbox:ChatUserBlockList".
class ChatUserBlockScrollView : public RowScrollView<ChatUserBlockScrollViewItem, ChatUserBlockInfo> {
public:
    std::int32_t GetCount() const { return std::int32_t(item.size()); }
    // The account of a player who has just been taken off the list.
    Stream<std::int32_t> OnReleaseChatBlock() const { return releases; }

protected:
    void InitFirstItem(Link<SceneObject> row) override;

private:
    Subject<std::int32_t> releases;
};
