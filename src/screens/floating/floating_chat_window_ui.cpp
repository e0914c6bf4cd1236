/*
 * Shows the chat lines of the open tab in the list of the present size. Lines come from the
 * player's stored data: a change of tab, size, channel, guild or block list refills the list,
 * while a single new line is appended. A player who has scrolled back in the large list is not
 * moved; a button with the newest line appears instead and leads to the end. Since lines are
 * passed over while the window is hidden, Shown refills the list each time.
 */
#include "screens/floating/floating_chat_window_ui.h"

#include "account/auth.h"
#include "account/save_auth_list.h"
#include "base/records/guild/br_guild.h"
#include "base/records/social/br_chat_info.h"
#include "data/player/player_state.h"
#include "data/player/social/chat.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/chat.h"
#include "net/match_server/raid_rooms.h"
#include "screens/floating/chat_scroll_view.h"
#include "screens/floating/floating_chat_ui.h"
#include "widgets/buttons/ui_button_limit_content2.h"
#include "widgets/social/chat_lines.h"
#include "widgets/social/world_raid_window_chat_ui_scroll_view.h"

COMPONENT(FloatingChatWindowUI)

namespace {

using enum ECHAT_TYPE;

constexpr double ScrollSeconds = 0.5;

} // namespace

FloatingChatWindowUI::FloatingChatWindowUI()
    : FloatingPiece(&SaveAuthList::worldRaidWindowChatUIPositionX, &SaveAuthList::worldRaidWindowChatUIPositionY)
{
}

void FloatingChatWindowUI::Shown()
{
    const bool isInRoom = FloatingChatUI::IsInRaidRoom();
    worldChatBtn->Object()->Show(isInRoom);
    ShowChannel();
    // A tab remembered from before may have closed: the room's outside a raid party, the guild's
    // once the guild's UID is -1. Either falls back to ALL, so a chat left on ROOM opens on ALL in
    // the hub.
    const bool isClosed = tabState == ROOM || (tabState == GUILD && BMUserInfo::State().GuildInfo->UID == -1);
    SetTab(isInRoom ? ROOM : isClosed ? ALL : tabState);
    UpdateNotification();
}

void FloatingChatWindowUI::Start()
{
    WireTabs();
    WireInput();
    WireNewerLine();
    FollowSessions();
    WireFrame();
}

void FloatingChatWindowUI::WireTabs()
{
    // Pressing the tab that is already open does nothing, so the player keeps his place in the
    // list.
    for (const auto& [toggle, tab] : {std::pair{channelChatBtn, ALL}, {guildChatBtn, GUILD}, {worldChatBtn, ROOM}})
        toggle->OnPress().Where([this, tab] { return tab != tabState; }).Subscribe(this, [this, tab] { SetTab(tab); });
    // He may be let into a guild, or shown out, while the chat is open.
    Watch([] { return BMUserInfo::State().GuildInfo->UID != -1; }).Subscribe(this, [this](bool hasGuild) {
        // The watch also reports its first value, which sets the button when the window starts.
        guildChatBtn->SetUsable(hasGuild);
        if (!hasGuild && tabState == GUILD)
            UpdateChat(); // what he typed for his guild doesn't go to everybody
    });
    if (channelChangeBtn)
        channelChangeBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxChatChannelSetting"_popup); });
}

void FloatingChatWindowUI::FollowSessions()
{
    // Whoever has just been blocked goes from what is on show, too.
    Watch([] { return BMAuth::State().chatUserBlockList.size(); }).Skip(1).Subscribe(this, [this] { UpdateChat(); });
    FloatingChatUI::OnChannelLine()
        .Merge(FloatingChatUI::OnRoomLine())
        .Where([this] { return IsShown(); })
        .Subscribe(this, [this](const Ref<BRChatInfo>& line) { UpdateChat(line); });
    // The player's own line was stored when he sent it.
    MatchServer::OnWorldRaidChatAck().Where(FloatingChatUI::IsInRaidRoom).Subscribe(this, [this] { UpdateChat(); });
    GameServer::OnNewChangeChatChannelAck().Subscribe(this, [this] {
        // The channel's name, the use of its tab and its lines all hang on the stored channel, so
        // both are renewed.
        ShowChannel();
        UpdateChat();
    });
}

