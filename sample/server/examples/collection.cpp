/*
 * Builds arguments for the collection's detail popups on heroes, artifacts and accessories. They
 * work from fixed IDs and do not look anything up among the player's possessions.
 */
#include "framework/popup_args/collection.h"
#include "base/records/items/br_artifact_info.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

template<std::int32_t HeroID, bool IsGrown> Ref<PopupBoxArg> Hero()
{
    const auto detail = Ref<PBCollectionUnitDetail>::Make();
    detail->unitID = HeroID;
    detail->bMaxUnitInfo = IsGrown;
    return detail;
}

// The popup argument takes a whole record, so a new one is made with just its ID set; its other
// fields keep their defaults.
Ref<PopupBoxArg> Artifact()
{
    const auto info = Ref<PBCollectionArtifactInfo>::Make();
    info->artifact = Ref<BRArtifactInfo>::Make();
    info->artifact->ID = 30105;
    return info;
}

Ref<PopupBoxArg> Accessory()
{
    const auto info = Ref<PBCollectionAccessoryInfo>::Make();
    info->accessoryID = 40103;
    return info;
}

const Popups popups{
    {"PopupBoxCollectionUnitDetail"_popup, Hero<59, true>},
    {"PopupBoxCollectionUnitDetail"_popup, Hero<1, false>, "owned"},
    {"PopupboxCollectionArtifactInfo"_popup, Artifact},
    {"PopupBoxCollectionAccessoryInfo"_popup, Accessory},
};

} // namespace
} // namespace Examples
