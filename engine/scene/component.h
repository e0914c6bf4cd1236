#pragma once

#include "engine/core/fields.h"
#include "engine/flow/sequence.h"
#include "engine/scene/link.h"

#include <typeinfo>

struct ComponentClass;

// Behaviour on a scene object. Every hook is guarded; a component that was never in a shown object gets none.
class Component : public Linkable {
public:
    virtual ~Component() = default;

    Link<SceneObject> Object() const;
    // The class's name as templates write it.
    std::string_view ClassName() const;
    std::string LogName() const final;

    void SetEnabled(bool on);
    // Enabled, and on an object that is shown.
    bool IsShown() const { return isShown; }
    // Destroys this component and leaves its object.
    void Remove();

    // Runs a sequence that ends when this is hidden, disabled or destroyed. Starting on a hidden object works.
    Running Run(Sequence sequence);
    // Calls a function listed in METHODS. False when there is none of that name.
    bool Call(std::string_view method, Json constant = {});

protected:
    // Once, inside the call that first shows its object; parents first.
    virtual void Created() {}
    // At every change of IsShown, the first time right after the tree's Created hooks.
    virtual void Shown() {}
    virtual void Hidden() {}
    // Once, in the next start step while shown, never inside the call that showed it. Screens wire and set their controls
    // here: in Created their children are not yet created, a popup lacks its record, and a scene change tells no values.
    virtual void Start() {}
    // In every frame while shown and started; LateUpdate after sequences and tweens.
    virtual void Update() {}
    virtual void LateUpdate() {}
    // Once, if Created ran; links are still valid.
    virtual void Destroyed() {}

    // What happens to the whole program, told between Created and Destroyed, hidden or not.
    virtual void ApplicationPaused(bool /*paused*/) {}
    // Before any object is destroyed for it.
    virtual void ApplicationQuits() {}

    // For the engine's components that count while hidden too: it has become, or ceased to be, an enabled part of the
    // scene. In a new tree this comes before all other hooks, children first. It must leave the tree as it is.
    virtual void Attached() {}
    virtual void Detached() {}

private:
    friend class SceneObject;
    friend class Lifecycle;
    friend class TemplateReader;
    friend class TreeCopy;
    friend struct ComponentClass;
    enum class Stage : std::uint8_t { New, Created, Destroyed };

    void RunHook(void (Component::*hook)(), std::string_view name);
    void SettleAttached();
    void SettleCreated();
    void SettleShown();
    void SettleDestroyed();

    bool enabled = true;
    FIELDS(enabled)

    SceneObject* sceneObject = nullptr;
    const ComponentClass* componentClass = nullptr; // none for a class that no template can name
    Owner whileShown{this};
    Stage lifeStage = Stage::New;
    bool isAttached = false;
    bool isShown = false;
    bool hasStarted = false;
    bool hasFrameHooks = false;
    bool isInFrameList = false;
};

// A class that templates can name.
struct ComponentClass {
    template<class T> static Component* Make()
    {
        Component* made = new T;
        made->hasFrameHooks = !HasNoFrameHooks<T>();
        return made;
    }

    ComponentClass(std::string_view name, const std::type_info& identity, const Type& type, Component* (*make)());
    static const ComponentClass* Find(std::string_view name);
    static const ComponentClass* Find(const std::type_info& identity);

    std::string_view name;
    const Type& type;
    Component* (*make)();

private:
    template<class T> static constexpr bool HasNoFrameHooks()
    {
        return requires {
            requires std::is_same_v<decltype(&T::Update), void (Component::*)()>;
            requires std::is_same_v<decltype(&T::LateUpdate), void (Component::*)()>;
        };
    }
};

// Makes a class known to the templates; it stands in the class's source file. Two classes of one name do not link.
#define COMPONENT(C) \
    extern const ComponentClass componentClassOf##C; \
    const ComponentClass componentClassOf##C{#C, typeid(C), TypeOf<C>::info, &ComponentClass::Make<C>};
