#pragma once

#include "engine/draw/affine.h"
#include "engine/draw/material.h"
#include "engine/draw/skeleton/skeleton_data.h"

#include <vector>

// Where a figure's bones stand and what its slots show at one moment. It points into the data that it was made from.
struct SkeletonPose {
    struct Slot {
        int index = 0;
        int bone = 0;
        Color color{};
        const SkeletonData::Attachment* attachment = nullptr;
    };

    std::vector<Affine> bones; // from each bone to the figure's origin
    std::vector<Slot> slots;   // back to front

    // Without an animation the figure stands as it was set up.
    void Set(const SkeletonData& data, const SkeletonData::Skin* skin, const SkeletonData::Animation* animation, float time);
    // The upright rectangle that holds the figure's origin and all its pictures.
    Rect Bounds() const;
    // The mask of a material is stretched over `whole`, in screen pixels.
    void Draw(const Affine& place, const Color& tint, const Material* material, const Rect& whole) const;
};
