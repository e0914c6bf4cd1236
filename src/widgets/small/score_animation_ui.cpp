/*
 * Moves the shown score towards its target frame by frame, in steps that shrink as the rest does.
 */
#include "widgets/small/score_animation_ui.h"

#include "engine/core/format.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"

COMPONENT(ScoreAnimationUI)

namespace {

constexpr std::int64_t PartsOfTheWay = 10;

} // namespace

void ScoreAnimationUI::Update()
{
    if (currentScore == targetScore)
        return;
    // From 0 to 1000 the first steps are 100 and 90. For a lower target the tenth is negative, so
    // minValue is taken, and the limit in the next line lands on the target at once.
    const auto step = std::max<std::int64_t>(minValue, (std::int64_t{targetScore} - currentScore) / PartsOfTheWay);
    currentScore = Saturate32(std::min<std::int64_t>(currentScore + step, targetScore));
    Object()->Get<Label>()->SetText(Format("{0:#,##0}", currentScore));
}
