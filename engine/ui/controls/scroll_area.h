#pragma once

#include "engine/flow/stream.h"
#include "engine/ui/input/pointer_handler.h"

// Moves its content inside the rectangle of the content's parent (mostly its own object), and clips to its own rectangle.
// A list's content is {"at": "fill-top"} with a ColumnLayout or GridLayout and {"Fitter": {"height": true}}.
// A drag across its direction goes to an outer area.
class ScrollArea : public PointerHandler {
public:
    Link<SceneObject> content;
    bool horizontal = false;
    bool vertical = true;
    bool inertia = true;
    bool elastic = true;     // can be pulled beyond its ends, and springs back
    bool wheel = true;       // off for pagers, which rest only on whole pages
    Link<SceneObject> thumb; // of a scroll bar: anchored along its parent, hidden while everything fits
    FIELDS_OF(PointerHandler, content, horizontal, vertical, inertia, elastic, wheel, thumb)

    // The content's anchored position. Setting it stops the content and keeps it within its ends.
    Vec2 ContentPosition() const;
    void SetContentPosition(Vec2 position);
    // For rows that come or go before those in sight: these stay where they are, also under a finger that drags them.
    void ShiftContent(Vec2 way);
    // x: 0 at the left end, 1 at the right; y: 1 at the top, 0 at the bottom.
    Vec2 NormalizedPosition() const;
    void SetHorizontalPosition(float share);
    void SetVerticalPosition(float share);

    // Units a second.
    Vec2 Velocity() const { return velocity; }
    void SetVelocity(Vec2 value);
    bool IsDragged() const { return dragger.has_value(); }
    // The normalised position, in each frame in which the content has moved.
    Stream<Vec2> OnScroll() const { return scrolls; }

    bool Takes(Gesture gesture) const override;
    bool SuitsDrag(Vec2 direction) const override;
    void OnDragPossible(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

protected:
    void Shown() override;
    void Hidden() override;
    void LateUpdate() override;

private:
    // The anchored positions that the content may take along one axis.
    struct Range {
        float least = 0, greatest = 0;
        float view = 0; // the length that is seen
        float Clamp(float position) const { return std::clamp(position, least, greatest); }
    };

    bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
    Range RangeOf(int axis) const;
    void SetShare(int axis, float share);
    float Glide(int axis, float position, float seconds);
    void LearnSpeed();
    void PlaceThumb();

    std::optional<std::int32_t> dragger; // the pointer
    Vec2 grip{};                         // the content's position less the pointer's, in the view's space
    Vec2 velocity{};
    Vec2 lastPosition{};
    bool isLoose = false; // let go of, and not yet at rest within its ends
    Subject<Vec2> scrolls;
};
