/*
 * Restyles one tower's entry whenever its toggle changes and labels it with the bonus of its
 * group. The toggle sits on the same object and is fetched on demand, so the object must carry
 * one.
 */
#include "screens/training_tower/training_tower_dungeon_item.h"

#include "base/colors.h"
#include "data/rules/modes/tower_climbs.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"

COMPONENT(TrainingTowerDungeonItem)

namespace {

constexpr double FadeSeconds = 0.3;

} // namespace

Link<Toggle> TrainingTowerDungeonItem::toggle() const
{
    return Object()->Get<Toggle>();
}

void TrainingTowerDungeonItem::Start()
{
    toggle()->OnValue().Subscribe(this, [this](bool isOn) { ShowChosen(isOn); });
    const std::int32_t bonus = BMContents::GetTrainingTowerBonus(trainingTowerGroupID);
    // A bonus of 0 means there is none, and both labels are hidden.
    for (const auto& label : {rewardEvent1, rewardEvent2}) {
        label->Object()->Show(bonus != 0);
        label->SetText(bonus);
    }
}

void TrainingTowerDungeonItem::ShowChosen(bool isOn)
{
    for (const auto& image : visibleObj)
        Tweens::Fade(image, isOn ? 1 : 0, FadeSeconds);
    for (const auto& text : textObj)
        text->Object()->Show(isOn);
    title->SetColor(isOn ? BromExtentions::yellow_br : BromExtentions::white);
    // The burst belongs to being chosen; switching off just fades and hides.
    if (isOn)
        particle->Play();
}
