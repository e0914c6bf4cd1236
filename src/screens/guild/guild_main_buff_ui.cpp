/*
 * Draws the guild's buffs as a list with a row for each kind, next to a box of the running ones
 * with their countdowns, the treasury and the member's own donation. DrawGuild refreshes all of it
 * from the player's state. Each row looks up its present and next level, and the panel then ties
 * the row's two buttons to them. A press opens a popup for that level, and the popup's subjectBuy
 * leads back here, where the request goes out through one guard that all rows share.
 */
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_buff.h"
#include "base/records/guild/br_guild_member.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild_art.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_rows.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/lists/base_scroll_view.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/guild_hall.h"
#include "net/session/request_guard.h"
#include "screens/guild/guild_panel.h"
#include "widgets/cells/resource_reward.h"

// A running buff and the hours that it has left.
class GuildBuffHelper : public Component {
public:
    Link<Image> buffIcon; // optional
    Link<BCTMPro> remainingTime;
    FIELDS_OF(Component, buffIcon, remainingTime)

    std::int32_t CheckBuff() const { return buff->BuffUID; }

    void SetBuff(const Ref<BRGuildBuff>& record)
    {
        // The record has to be in place before the countdown starts, because its first step
        // already reads the end time.
        buff = record;
        if (const auto level = buffIcon ? BMGuild::GetGuildBuffInfo(buff->BuffUID) : nullptr)
            BMGuild::SetGuildBuffIcon(level->ViewType, buffIcon);
        counting = Run(CountDown());
    }

private:
    // Draws at once and then every 60 real seconds. The loop ends for good when the time is up,
    // with the object hidden, and only another SetBuff starts it again.
    Sequence CountDown()
    {
        while (UpdateBuffTime())
            co_await RealSeconds(SecondsBetweenUpdates);
    }

    // False once it has run out.
    bool UpdateBuffTime()
    {
        const TimeSpan left = buff->DurationTime - BMUserInfo::GetTime();
        const bool isRunning = left >= TimeSpan();
        Object()->Show(isRunning);
        // The hours come from the total, so that days aren't lost: 26 hours and 5 minutes are 1565
        // minutes, which gives 26 hours, where the hour within the day would be 2.
        if (isRunning)
            remainingTime->SetText(left.TotalMinutes() / 60, left.Minutes());
        return isRunning;
    }

    static constexpr double SecondsBetweenUpdates = 60;

    Ref<BRGuildBuff> buff;
    RunSlot counting;
};
COMPONENT(GuildBuffHelper)

// A kind of buff at the guild's level, with the ways to start it and to raise it.
class GuildBuffScrollViewItem : public Component {
public:
    Link<Image> boxColor, titleIcon;
    Link<Image> ring; // tells whether the buff runs, rests or is still to be had
    Link<BCTMPro> titleDesc, title, levelText;
    Link<Button> buyBtn, enhanceBtn;
    Link<SceneObject> startText;   // on the button of a buff that rests
    Link<GuildBuffHelper> running; // in its place on that of one that runs: a press makes it last longer
    FIELDS_OF(Component, boxColor, titleIcon, ring, titleDesc, title, levelText, buyBtn, enhanceBtn, startText, running)

    Ref<const GuildBuffInfo> currentBuffInfo, nextBuffInfo; // no next one at the last level

    void Init(const GuildBuffScrollData& kind, std::int32_t viewIndex)
    {
        // Kept on the row because the panel reads both when it ties the buttons to their offers.
        currentBuffInfo = BMGuild::PresentBuffLevel(kind.passiveID);
        nextBuffInfo = BMGuild::NextBuffLevel(kind.passiveID);

        boxColor->SetColor({0, 0, 0, viewIndex % 2 == 0 ? 0.4f : 0.2f});
        BMGuild::SetGuildBuffIcon(kind.ViewType, titleIcon);
        const auto bought = BMUserInfo::GetBuyGuildBuff(kind.passiveID);
        const bool isOwned = bool(BMUserInfo::GetGuildTopLevelBuff(kind.passiveID));
        // A running buff counts first, even though it is owned too: moss for running, cream for
        // owned but resting, disabled for neither.
        ring->SetColor(Color::Named(bought ? "moss" : isOwned ? "cream" : "disabled"));
        startText->Show(!bought);
        running->Object()->Show(bool(bought));
        if (bought)
            running->SetBuff(bought);
        title->SetStringID(currentBuffInfo->Title);
        titleDesc->SetStringID(currentBuffInfo->Descript);
        levelText->SetText(currentBuffInfo->BuffLevel);
        // Without a next level the button must stay hidden, as its press handler reads the kind
        // from that level.
        enhanceBtn->Object()->Show(bool(nextBuffInfo));
    }
};
COMPONENT(GuildBuffScrollViewItem)

class GuildBuffscrollView : public BaseScrollView<GuildBuffScrollViewItem, Ref<const GuildBuffScrollData>> {
public:
    Link<SceneObject> createObj; // the row that is copied
    FIELDS_OF(BaseScrollView, createObj)

