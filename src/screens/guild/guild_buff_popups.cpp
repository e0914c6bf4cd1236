#include "base/colors.h"
#include "base/record_lists.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_buff.h"
#include "base/records/guild/br_guild_member.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild_art.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/session/br_net_game_server.h"

// A level of a guild buff with its price. The button works for the guild's managers only.
class GuildBuffOffer : public PopupBoxBase {
public:
    Link<Image> buffIcon;
    Link<BCTMPro> title, desc, costValueText;
    Link<SceneObject> managersDecideText;
    Link<Button> buyBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, buffIcon, title, desc, costValueText, managersDecideText, buyBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBuyGuildbuff>(boxArg); }

protected:
    void Start() override
    {
        const GuildBuffInfo& level = *arg->buffInfo;
        BMGuild::SetGuildBuffIcon(level.ViewType, buffIcon);
        title->SetStringID(level.Title);
        desc->SetStringID(level.Descript);

        const std::int64_t funds = BMUserInfo::State().GuildInfo->Donation;
        costValueText->SetText(funds, Cost(level));
        costValueText->SetColor(funds < Cost(level) ? BromExtentions::red_br : BromExtentions::white);

        const bool decides = BMUserInfo::State().GuildMember->IsManageGuild();
        managersDecideText->Show(!decides);
        buyBtn->SetUsable(decides);
        CloseOnPress(buyBtn, [this] { Send(arg->buffInfo->PassiveID); });
        CloseOnPress(closeBtn);
    }

    virtual std::int32_t Cost(const GuildBuffInfo& level) const = 0;
    virtual void Send(std::int32_t kind) const = 0;

    Ref<PBBuyGuildbuff> arg;
};

// Starts a buff that the guild has.
class PopupboxBuyGuildbuff : public GuildBuffOffer {
public:
    Link<SceneObject> notOwnedText;
    FIELDS_OF(GuildBuffOffer, notOwnedText)

protected:
    void Start() override
    {
        GuildBuffOffer::Start();
        const bool isOwned = bool(FindBy(BMUserInfo::State().GuildInfo->vecBuff, &BRGuildBuff::BuffUID, arg->buffInfo->BuffUID));
        buyBtn->Object()->Show(isOwned);
        notOwnedText->Show(!isOwned);
    }

    std::int32_t Cost(const GuildBuffInfo& level) const override { return level.BuyTimeCost; }
    void Send(std::int32_t kind) const override { BRNetGameServer::Instance().proxy.BuyGuildBuffReq(kind); }
};
COMPONENT(PopupboxBuyGuildbuff)

// Raises a buff to its next level.
class PopupboxEnhanceGuildbuff : public GuildBuffOffer {
public:
    FIELDS_OF(GuildBuffOffer)

protected:
    std::int32_t Cost(const GuildBuffInfo& level) const override { return level.Cost; }
    void Send(std::int32_t kind) const override { BRNetGameServer::Instance().proxy.GuildBuffLevelupReq(kind); }
};
COMPONENT(PopupboxEnhanceGuildbuff)
