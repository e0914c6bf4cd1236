#pragma once

#include "widgets/rewards/reward_popup.h"

struct BRResourceInfo;

// The base of the popups that show a list of rewards, whose cells pop in one after the other.
class RewardListPopup : public RewardPopup {
public:
    Link<SceneObject> materialLayout;
    FIELDS_OF(RewardPopup, materialLayout)

protected:
    void Start() override;

    std::vector<Ref<BRResourceInfo>> rewards; // taken from the popup's record
};
