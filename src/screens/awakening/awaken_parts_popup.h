#pragma once

#include "framework/element_holders.h"
#include "screens/awakening/awaken_step_popup.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/skill_desc_ui.h"
#include "widgets/heroes/unit_grade_ui.h"

struct PBAwakenParts;
struct UnitAwakenPartsInfo;

// Offers to learn a node, with all that it gives: a skill, stats or a reward. Template: "popupbox:AwakenPartsPopup".
class AwakenPartsPopup : public AwakenStepPopup {
public:
    Link<SkillDescUI> skill; // its icon, title and description also serve a node that is no skill
    Link<SceneObject> skillFacts;
    Link<SceneObject> statDescParent;
    Link<Pair2BCTMUI> text; // a stat's line, which is copied
    Link<ResourceReward> reward;
    Link<SceneObject> unitGradeObj; // the grade that the node asks for
    Link<UnitGradeUI> gradeUI;
    FIELDS_OF(AwakenStepPopup, skill, skillFacts, statDescParent, text, reward, unitGradeObj, gradeUI)

protected:
    // Throws when the hero's tree has no such node.
    void Offer(const PBAwakenParts& arg, std::int32_t resultTitleID);

    void DrawGain() override;
    std::int32_t FamePoint() const override;
    Costs GetCosts() const override;
    BMError Check() const override;
    std::string Obstacle(BMError error) const override;
    void Send() const override;
    bool IsTaken() const override;
    void Succeed() override { ShowResult(resultTitle); }

    Ref<const UnitAwakenPartsInfo> parts;

private:
    void DrawHeading();
    void DrawStats();

    std::vector<Link<SceneObject>> statLines;
    std::int32_t resultTitle = 0;
};
