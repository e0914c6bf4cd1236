#pragma once

#include "base/enums/heroes/unit_detail_spine_ani_type.h"
#include "engine/core/color.h"
#include "engine/scene/component.h"

class SkeletonGraphic;
struct BRUnitInfo;

// The large animated figure of a hero or a commander, with its foot at the object's pivot. It shows the one requested last.
// A shadow is a second helper with the same figure.
class UnitDetailSkeletonHelper : public Component {
public:
    using Animation = UnitDetailSpineAniType;
    static constexpr std::int32_t AnyTouch = -1;

    std::int32_t detailID = -1; // this and the next: as requested last
    Animation aniName = Animation::Wait;
    bool autoCreate = false; // shows the template's figure by itself
    float mostHeight = 0;    // a larger figure shrinks to it; 0 for none
    FIELDS_OF(Component, detailID, aniName, autoCreate, mostHeight)

    std::int32_t currentDetailID = -1; // of the figure that has arrived
    Link<SceneObject> detailImage;

    void SetDetailSkeleton(std::int32_t id, Animation animation, bool bShadow);
    void SetDetailSkeleton() { SetDetailSkeleton(detailID, aniName, /*bShadow=*/false); }
    // Until the figure has arrived, or can't come.
    bool IsLoading() const { return figureLoad.IsActive(); }

    // Without a table row these change nothing. A hero's record shows its skin, and the idle of its grade.
    void SetUnitAnimation(std::int32_t heroID, Animation animation, bool shadow, std::int32_t skinIndex = -1);
    void SetUnitAnimation(const BRUnitInfo& hero, bool shadow);
    void SetCommaderAnimation(std::int32_t commanderID, Animation animation, bool shadow);

    // In a loop and in real time. An animation that the figure lacks leaves the present one playing.
    void SetAnimation(Animation animation, bool voice);
    // One of five reactions (0 to 4), then the idle. A figure and its shadow are given the same choice.
    void SetUnitTouchAnimation(std::int32_t grade, bool voice, std::int32_t choice = AnyTouch);

    // These act on the figure that is there.
    void SetFlipX(bool flip);
    void StopAnimation();
    void SetOriginalMaterial();
    void SetDark();
    void SetShadow();

protected:
    void Created() override;

private:
    Link<SkeletonGraphic> Figure() const;
    void Tint(Color color);
    void Speak(Animation animation) const;
    void FitToResolution();
    void KeepWithinHeight();

    Slot figureLoad;
};
