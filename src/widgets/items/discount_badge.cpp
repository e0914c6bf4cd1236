/*
 * Shows or hides the discount badge of a gold price; when it hides, the price keeps the colour its
 * cell gave it.
 */
#include "widgets/items/discount_badge.h"

#include "base/colors.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/possessions/resources.h"
#include "engine/scene/scene_object.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(DiscountBadge)

void DiscountBadge::Mark(ResourceReward& goldCell, std::int32_t sale)
{
    const bool applies = sale > 0 && goldCell.brResourceInfo && BMUserInfo::CompareResourceValue(*goldCell.brResourceInfo);
    Object()->Show(applies);
    if (!applies)
        return;
    // Per mille becomes whole percent: 150 gives 15, and 155 gives 15 too.
    saleText->SetText(sale / 10);
    goldCell.SetTextColor(BromExtentions::yellow_br);
}
