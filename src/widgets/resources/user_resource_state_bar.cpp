/*
 * Shows one resource's icon and amount. Init changes the resource and draws at once, while the
 * loop that begins when the bar is shown draws every second. A change in stock thus needs no event
 * and appears about a second late at most.
 */
#include "widgets/resources/user_resource_state_bar.h"

#include "base/records/account/br_resource_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/resources.h"
#include "framework/extensions/numbers.h"
#include "framework/extensions/resources.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"

COMPONENT(UserResourceStateBar)

void UserResourceStateBar::Init(const Ref<BRResourceInfo>& cost)
{
    if (cost)
        Init(cost->Type1, cost->Type2);
}

void UserResourceStateBar::Init(std::int32_t newType1, std::int32_t newType2)
{
    type = static_cast<ResourceType>(newType1);
    type2 = newType2;
    UpdateInfo();
}

void UserResourceStateBar::UpdateInfo()
{
    // This runs every second, so the icon is set only when the resource has changed.
    if (icon->resourceInfo != Key())
        icon->SetIconType(Key());

    const std::string amount = BromExtentions::ValueToString(BMUserInfo::GetResourceValue(Key()));
    const auto valueText = text->Object()->Get<BCTMPro>();
    if (!visibleMaxValue)
        return valueText ? valueText->SetText(amount) : text->SetText(amount);

    // A BCTMPro gets the two numbers separately and its own text places them; a plain label gets
    // them joined, as in 50/100.
    const std::int32_t most = BMResource::GetResourceMaxCount(Key());
    valueText ? valueText->SetText(amount, most) : text->SetText(amount + "/" + BromExtentions::ValueToString(most));
}

Sequence UserResourceStateBar::UpdateUI()
{
    while (true) {
        UpdateInfo();
        co_await Seconds(1);
    }
}
