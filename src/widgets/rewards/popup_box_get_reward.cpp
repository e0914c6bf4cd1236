#include "framework/popup_args/rewards.h"
#include "widgets/rewards/reward_list_popup.h"

// What the player has gained.
class PopupBoxGetReward : public RewardListPopup {
public:
    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { rewards = Expect<PBGetReward>(boxArg)->resourceList; }
};
COMPONENT(PopupBoxGetReward)
