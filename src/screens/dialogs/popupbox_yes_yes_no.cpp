/*
 * Asks a question with two agreeing buttons and one refusing one; presses set flags, and closing
 * turns them into a single published answer.
 */
#include "content/texts/bm_string.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/dialogs.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/popups/question_popup.h"

// A question with two ways to agree.
class PopupboxYesYesNo : public QuestionPopup {
public:
    Link<Button> OkBtn1;
    Link<Label> textOkBtn1;
    FIELDS_OF(QuestionPopup, OkBtn1, textOkBtn1)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBYesYesNo>(boxArg); }
    // The first yes goes before the second. With neither flag set the answer is no, so the cancel
    // button needs no flag.
    void ClosePopup() override { (clickYes ? arg->subjectYes : clickYes1 ? arg->subjectYes1 : arg->subjectNo).Publish(0); }

protected:
    void Start() override
    {
        AnswerOnPress(OkBtn, [this] { clickYes = true; });
        AnswerOnPress(OkBtn1, [this] { clickYes1 = true; });
        AnswerOnPress(CancelBtn);
        ShowQuestion(*arg);
        textOkBtn1->SetText(BMString::GetString(arg->strYesBtn1));
    }

private:
    Ref<PBYesYesNo> arg;
    bool clickYes = false;
    bool clickYes1 = false;
};
COMPONENT(PopupboxYesYesNo)
