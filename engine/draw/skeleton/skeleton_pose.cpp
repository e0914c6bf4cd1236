/*
 * Works out where the bones and slots of a figure are at one moment, and draws or measures the
 * result. Set rebuilds the whole pose from the data, so nothing carries over from the previous
 * one; Bounds and Draw then read it. Slots hold pointers to attachments inside the data, which
 * must therefore outlive the use of the pose.
 */
#include "engine/draw/skeleton/skeleton_pose.h"

#include "engine/draw/painter.h"

#include <algorithm>

namespace {

// The last key that is due; null before the first.
template<class Value> const Keyframe<Value>* KeyAt(const std::vector<Keyframe<Value>>& keys, float time)
{
    // Finds the first key later than `time`, so a key counts from its exact time on, and of
    // several at the same time the last one holds.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Keyframe<Value>::time);
    return next == keys.begin() ? nullptr : &*std::prev(next);
}

template<class Value> Value ValueAt(const std::vector<Keyframe<Value>>& keys, float time, const Value& beforeFirst)
{
    const Keyframe<Value>* key = KeyAt(keys, time);
    if (!key)
        return beforeFirst;
    // The last key has no successor to blend with, so its value holds from then on.
    if (key == &keys.back() || key->ease == KeyEase::Step)
        return key->value;
    const Keyframe<Value>& next = key[1];
    // Never divides by zero, because KeyAt guarantees key->time <= time < next.time. For keys at 0
    // and 0.5 and time 0.125 the share is 0.25, which Smooth turns into 0.0625 * 2.5 = 0.15625.
    const float share = (time - key->time) / (next.time - key->time);
    return Lerp(key->value, next.value, key->ease == KeyEase::Smooth ? share * share * (3 - 2 * share) : share);
}

// Missing keys fall back to 0 for the sums and 1 for the scale, which leave the bone as set up. A
// bone at -30 degrees with a keyed 20 stands at -10.
Affine Keyed(const SkeletonData::Bone& bone, const SkeletonData::BoneKeys& keys, float time)
{
    return Affine::Of(bone.position + ValueAt(keys.position, time, {0, 0}), bone.rotation + ValueAt(keys.rotation, time, 0.0f),
                      bone.scale * ValueAt(keys.scale, time, {1, 1}));
}

void SetBones(std::vector<Affine>& bones, const SkeletonData& data, const SkeletonData::Animation& animation, float time)
{
    bones.clear();
    for (const auto& bone : data.bones)
        bones.push_back(Affine::Of(bone.position, bone.rotation, bone.scale));
    // Starts again from the set-up bone, so if two entries name the same bone, the later one
    // replaces the earlier.
    for (const auto& keys : animation.bones)
        bones[keys.boneIndex] = Keyed(data.bones[keys.boneIndex], keys, time);
    // Up to here each matrix is relative to its parent. Parents have lower indices, so
    // bones[parent] is already in the figure's space when a child is multiplied by it.
    for (std::size_t index = 0; index < bones.size(); ++index)
        if (const int parent = data.bones[index].parentIndex; parent >= 0)
            bones[index] = bones[parent] * bones[index];
}

// Searches the chosen skin, then the default one; either may be null. An attachment found without
// a picture still ends the search, so the default skin does not stand in for it.
const SkeletonData::Attachment* FindAttachment(const SkeletonData& data, const SkeletonData::Skin* chosen, int slot,
                                               const std::string& name)
{
    for (const SkeletonData::Skin* skin : {chosen, data.FindSkin(SkeletonData::DefaultSkin)})
        if (skin)
            for (const auto& attachment : skin->attachments)
                if (attachment.slotIndex == slot && attachment.name == name)
                    return &attachment;
    return nullptr;
}

std::array<Vertex, 4> QuadOf(const SkeletonData::Attachment& attachment, const Affine& bone, const Color& color)
{
    const Vec2 size = attachment.picture->Size();
    // Puts the pivot at the origin, so that rotation and scale turn around it. A 40 by 20 picture
    // with pivot 0.5, 0.5 starts at -20, -10.
    const Rect rect{-attachment.pivot.x * size.x, -attachment.pivot.y * size.y, size.x, size.y};
    const Affine place = bone * Affine::Of(attachment.position, attachment.rotation, attachment.scale);
    return Painter::MakeQuad(place, rect, attachment.picture->Uv(), Rgba::From(color));
}

bool ShowsPicture(const SkeletonPose::Slot& slot)
{
    return slot.attachment && slot.attachment->picture && slot.color.a > 0;
}

} // namespace

void SkeletonPose::Set(const SkeletonData& data, const SkeletonData::Skin* skin, const SkeletonData::Animation* playing,
                       float time)
{
    // An animation without keys, so that the set-up pose takes the same path as a playing one.
    static const SkeletonData::Animation still;
    const SkeletonData::Animation& animation = playing ? *playing : still;
    SetBones(bones, data, animation, time);

    slots.clear();
    for (const auto& slot : data.slots) {
        const int index = int(slots.size());
        slots.push_back({index, slot.boneIndex, slot.color, FindAttachment(data, skin, index, slot.attachment)});
    }
    // Must come before the reordering below, as slotIndex matches the position in `slots` only
    // while they stand in the data's order.
    for (const auto& keys : animation.slots) {
        Slot& slot = slots[keys.slotIndex];
        slot.color = ValueAt(keys.color, time, slot.color);
        // Before the first key the set-up attachment stays. A keyed name that neither skin has
        // leaves the slot empty.
        if (const auto* key = KeyAt(keys.attachment, time))
            slot.attachment = FindAttachment(data, skin, slot.index, key->value);
    }

    if (const auto* key = KeyAt(animation.order, time)) {
        for (const std::string& name : key->value) {
            const auto found = std::ranges::find_if(slots, [&](const Slot& slot) { return data.slots[slot.index].name == name; });
            // Moves the slot to the end, which is the front of the picture, and keeps the others
            // in order. With a, b, c, d and the key [b, a], the steps give a, c, d, b and then c,
            // d, b, a.
            std::rotate(found, std::next(found), slots.end());
        }
    }
}

Rect SkeletonPose::Bounds() const
{
    // Starting at zero means the rectangle always includes the figure's origin, and is empty there
    // when no slot shows a picture.
    Vec2 least{0, 0}, most{0, 0};
    for (const Slot& slot : slots) {
        if (!ShowsPicture(slot))
            continue;
        for (const Vertex& corner : QuadOf(*slot.attachment, bones[slot.bone], slot.color)) {
            least = {std::min(least.x, corner.position.x), std::min(least.y, corner.position.y)};
            most = {std::max(most.x, corner.position.x), std::max(most.y, corner.position.y)};
        }
    }
    return Rect::Between(least, most);
}

// Slots are drawn in their order, so later ones cover earlier ones. `place` is applied after the
// bone's matrix, and moves the whole figure without a new Set.
void SkeletonPose::Draw(const Affine& place, const Color& tint, const Material* material, const Rect& whole) const
{
    for (const Slot& slot : slots)
        if (ShowsPicture(slot))
            Painter::DrawQuads(QuadOf(*slot.attachment, place * bones[slot.bone], slot.color * tint),
                               slot.attachment->picture->texture, material, whole);
}
