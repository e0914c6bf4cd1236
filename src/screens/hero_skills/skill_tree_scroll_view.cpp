/*
 * Fills the rows of a skill's ladder and scrolls to the hero's current level. For each row
 * InitItem passes on currentLevel and whether it is the last; the row then draws its skill and, at
 * the current level, takes the highlighted background. ScrollToCurrentLevel works on the rows
 * already made, so it belongs after the list is filled.
 */
#include "screens/hero_skills/skill_tree_scroll_view.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/awakening_rows.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/tweens.h"
#include "widgets/heroes/skill_desc_ui.h"

COMPONENT(SkillTreeScrollViewItem)
COMPONENT(SkillTreeScrollView)

namespace {

constexpr double ScrollSecondsPerUnit = 0.002;

} // namespace

void SkillTreeScrollViewItem::Init(const SkillTreeScrollViewInfo& info, std::int32_t currentLevel, bool isLast)
{
    ShowSkill(*info.unitInfo, *info.skillInfo);
    focusObj->Object()->Show(false);
    nextArrow->Show(!isLast);
    if (currentLevel != info.skillInfo->skillLv)
        return;
    backgroundImg->SetSprite(focusObj->GetSprite());
    backgroundImg->SetColor(focusObj->GetColor());
}

// The first level has no awakening node: it is the skill that the hero begins with.
void SkillTreeScrollViewItem::ShowSkill(const BRUnitInfo& hero, const SkillLvUp& level)
{
    const auto type = static_cast<UnitSkillType>(level.SkillType);
    const std::int32_t number = level.skillSlot + 1;
    // A node names its own skill, which is shown at the row's level; otherwise the skill or
    // passive comes from the hero's own data. With an ID of -1 there the description is not
    // touched.
    if (const auto node = BMUnit::GetUnitAwakenPartsInfo(hero.ID, level.partsInfoID)) {
        descUI->UpdateUI(type, number, node->skillID, level.skillLv);
    } else if (type == UnitSkillType::ChainSkill) {
        const auto skill = BMUnit::GetBaseSkill(hero.ID, hero.GetSkinIndex()).Get(static_cast<SkillSlot>(level.skillSlot));
        if (skill && skill->skill_ID != -1)
            descUI->UpdateUI(type, number, skill->skill_ID, skill->skill_level);
    } else {
        const auto passive = BMUnit::GetPassiveList(hero).Get(static_cast<PassiveSkillSlot>(level.skillSlot));
        if (passive && passive->passive_ID != -1)
            descUI->UpdateUI(type, number, passive->passive_ID, passive->passive_level);
    }
}

void SkillTreeScrollView::InitItem(Link<SkillTreeScrollViewItem> row, const SkillTreeScrollViewInfo& info, std::int32_t index)
{
    row->Init(info, currentLevel, index == maxCount);
}

void SkillTreeScrollView::ScrollToCurrentLevel()
{
    if (item.empty())
        return;
    const auto content = item.front()->Object()->Parent();
    // The rows may just have been added, and the height read below is only right once they are
    // laid out.
    Layout::RebuildNow(content);
    // At least 0, since std::clamp needs an upper bound that is not below the lower.
    const float outOfSight = std::max(0.0f, content->transform.Height() - Object()->transform.Height());
    // With rows of 100, level 4 asks for 300; a content of 700 in a view of 500 allows only 200,
    // which takes 200 * 0.002 = 0.4 seconds.
    const float distance = std::clamp(createObj->transform.Height() * static_cast<float>(currentLevel - 1), 0.0f, outOfSight);
    Tweens::Scroll(scrollRect, {scrollRect->ContentPosition().x, distance}, distance * ScrollSecondsPerUnit);
}
