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
#include "net/session/br_net_game_server.h"
#include "screens/guild/guild_panel.h"
#include "widgets/cells/resource_reward.h"

// A kind of buff at the guild's level, with the ways to start it and to raise it.
class GuildBuffScrollViewItem : public Component {
public:
    Link<Image> boxColor, titleIcon;
    Link<Image> ring; // tells whether the buff runs, rests or is still to be had
    Link<BCTMPro> titleDesc, title, levelText;
    Link<Button> buyBtn, enhanceBtn;
    FIELDS_OF(Component, boxColor, titleIcon, ring, titleDesc, title, levelText, buyBtn, enhanceBtn)

    void Init(const GuildBuffScrollData& kind, std::int32_t highestLevel, std::int32_t viewIndex)
    {
        const auto owned = BMUserInfo::GetGuildTopLevelBuff(kind.passiveID);
        maxLevel = highestLevel;
        currentBuffInfo = owned ? BMGuild::GetGuildBuffUIDInfo(kind.passiveID, owned->BuffUID)
                                : BMGuild::GetGuildMinLevelBuffInfo(kind.passiveID);
        nextBuffInfo = owned ? BMGuild::GetGuildBuffLevelInfo(kind.passiveID, currentBuffInfo->BuffLevel + 1) : currentBuffInfo;

        boxColor->SetColor({0, 0, 0, viewIndex % 2 == 0 ? 0.4f : 0.2f});
        BMGuild::SetGuildBuffIcon(kind.ViewType, titleIcon);
        const bool isRunning = bool(BMUserInfo::GetBuyGuildBuff(kind.passiveID));
        ring->SetColor(Color::Named(isRunning ? "moss" : owned ? "cream" : "disabled"));
        title->SetStringID(currentBuffInfo->Title);
        titleDesc->SetStringID(currentBuffInfo->Descript);
        levelText->SetText(currentBuffInfo->BuffLevel);
        enhanceBtn->Object()->Show(bool(nextBuffInfo));
    }

protected:
    void Start() override
    {
        buyBtn->OnPress().Subscribe(this, [this] { Offer<PBBuyGuildbuff>(currentBuffInfo); });
        enhanceBtn->OnPress().Subscribe(this, [this] { Offer<PBGuildBuffEnhance>(nextBuffInfo); });
    }

private:
    template<class Arg> void Offer(const Ref<const GuildBuffInfo>& level) const
    {
        const auto offer = Ref<Arg>::Make();
        offer->maxLevel = maxLevel;
        offer->buffInfo = level;
        BMPopupBox::ShowPopupBox(offer);
    }

    std::int32_t maxLevel = 0;
    Ref<const GuildBuffInfo> currentBuffInfo, nextBuffInfo; // no next one at the last level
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
        row->Init(*kind, maxLevel, index);
    }
};
COMPONENT(GuildBuffscrollView)

// A running buff and the hours that it has left.
class GuildBuffHelper : public Component {
public:
    Link<Image> buffIcon;
    Link<BCTMPro> remainingTime;
    FIELDS_OF(Component, buffIcon, remainingTime)

    std::int32_t CheckBuff() const { return buff->BuffUID; }

    void SetBuff(const Ref<BRGuildBuff>& record)
    {
        buff = record;
        if (const auto level = BMGuild::GetGuildBuffInfo(buff->BuffUID))
            BMGuild::SetGuildBuffIcon(level->ViewType, buffIcon);
        counting = Run(CountDown());
    }

private:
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
        if (isRunning)
            remainingTime->SetText(left.TotalMinutes() / 60, left.Minutes());
        return isRunning;
    }

    static constexpr double SecondsBetweenUpdates = 60;

    Ref<BRGuildBuff> buff;
    RunSlot counting;
};
COMPONENT(GuildBuffHelper)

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
        std::erase_if(buffList, [&](const auto& entry) {
            const bool isOver = !FindBy(running, &BRGuildBuff::BuffUID, entry->CheckBuff());
            if (isOver)
                entry->Object()->Destroy();
            return isOver;
        });
        for (const auto& buff : running)
            EntryOf(buff->BuffUID)->SetBuff(buff);
        if (emptyText)
            emptyText->Show(running.empty());
    }

protected:
    void Created() override { origin->Object()->Show(false); }
    void Start() override
    {
        Watch([] { return BMUserInfo::GetBuyGuildBuffList().size(); }).Subscribe(this, [this] { Refresh(); });
    }
    void Shown() override { Refresh(); }

private:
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
        scrollView->maxLevel = 0;
        for (const auto& kind : kinds)
            for (const auto& level : kind->list)
                scrollView->maxLevel = std::max(scrollView->maxLevel, level->BuffLevel);
        scrollView->SetItemList(kinds);
    }

protected:
    // Other managers buy buffs too.
    void Start() override
    {
        auto& session = BRNetGameServer::Instance();
        session.OnGuildDonationAck().Subscribe(this, [this] { Init(); });
        session.OnChangeGuildInfoAck().Merge(session.OnGuildInfoUpdateNot()).Subscribe(this, [this] {
            Init();
            buffListBox->Refresh();
        });
        GuildPanel::Start();
    }

    void Opened() override { Init(); }
};
COMPONENT(GuildMainBuffUI)
