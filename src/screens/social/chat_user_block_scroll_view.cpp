/*
 * Shows the blocked players and lets each be released by the button on his row. A press removes
 * the block, then the account travels from the row's stream to the list's stream, where the host
 * hears it and can fill the list again.
 */
#include "screens/social/chat_user_block_scroll_view.h"

#include "account/chat_block_list.h"
#include "base/enums/rewards/resource_type.h"
#include "content/texts/bm_string.h"
#include "data/player/user_rank.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popups/message_popups.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/social/chat_lines.h"

COMPONENT(ChatUserBlockScrollViewItem)
COMPONENT(ChatUserBlockScrollView)

namespace {

constexpr std::int32_t ReleasedText = 34835;

} // namespace

void ReleaseChatBlock(std::int32_t accountID)
{
    BMAuth::RemoveChatUserBlockList(accountID, /*save=*/true);
    BMPopupBox::ShowToast(BMString::GetString(ReleasedText));
}

void ChatUserBlockScrollViewItem::Init(const ChatUserBlockInfo& entry)
{
    // A copy is kept because the button's press reads the account from it later, whoever the row
    // shows by then.
    info = entry;
    nick->SetText(ChatLines::Name(info.nickname));
    level->SetText(BMUserInfo::GetUserRank(info.exp));
    atk->SetText(info.totalPower);
    profile->SetIconType(ToInt(ResourceType::Profile), info.representProfile, -1);
}

void ChatUserBlockScrollViewItem::Start()
{
    // The block is removed before the release is published, so a listener that reads the block
    // list again no longer finds the player.
    blockReleaseBtn->OnPress().Subscribe(this, [this] {
        ReleaseChatBlock(info.accountID);
        releases.Publish(info.accountID);
    });
}

void ChatUserBlockScrollView::InitFirstItem(Link<SceneObject> row)
{
    // Hands a row's releases on to the list's own stream, so the host needs to subscribe only
    // once.
    row->Get<ChatUserBlockScrollViewItem>()->OnReleaseBlock().Subscribe(this, [this](std::int32_t id) { releases.Publish(id); });
}
