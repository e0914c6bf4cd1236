/*
 * Spreads a damage effect over time. StartDamage first counts the hits of the whole effect, then
 * gives each part, target and loop a sequence of its own, on which a movement object is set up,
 * played and at last removed. A hit makes its target react, then either shows a share of the
 * changes or lands the part. When all is scheduled, StartDamage settles what happens to a part
 * that got no last hit.
 */
#include "battle/view/skill_damage.h"

#include "battle/view/damage_movement_action.h"
#include "battle/view/damaged_reaction.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/heroes/skills.h"
#include "framework/scenes/bm_scene.h"

namespace {

using Part = DamageEffectPartData;

constexpr std::int32_t AllTargets = -1;

// What one impact does to the floating numbers.
struct Hit {
    float share = 0;
    bool isLast = false;
};

bool Hits(const Part& part)
{
    return part.attackType != DamageActionType::None;
}

std::int32_t LoopsOf(const Part& part)
{
    // A count of zero or less still plays once.
    return std::max(part.LoopCounts, 1);
}

FigureList TargetsOf(const Part& part, const FigureList& all)
{
    if (part.targetIndex == AllTargets)
        return all;
    // An index outside the list plays on nobody.
    return part.targetIndex >= 0 && part.targetIndex < std::ssize(all) ? FigureList{all[part.targetIndex]} : FigureList{};
}

// Numbers the hits as they are scheduled, so the last one built is the last, whenever it comes.
class HitCounter {
public:
    HitCounter(const DamageEffectData& effect, const FigureList& targets, DamageShare share) : share(share)
    {
        // A part on all of 3 targets with 2 loops counts 6 hits; one on a single target counts
        // only its loops.
        for (const auto& part : effect.chiledEffect)
            if (Hits(*part))
                total += (part->targetIndex == AllTargets ? std::ssize(targets) : 1) * LoopsOf(*part);
    }

    Hit Next()
    {
        if (++number >= total)
            return {1, share.useReal};
        // Shares grow from hit to hit instead of being portions: from 0 to 0.8 in four hits, the
        // first three show 0.2, 0.4 and 0.6.
        return {std::lerp(share.start, share.end, float(number) / float(total))};
    }

private:
    DamageShare share;
    std::int64_t total = 0;
    std::int64_t number = 0;
};

// Nobody is moved through a wall of the battlefield.
Vec3 WithinWalls(Vec3 place)
{
    constexpr float Gap = 0.1f;
    const float left = BMContents::GetLeftWallDist() + Gap;
    // Walls at -5 and 5 turn an x of 6 into 4.9. The inner maximum keeps the bounds in order, as
    // std::clamp demands, where the walls are closer than both gaps.
    return {std::clamp(place.x, left, std::max(left, BMContents::GetRightWallDist() - Gap)), place.y, place.z};
}

// Bosses stand firm.
Tween DragOf(const Part& part, const UnitFigure& attacker, UnitFigure& target)
{
    // The row's offset is mirrored in x by side. A grab counts from where the attacker stands now:
    // an offset of 1 brings the victim of a right-hand attacker at 3 to 2. A push counts from the
    // target's base place, so repeated pushes don't add up: a right-hand target based at 3 goes to
    // 4.
    const auto offset = [&](bool turned) { return part.grapDiffPosition * Vec3{turned ? -1.0f : 1.0f, 1, 1}; };
    if (target.Who().isBoss)
        return {};
    if (part.attackType == DamageActionType::Grab)
        return target.MoveTo(WithinWalls(attacker.Position() + offset(attacker.Who().side != UnitPositionType::Left)),
                             part.readyTime);
    if (part.attackType == DamageActionType::Push)
        return target.MoveTo(WithinWalls(target.BasePosition() + offset(target.Who().side != UnitPositionType::Right)),
                             part.readyTime);
    return {};
}

// The target reels before the part is applied, so that a death has the last word.
void Impact(const Part& part, const SkillCast& cast, Link<UnitFigure> target, Hit hit)
{
    if (target && target->Reaction() && part.attackType != DamageActionType::Heal)
        target->Reaction()->OnHit(part, cast.hits && target == cast.attacker, cast.hits && cast.hits->IsCritical(target));
    // Outside a battle there are no hits to report, and the reaction is all that is seen.
    if (cast.hits)
        hit.isLast ? cast.hits->Land() : cast.hits->ShowShare(hit.share);
}

void Schedule(const TweenSequence& line, const Ref<DamageMovementAction>& instance, const Part& part, const SkillCast& cast,
              Link<UnitFigure> target, Hit hit)
{
    // With start, ready, end and rate times of 0.1, 0.2, 0.3 and 0.4, the object is set up at 0.1,
    // acts at 0.3, hits at 0.6, and the line ends at 1.0.
    line.AppendInterval(part.startTime).AppendCallback([instance] { instance->StartSetting(); });
    line.AppendInterval(part.readyTime);
    // A drag lasts as long as the ready time. The attacker can be dereferenced here because
    // StartDamage schedules nothing without one.
    if (const Tween drag = target ? DragOf(part, *cast.attacker, *target) : Tween())
        line.Join(drag);
    line.AppendCallback([instance] { instance->PlayAction(); }).AppendInterval(part.endTime);
    if (Hits(part))
        line.AppendCallback([=] { Impact(instance->Data(), cast, target, hit); });
    // Removal hangs on the kill, so that a line cut short doesn't leave its object behind.
    line.AppendInterval(part.rateTime).OnKilled([instance] { instance->Remove(); });
}

// Answers whether it has scheduled the last hit.
bool SchedulePart(const Ref<const Part>& part, const SkillCast& cast, HitCounter& counter)
{
    bool hasLastHit = false;
    double delay = 0;
    for (const auto& target : TargetsOf(*part, cast.targets)) {
        for (std::int32_t loop = 0; loop < LoopsOf(*part); ++loop) {
            const Hit hit = Hits(*part) ? counter.Next() : Hit{};
            if (!DamageMovementAction::IsEnabled(*part))
                break;
            // Two targets 0.5 apart with two loops 0.2 apart start at 0, 0.2, 0.5 and 0.7.
            const TweenSequence line = BMScene::Sequence().AppendInterval(delay + loop * double(part->LoopInterval));
            Schedule(line, DamageMovementAction::Create(part, cast.attacker, target), *part, cast, target, hit);
            hasLastHit |= hit.isLast;
        }
        delay += part->TargetChangeInterval;
    }
    return hasLastHit;
}

} // namespace

void StartDamage(const SkillCast& cast, std::int32_t effectID, DamageShare share)
{
    if (BMScene::isMoveScene())
        return;
    const auto effect = cast.attacker ? BMUnit::GetDamageEffectInfo(effectID) : nullptr;
    bool hasLastHit = false;
    if (effect) {
        HitCounter counter(*effect, cast.targets, share);
        for (const auto& part : effect->chiledEffect)
            hasLastHit |= SchedulePart(part, cast, counter);
    }

    if (!cast.hits)
        return;
    // A scheduled last hit lands the part later. If the part is due but no such hit exists, it
    // lands at once, so that nobody waits for it. A missing effect that isn't the last shows the
    // changes in full.
    if (hasLastHit)
        cast.hits->ExpectLastHit();
    else if (share.useReal)
        cast.hits->Land();
    else if (!effect)
        cast.hits->ShowShare(1);
}
