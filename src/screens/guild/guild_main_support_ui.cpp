/*
 * Shows the requests for resources within the guild and lets the player support them. While the
 * tab is open, KeepAsking sends a query at once and then at intervals; ShowRequests adds a place
 * for the player's own request if there is none, sorts the list and hands it to the scroll view,
 * whose rows look up the member behind each request. Supporting and requesting happen in popups.
 * An acknowledged support updates the rows and the counts directly, while an acknowledged request
 * of the player's own makes the tab ask for the whole list again.
 */
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_resource_request_info.h"
#include "content/tables/constants.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/resources.h"
#include "engine/core/share.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_hall.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_hall.h"
#include "net/session/request_guard.h"
#include "screens/guild/guild_panel.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward.h"

namespace {

using Request = Ref<BRGuildResourceRequestInfo>;

// The place for the player's own request while he has none.
constexpr std::int64_t NoRequest = -1;

bool IsOwn(const BRGuildResourceRequestInfo& request)
{
    return request.AccountID == BMUserInfo::State().AccountID;
}

// Such a request has a row, but Init hides it until the member is known. The player's own is left
// out, since Init finds him without the member list.
bool IsOfUnknownMember(const BRGuildResourceRequestInfo& request)
{
    return !IsOwn(request) && !FindBy(BMUserInfo::State().GuildInfo->vecMember, &BRGuildMember::AccountID, request.AccountID);
}

bool HasGivenAll(const BRGuildResourceRequestInfo& request)
{
    return BMUserInfo::GetGuildSupportCount(request) >= BMResource::GetGuildExchangeUserGiveCount();
}

// For this player: it has all it asked for, or all that he may give it today.
bool IsFinished(const BRGuildResourceRequestInfo& request)
{
    // An item without an exchange entry has a limit of 0, so a request for it that has received
    // nothing counts as finished. With a limit of 20, a request at 19 is open and at 20 is
    // finished, unless the player has used up his own share of it before that.
    const auto exchange = BMGuild::GetGuildExchangeInfo(request.RequestItem);
    return HasGivenAll(request) || request.RecvCount == (exchange ? exchange->ExchangeMaxCount : 0);
}

} // namespace

// A member's request, with a button to support it; or the place for the player's own.
class GuildItemSupportScrollViewItem : public Component {
public:
    Link<SceneObject> background, noneReward;
    Link<ResourceReward> resourceReward;
    Link<BCTMPro> resourceName;
    Link<SceneObject> supportProgressBack;
    Link<Image> supportProgress;
    Link<SceneObject> emptyText;
    Link<BCTMPro> supportCount;
    Link<ResourceIconHelper> profile;
    Link<BCTMPro> userRank;
    Link<Label> userName;
    Link<Button> supportBtn, requireBtn;
    Link<ResourceReward> requireCost;
    Link<BCTMPro> requireCount;
    FIELDS_OF(Component, background, noneReward, resourceReward, resourceName, supportProgressBack, supportProgress, emptyText,
              supportCount, profile, userRank, userName, supportBtn, requireBtn, requireCost, requireCount)

    Request info;

    void Init(const Request& request, std::int32_t index)
    {
        // Set first, because the three Show methods below read info and not the argument.
        info = request;
        background->Show(index % 2 == 0);
        const auto& player = BMUserInfo::State();
        // The player's own row takes his member record from the state, so it appears even when
        // vecMember doesn't list him.
        const auto member =
            IsOwn(*info) ? player.GuildMember : FindBy(player.GuildInfo->vecMember, &BRGuildMember::AccountID, info->AccountID);
        // This also brings a hidden row back when the same request is set again after its member
        // has become known.
        Object()->Show(bool(member));
        if (!member)
            return;
        ShowMember(*member);
        ShowItem();
        ShowSupports();
    }

protected:
    void Start() override
    {
        requireBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupboxRequireGuildSupportItem"_popup); });
        supportBtn->OnPress().Subscribe(this, [this] { Support(); });
        // What was given may now be lacking for another request.
        GameServer::OnSupportGuildResourceAck().Subscribe(this, [this](const Request& request) {
            // Each started row hears of a support. Only the one with the same account and request
            // takes over the new record; the others are redrawn with the one they have.
            if (request->AccountID == info->AccountID && request->RequestUID == info->RequestUID)
                info = request;
            ShowSupports();
        });
    }

private:
    void ShowMember(const BRGuildMember& member)
    {
        profile->SetIconType(ToInt(ResourceType::Profile), member.TitleUnitID, BMUnit::GetSkinIndexBySkinID(member.SkinID));
        userName->SetText(member.NickName);
        userRank->SetText(member.UserRank);
        if (!IsOwn(*info)) {
            userName->SetColor(Color::White());
            userRank->SetColor(Color::White());
        }
    }

    void ShowItem()
    {
        // The record that ShowRequests adds sets no RequestUID, so it is taken for the place only
        // as long as the field's default is -1.
        const bool isPlace = info->RequestUID == NoRequest;
        emptyText->Show(isPlace);
        requireBtn->Object()->Show(isPlace);
        noneReward->Show(isPlace);
        for (const auto& part : {supportCount->Object(), supportProgressBack, resourceReward->Object(), resourceName->Object()})
            part->Show(!isPlace);
        if (isPlace)
            return;
        resourceReward->Init(info->RequestItem);
        resourceName->SetText(BMResource::GetResourceName(info->RequestItem));
    }

