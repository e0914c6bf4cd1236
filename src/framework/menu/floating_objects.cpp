/*
 * Loads one template and passes calls on to the Host on it. Create starts the load, whose callback
 * stores the host. Until then the two setters do nothing and ShrinkChat gives false; such an early
 * call is not kept for the host that comes later.
 */
#include "framework/menu/floating_objects.h"

#include "content/assets/asset.h"
#include "engine/core/managed.h"
#include "engine/scene/scene_object.h"

namespace FloatingObjects {

namespace {

struct State {
    Link<Host> hostObj;
    Slot load;
};

Managed<State> state;

} // namespace

void Create()
{
    if (state->hostObj)
        return;
    state->load = BMAsset::InstantiateAsObservable("common", "FloatingObjectCamera")
                      .NotNone()
                      .Subscribe(&Owner::Program(), [](Link<SceneObject> made) { state->hostObj = made->Get<Host>(); });
}

void SetVisible(bool visible)
{
    if (state->hostObj)
        state->hostObj->SetVisible(visible);
}

void SetMenuUIOnOff(bool on)
{
    if (state->hostObj)
        state->hostObj->SetMenuUIOnOff(on);
}

bool ShrinkChat()
{
    return state->hostObj && state->hostObj->ShrinkChat();
}

} // namespace FloatingObjects
