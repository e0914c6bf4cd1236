/*
 * Shows the contents of a select box, lets the player mark exactly as many rewards as the box
 * allows, and then sends the request for them. The marks on the cells are the only record of the
 * picks: Pick changes them, ShowCount counts them, and Open reads them for the request. The popup
 * closes after the server's acknowledgement, or when new records arrive.
 */
#include "data/rules/items/select_boxes.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/inventory.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/items.h"
#include "net/protocol/game/items.h"
#include "widgets/cells/resource_reward_scroll_view.h"

// Opens a box from which the player picks a fixed number of rewards.
class PopupboxSelectBox : public PopupBoxBase {
public:
    Link<ResourceReward> itemImage; // the box
    Link<Label> nameText;
    Link<BCTMPro> selectCountText;
    Link<ResourceRewardScrollView> scrollView; // each cell has a label "Name"
    Link<Button> close1Btn, selectBtn;
    FIELDS_OF(PopupBoxBase, itemImage, nameText, selectCountText, scrollView, close1Btn, selectBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { box = Expect<PBSelectBox>(boxArg)->selectBoxInfo; }

protected:
    void Start() override
    {
        // Must be known before ShowCount, which compares the picks with it.
        required = BMUnit::GetSelectBoxSelectCount(box->Type2);
        itemImage->Init(box);
        nameText->SetText(BMResource::GetResourceName(box));
        scrollView->SetItemList(BMUnit::GetSelectBoxItems(box->Type2));
        // The list fills its cells with the rewards, but the name label is extra to this popup, so
        // it is filled here once the cells exist.
        for (const auto& cell : scrollView->item)
            cell->Object()->Find("Name")->Get<Label>()->SetText(BMResource::GetResourceName(cell->brResourceInfo));
        ShowCount();

        scrollView->OnItemSelect().Subscribe(this, [this](Link<ResourceReward> cell) { Pick(cell); });
        selectBtn->OnPress().Subscribe(this, [this] { Open(); });
        CloseOnPress(close1Btn);
        // A request whose reply was lost with the connection may have opened the box.
        OnNewRecords().Subscribe(this, [this] { CloseSelf(); });
    }

private:
    // A touch on a marked cell takes the mark away. If one reward is allowed, a touch on another
    // cell moves the mark there, with no need to clear the first. With three allowed, marks are
    // added up to the third, and a fourth touch brings an error and changes nothing.
    void Pick(Link<ResourceReward> cell)
    {
        if (cell->IsSelected())
            cell->DeselectItem();
        else if (required == 1)
            scrollView->SetSelectItem(cell);
        else if (scrollView->GetSelectItemCount() < required)
            cell->SelectItem();
        else
            BMPopupBox::ShowClientError(BMError::Error_SelectBoxDontOverLimitCount);
        ShowCount();
    }

    void ShowCount()
    {
        const std::int32_t picked = scrollView->GetSelectItemCount();
        selectCountText->SetText(picked, required);
        // The test for more than 0 matters when the required count is 0: picking nothing would
        // then match it and open the button with an empty choice.
        selectBtn->SetUsable(picked == required && picked > 0);
    }

    void Open()
    {
        PaymentOf(*this).Send(
            this, [&] { GameServer::GetSelectBoxRewardReq(box, scrollView->GetSelectItems()); },
            GameServer::OnGetSelectBoxRewardAck(), [this] { CloseSelf(); });
    }

    Ref<BRResourceInfo> box;
    // Stays 0 until Start has read the rules.
    std::int32_t required = 0;
};
COMPONENT(PopupboxSelectBox)
