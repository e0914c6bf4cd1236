/*
 * Shows the rewards and the star goal of one chest, both read from arg, so InitPopupbox has to run
 * before Start; it only displays, and no reward is claimed here.
 */
#include "engine/ui/controls/button.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward_scroll_view.h"

// What a floor's chest holds, and how many stars open it.
class PopupboxStarFloorReward : public PopupBoxBase {
public:
    Link<ResourceRewardScrollView> scrollView;
    Link<Button> closeBtn;
    Link<BCTMPro> starCount;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn, starCount)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBPopupboxStarFloorReward>(boxArg); }

protected:
    void Start() override
    {
        starCount->SetText(arg->starIndex);
        scrollView->SetItemList(arg->reward);
        CloseOnPress(closeBtn);
    }

private:
    Ref<PBPopupboxStarFloorReward> arg;
};
COMPONENT(PopupboxStarFloorReward)
