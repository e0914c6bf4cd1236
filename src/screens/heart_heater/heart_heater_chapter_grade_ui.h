#pragma once

#include "base/enums/modes/heart_heater_chapter_grade.h"
#include "widgets/small/grade_text.h"

// A story group's grade with the plus level of a chapter, as in "A+2". Template: "scenes/heartheater:ChapterGrade".
class HeartHeaterChapterGradeUI : public GradeText {
public:
    FIELDS_OF(GradeText)

    void Init(EGrade groupGrade, HeartHeaterChapterGrade chapterGrade)
    {
        grade = groupGrade;
        levelCount = ToInt(chapterGrade);
        UpdateUI();
    }
};
