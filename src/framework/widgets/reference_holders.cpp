/*
 * Applies COMPONENT to four types that come from the included header.
 */
#include "framework/widgets/reference_holders.h"

COMPONENT(BtnSelectID)
COMPONENT(RootCanvas)
COMPONENT(TextMeshCorrection)
COMPONENT(FontController)