    void ShowSupports()
    {
        // Null both for the place and for an item without an exchange entry; either way the
        // support button goes and the counts are left as they are.
        const auto exchange = info->RequestUID == NoRequest ? nullptr : BMGuild::GetGuildExchangeInfo(info->RequestItem);
        supportBtn->Object()->Show(exchange && !IsOwn(*info));
        if (!exchange)
            return;
        supportCount->SetText(info->RecvCount, exchange->ExchangeMaxCount);
        supportProgress->SetFillAmount(ShareOf(info->RecvCount, exchange->ExchangeMaxCount));
        requireCost->Init(exchange->GetCost());
        requireCount->SetText(BMUserInfo::GetGuildSupportCount(*info), BMResource::GetGuildExchangeUserGiveCount());
        supportBtn->SetUsable(!IsFinished(*info));
    }

    void Support()
    {
        if (HasGivenAll(*info))
            return BMPopupBox::ShowClientError(BMError::Error_GuildSupportCountOver);
        const auto arg = Ref<PBSupportGuildItem>::Make();
        arg->requestInfo = info;
        BMPopupBox::ShowPopupBox(arg);
    }
};
COMPONENT(GuildItemSupportScrollViewItem)

class GuildItemSupportScrollView : public RowScrollView<GuildItemSupportScrollViewItem, Request> {
protected:
    // Finds the old row of a request by its ids and not by its record, which a reply may have
    // replaced. A null result means that no row matches. Old rows must have been through Init, as
    // their info is read here.
    Link<GuildItemSupportScrollViewItem> RecycleItem(const Views& rows, const Request& request) override
    {
        const auto row = std::ranges::find_if(rows, [&](const auto& old) {
            return old->info->AccountID == request->AccountID && old->info->GuildUID == request->GuildUID &&
                   old->info->RequestUID == request->RequestUID;
        });
        return row == rows.end() ? nullptr : *row;
    }
};
COMPONENT(GuildItemSupportScrollView)

// The board on which members ask each other for resources. It looks for news on its own while it is shown.
class GuildMainSupportUI : public GuildPanel {
public:
    Link<BCTMPro> guildSupportCount;
    Link<Image> guildSupportProgress;
    Link<BCTMPro> guildCoinLimitText;
    Link<Image> guildCoinLimitProgress;
    Link<GuildItemSupportScrollView> scrollView;
    float repeatTimer = 30; // seconds
    FIELDS_OF(GuildPanel, guildSupportCount, guildSupportProgress, guildCoinLimitText, guildCoinLimitProgress, scrollView,
              repeatTimer)

protected:
    void Start() override
    {
        KeepDrawn(this, [this] { ShowCounts(); }, GameServer::OnSupportGuildResourceAck());
        // Fetches the list anew, so that the player's new request replaces the empty place.
        GameServer::OnRequestGuildResourceAck().Subscribe(this, [this] { AskForRequests(); });
        GuildPanel::Start();
    }

    void Opened() override
    {
        scrollView->ClearItem();
        Run(KeepAsking());
    }

    void PressedAgain() override { AskForRequests(); }

private:
    Sequence KeepAsking()
    {
        while (true) {
            AskForRequests();
            co_await Seconds(repeatTimer);
        }
    }

    // Who has left the guild is told so by its scene, and not by a refusal.
    void AskForRequests()
    {
        if (BMUserInfo::State().GuildMember->GuildUID == -1)
            return;
        // The reply is a pair of lists, of which this tab uses the first.
        const auto show = [this](const auto& lists) { ShowRequests(lists.first); };
        query.Send(
            this, [&] { GameServer::GetGuildResourceRequestListReq(); }, GameServer::OnGetGuildResourceRequestListAck(), show);
    }

    void ShowCounts()
    {
        const std::int32_t given = BMUserInfo::GetGuildSupportCount();
        const std::int32_t most = BMResource::GetGuildExchangeDailyCount();
        guildSupportCount->SetText(given, most);
        guildSupportProgress->SetFillAmount(ShareOf(given, most));

        const std::int64_t coins = BMUserInfo::GetResourceValue(ResourceType::GuildExchangeCoinLimit);
        const std::int32_t mostCoins = BMResource::GetGuildExchangeDailyConinLimit();
        guildCoinLimitText->SetText(coins, mostCoins);
        guildCoinLimitProgress->SetFillAmount(ShareOf(coins, mostCoins));
    }

    // The player's own first, then those that he can support; of each, those that have got the most.
    void ShowRequests(std::vector<Request> requests)
    {
        ShowCounts();
        // After this the list holds at least one request of the player's own: a real one that
        // shows what he asked for, or the place with the button for asking.
        if (!AnyOf(requests, IsOwn))
            requests.push_back(Ref<BRGuildResourceRequestInfo>::Of(
                {.GuildUID = BMUserInfo::State().GuildInfo->UID, .AccountID = BMUserInfo::State().AccountID}));
        // False sorts before true, and the count is negated to put high ones first. The player's
        // own has false in front; open ones with 7 and 2 received give (true, false, -7) and
        // (true, false, -2), in that order; a finished one has true in second place and comes
        // after them.
        SortBy(requests,
               [](const Request& request) { return std::tuple(!IsOwn(*request), IsFinished(*request), -request->RecvCount); });
        scrollView->SetItemList(requests);
        // No notice tells of new members, and a request whose member isn't known is hidden.
        if (AnyOf(requests, IsOfUnknownMember))
            members.Send(this, [] { GameServer::GetGuildInfoReq(); }, [this, requests] { scrollView->SetItemList(requests); });
    }

    RequestGuard query, members;
};
COMPONENT(GuildMainSupportUI)
