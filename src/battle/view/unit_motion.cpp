/*
 * Lays a motion of the table out on a tween sequence and plays its steps as the sequence runs.
 * StartMotion appends the parts one after another, and StartMotionPart gives each step a callback
 * and its waits. When the callback fires, BeginStep checks the step's condition and opens a
 * separate line for the strike, animation, movement and turn. A step that is not shown is
 * shortened by jumping the running sequences forward. Callbacks run long after StartMotion has
 * returned, so they hold copies and check that the figure still exists.
 */
#include "battle/view/unit_motion.h"

#include "account/auth.h"
#include "battle/view/motion_movement.h"
#include "battle/view/part_sounds.h"
#include "battle/view/skill_camera.h"
#include "battle/view/skill_damage.h"
#include "content/rows/battle/motion_rows.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/skills.h"
#include "framework/scenes/bm_scene.h"

namespace {

using Step = UnitMotionMovePartData;

// Any other value of TargetType is an index into the targets of the cast.
constexpr std::int32_t AllTargets = -1;
// What is left of the time of a step that shows nothing.
constexpr double SkippedStepSeconds = 0.05;

// The sequences on which the steps towards one target run. Outside a battle there is none for the camera.
struct Timeline {
    TweenSequence action, camera;
};

// Without a target the step passes. Distances are absolute, so the side does not matter, and the
// limit itself passes both ways: with a limit of 3, a distance of 3 is both near and far enough.
// For UseDist, width or height alone is enough.
bool PassesCondition(const Step& step, const SkillCast& cast)
{
    const auto target = cast.FirstTarget();
    if (step.UsePlayCondi == UnitMotionStartCondiType::Dontcare || !target)
        return true;
    const Vec3 way = target->Position() - cast.attacker->Position();
    const auto passes = [](float distance, float limit, bool below) { return below ? distance <= limit : distance >= limit; };
    const bool byWidth = passes(std::abs(way.x), step.PlayCondiDist, step.BelowCondiDist);
    const bool byHeight = passes(std::abs(way.y), step.PlayCondiHeight, step.BelowCondiHeight);
    switch (step.UsePlayCondi) {
    case UnitMotionStartCondiType::UseHeight: return byHeight;
    case UnitMotionStartCondiType::UseWide: return byWidth;
    case UnitMotionStartCondiType::UseDist: return byWidth || byHeight;
    default: return false;
    }
}

void Strike(const Step& step, const SkillCast& cast)
{
    if (step.damageCreate) {
        const DamageShare share{step.damageLastUseTarget, step.damageViewEffectPerStart, step.damageViewEffectPerEnd};
        // Unless damageUseTarget is set, the share values of the row are ignored and the defaults
        // apply.
        StartDamage(cast, step.damageID, step.damageUseTarget ? share : DamageShare{});
    } else if (step.damageLastUseTarget && cast.hits) {
        cast.hits->Land();
    }
}

void TurnRoundIf(UnitMotionFlipType moment, const Step& step, Link<UnitFigure> figure)
{
    if (figure && step.motionFlipType == moment)
        figure->SetFlipX(!figure->GetFlipX());
}

void Perform(const Step& step, Link<UnitFigure> figure)
{
    // Moves the body alone; the boss skeletons take no part in the steps of a motion.
    if (figure && step.aniActionType != EUnitAnimation::Ignore)
        figure->PlayBodyAnimation(
            step.aniActionType, {.loop = step.bLoopAnimation, .startTime = step.startActionTime, .speed = step.ActionTimeScale});
    TurnRoundIf(UnitMotionFlipType::FlipNextMove, step, figure);
    PlayPartSounds(step.soundEffect);
}

// The strike comes before the animation, and both before the first wait. With a start time of 0.2,
// a movement of 0.5 and a next time of 0.3 the line lasts 1. The end time is not part of it, as
// StartMotionPart puts that on the action.
void AppendMotion(const TweenSequence& line, const Ref<const Step>& step, const SkillCast& cast, AppendMovement movement)
{
    line.AppendCallback([=] { Strike(*step, cast); });
    line.AppendCallback([=] { Perform(*step, cast.attacker); });
    line.AppendInterval(step->startMotionTime);
    movement(line, step, cast);
    line.AppendCallback([=] { TurnRoundIf(UnitMotionFlipType::MoveNextFlip, *step, cast.attacker); });
    line.AppendInterval(step->nextMotionTime);
}

void SkipStep(const Step& step, const Timeline& timeline)
{
    // Times of 0.3, 0.4 and 0.2 give a jump of 0.85. A step of 0.05 or less in total is not worth
    // a jump.
    const double seconds = step.startMotionTime + step.nextMotionTime + step.endMotionTime - SkippedStepSeconds;
    if (seconds <= 0)
        return;
    // The camera jumps as far as the action, so that the two stay together.
    if (!BMUserInfo::State().tagArenaSkipAni)
        timeline.camera.JumpTo(timeline.camera.Elapsed() + seconds);
    timeline.action.JumpTo(timeline.action.Elapsed() + seconds);
}

// Each step runs on a line of its own, so the next may begin before it has ended.
void BeginStep(const Ref<const Step>& step, const SkillCast& cast, const Timeline& timeline)
{
    const AppendMovement movement = FindMovement(step->motionType);
    // The step is left out, but the waits that StartMotionPart laid down for it still pass.
    if (!cast.attacker || !movement)
        return;
    if (!PassesCondition(*step, cast))
        return SkipStep(*step, timeline);
    const TweenSequence line = BMScene::Sequence();
    if (!line)
        return;
    AppendMotion(line, step, cast, movement);
    // Nothing on the line takes time, so the step's end time is cut short as well: 0.3 becomes a
    // jump of 0.25.
    if (line.Duration() <= 0)
        SkipStep(*step, timeline);
}

// Undoes a camera's slow motion.
void RestoreSpeed()
{
    BMUnit::SetPlayGameAniSpeed(BMUnit::GetAniSpeed());
}

// At double speed the camera stands still, as it does for players who chose a fixed one.
void AppendCamera(const Timeline& timeline, const SkillCast& cast, std::int32_t cameraID)
{
    timeline.action.AppendCallback([camera = timeline.camera, cast, cameraID] {
        // A function and not a value, so that the attacker is asked only after the check that it
        // still exists.
        const auto isFast = [&] { return BMUserInfo::GetContentsSpeedState(cast.attacker->Content()); };
        const bool moves = cast.attacker && !BMAuth::State().CameraFixAction && !isFast();
        // A camera that did not start is killed, or its empty sequence would be left behind.
        if (!cast.attacker || !StartSkillCamera(camera, cast, cameraID, moves))
            camera.Kill();
    });
}

void StartMotionPart(const TweenSequence& action, const SkillCast& whole, const UnitMotionMoveTargetPartData& part)
{
    // A copy, because the targets are narrowed for this part alone. The camera is still given the
    // whole cast.
    SkillCast cast = whole;
    Timeline timeline{action, {}};
    if (whole.hits) {
        if (part.TargetType != AllTargets) {
            // With two targets, -1, 0 and 1 are valid. A part for a third is left out entirely,
            // camera included.
            if (part.TargetType < 0 || part.TargetType >= std::ssize(whole.targets))
                return;
            cast.targets = {whole.targets[part.TargetType]};
        }
        timeline.camera = BMScene::Sequence();
        AppendCamera(timeline, whole, part.CameraID);
    }

    for (const Ref<const Step> step : part.motionList) {
        action.AppendCallback([=] { BeginStep(step, cast, timeline); });
        // The next step begins after both waits: 0.3 and 0.2 put it 0.5 later, even if this step's
        // own line is still running.
        action.AppendInterval(step->nextMotionTime).AppendCallback(RestoreSpeed).AppendInterval(step->endMotionTime);
    }
    if (part.motionList.empty()) {
        action.AppendCallback(RestoreSpeed);
        return;
    }
    // Comes after the last step's waits, so the figure does not stay in the final pose of the
    // motion.
    action.AppendCallback([figure = cast.attacker] {
        if (figure)
            figure->WaitAni();
    });
}

} // namespace

bool StartMotion(const TweenSequence& action, const SkillCast& cast, std::int32_t motionID)
{
    const auto motion = BMUnit::GetMotionInfo(motionID);
    if (!motion || motion->motionTargetList.empty())
        return false;
    for (const auto& part : motion->motionTargetList)
        StartMotionPart(action, cast, *part);
    // Also when every part was left out, the sequence must come to its end; and only after its last step has begun.
    action.AppendInterval(SkippedStepSeconds);
    return true;
}
