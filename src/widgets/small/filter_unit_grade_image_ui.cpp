#include "base/enums/heroes/e_grade.h"
#include "framework/text/bctm_pro.h"

// Writes a grade's number, counted from 1, into its label.
class FilterUnitGradeImageUI : public Component {
public:
    EGrade grade = EGrade::Grade_1;
    Link<BCTMPro> countText;
    FIELDS_OF(Component, grade, countText)

protected:
    void Start() override { countText->SetText(ToInt(grade) + 1); }
};
COMPONENT(FilterUnitGradeImageUI)
