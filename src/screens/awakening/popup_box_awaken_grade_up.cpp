#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/resource_columns.h"
#include "data/rules/heroes/growth.h"
#include "framework/popup_args/awakening.h"
#include "net/session/br_net_game_server.h"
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
        gradeUI->Init(static_cast<EGrade>(std::max(0, grade - 1)));
        nextGradeUI->Init(static_cast<EGrade>(grade));
    }

    Costs GetCosts() const override
    {
        Costs costs;
        for (const auto& row : BMUnit::GetUnitGradeUpMaterial(unitInfo->ID, grade - 1))
            costs.push_back(ResourceOf(row->ResourceType1, row->ResourceType2, row->ResourceType3, row->ResourceVal1, 0, 0));
        return costs;
    }

    std::int32_t FamePoint() const override { return BMUnit::GetGradeFamePoint(grade); }
    BMError Check() const override { return BMUnit::CheckGradeUp(*unitInfo, grade); }
    void Send() const override { BRNetGameServer::Instance().proxy.UnitGradeUpReq(unitInfo->UID, {}, {}); }
    bool IsTaken() const override { return unitInfo->Grade >= grade; }

    void Succeed() override
    {
        PlayAwakenSound();
        CloseSelf();
    }

    std::int32_t grade = 0;
};
COMPONENT(PopupBoxAwakenGradeUp)
