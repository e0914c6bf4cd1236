/*
 * Offers the next merchant level at its cost and reports the player's consent to the opener, which
 * sends the request. Start fixes the level on offer, and both the drawn cost and the check at the
 * press use that one. Replies about the merchant are compared with it, and the popup closes as
 * soon as the next level is another.
 */
#include "base/records/account/br_resource_info.h"
#include "content/rows/shop_rows.h"
#include "data/player/offers/merchants.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/merchant.h"
#include "net/game_server/purchases.h"
#include "widgets/cells/resource_reward.h"

// Raises the level of the travelling merchant. The offer ends when he has reached that level otherwise.
class PopupBoxPackmanLevelUp : public PopupBoxBase {
public:
    Link<BCTMPro> levelText;
    Link<ResourceReward> costItem, costGold;
    Link<Button> levelUp;
    FIELDS_OF(PopupBoxBase, levelText, costItem, costGold, levelUp)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBPackmanLevelUp>(boxArg); }

protected:
    void Start() override
    {
        // Null when there is no level above the present one. ShowCost and LevelUp use next
        // unchecked, so they are wired only after this test.
        next = NextLevel();
        if (!next)
            return;
        levelText->SetText(next->packmanLevel);
        // A shop purchase may change what the player holds, so its reply draws the costs again.
        KeepDrawn(this, [this] { ShowCost(); }, GameServer::OnBuyShopGoodsAck());
        AimedPresses(*levelUp).Subscribe(this, [this] { LevelUp(); });

        GameServer::OnGetPackmanInfoAck()
            .Merge(GameServer::OnLevelUpPackmanAck())
            .Where([this] { return NextLevel() != next; })
            .Subscribe(this, [this] { CloseSelf(); });
    }

private:
    static Ref<const PackmanLevelInfo> NextLevel() { return BMResource::GetPackmanNextLevelInfo(*BMUserInfo::GetPackman()); }

    void ShowCost()
    {
        const auto cost = next->GetCost();
        // The order in the row matters: the item comes first and the gold second, and both entries
        // must exist.
        costItem->Init(cost[0]);
        costGold->Init(cost[1]);
    }

    void LevelUp()
    {
        // Each cost is checked in turn, and the first that HasOrOffer turns down ends the attempt.
        // Nothing is published then and the popup stays open, so the player can try again.
        for (const auto& cost : next->GetCost())
            if (!BMPopupBox::HasOrOffer(*cost, BMError::PackmanLevelUpNotEnoughCost))
                return;
        // Tells the opener before closing. The request belongs to the opener, so it outlives this
        // popup.
        arg->subjectLevelUp.Publish();
        CloseSelf();
    }

    Ref<PBPackmanLevelUp> arg;
    Ref<const PackmanLevelInfo> next;
};
COMPONENT(PopupBoxPackmanLevelUp)
