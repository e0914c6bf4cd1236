#pragma once

#include "content/rows/shop_rows.h"
#include "engine/scene/component.h"
#include "framework/text/bctm_pro.h"
#include "net/session/request_guard.h"
#include "widgets/cells/resource_reward.h"

class Button;
struct BRResourceInfo;

// A cell for goods from a table of their own, which are bought by a request of their own. Template: "common:ExchangeGoodsCard".
class ExchangeGoodsCell : public Component {
public:
    Link<BCTMPro> titleText;
    Link<ResourceReward> reward;
    Link<BCTMPro> buyCountText;
    Link<ResourceReward> cost;
    Link<Button> buyBtn;
    Link<SceneObject> soldOut;
    FIELDS_OF(Component, titleText, reward, buyCountText, cost, buyBtn, soldOut)

protected:
    void Start() override;

    // For goods without a row the cell stays as it is.
    template<class Row> void Show(const Ref<const Row>& row, std::int32_t bought)
    {
        if (row)
            Show(row->GetReward(), row->GetCost(), row->buyCount, bought);
    }

    // What is sent once the player has agreed to the price. The cell may be gone by then.
    virtual RequestGuard::Action Purchase() const = 0;

private:
    void Show(const Ref<BRResourceInfo>& goods, const Ref<BRResourceInfo>& price, std::int32_t limit, std::int32_t bought);
    void AskToBuy();
};
