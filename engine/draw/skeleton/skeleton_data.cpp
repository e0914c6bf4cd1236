/*
 * Reads a figure from a pack and prepares it for posing. The JSON is parsed, then names become
 * indices and keys are checked, and last the sprites are fetched. The pose code indexes and
 * searches without checks of its own, so it depends on what is refused here by an exception.
 */
#include "engine/draw/skeleton/skeleton_data.h"

#include "engine/core/json/json.h"
#include "engine/core/log.h"
#include "engine/scene/pack.h"

#include <algorithm>

namespace {

// Among equal names the first wins. The pointer leads into the list and holds only while the list
// is unchanged.
template<class Named> const Named* FindNamed(const std::vector<Named>& list, std::string_view name)
{
    const auto found = std::ranges::find(list, name, &Named::name);
    return found == list.end() ? nullptr : &*found;
}

template<class Named> int IndexOf(const std::vector<Named>& list, const std::string& name, std::string_view field)
{
    const Named* found = FindNamed(list, name);
    if (!found)
        throw std::runtime_error(fmt::format("{} \"{}\" does not exist", field, name));
    return int(found - list.data());
}

// Times must be finite, not negative and never falling; equal times are allowed. The pose code's
// binary search needs this order. The duration only grows: 0.3 with a last key at 0.5 becomes 0.5.
template<class Value> void CheckKeys(const std::vector<Keyframe<Value>>& keys, SkeletonData::Animation& animation)
{
    float time = 0;
    for (const auto& key : keys) {
        // Written as a negation so that NaN, which fails every comparison, is refused too.
        if (!(key.time >= time) || !std::isfinite(key.time))
            throw std::runtime_error(fmt::format("keys of \"{}\" are not in the order of their times", animation.name));
        time = key.time;
    }
    animation.duration = std::max(animation.duration, time);
}

void Connect(SkeletonData::Animation& animation, const SkeletonData& data)
{
    for (auto& keys : animation.bones) {
        keys.boneIndex = IndexOf(data.bones, keys.bone, "bone");
        CheckKeys(keys.position, animation);
        CheckKeys(keys.rotation, animation);
        CheckKeys(keys.scale, animation);
    }
    for (auto& keys : animation.slots) {
        keys.slotIndex = IndexOf(data.slots, keys.slot, "slot");
        CheckKeys(keys.color, animation);
        CheckKeys(keys.attachment, animation);
    }
    CheckKeys(animation.order, animation);
    // Only checks that the names exist, since these keys keep names. SkeletonPose::Set rotates the
    // slot it finds without testing for a miss.
    for (const auto& key : animation.order)
        for (const std::string& slot : key.value)
            IndexOf(data.slots, slot, "slot");
}

// Turns names into indices; throws for one that leads nowhere.
void Connect(SkeletonData& data)
{
    for (auto& bone : data.bones) {
        bone.parentIndex = bone.parent.empty() ? -1 : IndexOf(data.bones, bone.parent, "parent");
        // The bone at index 2 may have parent 0 or 1, but not 2 or later, which also rules out
        // cycles. SetBones relies on this to finish all bones in one forward pass.
        if (bone.parentIndex >= &bone - data.bones.data())
            throw std::runtime_error(fmt::format("bone \"{}\" does not stand behind its parent", bone.name));
    }
    for (auto& slot : data.slots)
        slot.boneIndex = IndexOf(data.bones, slot.bone, "bone");
    for (auto& skin : data.skins)
        for (auto& attachment : skin.attachments)
            attachment.slotIndex = IndexOf(data.slots, attachment.slot, "slot");
    for (auto& animation : data.animations)
        Connect(animation, data);
}

void TakePictures(SkeletonData& data, Pack& pack, std::string_view name)
{
    for (auto& skin : data.skins) {
        for (auto& attachment : skin.attachments) {
            const std::string& sprite = attachment.sprite;
            // A name without a colon is looked up in the figure's own pack.
            attachment.picture = sprite.find(':') == sprite.npos ? pack.Take<Sprite>(sprite) : TakeAsset<Sprite>(sprite);
            // The attachment stays with a null picture, which ShowsPicture skips.
            if (!attachment.picture)
                Log::Error("{}:{}.asset: sprite \"{}\" does not exist", pack.Name(), name, sprite);
        }
    }
}

} // namespace

// An absent entry gives null, while the exceptions of Connect pass through to the caller. Connect
// runs before the pictures are taken, so a figure with a wrong name or key order loads none.
Ref<SkeletonData> SkeletonData::Read(Pack& pack, std::string_view name)
{
    const auto text = pack.Read(fmt::format("{}.asset", name));
    if (!text)
        return nullptr;
    auto data = Ref<SkeletonData>::Of(FromJson<SkeletonData>(*text));
    Connect(*data);
    TakePictures(*data, pack, name);
    return data;
}

Ref<SkeletonData> SkeletonData::Resolve(Json source)
{
    return ResolveAsset<SkeletonData>(source);
}

// The result points into this object, so it must not be used after the data is gone.
const SkeletonData::Animation* SkeletonData::FindAnimation(std::string_view name) const
{
    return FindNamed(animations, name);
}

const SkeletonData::Skin* SkeletonData::FindSkin(std::string_view name) const
{
    return FindNamed(skins, name);
}
