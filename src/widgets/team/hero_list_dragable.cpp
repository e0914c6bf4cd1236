#include "base/records/heroes/br_unit_info.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/input/pointer_handler.h"
#include "engine/ui/screen.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/party_editor.h"

namespace {

// Flatter drags scroll the list.
constexpr float LeastSlope = 0.8f;
constexpr float LiftedScale = 1.15f;

} // namespace

// Lets a card of a team screen's sideways list be pulled up to a position. A copy of it follows the finger.
class HeroListDragable : public PointerHandler {
public:
    FIELDS_OF(PointerHandler)

    bool Takes(Gesture gesture) const override { return gesture == Gesture::Drag; }
    bool SuitsDrag(Vec2 direction) const override { return std::abs(direction.y) > std::abs(direction.x) * LeastSlope; }

    void OnBeginDrag(const PointerEvent& event) override
    {
        if (lifted || !event.IsPrimary())
            return;
        const Vec2 size = Object()->transform.Size();
        lifted = Object()->Copy(Object()->GetAbove<PartyEditor>()->Object());
        lifted->Get<UnitProfile>()->info = Object()->Get<UnitProfile>()->info; // its bars and marks ask for him
        lifted->GetOrAdd<CanvasGroup>()->SetBlocksTouches(false);
        lifted->transform.SetAnchor({0, 0});
        lifted->transform.SetPivot({0.5f, 0.5f});
        lifted->transform.SetSize(size);
        lifted->transform.SetLocalScale(LiftedScale);
        OnDrag(event);
    }

    void OnDrag(const PointerEvent& event) override
    {
        if (lifted)
            lifted->transform.SetAnchoredPosition(Screen::ToCanvas(event.position));
    }

    void OnEndDrag(const PointerEvent&) override { PutDown(); }

protected:
    void Hidden() override { PutDown(); }

private:
    void PutDown()
    {
        if (lifted)
            lifted->Destroy();
    }

    Link<SceneObject> lifted;
};
COMPONENT(HeroListDragable)
