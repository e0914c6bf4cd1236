/*
 * Holds the root object, the queues for start and frame hooks, and the memory of destroyed things.
 * Component::SettleShown queues a component through Activated; RunStarts empties one queue, and
 * RunUpdates drops hidden components from the other before walking it. Both hold links, which turn
 * to none on destruction, so the walks check them.
 */
#include "engine/scene/lifecycle.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/core/sort.h"
#include "engine/scene/scene_object.h"

namespace {

struct State {
    std::unique_ptr<SceneObject> root;
    std::vector<Link<Component>> starting;
    std::vector<Link<Component>> updated; // in order of activation
    std::vector<std::unique_ptr<SceneObject>> buriedObjects;
    std::vector<std::unique_ptr<Component>> buriedComponents;
};
Managed<State> state;

} // namespace

SceneObject& Lifecycle::Root()
{
    if (!state->root) {
        state->root.reset(new SceneObject("Root"));
        state->root->isRoot = true;
        state->root->isShown = true;
    }
    return *state->root;
}

void Lifecycle::Activated(Component& component)
{
    if (!component.hasStarted)
        state->starting.push_back(&component);
    // A component hidden and shown again before the next RunUpdates is still listed and keeps its
    // place instead of being added twice.
    if (component.hasFrameHooks && !std::exchange(component.isInFrameList, true))
        state->updated.push_back(&component);
}

void Lifecycle::Bury(SceneObject* object)
{
    // Kept until FreeBuried, so a hook that destroys its own object can still return.
    state->buriedObjects.emplace_back(object);
}
void Lifecycle::Bury(Component* component)
{
    state->buriedComponents.emplace_back(component);
}

void Lifecycle::StartFirst(const SceneObject& object)
{
    // Waiting components of this object count 1, others and dead links 0, so descending order puts
    // the former in front.
    SortByDescending(state->starting,
                     [&](const Link<Component>& waiting) { return int(waiting && waiting->sceneObject == &object); });
}

void Lifecycle::TellPaused(bool paused)
{
    TellAll([paused](Component& component) { component.ApplicationPaused(paused); });
}
void Lifecycle::TellQuit()
{
    TellAll(&Component::ApplicationQuits);
}

void Lifecycle::TellAll(const std::function<void(Component&)>& tell)
{
    for (const auto& component : Root().GetAllBelow<Component>())
        if (component && component->lifeStage == Component::Stage::Created)
            Guard("an application hook of " + component->LogName(), [&] { tell(*component); });
}

// What a start hook activates starts in the same step.
void Lifecycle::RunStarts()
{
    // The queue is emptied before the walk because hooks may add to it. A component hidden
    // meanwhile is dropped unstarted, and Activated queues it again when it is next shown.
    while (!state->starting.empty())
        for (const auto& component : std::exchange(state->starting, {}))
            if (component && component->isShown && !std::exchange(component->hasStarted, true))
                component->RunHook(&Component::Start, "Start");
}

void Lifecycle::RunUpdates()
{
    std::erase_if(state->updated, [](const Link<Component>& component) {
        if (component)
            component->isInFrameList = component->isShown;
        return !component || !component->isShown;
    });
    RunFrameHook(&Component::Update, "Update");
}

void Lifecycle::RunLateUpdates()
{
    RunFrameHook(&Component::LateUpdate, "LateUpdate");
}

void Lifecycle::RunFrameHook(void (Component::*hook)(), const char* name)
{
    // The count is taken first and places are indexed: a hook may lengthen the list, and newcomers
    // wait for a later pass.
    for (std::size_t i = 0, count = state->updated.size(); i < count; ++i) {
        auto* component = state->updated[i].Get();
        if (component && component->isShown && component->hasStarted && !component->sceneObject->isResting)
            component->RunHook(hook, name);
    }
}

// A destructor may bury more.
void Lifecycle::FreeBuried()
{
    while (!state->buriedObjects.empty() || !state->buriedComponents.empty()) {
        // The list is emptied before its destructors run, so what they bury lands in a fresh one.
        std::exchange(state->buriedComponents, {});
        std::exchange(state->buriedObjects, {});
    }
}
