/*
 * Shows a thing, its price and how much of the price's resource the player holds, then reports his
 * consent through the argument's subject. InitPopupbox only stores the argument, and Start draws
 * from it, so it has to be set before Start.
 */
#include "base/records/account/br_resource_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

namespace {

constexpr std::int32_t PurchaseTitleText = 79;
constexpr std::int32_t PurchaseQuestionText = 2956;

} // namespace

// Asks whether to buy one thing at its price. The opener sends the request.
class PopupBoxBuyItem : public PopupBoxBase {
public:
    Link<BCTMPro> titleText, itemText, descText;
    Link<ResourceReward> reward, cost;
    Link<Button> buyBtn;
    Link<ResourceReward> userResourceCount; // what the player holds of the price's resource
    FIELDS_OF(PopupBoxBase, titleText, itemText, descText, reward, cost, buyBtn, userResourceCount)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBuyItem>(boxArg); }

protected:
    void Start() override
    {
        reward->Init(arg->reward);
        cost->Init(arg->cost);
        // The holding is looked up anew at each draw by the resource of the price, as it may
        // change while the popup is open. Reward and price come from the argument and are drawn
        // once.
        KeepDrawn(this, [this] { userResourceCount->Init(BMUserInfo::GetResourceInfo(*arg->cost)); });
        titleText->SetStringID(PurchaseTitleText);
        itemText->SetText(BMResource::GetResourceName(arg->reward), arg->reward->Value1);
        descText->SetStringID(PurchaseQuestionText);
        // Consent goes out through the subject alone. Without a subscriber on subjectBuy a press
        // would buy nothing.
        AnswerOnPress(buyBtn, [this] { arg->subjectBuy.Publish(0); });
    }

private:
    // Held for the popup's whole life, because the press needs subjectBuy long after InitPopupbox
    // has returned.
    Ref<PBBuyItem> arg;
};
COMPONENT(PopupBoxBuyItem)
