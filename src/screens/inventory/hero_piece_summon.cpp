#include "framework/popup_args/rewards.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"
#include "widgets/heroes/unit_profile_long.h"

// The inventory turns no pieces into heroes, so a template's panel for that stays out of sight.
class InventorySideHeroPieceSummonUI : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override { Object()->Show(false); }
};
COMPONENT(InventorySideHeroPieceSummonUI)

// The heroes that pieces have become.
class PopupboxHeroPieceSummonResult : public PopupBoxBase {
public:
    Link<UnitLongProfileScrollView> scrollView;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBHeroPieceSummonResult>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        scrollView->SetItemList(arg->list);
    }

private:
    Ref<PBHeroPieceSummonResult> arg;
};
COMPONENT(PopupboxHeroPieceSummonResult)
