#include "data/player/battles/heart_heater.h"
#include "framework/popup_args/rewards.h"
#include "screens/heart_heater/run_steps.h"
#include "widgets/rewards/reward_list_popup.h"

// The rewards of a chapter. It leads on to the next chapter, or to the end of the run.
class PopupboxGetRewardHeartHeater : public RewardListPopup {
public:
    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { rewards = Expect<PBGetRewardHeartHeater>(boxArg)->resourceList; }

    void ClosePopup() override
    {
        if (BMUserInfo::IsClearHeartHeaterCurrentChapter() && BMUserInfo::IsReceivedHeartHeaterChapterReward())
            HeartHeater::ShowWhatFollowsChapter();
    }
};
COMPONENT(PopupboxGetRewardHeartHeater)
