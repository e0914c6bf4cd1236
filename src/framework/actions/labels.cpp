/*
 * Reads figures from the player's state and writes them to a widget once per call. Nothing here
 * follows later changes, so the caller has to call again when a figure may have changed.
 */
#include "framework/actions/labels.h"

#include "base/type3_key.h"
#include "data/player/battles/arena.h"
#include "data/player/possessions/resources.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/resources.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

namespace BMUserInfo {

void SetResource(BCTMPro& label, ResourceType type1, std::int32_t type2, std::int32_t type3)
{
    const auto key = Type3Key::GetKey(type1, type2, type3);
    // Only a resource with refresh info gets the second number, its cap.
    if (BMResource::GetResourceRefreshInfo(key))
        label.SetText(GetResourceValue(key), BMResource::GetResourceMaxCount(key));
    else
        label.SetText(GetResourceValue(key));
}

void SetArenaTierRewardCount(BCTMPro& label)
{
    label.SetText(GetArenaTierRewardCount(), BMContents::GetArenaTierRewardMax());
}

void SetArenaTierRewardTime(Image& image)
{
    // Without a progress value the image keeps its last fill; it is not reset to 0.
    if (const auto progress = GetArenaTierRewardTimeProgress())
        image.SetFillAmount(*progress);
}

} // namespace BMUserInfo
