/*
 * Pairs each change of a part with the figure of its unit, and passes a motion's hits on: shares
 * go to the floating numbers of all targets, the landing to those who listen to OnLanded. Whether
 * it has landed also decides what later shares show and whether the motion's end has anything left
 * to do.
 */
#include "battle/view/part_hits.h"

#include "battle/core/battle.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/play_skill_action_packet.h"
#include "battle/units/base_play_unit.h"

PartHits::PartHits(const Battle& battle, Ref<const PlayTargetSkillPartPacket> part) : part(part)
{
    // A change whose unit has no figure is dropped; the others keep their order.
    for (const auto& delta : part->unitTagetPacket)
        if (const auto figure = UnitFigure::Of(battle.GetUnit(delta->team, delta->position)))
            targets.push_back({figure, delta});
}

std::int32_t PartHits::MotionID() const
{
    return part->motionID;
}

FigureList PartHits::TargetsOf(const UnitFigure& attacker) const
{
    // Asked only about the attacker's own entry. It is left out if the first target is no ally of
    // his, or if the first shows a change of HP of a kind other than his.
    const auto isOnlyToldOf = [&](const Target& target) {
        const Target& first = targets.front();
        const ChangetHPType shown = first.delta->isChangeHP;
        return !first.figure->Unit()->IsAllyOf(*attacker.Unit()) ||
               (shown != ChangetHPType::None && target.delta->isChangeHP != shown);
    };
    FigureList figures;
    for (const Target& target : targets)
        if (target.figure.Get() != &attacker || !isOnlyToldOf(target))
            figures.push_back(target.figure);
    return figures;
}

bool PartHits::IsCritical(Link<UnitFigure> target) const
{
    // If a figure has several changes, the first one decides.
    const auto found = std::ranges::find(targets, target, &Target::figure);
    return found != targets.end() && found->delta->critical;
}

// Once the part has landed, its changes are in the totals.
void PartHits::ShowShare(float share) const
{
    for (const auto& [figure, delta] : targets)
        if (figure && figure->Unit())
            figure->ShowHPChange(*delta, landed.IsDone() ? 0 : share);
}

void PartHits::MotionEnded() const
{
    // A last hit that is still to come lands the part itself; landing here would apply it before
    // the blow is seen.
    if (landed.IsDone() || isLastHitComing)
        return;
    Log::Warning("motion {} has ended without a last hit", part->motionID);
    Land();
}
