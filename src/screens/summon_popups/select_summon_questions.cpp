#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/summon.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/popups/question_popup.h"

// Tells that a select summon has opened, and offers the way there. Its template has the wording.
class PopupboxSelectSummon : public QuestionPopup {
public:
    FIELDS_OF(QuestionPopup)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSelectSummon>(boxArg); }
    void ClosePopup() override { (clickYes ? arg->subjectYes : arg->subjectNo).Publish(0); }

protected:
    void Start() override
    {
        AnswerOnPress(OkBtn, [this] { clickYes = true; });
        AnswerOnPress(CancelBtn);
    }

    Ref<PBSelectSummon> arg;

private:
    bool clickYes = false;
};
COMPONENT(PopupboxSelectSummon)

// Asks whether the draw of a select summon is to be kept.
class PopupboxSelectSummonComplete : public PopupboxSelectSummon {
public:
    FIELDS_OF(PopupboxSelectSummon)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSelectSummonComplete>(boxArg); }
};
COMPONENT(PopupboxSelectSummonComplete)
