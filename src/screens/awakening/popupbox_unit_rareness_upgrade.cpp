/*
 * Offers the promotion of a hero from its present class to the next, and opens the result popup
 * once the server has confirmed it. Start fixes the step, and costs, payment and result are all
 * taken from that kept row. NextStep asks again from the hero's present class, which is how
 * DrawCosts notices that the kept step is out of date.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/player/possessions/units.h"
#include "data/rules/costs.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/awakening.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/awakening.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/awakening.h"
#include "screens/awakening/resource_reward_shop_button.h"
#include "widgets/heroes/main_stats_ui.h"
#include "widgets/heroes/unit_class_ui.h"
#include "widgets/resources/cost_row.h"

// Offers a hero's next class, with the stats that it brings.
class PopupboxUnitRarenessUpgrade : public PopupBoxBase {
public:
    Link<Image> portrait;
    Link<MainStatsUI> stats;
    Link<UnitClassUI> beforeClassUI, afterClassUI;
    std::vector<Link<ResourceRewardShopButton>> costUI;
    Link<Button> upgradeBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, portrait, stats, beforeClassUI, afterClassUI, costUI, upgradeBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUnitRarenessUpgrade>(boxArg); }

protected:
    void Start() override
    {
        step = NextStep();
        // Covers both an unknown hero and a class with no further step. Leaving here keeps the
        // code below from reading a null hero or step.
        if (!step)
            return CloseSelf();

        const auto hero = BMUserInfo::GetUnitInfo(arg->unitUID);
        // The new class is set on a copy, so that the comparison of stats leaves the player's own
        // hero as it is.
        const auto promoted = hero->CopyInfo();
        promoted->currentRareness = step->resultRareness;
        stats->Show(hero, promoted);
        BMUnit::SetUnitProfileLong(*hero, portrait);
        beforeClassUI->Init(static_cast<EUnitClass>(step->currentRareness));
        afterClassUI->Init(static_cast<EUnitClass>(step->resultRareness));

        CloseOnPress(closeBtn);
        upgradeBtn->OnPress().Subscribe(this, [this] { Attempt(); });
        // The cost entries have buttons to the shop. A purchase made there changes the stock, so
        // the costs are drawn again on the shop's callback.
        KeepDrawn(this, [this] { DrawCosts(); }, GameServer::OnOnBuyShopGoodsErrorCallback());
    }

private:
    // Reads the hero by UID at each call. If the kept step leads from class 3 to 4 and the hero
    // has reached 4, this gives the row from 4 on, or null at the top, and neither is the kept
    // step.
    Ref<const UnitRarenessInfo> NextStep() const
    {
        const auto hero = BMUserInfo::GetUnitInfo(arg->unitUID);
        return hero ? BMUnit::GetUnitRarenessInfo(hero->ID, hero->currentRareness) : nullptr;
    }

    void DrawCosts()
    {
        // A promotion whose reply was lost has counted.
        if (NextStep() != step)
            return CloseSelf();
        const auto costs = step->GetResult();
        // The template has a fixed number of places. With four places and two costs, the last two
        // are hidden and skipped before costs is indexed.
        for (std::size_t i = 0; i < costUI.size(); ++i) {
            costUI[i]->Object()->Show(i < costs.size());
            if (i >= costs.size())
                continue;
            costUI[i]->Init(costs[i]);
            // The template of the cost entry must have a child named Stock with a Label, since
            // both are used without a test.
            ShowStock(*costUI[i]->Object()->Find("Stock")->Get<Label>(), *costs[i]);
        }
    }

    void Attempt()
    {
        // All costs must be covered before anything is sent. If one falls short, the player gets
        // the error and the popup stays open.
        if (!CanPayEach(step->GetResult()))
            return BMPopupBox::ShowClientError(BMError::Error_UnitRarenessUpgradeNotEnoughCost);
        PaymentOf(*this).Send(
            this, [&] { GameServer::UnitRarenessUpgradeReq(arg->unitUID); }, GameServer::OnUnitRarenessUpgradeAck(),
            [this] { ShowResult(); });
    }

    void ShowResult()
    {
        // Both classes come from the kept step rather than from the hero, whose record may already
        // carry the new class when the ack arrives.
        const auto change = Ref<PBUnitRarenessUpgradeResult>::Make();
        change->before = static_cast<EUnitClass>(step->currentRareness);
        change->result = static_cast<EUnitClass>(step->resultRareness);
        // This popup goes first, so the result doesn't open on top of an offer that is used up.
        CloseSelf();
        BMPopupBox::ShowPopupBox(change);
    }

    Ref<PBUnitRarenessUpgrade> arg;
    Ref<const UnitRarenessInfo> step;
};
COMPONENT(PopupboxUnitRarenessUpgrade)
