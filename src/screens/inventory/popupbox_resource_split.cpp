/*
 * Lets the player choose an amount between 1 and the Value1 of the resource it is given, and
 * publishes the answer through the OnComplete of its argument. It changes no selection itself;
 * that is left to the subscriber.
 */
#include "base/records/account/br_resource_info.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/inventory.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/small/count_chooser.h"

// Asks how many of a resource, from one up.
class PopupboxResourceSplit : public PopupBoxBase {
public:
    Link<ResourceReward> resourceReward;
    Link<Label> resourceNameText;
    Link<CountChooser> chooser;
    Link<Button> selectBtn;
    FIELDS_OF(PopupBoxBase, resourceReward, resourceNameText, chooser, selectBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBResourceSplit>(boxArg); }

protected:
    void Start() override
    {
        resourceReward->Init(arg->resourceInfo);
        resourceNameText->SetText(BMResource::GetResourceName(arg->resourceInfo));
        // The chooser counts in 32 bits, so a larger amount is cut to the limit: 3,000,000,000 is
        // offered as 2,147,483,647.
        chooser->Init(Saturate32(arg->resourceInfo->Value1), /*least=*/1);
        AnswerOnPress(selectBtn, [this] {
            // The answer is a clone, so the argument's Value1 remains the upper limit.
            const auto chosen = arg->resourceInfo.Clone();
            chosen->Value1 = chooser->count.Value();
            arg->OnComplete.Publish(chosen);
        });
    }

private:
    // Set by InitPopupbox, which must run before Start reads it.
    Ref<PBResourceSplit> arg;
};
COMPONENT(PopupboxResourceSplit)
