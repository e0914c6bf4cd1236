#pragma once

#include "engine/core/fields.h"
#include "engine/core/geometry.h"
#include "engine/core/json/json.h"
#include "engine/core/matrix.h"
#include "engine/core/ref.h"

class SceneObject;
struct InterfaceParts;

// Where an object stands. Units go right and up.
//
// Every object has a rectangle, empty unless it is given a size, as it is for things in the world. The rectangle hangs on
// two anchors in its parent's rectangle, (0, 0) being the lower left corner and (1, 1) the upper right one. On an axis where
// the anchors differ it stretches with the parent.
//
// The keys of a template node:
//   "at"        "top-left 24,-24 64x64": anchor, position and size, each optional.
//               The anchor is "center" (the default), "left", "right", "top", "bottom", "top-left", "top-right", "bottom-left",
//               "bottom-right"; stretched: "fill", "fill-top", "fill-middle", "fill-bottom" (the whole width), "fill-left",
//               "fill-center", "fill-right" (the whole height). It brings the fitting pivot along, and on a stretched axis it
//               lays the edges on the anchors.
//               The position, "x,y" or "x,y,z", leads from the anchor to the pivot.
//               On a stretched axis the size is what is added to the distance of the anchors.
//   "anchor"    one that has no name: [x, y], or [least x, least y, greatest x, greatest y]
//   "pivot"     the point of the own rectangle that is placed, turned and scaled about: a point's name, or [x, y]
//   "margins"   [left, top, right, bottom] or one number, inwards from the anchors; counts on stretched axes only
//   "rotation"  degrees anticlockwise, or [x, y, z]
//   "scale"     one number, [x, y] or [x, y, z]
// So {"at": "top-left 24,-24 64x64"} is a square 24 units from that corner, and {"at": "fill-top 0x88", "margins": 24} a strip
// along the top that leaves 24 units at each side.
class Transform {
public:
    explicit Transform(SceneObject& owner);
    Transform(const Transform&) = delete;
    Transform& operator=(const Transform&) = delete;

    SceneObject& Object() const { return *owner; }

    // In the parent's space, whose origin is the parent's pivot.
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 value);
    Vec3 LocalRotation() const { return rotation.angles; }
    void SetLocalRotation(Vec3 angles);
    Vec3 LocalScale() const { return scale.factors; }
    void SetLocalScale(Vec3 factors);
    void SetLocalScale(float factor) { SetLocalScale(Vec3{factor, factor, factor}); }

    // In the world. Below a canvas that is the canvas's units, counted from the lower left corner of the screen.
    Vec3 WorldPosition() const { return WorldMatrix().origin; }
    void SetWorldPosition(Vec3 value);
    Vec3 WorldRotation() const;
    void SetWorldRotation(Vec3 angles);
    Vec3 WorldScale() const;
    // Turns on by these angles about its own axes.
    void Rotate(Vec3 angles);
    // Turns its +z axis towards a point of the world.
    void LookAt(Vec3 point);

    const Matrix& WorldMatrix() const;
    Vec3 ToWorld(Vec3 localPoint) const { return WorldMatrix().Point(localPoint); }
    Vec3 ToLocal(Vec3 worldPoint) const;

    struct Placement {
        Vec3 position;
        Vec3 rotation;
        Vec3 scale;
    };
    Placement WorldPlacement() const;
    void SetWorldPlacement(const Placement& placement);

    Vec2 AnchorMin() const { return anchor.min; }
    Vec2 AnchorMax() const { return anchor.max; }
    // Anchors and pivot keep the anchored position and the added size, so the rectangle moves.
    void SetAnchors(Vec2 min, Vec2 max);
    void SetAnchor(Vec2 point) { SetAnchors(point, point); }
    Vec2 Pivot() const { return pivot.point; }
    void SetPivot(Vec2 point);
    // Covers the parent but for a margin; a negative one overhangs.
    void FillParent(float margin = 0);

    // From the anchor to the pivot.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 value);
    Vec3 AnchoredPosition3D() const;
    void SetAnchoredPosition3D(Vec3 value);

    // The rectangle's own width and height, stretched or not.
    Vec2 Size() const;
    void SetSize(Vec2 value);
    float Width() const { return Size().x; }
    void SetWidth(float width);
    float Height() const { return Size().y; }
    void SetHeight(float height);
    // The size less the distance of the anchors.
    Vec2 AddedSize() const;
    void SetAddedSize(Vec2 value);

    // The lower left corner from the lower anchor, and the upper right corner from the upper anchor.
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);

    // The rectangle in the object's own space.
    Rect LocalRect() const;
    // The lower left corner, then clockwise.
    std::array<Vec3, 4> WorldCorners() const;

    // A template's key "at". What doesn't fit throws a JsonError.
    void ReadPlace(std::string_view words);
    // What the object tree tells its transforms. FieldsRead also follows a copy of the fields.
    void FieldsRead();
    void ParentChanged();
    void ActiveChanged();
    void ChildrenChanged();
    void Woke();

    // How the interface layer takes part: it keeps its notes on the object here, hears of what may disturb a layout, and
    // settles an outdated layout before a place or size is read, or when its object is shown or has stopped resting.
    struct LayoutHooks {
        void (*disturbed)(SceneObject& object);
        void (*settle)(SceneObject& object);
        void (*woke)(SceneObject& object);
    };
    static inline LayoutHooks layoutHooks{};
    Ref<InterfaceParts> interfaceParts;

    // The template's keys that have several spellings. `isNew` marks what the node just read has named.
    struct AnchorKey {
        Vec2 min{0.5f, 0.5f};
        Vec2 max{0.5f, 0.5f};
        bool isNew = false;
        static AnchorKey FromJson(Json json);
    };
    struct PivotKey {
        Vec2 point{0.5f, 0.5f};
        bool isNew = false;
        static PivotKey FromJson(Json json);
    };
    struct PositionKey {
        Vec3 point{0, 0, 0};
        bool isNew = false;
        static PositionKey FromJson(Json json);
    };
    struct SizeKey {
        Vec2 added{0, 0};
        bool isNew = false;
        static SizeKey FromJson(Json json);
    };
    struct MarginsKey {
        Vec2 lower{0, 0};
        Vec2 upper{0, 0};
        bool isNew = false;
        static MarginsKey FromJson(Json json);
    };
    struct RotationKey {
        Vec3 angles{0, 0, 0};
        static RotationKey FromJson(Json json);
    };
    struct ScaleKey {
        Vec3 factors{1, 1, 1};
        static ScaleKey FromJson(Json json);
    };

private:
    Transform* Parent() const;
    Vec2 AnchorPoint() const;
    Vec2 AnchorSpan() const;
    Matrix WorldTurn() const;
    const Matrix& SettledWorldMatrix() const;
    void Settle() const;
    void Moved();
    void Reshaped();
    void DisturbLayout();

    AnchorKey anchor;
    PivotKey pivot;
    PositionKey position;
    SizeKey size;
    MarginsKey margins;
    RotationKey rotation;
    ScaleKey scale;
    FIELDS(anchor, pivot, position, size, margins, rotation, scale)

    SceneObject* owner;
    Vec2 extent{0, 0}; // the own width and height, always up to date
    mutable Matrix world;
    mutable bool isWorldKnown = false; // never true below a transform where it is false
};
