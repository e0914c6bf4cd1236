/*
 * Shows gained rewards, with a title if one is given. InitPopupbox takes both from the record, and
 * must run before Start, which leaves the list to the base class.
 */
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/rewards.h"
#include "widgets/rewards/reward_list_popup.h"

// What the player has gained.
class PopupBoxGetReward : public RewardListPopup {
public:
    Link<Label> titleText;
    FIELDS_OF(RewardListPopup, titleText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        const auto arg = Expect<PBGetReward>(boxArg);
        rewards = arg->resourceList;
        title = arg->strTitle;
    }

protected:
    void Start() override
    {
        // Without a title the template's own text stays.
        if (!title.empty())
            titleText->SetText(title);
        RewardListPopup::Start();
    }

private:
    std::string title;
};
COMPONENT(PopupBoxGetReward)
