/*
 * Finds a grade's name and material in one table, colours the letters or their plates, and then
 * writes the text.
 */
#include "widgets/small/grade_text.h"

#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "widgets/small/letter_colors.h"

COMPONENT(GradeText)

namespace {

struct GradeLook {
    std::int32_t nameID;
    // A function instead of the material itself, so that the table can be constexpr and the
    // material is asked for at each update.
    Ref<Material> (*material)();
};

// The grade's number is the index, so the order of the rows must follow the enum.
constexpr GradeLook GradeLooks[] = {
    {169, &BRLocalData::GradeD}, {168, &BRLocalData::GradeC},  {167, &BRLocalData::GradeB},    {166, &BRLocalData::GradeA},
    {165, &BRLocalData::GradeS}, {164, &BRLocalData::GradeSS}, {1063, &BRLocalData::GradeSSS},
};

} // namespace

void GradeText::UpdateUI()
{
    // Stays empty for a grade outside the table, whose colours are left alone too.
    std::string name;
    if (const std::int32_t index = ToInt(grade); index >= 0 && index < std::ssize(GradeLooks)) {
        name = BMString::GetString(GradeLooks[index].nameID);
        ColorLetters(*text, plates, GradeLooks[index].material());
    }
    text->SetText(levelCount == 0 ? name : fmt::format("{}+{}", name, levelCount));
}
