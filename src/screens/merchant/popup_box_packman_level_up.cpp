#include "base/records/account/br_resource_info.h"
#include "content/rows/shop_rows.h"
#include "data/player/offers/merchants.h"
#include "data/player/possessions/resources.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/purchase_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/session/br_net_game_server.h"
#include "widgets/cells/resource_reward.h"

// Raises the level of the travelling merchant.
class PopupBoxPackmanLevelUp : public PopupBoxBase {
public:
    Link<BCTMPro> levelText;
    Link<ResourceReward> costItem, costGold;
    Link<Button> levelUp;
    FIELDS_OF(PopupBoxBase, levelText, costItem, costGold, levelUp)

protected:
    void Start() override
    {
        const auto next = BMResource::GetPackmanNextLevelInfo(*BMUserInfo::GetPackman());
        if (!next)
            return;
        levelText->SetText(next->packmanLevel);
        costItem->Init(Ref<BRResourceInfo>::Make(ResourceType::LvUpMet, -1, -1, next->costExpDust));
        costGold->Init(Ref<BRResourceInfo>::Make(ResourceType::Gold, -1, -1, next->costGold));
        levelUp->OnPress().Subscribe(this, [this] { LevelUp(); });
    }

private:
    void LevelUp()
    {
        for (const auto& cost : {costItem->brResourceInfo, costGold->brResourceInfo}) {
            if (BMUserInfo::CompareResourceValue(*cost))
                continue;
            if (!BMPopupBox::ShowDirectBuyGoods(*cost))
                BMPopupBox::ShowClientError(BMError::PackmanLevelUpNotEnoughCost);
            return;
        }
        BRNetGameServer::Instance().proxy.LevelUpPackmanReq();
        CloseSelf();
    }
};
COMPONENT(PopupBoxPackmanLevelUp)
