/*
 * Shows the guilds that have invited the player and lets him accept or decline each. The list is
 * asked for at the start and again on new records, and the answer is read from the player state,
 * not from the message. An empty list shows a notice, which plays its effect when the answer
 * arrives and when the tab is opened.
 */
#include "base/records/guild/br_guild_base.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_members.h"
#include "net/protocol/game/guild_members.h"
#include "net/session/request_guard.h"
#include "screens/guild_members/guild_list_scene_init.h"
#include "widgets/guild/guild_list_scroll_view_base_item.h"

// A guild that would like to have the player.
class GuildListInviteScrollViewItem : public GuildListScrollViewBaseItem {
public:
    Link<Button> cancleBtn, successBtn;
    FIELDS_OF(GuildListScrollViewBaseItem, cancleBtn, successBtn)

    Ref<BRGuildBase> guildInfo;

    void Init(const Ref<BRGuildBase>& guild)
    {
        guildInfo = guild;
        ShowGuild(*guild);
    }

protected:
    void Start() override
    {
        // The guild is looked up at the press, not at wiring, so a row that Init has filled again
        // answers for the guild it shows now. Both buttons share one guard.
        cancleBtn->OnPress().Subscribe(this, [this] { request.Send([&] { GameServer::RejectGuildInviteReq(guildInfo->UID); }); });
        // Who isn't let in sees which invitations are left.
        successBtn->OnPress().Subscribe(this, [this] {
            request.Send(
                this, [&] { GameServer::DirectJoinInviteGuildReq(guildInfo->UID); }, nullptr,
                [] { GameServer::GetInviteGuildInfoReq(); });
        });
    }

private:
    AimedGuard request;
};
COMPONENT(GuildListInviteScrollViewItem)

class GuildListInviteScrollView : public RowScrollView<GuildListInviteScrollViewItem, Ref<BRGuildBase>> {};
COMPONENT(GuildListInviteScrollView)

// The invitations that the player has received.
class GuildListInviteGuildUI : public Component {
public:
    Link<GuildListInviteScrollView> scrollView;
    Link<EmptyScrollViewUI> nonItemUI;
    Link<GuildListSceneDataDepedency> sceneInit;
    FIELDS_OF(Component, scrollView, nonItemUI, sceneInit)

protected:
    void Start() override
    {
        // Until the first answer nobody knows whether the list is empty, so the notice starts
        // hidden.
        nonItemUI->Object()->Show(false);
        GameServer::OnGetInviteGuildInfoAck().Subscribe(this, [this] {
            const auto& guilds = BMUserInfo::State().InviteGuild;
            scrollView->SetItemList(guilds);
            nonItemUI->Object()->Show(guilds.empty());
            ShakeIfEmpty();
        });
        // The answer may come while another tab is open, so opening this one plays the effect too.
        sceneInit->OnStateChanged().Subscribe(this, [this](auto state) {
            if (state == GuildListSceneDataDepedency::ESTATE::INVITE)
                ShakeIfEmpty();
        });
        OnNewRecords().Subscribe(this, [] { GameServer::GetInviteGuildInfoReq(); });
        // Asked for last, when the handler of the answer is already in place.
        GameServer::GetInviteGuildInfoReq();
    }

private:
    void ShakeIfEmpty()
    {
        // The notice's own visibility stands for an empty list, so the handler above must show or
        // hide it before it calls this.
        if (nonItemUI->Object()->IsOn())
            nonItemUI->PlayEffect();
    }
};
COMPONENT(GuildListInviteGuildUI)
