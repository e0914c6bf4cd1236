#include "screens/accessories/accessory_relay_point_ui.h"

#include "base/records/items/br_accessory_compose_relay_point.h"
#include "base/records/items/br_accessory_info.h"
#include "data/player/possessions/accessories.h"
#include "data/rules/items/accessories.h"
#include "engine/core/share.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

COMPONENT(AccessoryRelayPointUI)

void AccessoryRelayPointUI::Init(const BRAccessoryInfo& base)
{
    Object()->Show(!BMUnit::IsAccessoryGradeMaximum(BMUnit::GetAccessoryGrade(base.ID)));
    const auto points = BMUserInfo::GetAccessoryRelayPointInfo(base.ID);
    const std::int64_t available = points ? std::int64_t{points->RelayPoint} - points->UseRelayPoint : 0;
    const std::int32_t maximum = BMUnit::GetAccessoryMaxRelayPoint(base.ID);
    pointCount->SetText(available, maximum);
    progressBar->SetFillAmount(ShareOf(available, maximum));
    particle->Show(available >= maximum);
}
