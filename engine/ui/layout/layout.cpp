#include "engine/ui/layout/layout.h"

#include "engine/core/managed.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/fitter.h"
#include "engine/ui/layout/layout_group.h"

// Layout groups that stand directly inside each other depend on each other both ways, so such a chain is marked and worked
// out as a whole, from its top: first all widths, then all heights, since the height of a text follows from its width.

namespace {

struct State {
    std::vector<Link<SceneObject>> outdated; // the tops of chains
    bool isWorking = false;
    std::int64_t workCount = 0;
};

Managed<State> state;

// The parent, if its layout group places the object.
SceneObject* ArrangerOf(const SceneObject& object)
{
    SceneObject* parent = object.Parent().Get();
    return parent && InterfaceParts::Peek(*parent).layout && LayoutGroup::Counts(object) ? parent : nullptr;
}

// Only for the top of a chain: further down the group above asks the fitter.
void Fit(SceneObject& object, int axis)
{
    const Fitter* fitter = InterfaceParts::Peek(object).fitter;
    if (!fitter || !fitter->Fits(axis))
        return;
    if (axis == 0)
        object.transform.SetWidth(fitter->FittedLength(axis));
    else
        object.transform.SetHeight(fitter->FittedLength(axis));
}

void Arrange(SceneObject& object, int axis)
{
    LayoutGroup* group = InterfaceParts::Peek(object).layout;
    if (!group)
        return;
    group->Arrange(axis);
    ++InterfaceParts::Of(object).arrangements;
    for (SceneObject* child : object.ChildList())
        if (LayoutGroup::Counts(*child))
            Arrange(*child, axis);
}

void WorkOut(SceneObject& top)
{
    ++state->workCount;
    for (int axis : {0, 1}) {
        Fit(top, axis);
        Arrange(top, axis);
    }
}

SceneObject* TopmostOutdated(SceneObject& object)
{
    SceneObject* found = nullptr;
    for (SceneObject* above = &object; above; above = above->Parent().Get())
        if (InterfaceParts::Peek(*above).isLayoutOutdated)
            found = above;
    return found;
}

// Whatever the object's place and size hang on, outermost first.
void Settle(SceneObject& object)
{
    if (state->isWorking)
        return;
    state->isWorking = true;
    while (SceneObject* top = TopmostOutdated(object)) {
        // One that has come under a group since it was marked has been worked out with that group.
        if (!ArrangerOf(*top))
            Guard("layout", [&] { WorkOut(*top); });
        InterfaceParts::Of(*top).isLayoutOutdated = false;
    }
    state->isWorking = false;
}

bool WaitsUntilRead(const SceneObject& object)
{
    return object.IsResting() || !object.IsShown();
}

void SettleIfWaiting(SceneObject& object)
{
    if (WaitsUntilRead(object))
        Settle(object);
}

void EnlistIfOutdated(SceneObject& object)
{
    if (!InterfaceParts::Peek(object).isLayoutOutdated)
        return;
    state->outdated.push_back(&object);
    Transform::layoutHooks = {&Layout::Disturb, &Settle, &EnlistIfOutdated};
}

void MarkChain(SceneObject& object)
{
    SceneObject* top = &object;
    while (SceneObject* arranger = ArrangerOf(*top))
        top = arranger;
    if (!std::exchange(InterfaceParts::Of(*top).isLayoutOutdated, true))
        EnlistIfOutdated(*top);
}

} // namespace

void Layout::Disturb(SceneObject& object)
{
    const InterfaceParts& parts = InterfaceParts::Peek(object);
    if (parts.layout || parts.fitter)
        MarkChain(object);
    // A child that does not count may just have ceased to, but never through the work of a layout.
    SceneObject* parent = object.Parent().Get();
    if (parent && InterfaceParts::Peek(*parent).layout && (LayoutGroup::Counts(object) || !state->isWorking))
        MarkChain(*parent);
}

void Layout::SettleAll()
{
    if (state->isWorking)
        return;
    // The list grows where a layout resizes an object with layouts further below.
    for (std::size_t i = 0; i < state->outdated.size(); ++i)
        if (SceneObject* object = state->outdated[i].Get(); object && !WaitsUntilRead(*object))
            Settle(*object);
    state->outdated.clear();
    Transform::layoutHooks.settle = &SettleIfWaiting;
}

void Layout::RebuildNow(Link<SceneObject> object)
{
    if (object) {
        Disturb(*object);
        Settle(*object);
    }
    SettleAll();
}

std::int64_t Layout::WorkCount()
{
    return state->workCount;
}
