#include "battle/skills/unit_skill_calc.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "battle/view/part_hits.h"
#include "battle/view/unit_figure.h"
#include "battle/view/unit_motion.h"
#include "content/rows/battle/motion_rows.h"
#include "data/rules/heroes/skills.h"
#include "framework/scenes/bm_scene.h"

namespace {

bool LeavesPlace(const UnitMotionMoveData& motion)
{
    const auto isMove = [](const auto& step) { return step->motionType != UnitMotionMoveType::None; };
    return std::ranges::any_of(motion.motionTargetList,
                               [&](const auto& part) { return std::ranges::any_of(part->motionList, isMove); });
}

} // namespace

Sequence UnitFigure::SyncUnitActionPart(Ref<const PlayTargetSkillPartPacket> part)
{
    const auto hits = Ref<PartHits>::Make(*unit->battle, part);
    const auto motion = BMUnit::GetMotionInfo(hits->MotionID());
    const bool leavesPlace = motion && LeavesPlace(*motion);
    // It begins at home, or the way back from a strike would carry the figure off in the middle of it. A foe who is still on his
    // way home would be missed.
    if (motion)
        co_await moving;
    if (leavesPlace)
        for (const auto& target : hits->TargetsOf(*this))
            if (target)
                co_await target->moving;
    if (const TweenSequence action = BMScene::Sequence()) {
        if (!StartMotion(action, {this, hits->TargetsOf(*this), hits}, hits->MotionID())) {
            action.Kill();
            co_return;
        }
        if (leavesPlace)
            moving = action;
        VisibleCurrentCircle(true);
        action.OnComplete([hits, self = Link(this)] {
            if (self)
                self->VisibleCurrentCircle(false);
            hits->MotionEnded();
        });
    }
    // A change of scene kills the motion. If it fails and this scene stays, the battle must go on all the same.
    co_await Next(hits->OnLanded().Merge(BMScene::OnLoadScene().AsSignal()));
}

void UnitFigure::UnitActionPartNotIngame(SkillSlot slot, BasePlayUnit& user, const UnitList& units)
{
    const auto skill = GetSkillInfo(user, slot);
    const TweenSequence action = skill ? BMScene::Sequence() : TweenSequence();
    if (!action)
        return;
    for (const UnitSkillAniNotInGame& group : skill->GetTargetNotInGame(user, units)) {
        FigureList targets;
        for (const auto& target : group.target)
            if (const auto figure = Of(target))
                targets.push_back(figure);
        StartMotion(action, {this, targets}, group.motionID);
    }
    action.AppendCallback([self = Link(this)] {
        if (self)
            self->previewEnds.Publish();
    });
}
