/*
 * Offers the guild shop's next level with its price and the guild level it needs, and tells the
 * opener when the player accepts. Start looks up the row of the next level once, and later steps
 * rely on it. The popup sends no request itself: LevelUp checks both conditions, publishes through
 * the argument given to InitPopupbox, and closes. That argument must therefore be set before a
 * press can arrive.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "content/rows/shop_rows.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/guild/guild_drawn.h"

// The next level of the guild's shop, paid by the guild.
class PopupBoxGuildShopLevelUp : public PopupBoxBase {
public:
    Link<BCTMPro> shopLevelText;
    Link<ResourceReward> costItem;
    Link<Button> levelUp, closeBtn;
    Link<BCTMPro> requireGuildLevelText;
    FIELDS_OF(PopupBoxBase, shopLevelText, costItem, levelUp, closeBtn, requireGuildLevelText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildShopLevelUp>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // A shop at level 3 asks for the row of level 4. At the top there is no row, and the popup
        // is left with just its close button wired, so nothing below meets a null row.
        next = BMResource::GetGuildShopLevelUpInfo(Guild().ShopLevel + 1);
        if (!next)
            return;
        shopLevelText->SetText(next->guildShop);
        requireGuildLevelText->SetText(next->needGuildLevel);
        // The price is stored before the drawing below, which adds the guild's present donation to
        // it.
        costItem->brResourceInfo = Ref<BRResourceInfo>::Of({ResourceType::GuildCoin, -1, -1, next->costGuildCoin});
        AimedPresses(*levelUp).Subscribe(this, [this] { LevelUp(); });

        // The server gives whatever level is next. Once another manager has raised the shop, that is one with another price.
        KeepGuildDrawn(this, [this] {
            // Opened at level 3, the row is for 4 and 3 + 1 matches. Once the shop stands at 4, 4
            // + 1 no longer does, and the popup closes.
            Guild().ShopLevel + 1 == next->guildShop ? costItem->InitCustomValue(Guild().Donation) : CloseSelf();
        });
    }

private:
    static const BRGuild& Guild() { return *BMUserInfo::State().GuildInfo; }

    void LevelUp()
    {
        // The guild's level is worked out from its contribution. It is tested before the funds, so
        // a guild that lacks both is told about the level.
        if (BMGuild::GetGuildLevel(Guild().Contribution) < next->needGuildLevel)
            return BMPopupBox::ShowClientError(BMError::Error_GuildShopLevelUpFailed_LowGuildLevel);
        if (Guild().Donation < next->costGuildCoin)
            return BMPopupBox::ShowClientError(BMError::Error_GuildShopLevelUpFailed_NotEnoughtGuildCoin);
        arg->subjectLevelUp.Publish();
        CloseSelf();
    }

    Ref<PBGuildShopLevelUp> arg;
    Ref<const GuildShopLevelInfo> next;
};
COMPONENT(PopupBoxGuildShopLevelUp)
