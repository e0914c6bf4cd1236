/*
 * Supplies the grade step to AwakenStepPopup: what is gained, what it costs, whether it is allowed
 * and what to send. The grade from the argument is the one to be reached, so the costs are looked
 * up under the grade before it, while fame, check and the drawn result go by the grade itself.
 */
#include "base/records/heroes/br_unit_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/growth.h"
#include "engine/core/text_id.h"
#include "framework/popup_args/awakening.h"
#include "net/protocol/game/heroes.h"
#include "screens/awakening/awaken_step_popup.h"
#include "widgets/heroes/unit_grade_ui.h"

// Raises a hero's grade by one, and closes.
class PopupBoxAwakenGradeUp : public AwakenStepPopup {
public:
    Link<UnitGradeUI> gradeUI, nextGradeUI;
    FIELDS_OF(AwakenStepPopup, gradeUI, nextGradeUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        const auto arg = Expect<PBAwakenGradeUp>(boxArg);
        unitInfo = arg->unitInfo;
        grade = arg->grade;
    }

private:
    void DrawGain() override
    {
        // A target of 3 shows grades 2 and 3. A target of 0 has no grade before it, so the bound
        // shows 0 twice instead of casting -1.
        gradeUI->Init(static_cast<EGrade>(std::max(0, grade - 1)));
        nextGradeUI->Init(static_cast<EGrade>(grade));
    }

    Costs GetCosts() const override { return BMUnit::GetUnitGradeUpMaterial(unitInfo->ID, grade - 1); }

    std::int32_t FamePoint() const override { return BMUnit::GetGradeFamePoint(grade); }
    BMError Check() const override { return BMUnit::CheckGradeUp(*unitInfo, grade); }

    std::string Obstacle(BMError error) const override
    {
        // The texts count grades from one. For a target of 3 this names grade 4, and the text
        // below names 3, which is the grade before the target.
        if (IsTaken())
            return BMString::GetString("hero.gradeReached"_text, grade + 1);
        if (error == BMError::Error_CheckGradeUpNotNextGrade)
            return BMString::GetString("awaken.gradeFirst"_text, grade);
        return AwakenStepPopup::Obstacle(error);
    }

    // The request names the hero but no grade, so the target has to be the hero's next grade by
    // the time this is sent.
    void Send() const override { GameServer::UnitGradeUpReq(unitInfo->UID, {}, {}); }
    // A hero already past the target counts as having it too.
    bool IsTaken() const override { return unitInfo->Grade >= grade; }

    void Succeed() override
    {
        PlayAwakenSound();
        CloseSelf();
    }

    std::int32_t grade = 0;
};
COMPONENT(PopupBoxAwakenGradeUp)
