#include "data/player/possessions/resources.h"
#include "framework/popup_args/dialogs.h"
#include "framework/scenes/kept_drawn.h"
#include "screens/dialogs/popupbox_yes_no.h"
#include "widgets/cells/resource_reward.h"

// A question with a price, and with what the player has of that resource.
class PopupboxCostYesNo : public PopupboxYesNo {
public:
    Link<ResourceReward> costUI;
    Link<ResourceReward> userResource; // may be none
    FIELDS_OF(PopupboxYesNo, costUI, userResource)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        PopupboxYesNo::InitPopupbox(boxArg);
        argAddOn = Expect<PBCostYesNo>(boxArg);
    }

protected:
    void Start() override
    {
        PopupboxYesNo::Start();
        KeepDrawn(this, [this] {
            costUI->Init(argAddOn->cost);
            if (userResource)
                userResource->Init(BMUserInfo::GetResourceInfo(*argAddOn->cost));
        });
    }

private:
    Ref<PBCostYesNo> argAddOn;
};
COMPONENT(PopupboxCostYesNo)
