/*
 * Keeps the table of component classes and moves a component through its states. The Settle
 * methods compare what should hold with a stored flag and run a hook only when the two differ, so
 * repeating them does nothing. Remove settles the component as destroyed while its links still
 * hold, then retires it and hands its memory to Lifecycle.
 */
#include "engine/scene/component.h"

#include "engine/core/log.h"
#include "engine/scene/lifecycle.h"
#include "engine/scene/scene_object.h"

#include <typeindex>
#include <unordered_map>

namespace {

struct Registry {
    std::unordered_map<std::string_view, const ComponentClass*> byName;
    std::unordered_map<std::type_index, const ComponentClass*> byIdentity;
};

Registry& Classes()
{
    // A local static exists by its first use, so COMPONENT objects in other source files can
    // register before main.
    static Registry registry;
    return registry;
}

} // namespace

ComponentClass::ComponentClass(std::string_view name, const std::type_info& identity, const Type& type, Component* (*make)())
    : name(name), type(type), make(make)
{
    Classes().byName[name] = this;
    Classes().byIdentity[identity] = this;
}

const ComponentClass* ComponentClass::Find(std::string_view name)
{
    const auto found = Classes().byName.find(name);
    return found == Classes().byName.end() ? nullptr : found->second;
}

const ComponentClass* ComponentClass::Find(const std::type_info& identity)
{
    const auto found = Classes().byIdentity.find(identity);
    return found == Classes().byIdentity.end() ? nullptr : found->second;
}

Link<SceneObject> Component::Object() const
{
    return sceneObject;
}

std::string_view Component::ClassName() const
{
    return componentClass ? componentClass->name : typeid(*this).name();
}

std::string Component::LogName() const
{
    return fmt::format("{} on {}", ClassName(), sceneObject ? sceneObject->Path() : "nothing");
}

void Component::SetEnabled(bool on)
{
    enabled = on;
    SettleAttached();
    SettleShown();
}

void Component::Remove()
{
    if (IsDestroyed())
        return;
    // A hook run here may call Remove again. That inner call finishes the work, and the check
    // below keeps the component from being buried twice.
    SettleDestroyed();
    if (IsDestroyed())
        return; // a hook has destroyed the object
    Retire();
    whileShown.Close();
    Close();
    std::erase(sceneObject->components, this);
    Lifecycle::Bury(this);
}

Running Component::Run(Sequence sequence)
{
    return RunWith(&whileShown, std::move(sequence));
}

bool Component::Call(std::string_view method, Json constant)
{
    return componentClass && CallByName(componentClass->type, dynamic_cast<void*>(this), method, constant);
}

void Component::RunHook(void (Component::*hook)(), std::string_view name)
{
    try {
        (this->*hook)();
    } catch (...) {
        LogError(fmt::format("{}::{} on {}", ClassName(), name, sceneObject->Path()));
    }
}

void Component::SettleAttached()
{
    const bool shouldAttach = enabled && sceneObject && lifeStage != Stage::Destroyed;
    // The flag changes before the hook runs, so a hook that calls SetEnabled compares with the new
    // state.
    if (std::exchange(isAttached, shouldAttach) == shouldAttach)
        return;
    if (shouldAttach)
        RunHook(&Component::Attached, "Attached");
    else
        RunHook(&Component::Detached, "Detached");
}

void Component::SettleCreated()
{
    // Being disabled doesn't matter here: Created still runs.
    if (lifeStage != Stage::New || !sceneObject->IsShown())
        return;
    lifeStage = Stage::Created;
    RunHook(&Component::Created, "Created");
}

void Component::SettleShown()
{
    const bool shouldShow = enabled && lifeStage == Stage::Created && sceneObject->IsShown();
    if (std::exchange(isShown, shouldShow) == shouldShow)
        return;
    if (shouldShow) {
        Lifecycle::Activated(*this);
        RunHook(&Component::Shown, "Shown");
    } else {
        // Ended before the hook, so a sequence that Hidden starts is not ended with them.
        whileShown.EndAll();
        RunHook(&Component::Hidden, "Hidden");
    }
}

void Component::SettleDestroyed()
{
    // The stage goes first, since both Settle calls below derive their answer from it. A shown
    // component gets Hidden, Destroyed, Detached; one never created gets at most Detached.
    const bool wasCreated = std::exchange(lifeStage, Stage::Destroyed) == Stage::Created;
    SettleShown();
    if (wasCreated)
        RunHook(&Component::Destroyed, "Destroyed");
    SettleAttached();
}
