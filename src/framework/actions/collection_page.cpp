/*
 * Turns a resource record into a popup request: Type1 chooses the kind of page, and Type2 is the
 * ID of the thing shown.
 */
#include "framework/actions/collection_page.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_artifact_info.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/bm_popup_box.h"

void ShowCollectionPage(const BRResourceInfo& thing)
{
    if (thing.Type1 == ToInt(ResourceType::Artifact)) {
        const auto page = Ref<PBCollectionArtifactInfo>::Make();
        // The page takes a whole record, but only its ID is set here; the other fields keep their
        // defaults.
        page->artifact = Ref<BRArtifactInfo>::Make();
        page->artifact->ID = thing.Type2;
        BMPopupBox::ShowPopupBox(page);
    } else if (thing.Type1 == ToInt(ResourceType::Accessory)) {
        const auto page = Ref<PBCollectionAccessoryInfo>::Make();
        page->accessoryID = thing.Type2;
        BMPopupBox::ShowPopupBox(page);
    }
}
