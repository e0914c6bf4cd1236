#include "widgets/small/filter_unit_grade_image_ui.h"

COMPONENT(FilterUnitGradeImageUI)
