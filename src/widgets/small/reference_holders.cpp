/*
 * Holds the COMPONENT lines of classes that have no functions of their own.
 */
#include "widgets/small/reference_holders.h"

COMPONENT(BtnSelectID)
COMPONENT(RootCanvas)
COMPONENT(TextMeshCorrection)
COMPONENT(FontController)
