#include "widgets/popups/question_popup.h"

#include "base/records/account/br_resource_info.h"
#include "content/texts/bm_string.h"
#include "engine/ui/graphics/label.h"
#include "widgets/cells/resource_icon_helper.h"

namespace {

constexpr float HeightWithIcon = 180;

} // namespace

void QuestionPopup::ShowTitle(std::string_view title, Color color)
{
    if (!textTitle || title.empty())
        return;
    textTitle->SetText(title);

    // White is the record's default, and couldn't be read on the theme's light banner.
    if (color != Color::White())
        textTitle->SetColor(color);
}

void QuestionPopup::ShowBody(std::string_view text, const Ref<BRResourceInfo>& icon)
{
    if (textDesc)
        textDesc->SetText(text);
    if (!userProfile)
        return;
    if (icon) {
        descRect->transform.SetHeight(HeightWithIcon);
        userProfile->SetIconType(icon->GetType3Key());
    }
    userProfile->Object()->Show(bool(icon));
}

void QuestionPopup::ShowAnswers(std::int32_t yesText, std::int32_t noText)
{
    textOkBtn->SetText(BMString::GetString(yesText));
    textCancelBtn->SetText(BMString::GetString(noText));
}
