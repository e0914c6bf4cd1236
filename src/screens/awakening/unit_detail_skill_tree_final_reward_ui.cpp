/*
 * Draws the selected hero's profile at `finalGrade` rather than at his present grade, on selection
 * and again after each change of him.
 */
#include "base/records/heroes/br_unit_info.h"
#include "screens/awakening/unit_detail_skill_tree_scene_init.h"
#include "screens/awakening/unit_skill_tree_profile.h"

// Where the tree leads: the hero at the final grade.
class UnitDetailSkillTreeFinalRewardUI : public Component {
public:
    Link<UnitDetailSkillTreeSceneInit> dependencyData;
    Link<UnitSkillTreeProfile> unitInfo;
    Link<SceneObject> getReward; // the grade is reached
    std::int32_t finalGrade = 6;
    FIELDS_OF(Component, dependencyData, unitInfo, getReward, finalGrade)

protected:
    void Start() override
    {
        dependencyData->OnSelectUnit()
            .Merge(dependencyData->OnUnitChanged())
            .Subscribe(this, [this](const Ref<BRUnitInfo>& hero) {
                unitInfo->Init(*hero, finalGrade);
                // The test is equality: with the default of 6, a hero of grade 5 leaves the mark
                // hidden and one of grade 6 shows it.
                getReward->Show(hero->Grade == finalGrade);
            });
    }
};
COMPONENT(UnitDetailSkillTreeFinalRewardUI)
