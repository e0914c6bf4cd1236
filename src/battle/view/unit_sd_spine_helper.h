#pragma once

#include "base/enums/battle/e_unit_animation.h"
#include "base/enums/battle/unit_position_type.h"
#include "engine/draw/skeleton/animation_track.h"
#include "engine/flow/tween.h"
#include "engine/scene/scene_object.h"

class SkeletonGraphic;

// Carries one field model that belongs to no unit, such as the boss behind a raid's field. An animation that the model lacks
// completes at once; without a model nothing plays, and nothing is called.
class UnitSDSpineHelper : public Component {
public:
    FIELDS_OF(Component)

    // Shows the model in that layer of the field (see field_space.h).
    void SetSDSpine(Link<SceneObject> model, std::int32_t layer, std::int32_t order);
    void EnableSpine(bool on);
    bool IsSpineShown() const { return gameObjectSpine && gameObjectSpine->IsOn(); }
    // One that the model lacks changes nothing.
    void SetSkin(std::string_view name);

    // Answers the length in seconds.
    float PlayUnitAnimation(EUnitAnimation type, PlayOptions options = {});
    void WaitAni();
    bool IsPlayWaitAni() const { return currentAnistate == EUnitAnimation::PlayWait; }

    void InitFlipX(UnitPositionType side) { SetFlipX(side == UnitPositionType::Right); }
    void SetFlipX(bool on);
    bool GetFlipX() const { return flipX; }

    // Not while the scene is being left.
    void fillSkeleton(Color color, int loops, float power, float seconds);

private:
    Link<SceneObject> gameObjectSpine;
    Link<SkeletonGraphic> skeletonAnimation;
    EUnitAnimation currentAnistate = EUnitAnimation::Attack1;
    bool flipX = false;
    Tween flashing;
};
