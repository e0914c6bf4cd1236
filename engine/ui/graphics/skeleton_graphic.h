#pragma once

#include "engine/draw/skeleton/animation_track.h"
#include "engine/draw/skeleton/skeleton_pose.h"
#include "engine/ui/graphics/graphic.h"

// An animated figure on a canvas. Its origin is the object's pivot, whatever the rectangle; its colour tints it.
class SkeletonGraphic : public Graphic {
public:
    // These three take effect with the next Initialize.
    const Ref<SkeletonData>& GetSkeletonData() const { return skeletonData; }
    void SetSkeletonData(Ref<SkeletonData> data) { skeletonData = std::move(data); }
    void SetInitialSkin(std::string_view name) { initialSkin = name; }
    void SetInitialFlipX(bool on) { initialFlipX = on; }
    // Begins anew: what played has ended. The first use does this by itself.
    void Initialize();

    bool HasAnimation(std::string_view name);
    bool HasSkin(std::string_view name);
    // Throws for a skin that the data lacks.
    void SetSkin(std::string_view name);
    void SetFlipX(bool on);
    // Gives the slot of that name, where there is one, another colour; its opacity stays the animation's.
    void SetSlotColor(std::string slot, const Color& value);
    // In the object's own space, around the figure as it was set up: it doesn't move with the animation.
    Rect Bounds();
    // 0 freezes the figure.
    void SetSpeed(float factor) { speed = factor; }
    void SetRealTime(bool on) { realTime = on; }

    // Answers the length in seconds. An animation that the data lacks completes and ends at once, and leaves the present
    // one playing. Without data nothing is called.
    float Play(std::string_view name, PlayOptions options = {});
    // An animation that the data lacks is skipped.
    void Queue(std::string_view name, PlayOptions options = {});
    // Empty when none plays.
    std::string CurrentAnimation() const;

    void Draw(const DrawContext& context) override;

protected:
    void Created() override;
    void Update() override;

private:
    // The data in use; null when there is none.
    const SkeletonData* Figure();

    Ref<SkeletonData> skeletonData;
    std::string initialSkin;
    bool initialFlipX = false;
    std::string startingAnimation;
    bool startingLoop = true;
    float speed = 1;
    bool realTime = false;
    FIELDS_OF(Graphic, skeletonData, initialSkin, initialFlipX, startingAnimation, startingLoop, speed, realTime)

    Ref<SkeletonData> figure; // what skin, track and pose point into
    const SkeletonData::Skin* skin = nullptr;
    bool flipX = false;
    std::map<std::string, Color> slotColors;
    AnimationTrack track;
    SkeletonPose pose;
};
