/*
 * Shows a chest with the count it needs, greys it while too little is held, and opens a popup of
 * its contents on a press. Init has to come before SetAble, which compares against the count
 * stored there. The popup's uid is kept so that the next opening, or the end of this component,
 * can close it.
 */
#include "widgets/cells/resource_reward_preview.h"

#include "base/records/account/br_resource_info.h"
#include "data/player/br_local_data.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/tooltips.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/cell_parts.h"

COMPONENT(ResourceRewardPreview)

void ResourceRewardPreview::Init(std::vector<Ref<BRResourceInfo>> list, std::int32_t required)
{
    resourceList = std::move(list);
    count = required;
    // A count of 0 or less hides the label.
    ShowPart(textCount, count >= 1);
    if (textCount)
        textCount->SetText(count);
}

void ResourceRewardPreview::SetAble(std::int32_t have)
{
    // With a count of 5, holding 4 greys the chest and holding 5 doesn't. A negative count leaves
    // the look untouched.
    if (count >= 0)
        DisAble(have < count);
}

void ResourceRewardPreview::DisAble(bool on)
{
    imgIcon->SetMaterial(on ? BRLocalData::grayScale() : nullptr);
    ShowPart(getAble, !on);
}

void ResourceRewardPreview::Start()
{
    if (const auto button = Object()->Get<Button>())
        button->OnPress().Subscribe(this, [this] { OpenRewardList(); });
}

void ResourceRewardPreview::Destroyed()
{
    BMPopupBox::ClosePopupBox(uid);
}

void ResourceRewardPreview::OpenRewardList()
{
    const auto point = CellParts::ScreenPointOf(*Object());
    if (resourceList.empty() || !point)
        return;

    // This comes after the checks above, so a press that can't open anything leaves the earlier
    // popup alone.
    BMPopupBox::ClosePopupBox(uid);
    const auto rewards = Ref<PBRewardInfo>::Make();
    rewards->brResourceList = resourceList;
    rewards->position = *point;
    uid = BMPopupBox::ShowPopupBox(rewards, {.hasOverlay = false});
}
