#pragma once

#include "engine/core/color.h"
#include "framework/popups/popup_box_base.h"

class Label;
class ResourceIconHelper;
struct BRResourceInfo;

// The face that all questions share: a title, a text with an optional icon, and the buttons for yes and no.
class QuestionPopup : public PopupBoxBase {
public:
    Link<Button> OkBtn;
    Link<Button> CancelBtn;
    Link<Label> textOkBtn;
    Link<Label> textCancelBtn;

    // A template with wording of its own leaves these out.
    Link<SceneObject> titleBanner; // hidden when there is no title
    Link<Label> textTitle;
    Link<Label> textDesc;
    Link<SceneObject> descRect;
    Link<ResourceIconHelper> userProfile;
    FIELDS_OF(PopupBoxBase, OkBtn, CancelBtn, textOkBtn, textCancelBtn, titleBanner, textTitle, textDesc, descRect, userProfile)

protected:
    template<class Question> void ShowQuestion(const Question& question)
    {
        ShowTitle(question.strTitle, question.colorTitle);
        ShowBody(question.strDesc, question.icon);
        ShowAnswers(question.strYesBtn, question.strNoBtn);
    }

private:
    void ShowTitle(std::string_view title, Color color);
    void ShowBody(std::string_view text, const Ref<BRResourceInfo>& icon);
    void ShowAnswers(std::int32_t yesText, std::int32_t noText);
};
