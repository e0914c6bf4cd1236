/*
 * Two popups of the event box: one shows what a slot gave, the other asks the price of a reset.
 * Both keep the argument from InitPopupbox and read it in Start, so it has to be set by then. The
 * reset popup sends no request itself; it checks the player's funds and tells its opener through
 * the argument's subject.
 */
#include "base/enums/bm_error.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/possessions/resources.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/event_box.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/error_popups.h"
#include "screens/summon_popups/gacha_event_board.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/rewards/reward_list_popup.h"

// What one slot of the event box gave. The two best grades are celebrated.
class PopupboxGetRewardGachaEvent : public RewardListPopup {
public:
    Link<SceneObject> ssEffect, sEffect, ssString, sString;
    FIELDS_OF(RewardListPopup, ssEffect, sEffect, ssString, sString)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGetRewardGachaEvent>(boxArg); }

protected:
    void Start() override
    {
        for (const auto& part : {ssEffect, ssString})
            part->Show(arg->grade == GachaEventGrade::SS);
        for (const auto& part : {sEffect, sString})
            part->Show(arg->grade == GachaEventGrade::S);
        // The rewards are put in place before the base Start runs, which would otherwise begin
        // without them.
        rewards = arg->resourceList;
        RewardListPopup::Start();
    }

private:
    Ref<PBGetRewardGachaEvent> arg;
};
COMPONENT(PopupboxGetRewardGachaEvent)

// The price of a fresh board.
class PopupBoxBuyResetEventGacha : public PopupBoxBase {
public:
    Link<ResourceReward> cost;
    Link<Button> buyBtn;
    FIELDS_OF(PopupBoxBase, cost, buyBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBResetEventGacha>(boxArg); }

protected:
    void Start() override
    {
        cost->Init(arg->cost);
        AimedPresses(*buyBtn).Subscribe(this, [this] {
            // Checked at the press and not at the opening of the popup, so a balance that has
            // changed meanwhile counts. On a shortage the popup stays open.
            if (!BMUserInfo::CompareResourceValue(*arg->cost))
                return BMPopupBox::ShowClientError(BMError::Error_NotEnoughPassGachaInitCost);
            // The 0 is a mere signal: the event box subscribes without taking a value.
            arg->subjectBuy.Publish(0);
            CloseSelf();
        });
    }

private:
    Ref<PBResetEventGacha> arg;
};
COMPONENT(PopupBoxBuyResetEventGacha)
