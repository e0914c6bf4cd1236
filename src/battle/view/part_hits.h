#pragma once

#include "battle/view/unit_figure.h"

// The hits that show one part of an action. All but the last only show a share; the last lets the rules apply the part.
class PartHits {
public:
    PartHits(const Battle& battle, Ref<const PlayTargetSkillPartPacket> part);

    std::int32_t MotionID() const;
    // The figures that its motion plays on, in the part's order. The attacker isn't one of them where the part only tells that
    // the blow heals him, or that he is silenced.
    FigureList TargetsOf(const UnitFigure& attacker) const;
    bool IsCritical(Link<UnitFigure> target) const;

    // Raises the floating numbers by that share of the part's changes.
    void ShowShare(float share) const;

    // A damage effect has scheduled the last hit, which may come after the end of the motion.
    void ExpectLastHit() { isLastHitComing = true; }
    // Only the first call counts.
    void Land() const { landed.Deliver({}); }
    // Lands a part that no step of its motion has landed, so that a faulty row can't stop the battle.
    void MotionEnded() const;
    Stream<> OnLanded() const { return landed; }

private:
    struct Target {
        Link<UnitFigure> figure;
        Ref<const MultiPlayUnitChangeInfo> delta;
    };

    Ref<const PlayTargetSkillPartPacket> part;
    std::vector<Target> targets;
    bool isLastHitComing = false;
    Load<Nothing> landed;
};

// Who plays a skill on whom. Figures may be destroyed while it plays.
struct SkillCast {
    Link<UnitFigure> attacker;
    FigureList targets;
    Ref<PartHits> hits{}; // none outside a battle

    Link<UnitFigure> FirstTarget() const { return targets.empty() ? nullptr : targets.front(); }
};
