#pragma once

#include "engine/core/color.h"
#include "engine/core/enum.h"
#include "engine/core/fields.h"
#include "engine/core/geometry.h"
#include "engine/draw/sprite.h"

#include <string>
#include <vector>

// How a value goes from its key to the next.
ENUM(KeyEase, Linear, Smooth, Step)

template<class Value> struct Keyframe {
    float time = 0;
    Value value{};
    KeyEase ease = KeyEase::Linear;
    FIELDS(time, value, ease)
};

// A figure of pictures on bones, with its animations: the entry "<name>.asset" of a pack.
//
//   {"bones": [{"name": "root"}, {"name": "arm", "parent": "root", "position": [20, 90], "rotation": -30}],
//    "slots": [{"name": "hand", "bone": "arm", "attachment": "open", "color": "#FFFFFF"}],
//    "skins": [{"name": "default", "attachments": [{"slot": "hand", "name": "open", "sprite": "knight/hand"}]}],
//    "animations": [{"name": "Wave",
//        "bones": [{"bone": "arm", "rotation": [{"time": 0, "value": 0, "ease": "Smooth"}, {"time": 0.5, "value": 40}]}],
//        "slots": [{"slot": "hand", "color": [{"time": 0, "value": "#FF0000"}], "attachment": [{"time": 0, "value": "fist"}]}],
//        "order": [{"time": 0.2, "value": ["hand"]}]}]}
//
// Lengths are units of the interface, y is up, angles are degrees counter-clockwise, times are seconds.
// Parents stand before their children, and slots back to front. Before its first key a value is as it was set up.
struct SkeletonData {
    // What a skin lacks is taken from the skin of this name, if there is one.
    static constexpr std::string_view DefaultSkin = "default";

    struct Bone {
        std::string name, parent;
        Vec2 position{0, 0};
        float rotation = 0;
        Vec2 scale{1, 1};
        FIELDS(name, parent, position, rotation, scale)
        int parentIndex = -1;
    };

    // A place in the drawing order, which shows one attachment or none.
    struct Slot {
        std::string name, bone, attachment;
        Color color{1, 1, 1, 1};
        FIELDS(name, bone, attachment, color)
        int boneIndex = -1;
    };

    // A picture, with its pivot at `position` on the slot's bone.
    struct Attachment {
        std::string slot, name;
        std::string sprite; // "atlas/sprite" or "picture" in the same pack, or with "pack:" before it
        Vec2 position{0, 0};
        float rotation = 0;
        Vec2 scale{1, 1};
        Vec2 pivot{0.5f, 0.5f};
        FIELDS(slot, name, sprite, position, rotation, scale, pivot)
        int slotIndex = -1;
        Ref<Sprite> picture;
    };

    struct Skin {
        std::string name;
        std::vector<Attachment> attachments;
        FIELDS(name, attachments)
    };

    // Position and rotation are added to the bone's own, and scale multiplies it.
    struct BoneKeys {
        std::string bone;
        std::vector<Keyframe<Vec2>> position, scale;
        std::vector<Keyframe<float>> rotation;
        FIELDS(bone, position, scale, rotation)
        int boneIndex = -1;
    };

    struct SlotKeys {
        std::string slot;
        std::vector<Keyframe<Color>> color;
        std::vector<Keyframe<std::string>> attachment; // "": none
        FIELDS(slot, color, attachment)
        int slotIndex = -1;
    };

    struct Animation {
        std::string name;
        float duration = 0; // at least up to the last key
        std::vector<BoneKeys> bones;
        std::vector<SlotKeys> slots;
        std::vector<Keyframe<std::vector<std::string>>> order; // slots that come to the front, the foremost last
        FIELDS(name, duration, bones, slots, order)
    };

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Skin> skins;
    std::vector<Animation> animations;
    FIELDS(bones, slots, skins, animations)

    // None when it is absent; throws when it is broken. A missing sprite is logged and only leaves its place empty.
    static Ref<SkeletonData> Read(Pack& pack, std::string_view name);
    // "pack:name"
    static Ref<SkeletonData> Resolve(Json source);

    // Null when there is none of that name.
    const Animation* FindAnimation(std::string_view name) const;
    const Skin* FindSkin(std::string_view name) const;
};
