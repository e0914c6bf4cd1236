#include "engine/ui/controls/button.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/cells/resource_reward_scroll_view.h"

// Lets the player choose one of several resources.
class PopupboxResourceSelect : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<ResourceRewardScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, closeBtn, scrollView)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBResourceSelect>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        scrollView->OnItemSelect().First().Subscribe(this, [this](Link<ResourceReward> cell) {
            arg->onSelect.Publish(cell->brResourceInfo);
            CloseSelf();
        });
        scrollView->SetItemList(arg->list);
    }

private:
    Ref<PBResourceSelect> arg;
};
COMPONENT(PopupboxResourceSelect)
