/*
 * Follows the preview's Playing() value to show the hero and fade the cover in, and to undo both
 * when the skill is over. SetUnit wraps the hero's record in the form that SetHero takes.
 */
#include "battle/preview/unit_skin_skill_detail.h"

#include "data/player/records/br_unit_info_and_item.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"

COMPONENT(UnitSkinSkillDetail)

namespace {

constexpr double CoverSeconds = 0.1;
constexpr double UncoverSeconds = 0.3;

} // namespace

void UnitSkinSkillDetail::Start()
{
    SkillPreview::Start();
    Playing().Subscribe(this, [this](bool on) { Cover(on); });
}

void UnitSkinSkillDetail::SetUnit(const Ref<BRUnitInfo>& hero)
{
    SetHero(BRUnitInfoAndItem::CreateUnitInfo(hero));
}

void UnitSkinSkillDetail::Cover(bool on)
{
    unitParent->Show(on);
    if (!canvasGroup)
        return;
    // Touches are blocked or let through at once, without waiting for the fade.
    canvasGroup->SetBlocksTouches(on);
    // A fade still under way in the other direction would work against the new one.
    Tween::KillAllOn(canvasGroup.Get());
    Tweens::Fade(canvasGroup, on ? 1 : 0, on ? CoverSeconds : UncoverSeconds);
}
