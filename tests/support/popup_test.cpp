/*
 * Finds which popups wait in the queue without being open, and then empties that queue.
 */
#include "support/popup_test.h"

#include "base/enums/e_popupbox_type.h"

std::string PopupTest::Asked()
{
    Trace types;
    for (const EPopupboxType type : EnumValues<EPopupboxType>())
        if (BMPopupBox::CheckPopupBox(type) && !BMPopupBox::CheckContainPopupbox(type))
            types(type);

    // One more request is made for its uid, which bounds the loop; uids that belong to a box in
    // the scene are spared.
    const std::int32_t newest = BMPopupBox::ShowPopupBox({});
    for (std::int32_t uid = 0; uid <= newest; ++uid)
        if (std::ranges::count(Scene::Root().GetAllBelow<PopupBoxBase>(), uid, &PopupBoxBase::uid) == 0)
            BMPopupBox::ClosePopupBox(uid);
    return types.Take();
}
