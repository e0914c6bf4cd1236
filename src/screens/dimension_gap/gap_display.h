/*
 * Turns a dimension gap group's number into its grade and shows it; group 1 gives grade 0.
 */
#pragma once

#include "base/enums/heroes/e_grade.h"
#include "widgets/small/grade_text.h"

// Groups count from 1, and grades from 0.
inline EGrade GradeOfGroup(std::int32_t groupID)
{
    return static_cast<EGrade>(groupID - 1);
}

inline void ShowGroupGrade(GradeText& text, std::int32_t groupID)
{
    text.grade = GradeOfGroup(groupID);
    text.UpdateUI();
}