    std::int32_t maxLevel = 0; // of all kinds

protected:
    void Created() override { createObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<const GuildBuffScrollData>&) override { return *createObj; }
    void InitItem(Link<GuildBuffScrollViewItem> row, const Ref<const GuildBuffScrollData>& kind, std::int32_t index) override
    {
        row->Init(*kind, index);
    }
};
COMPONENT(GuildBuffscrollView)

// The guild's running buffs.
class BuyGuildBuffListBox : public Component {
public:
    Link<GuildBuffHelper> origin;
    Link<SceneObject> emptyText; // optional
    FIELDS_OF(Component, origin, emptyText)

    // An entry is kept as long as its level runs.
    void Refresh()
    {
        const auto running = BMUserInfo::GetBuyGuildBuffList();
        // Entries are matched by the UID of their level, so a buff that comes back at another
        // level loses its old entry here and gets a new one below. The object is destroyed before
        // its link leaves the list.
        std::erase_if(buffList, [&](const auto& entry) {
            const bool isOver = !FindBy(running, &BRGuildBuff::BuffUID, entry->CheckBuff());
            if (isOver)
                entry->Object()->Destroy();
            return isOver;
        });
        // Entries that were kept are set again as well: the record may carry a later end, and a
        // countdown that has stopped needs a new start.
        for (const auto& buff : running)
            EntryOf(buff->BuffUID)->SetBuff(buff);
        ShowPart(emptyText, running.empty());
    }

protected:
    void Created() override { origin->Object()->Show(false); }
    void Shown() override { Refresh(); }

private:
    // Finds the entry of this level or copies the template for it. A new copy holds no record yet,
    // so SetBuff must follow before the list is searched again, since the search reads each
    // entry's record.
    Link<GuildBuffHelper> EntryOf(std::int32_t buffUID)
    {
        const auto entry = std::ranges::find(buffList, buffUID, [](const auto& shown) { return shown->CheckBuff(); });
        return entry != buffList.end() ? *entry : buffList.emplace_back(origin->Object()->Copy(Object())->Get<GuildBuffHelper>());
    }

    std::vector<Link<GuildBuffHelper>> buffList;
};
COMPONENT(BuyGuildBuffListBox)

// The guild's buffs, which its managers raise and start out of the treasury.
class GuildMainBuffUI : public GuildPanel {
public:
    Link<BCTMPro> guildFundText;
    Link<ResourceReward> guildMyDonation;
    Link<GuildBuffscrollView> scrollView;
    Link<BuyGuildBuffListBox> buffListBox;
    FIELDS_OF(GuildPanel, guildFundText, guildMyDonation, scrollView, buffListBox)

    void Init()
    {
        const auto& player = BMUserInfo::State();
        guildFundText->SetText(player.GuildInfo->Donation);
        guildMyDonation->Init(
            Ref<BRResourceInfo>::Of({ResourceType::DummyGuildDonationCoin, -1, -1, player.GuildMember->Donation}));

        const auto kinds = BMGuild::guildBuffInfo();
        // Counted anew at each draw, over all kinds: if one kind ends at level 5 and another at 8,
        // the popups of both are given 8.
        scrollView->maxLevel = 0;
        for (const auto& kind : kinds)
            for (const auto& level : kind->list)
                scrollView->maxLevel = std::max(scrollView->maxLevel, level->BuffLevel);
        scrollView->SetItemList(kinds);
    }

protected:
    void Start() override
    {
        // Subscribed ahead of the base's Start, so that rows made from then on get their buttons
        // tied.
        scrollView->OnItemInit().Subscribe(this, [this](const Link<GuildBuffScrollViewItem>& row) {
            const auto& [present, next] = std::tie(row->currentBuffInfo, row->nextBuffInfo);
            OfferOnPress<PBBuyGuildbuff>(row->buyBtn, present, &GameServer::BuyGuildBuffReq);
            OfferOnPress<PBGuildBuffEnhance>(row->enhanceBtn, next, &GameServer::GuildBuffLevelupReq);
        });
        GuildPanel::Start();
        Watch([] { return BMUserInfo::GetBuyGuildBuffList().size(); }).Skip(1).Subscribe(this, [this] { DrawGuild(); });
    }

    void DrawGuild() override
    {
        GuildPanel::DrawGuild();
        Init();
        buffListBox->Refresh();
    }

private:
    using Request = std::remove_cvref_t<decltype(&GameServer::BuyGuildBuffReq)>;

    // Until an order is answered, the rows may show a level that the guild has passed, and its price.
    template<class Arg> void OfferOnPress(Link<Button> button, const Ref<const GuildBuffInfo>& level, Request request)
    {
        button->OnPress().Subscribe(this, [this, level, request] {
            if (order.IsBusy())
                return;
            const auto offer = Ref<Arg>::Make();
            offer->maxLevel = scrollView->maxLevel;
            offer->buffInfo = level;
            // Only the kind is sent, not the level shown. It is copied into the handler, which
            // runs later, when the popup's button is pressed.
            offer->subjectBuy.Subscribe(this, [this, kind = level->PassiveID, request] { order.Send([&] { request(kind); }); });
            BMPopupBox::ShowPopupBox(offer);
        });
    }

    // Shared by starting and raising in all rows: while one order is unanswered, no button opens
    // another offer.
    RequestGuard order;
};
COMPONENT(GuildMainBuffUI)
