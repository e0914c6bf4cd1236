/*
 * Start shows the score and stage of the current week's record, or 0 for both without one, and an
 * OK press only raises a flag, which ClosePopup turns into the answer that the opener hears.
 */
#include "base/records/dungeons/br_dimension_gap_play.h"
#include "data/player/battles/dimension_gap.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/dimension_gap.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"

// Asks whether to pass the stages that were beaten this week without a battle. However it closes, it answers once.
class PopupboxDimensionGapAuto : public PopupBoxBase {
public:
    Link<Button> OkBtn, CancelBtn;
    Link<BCTMPro> textDesc, lastPoint, lastStage;
    FIELDS_OF(PopupBoxBase, OkBtn, CancelBtn, textDesc, lastPoint, lastStage)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDimensionGapAuto>(boxArg); }
    // clickYes is raised by OK alone, so a close by CancelBtn publishes on subjectNo.
    void ClosePopup() override { (clickYes ? arg->subjectYes : arg->subjectNo).Publish(0); }

protected:
    void Start() override
    {
        const auto week = BMUserInfo::GetDimensionGapPlay(BMUserInfo::GetCurrentDimensionGapGroupID());
        lastPoint->SetText(week ? week->AccumulateScore : 0);
        lastStage->SetText(week ? week->ClearStageIndex : 0);
        textDesc->SetStringID(arg->strDesc);
        // The opener decides whether OK can be pressed at all; CancelBtn does not depend on
        // btnActive.
        OkBtn->SetUsable(arg->btnActive);
        AnswerOnPress(OkBtn, [this] { clickYes = true; });
        CloseOnPress(CancelBtn);
    }

private:
    Ref<PBDimensionGapAuto> arg;
    bool clickYes = false;
};
COMPONENT(PopupboxDimensionGapAuto)
