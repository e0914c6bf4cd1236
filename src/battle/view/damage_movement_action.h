#pragma once

#include "battle/view/unit_figure.h"
#include "content/rows/battle/damage_effect_rows.h"

// One instance of a part of a damage effect: an object that shows up, travels, and is removed. Each step does nothing while
// the object is missing, or once the attacker is gone.
class DamageMovementAction {
public:
    // False for a part that names no template, or whose pack is being skipped.
    static bool IsEnabled(const DamageEffectPartData& data);
    // Requests the object, which stays hidden until StartSetting.
    static Ref<DamageMovementAction> Create(Ref<const DamageEffectPartData> data, Link<UnitFigure> attacker,
                                            Link<UnitFigure> target);

    const DamageEffectPartData& Data() const { return *data; }

    void StartSetting();
    void PlayAction();
    void Remove();

private:
    void InitAction(Link<SceneObject> object, bool needsMirror);
    Link<SceneObject> ParentOfEffect() const;
    Vec3 GetPivotPos(UnitTargetEffectType type) const;
    Vec3 InWorld(UnitTargetEffectType pivot, Vec3 offset = {}, Vec3 spread = {}) const;
    Vec3 SpreadEnd() const;

    Tween MoveStraight();
    Tween Jump();
    Tween Trace();

    Ref<const DamageEffectPartData> data;
    Link<UnitFigure> attacker, target;
    Link<SceneObject> field, effect;
    Slot request;
};