void FloatingChatWindowUI::WireNewerLine()
{
    const auto area = largeScrollView->GetScrollRect();
    lastChatBtn->OnPress().Subscribe(this, [this, area] {
        // The distance is taken at the press, since lines may have been added after the button
        // appeared.
        Tweens::Scroll(area, area->ContentPosition() + Vec2{0, DistanceToEnd()}, ScrollSeconds).InRealTime();
    });
    area->OnScroll().Subscribe(this, [this] {
        // Whoever scrolls down by himself has seen the new line once he is within the offset, so
        // the button goes without being pressed.
        if (lastChatBtn->IsShown() && DistanceToEnd() <= offset)
            lastChatBtn->Object()->Show(false);
    });
}

void FloatingChatWindowUI::SetTab(ECHAT_TYPE tab)
{
    // Set before UpdateChat, which picks its lines by it.
    tabState = tab;
    (tab == ROOM ? worldChatBtn : tab == GUILD ? guildChatBtn : channelChatBtn)->SetOn(true);
    UpdateChat();
}

void FloatingChatWindowUI::ShowChannel()
{
    const std::int32_t channel = BMUserInfo::State().ChatChannel;
    // A channel of -1 means there is none, and its tab can't be used then.
    channelNameText->SetText(channel);
    channelChatBtn->SetUsable(channel != -1);
}

IChatScrollView& FloatingChatWindowUI::scrollView() const
{
    if (IsLarge())
        return *largeScrollView;
    return *smallScrollView;
}

std::vector<Ref<BRClientChatInfo>> FloatingChatWindowUI::LinesOfTab() const
{
    switch (tabState) {
    case GUILD: return BMUserInfo::GetGuildChatList();
    case ROOM: return BMUserInfo::GetWorldRaidChatList();
    default: return BMUserInfo::GetWorldChatList();
    }
}

void FloatingChatWindowUI::UpdateChat()
{
    scrollView().SetItems(LinesOfTab());
    ScrollToEnd();
    ShowEmptyMark();
    // The effect belongs to a refilled list; the overload for one line returns early when there
    // are none.
    if (scrollView().GetCount() == 0)
        (IsLarge() ? largeEmptyImage : smallEmptyImage)->PlayEffect();
}

void FloatingChatWindowUI::UpdateChat(const Ref<BRChatInfo>& info)
{
    const auto lines = LinesOfTab();
    // The line must belong to the open tab and be the very object stored last. A guild line that
    // comes while the channel is open leaves the view as it is.
    if (ChatLines::TypeOf(*info) != tabState || lines.empty() || lines.back()->chatInfo != info)
        return;

    const bool isReadingBack = IsLarge() && !resizing.IsRunning() && DistanceToEnd() >= offset;
    scrollView().SetItem(lines.back());
    ShowEmptyMark();
    if (!isReadingBack)
        return ScrollToEnd();
    lastChatName->SetText(ChatLines::Name(info->Nickname));
    lastChatMessage->SetText(ChatLines::Message(*info));
    lastChatBtn->Object()->Show(true);
}

float FloatingChatWindowUI::DistanceToEnd() const
{
    const auto area = scrollView().GetScrollRect();
    // What lies below the visible part: content 1000 high in a view of 400, scrolled to 250,
    // leaves 350. Content shorter than the view gives a negative number, which counts as being at
    // the end.
    return area->content->transform.Height() - area->Object()->transform.Height() - area->ContentPosition().y;
}

void FloatingChatWindowUI::ScrollToEnd()
{
    // Position 0 is the bottom. The button goes too, as there is nothing newer to lead to.
    scrollView().GetScrollRect()->SetVerticalPosition(0);
    lastChatBtn->Object()->Show(false);
}

void FloatingChatWindowUI::ShowEmptyMark()
{
    const bool isEmpty = scrollView().GetCount() == 0;
    // Both marks are set each time, so that the one of the other size goes out after a change of
    // size.
    smallEmptyImage->Object()->Show(isEmpty && !IsLarge());
    largeEmptyImage->Object()->Show(isEmpty && IsLarge());
}
