/*
 * Shows two states of a hero as numbers and as two polygons on one common scale. Init sets the
 * texts and the target corners, then a tween raises progress to 1 while DrawShapes redraws both
 * polygons at each step.
 */
#include "widgets/heroes/unit_stat_graph_info_ui.h"

#include "base/record_lists.h"
#include "engine/flow/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/polygon.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/main_stats_ui.h"

COMPONENT(UnitStatGraphInfoUI)

namespace {

constexpr double GrowSeconds = 1.5;
constexpr float Headroom = 1.1f;

// Clockwise from the top.
MainStats ByCorner(const Ref<BRUnitInfo>& hero)
{
    const auto [attack, defence, hp, speed] = MainStatsOf(hero);
    return {attack, hp, speed, defence};
}

} // namespace

void UnitStatGraphInfoUI::Init(const Ref<BRUnitInfo>& current, const Ref<BRUnitInfo>& next)
{
    const MainStats now = ByCorner(current), then = ByCorner(next);
    // The largest stat of either state, times 1.1, is the divisor, so the longest corner reaches 1
    // / 1.1, about 0.91. The 1 keeps the divisor above zero when all stats are 0.
    const float scale = Headroom * float(std::max({std::ranges::max(now), std::ranges::max(then), 1}));
    const std::array values{powerText, lifeText, speedText, armorText};
    const std::array offsets{powerOffsetText, lifeOffsetText, speedOffsetText, armorOffsetText};
    for (std::size_t i = 0; i < now.size(); ++i) {
        values[i]->SetText(now[i]);
        // Widened before the subtraction, so that the difference can't overflow 32 bits.
        offsets[i]->SetText(std::int64_t(then[i]) - now[i]);
        prevTargetGraphValue[i] = float(now[i]) / scale;
        nextTargetGraphValue[i] = float(then[i]) / scale;
    }

    DrawShapes();
    // After a full run progress stays at 1, so a later Init draws the shapes at full size at once.
    Tween::To(this, "progress", progress, 1.0f, GrowSeconds, [this](float value) {
        progress = value;
        DrawShapes();
    }).InRealTime();
}

void UnitStatGraphInfoUI::DrawShapes()
{
    for (auto [graph, corners] : {std::pair(prevGraph, prevTargetGraphValue), {nextGraph, nextTargetGraphValue}}) {
        // corners is a copy, so scaling it leaves the stored targets whole for the next step.
        for (float& corner : corners)
            corner *= progress;
        graph->SetShape(CountOf(corners), corners);
    }
}
