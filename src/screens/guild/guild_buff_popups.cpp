/*
 * Offers one level of a guild buff in a popup and reports the press through the argument's
 * subjectBuy, leaving the request itself to whoever opened it. The base class sets the level's
 * texts once, then redraws funds and rights whenever the guild is drawn again, and closes when the
 * offered level is no longer the one due. The derived classes supply which level is due and which
 * of its two prices counts, and the one for starting a buff also checks that the guild has it.
 */
#include "base/colors.h"
#include "base/record_lists.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_buff.h"
#include "base/records/guild/br_guild_member.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild_art.h"
#include "data/rules/guild/guild_buffs.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/guild/guild_drawn.h"

// A level of a guild buff with its price. The button works for the guild's managers only.
class GuildBuffOffer : public PopupBoxBase {
public:
    Link<Image> buffIcon;
    Link<BCTMPro> title, levelText, desc, costValueText;
    Link<SceneObject> managersDecideText;
    Link<Button> buyBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, buffIcon, title, levelText, desc, costValueText, managersDecideText, buyBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBuyGuildbuff>(boxArg); }

protected:
    void Start() override
    {
        const GuildBuffInfo& level = *arg->buffInfo;
        BMGuild::SetGuildBuffIcon(level.ViewType, buffIcon);
        title->SetStringID(level.Title);
        levelText->SetText(level.BuffLevel);
        desc->SetStringID(level.Descript);
        AnswerOnPress(buyBtn, [this] { arg->subjectBuy.Publish(); });
        CloseOnPress(closeBtn);

        // The server gives whatever level is due. Once another manager has raised the buff, that is one with another price.
        KeepGuildDrawn(this, [this] {
            // With the second level on offer, a guild that has since reached it is due the third,
            // so the UIDs differ and the popup closes. It closes too when no level is due.
            const auto due = LevelDue(arg->buffInfo->PassiveID);
            due && due->BuffUID == arg->buffInfo->BuffUID ? Draw() : CloseSelf();
        });
    }

    virtual void Draw()
    {
        const std::int64_t funds = BMUserInfo::State().GuildInfo->Donation;
        const std::int32_t cost = Cost(*arg->buffInfo);
        costValueText->SetText(funds, cost);
        // The color alone tells of a lack of funds: with 500 in the treasury a cost of 500 stays
        // white and 501 turns red. Whether the button works depends on rank, not on funds.
        costValueText->SetColor(funds < cost ? BromExtentions::red_br : BromExtentions::white);

        const bool decides = BMUserInfo::State().GuildMember->IsManageGuild();
        managersDecideText->Show(!decides);
        buyBtn->SetUsable(decides);
    }

    virtual Ref<const GuildBuffInfo> LevelDue(std::int32_t kind) const = 0;
    virtual std::int32_t Cost(const GuildBuffInfo& level) const = 0;

    Ref<PBBuyGuildbuff> arg;
};

// Starts a buff that the guild has.
class PopupboxBuyGuildbuff : public GuildBuffOffer {
public:
    Link<SceneObject> notOwnedText;
    FIELDS_OF(GuildBuffOffer, notOwnedText)

protected:
    void Draw() override
    {
        // The base draws first, since it shows the managers' text by rank and the lines below may
        // have to hide it again.
        GuildBuffOffer::Draw();
        const bool isOwned = bool(FindBy(BMUserInfo::State().GuildInfo->vecBuff, &BRGuildBuff::BuffUID, arg->buffInfo->BuffUID));
        buyBtn->Object()->Show(isOwned);
        notOwnedText->Show(!isOwned);
        if (!isOwned) // that text names them, too
            managersDecideText->Show(false);
    }

    Ref<const GuildBuffInfo> LevelDue(std::int32_t kind) const override { return BMGuild::PresentBuffLevel(kind); }
    std::int32_t Cost(const GuildBuffInfo& level) const override { return level.BuyTimeCost; }
};
COMPONENT(PopupboxBuyGuildbuff)

// Raises a buff to its next level.
class PopupboxEnhanceGuildbuff : public GuildBuffOffer {
public:
    FIELDS_OF(GuildBuffOffer)

protected:
    Ref<const GuildBuffInfo> LevelDue(std::int32_t kind) const override { return BMGuild::NextBuffLevel(kind); }
    std::int32_t Cost(const GuildBuffInfo& level) const override { return level.Cost; }
};
COMPONENT(PopupboxEnhanceGuildbuff)
