#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "content/rows/shop_rows.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/session/br_net_game_server.h"
#include "widgets/cells/resource_reward.h"

// The next level of the guild's shop, paid by the guild.
class PopupBoxGuildShopLevelUp : public PopupBoxBase {
public:
    Link<BCTMPro> shopLevelText;
    Link<ResourceReward> costItem;
    Link<Button> levelUp, closeBtn;
    Link<BCTMPro> requireGuildLevelText;
    FIELDS_OF(PopupBoxBase, shopLevelText, costItem, levelUp, closeBtn, requireGuildLevelText)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        const auto next = BMResource::GetGuildShopLevelUpInfo(BMUserInfo::State().GuildInfo->ShopLevel + 1);
        if (!next)
            return;
        shopLevelText->SetText(next->guildShop);
        requireGuildLevelText->SetText(next->needGuildLevel);
        costItem->brResourceInfo = Ref<BRResourceInfo>::Of({ResourceType::GuildCoin, -1, -1, next->costGuildCoin});
        costItem->InitCustomValue(BMUserInfo::State().GuildInfo->Donation);
        levelUp->OnPress().Subscribe(this, [this, next] { LevelUp(*next); });
    }

private:
    void LevelUp(const GuildShopLevelInfo& next)
    {
        const auto& guild = *BMUserInfo::State().GuildInfo;
        if (BMGuild::GetGuildLevel(guild.Contribution) < next.needGuildLevel)
            return BMPopupBox::ShowClientError(BMError::Error_GuildShopLevelUpFailed_LowGuildLevel);
        if (guild.Donation < next.costGuildCoin)
            return BMPopupBox::ShowClientError(BMError::Error_GuildShopLevelUpFailed_NotEnoughtGuildCoin);
        BRNetGameServer::Instance().proxy.LevelUpGuildShopReq();
        CloseSelf();
    }
};
COMPONENT(PopupBoxGuildShopLevelUp)
