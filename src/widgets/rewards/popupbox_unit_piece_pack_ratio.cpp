/*
 * Lists the chances that its record brings along; nothing is worked out here. InitPopupbox has to
 * store the record before Start hands its list to the scroll view and ties the button to closing.
 */
#include "engine/ui/controls/button.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/cells/gacha_unit_piece_result_scroll_view.h"

// The chances of a pack of hero pieces.
class PopupboxUnitPiecePackRatio : public PopupBoxBase {
public:
    Link<GachaUnitPieceResultScrollView> scrollView;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUnitPiecePackRatio>(boxArg); }

protected:
    void Start() override
    {
        scrollView->SetItemList(arg->list);
        CloseOnPress(closeBtn);
    }

private:
    Ref<PBUnitPiecePackRatio> arg;
};
COMPONENT(PopupboxUnitPiecePackRatio)
