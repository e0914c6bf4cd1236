/*
 * Fills a question's title, body and answers into the parts a template has. Title and body parts
 * may be missing and are then skipped, but both answer labels are used unchecked. An empty title
 * also takes the banner away.
 */
#include "widgets/popups/question_popup.h"

#include "base/records/account/br_resource_info.h"
#include "content/texts/bm_string.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/layout/layout_group.h"
#include "widgets/cells/resource_icon_helper.h"

namespace {

constexpr float HeightWithIcon = 180;

// The text moves up into the room that the banner's lower half had.
void HideBanner(const Link<SceneObject>& banner)
{
    banner->Show(false);
    if (const auto panel = banner->Parent()->Get<LayoutGroup>()) {
        Padding padding = panel->GetPadding();
        // The cut is taken from the present padding: a top of 100 and a banner of 80 leave 60. A
        // second call would cut again.
        padding.top -= banner->transform.Height() / 2;
        panel->SetPadding(padding);
    }
}

} // namespace

void QuestionPopup::ShowTitle(std::string_view title, Color color)
{
    if (titleBanner && title.empty())
        HideBanner(titleBanner);
    if (!textTitle)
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
        // A template with userProfile needs descRect too, as only the former is checked. Without
        // an icon the height stays as it was.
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
