/*
 * Lets a piece of the interface be dragged by a handle and remembers where it was left. A drag
 * moves it step by step and stores the place at its end; TakePlace, tied to the canvas size, reads
 * that place back. Both ways go through Clamped, which limits the place to the room on the screen.
 * If the handle is also a button, it is switched off during a drag.
 */
#include "widgets/social/floating_piece.h"

#include "account/auth.h"
#include "account/device.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/pointer_events.h"
#include "engine/ui/screen.h"

namespace {

constexpr double ReleaseSeconds = 0.2;

} // namespace

void FloatingPiece::Move(float deltaX, float deltaY)
{
    Transform& own = Object()->transform;
    own.SetAnchoredPosition(Clamped(own.AnchoredPosition() + Vec2{deltaX, deltaY}, own.Size()));
}

void FloatingPiece::Created()
{
    Watch(Screen::CanvasSize).Subscribe(this, [this] { TakePlace(); });
}

void FloatingPiece::DragBy(Link<SceneObject> handle)
{
    const auto events = PointerEvents::Of(handle);
    // Asked anew at each event, so dragging can be allowed or forbidden at any time.
    const auto isFree = [this] { return MayBeDragged(); };
    events->Drags().Where(isFree).Subscribe(this, [this](const PointerEvent& event) {
        const Vec2 delta = Screen::ToCanvas(event.delta);
        Move(delta.x, delta.y);
    });
    events->DragEnds().Where(isFree).Subscribe(this, [this] { SavePlace(); });

    const auto button = handle->Get<Button>();
    if (!button)
        return;
    // Shared by both handlers below, so that a new drag can stop the release still pending from
    // the last one. Otherwise the button would become usable in the middle of the drag.
    const auto release = Ref<RunSlot>::Make();
    events->DragBegins().Subscribe(this, [release, button] {
        release->Stop();
        button->SetUsable(false);
    });
    // Hiding ends a drag too, and the button hears no more of it.
    events->DragEnds().AsSignal().Merge(handle->OnShown()).Subscribe(this, [this, release, button] {
        // The handle can also be shown without a drag before it; a button that is still usable
        // needs no release.
        if (!button->IsUsable())
            *release = RunWith(this, ReleaseTouch(button));
    });
}

Vec2 FloatingPiece::HomePlace() const
{
    // The first part grows with the canvas while home is a fixed distance from it.
    return Screen::CanvasSize() * homeAnchor + home;
}

void FloatingPiece::TakePlace()
{
    Transform& own = Object()->transform;
    own.SetAnchoredPosition(SavedPlace(own.Size()));
}

Vec2 FloatingPiece::SavedPlace(Vec2 size) const
{
    const auto placeIn = [this](const SaveAuthList& settings) { return Vec2{settings.*savedX, settings.*savedY}; };
    const Vec2 saved = placeIn(BMAuth::State());
    // Settings equal to the defaults mean that no place has been saved, so the piece goes to its
    // home.
    return Clamped(saved == placeIn({}) ? HomePlace() : saved, size);
}

Vec2 FloatingPiece::Clamped(Vec2 place, Vec2 size)
{
    const Vec2 room = Screen::ToCanvas(BMDevice::GetSafeArea().Size());
    // With room for 1000 and a size of 100 the place stays between 50 and 950. The lower bound is
    // applied last, so a piece larger than the room keeps to the lower left.
    for (const int axis : {0, 1})
        place[axis] = std::max(size[axis] / 2, std::min(room[axis] - size[axis] / 2, place[axis]));
    return place;
}

void FloatingPiece::SavePlace() const
{
    const Vec2 place = Object()->transform.AnchoredPosition();
    // Both coordinates are written in one change, so no half-updated place is stored.
    BMAuth::Change([&](AuthState& options) {
        options.*savedX = place.x;
        options.*savedY = place.y;
    });
}

Sequence FloatingPiece::ReleaseTouch(Link<Button> button)
{
    // The button stays off a little longer, so that letting go after a drag isn't taken for a
    // press.
    co_await RealSeconds(ReleaseSeconds);
    button->SetUsable(true);
}
