/*
 * Sells one kind of cube for the resource named in its cost. AffordableCubes is the single measure
 * of what the player can pay for: it feeds the count on screen, which KeepDrawn keeps up, and the
 * check made before a purchase. OpenCube then sends the request as a payment of this popup, which
 * closes itself when that is through.
 */
#include "data/player/possessions/resources.h"
#include "data/rules/summons/summons.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/items.h"
#include "net/protocol/game/items.h"
#include "widgets/cells/resource_reward_scroll_view.h"

namespace {

constexpr std::int32_t TagArenaCube = 0;

std::int64_t AffordableCubes()
{
    const auto cost = BMResource::GetCubeCost(TagArenaCube);
    // Whole cubes only: 250 medals at a price of 100 make 2. A missing cost or a price of zero
    // gives 0, which also keeps the division from a zero divisor.
    return cost && cost->Value1 > 0 ? BMUserInfo::GetResourceValue(*cost) / cost->Value1 : 0;
}

} // namespace

// Opens one of the cubes that the tag arena's medals buy, and shows what it may hold.
class PopupboxTagArenaCubeReward : public PopupBoxBase {
public:
    Link<Button> receiveBtn, cancelBtn;
    Link<BCTMPro> cubeOpenCount;
    Link<ResourceRewardScrollView> scrollView;
    Link<ResourceReward> price; // optional
    FIELDS_OF(PopupBoxBase, receiveBtn, cancelBtn, cubeOpenCount, scrollView, price)

protected:
    void Start() override
    {
        CloseOnPress(cancelBtn);
        receiveBtn->OnPress().Subscribe(this, [this] { OpenCube(); });
        KeepDrawn(this, [this] { cubeOpenCount->SetText(AffordableCubes()); });
        // A cube without a reward list gives an empty view.
        scrollView->SetItemList(BMResource::GetCubeRewardList(TagArenaCube).value_or(std::vector<Ref<BRResourceInfo>>()));
        if (const auto cost = BMResource::GetCubeCost(TagArenaCube); cost && price)
            price->Init(cost);
    }

private:
    // The session shows what was inside.
    void OpenCube()
    {
        // Counted again at the press, since the balance may have changed since the popup opened.
        if (AffordableCubes() < 1)
            return BMPopupBox::ShowClientError(BMError::Error_NotEnoughMedalPoint);
        PaymentOf(*this).Send(
            this, [] { GameServer::CubeRewardReq(TagArenaCube); }, GameServer::OnCubeRewardAck(), [this] { CloseSelf(); });
    }
};
COMPONENT(PopupboxTagArenaCubeReward)
