/*
 * Draws a hero's chain skills with their level-up buttons and markers, and passes presses on.
 * Start ties each row's button to plays and each level-up button to a popup, while UpdateUI stores
 * the hero that the popup and the markers read later. Rows, buttons and markers share one slot
 * number that counts from 0.
 */
#include "widgets/heroes/unit_skill_detail_skill_box.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/rules/heroes/skills.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/hero_skills.h"
#include "framework/popups/bm_popup_box.h"
#include "widgets/heroes/skill_desc_ui.h"

COMPONENT(UnitSkillDetailSkillBox)

namespace {

constexpr double MarkerLullSeconds = 0.2;

} // namespace

void UnitSkillDetailSkillBox::Start()
{
    // The slot of a row also indexes the three level-up buttons, so there may be three chain rows
    // at most.
    for (std::int32_t slot = 0; slot < std::ssize(ChainRows()); ++slot) {
        const auto row = ChainRows()[slot];
        if (const auto play = row ? row->Object()->Get<Button>() : nullptr)
            play->OnPress().Subscribe(this, [this, slot] { plays.Publish(static_cast<SkillSlot>(slot)); });
        if (const auto levelUp = LevelUpButtons()[slot])
            levelUp->OnPress().Subscribe(this, [this, slot] { OpenEnhancement(slot); });
    }
    // Checks the markers once more when no update has come for 0.2 s; a burst of updates leads to
    // a single late check.
    updateSkillUI.Debounce(MarkerLullSeconds).Subscribe(this, [this] { ShowMarkers(); });
}

void UnitSkillDetailSkillBox::UpdateUI(Ref<BRUnitInfo> hero)
{
    if (!hero)
        return;
    unitInfo = hero;
    ShowMarkers();
    ShowSkills(*hero);
    // A level-up button shows only where its row exists and is on, as ShowSkills has left it.
    for (std::size_t slot = 0; slot < ChainRows().size(); ++slot)
        ShowPart(LevelUpButtons()[slot], ChainRows()[slot] && ChainRows()[slot]->Object()->IsOn());
    updateSkillUI.Publish(hero);
}

void UnitSkillDetailSkillBox::ShowMarkers()
{
    const std::array markers{learnAbleSkill1, learnAbleSkill2, learnAbleSkill3};
    for (std::int32_t slot = 0; slot < std::ssize(markers); ++slot)
        if (markers[slot])
            markers[slot]->Show(unitInfo && BMUnit::CheckLearnNextSkill(*unitInfo, slot));
}

void UnitSkillDetailSkillBox::OpenEnhancement(std::int32_t slot)
{
    if (!unitInfo)
        return;
    const auto skill = Ref<PBSkillEnhance>::Make();
    skill->unitInfo = unitInfo;
    skill->slot = slot;
    BMPopupBox::ShowPopupBox(skill);
}
