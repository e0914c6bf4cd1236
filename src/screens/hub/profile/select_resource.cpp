/*
 * Fills a picker's cell with its resource and shows or hides the mark of the chosen one.
 */
#include "screens/hub/profile/select_resource.h"

#include "widgets/cells/resource_icon_helper.h"

COMPONENT(SelectResource)

void SelectResource::InitResource(Type3Key resource)
{
    initInfo = resource;
    // The icon is optional, but the key is kept either way, since pickers compare cells by it.
    if (resourceIcon)
        resourceIcon->SetIconType(resource);
}

void SelectResource::SetSelect(bool sel)
{
    ShowPart(select, sel);
}
