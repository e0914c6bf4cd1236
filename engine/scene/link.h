#pragma once

#include "engine/core/ref.h"
#include "engine/flow/owner.h"

#include <cstdint>

class Component;
class SceneObject;

// The name of something that can be destroyed; a slot is used again under a new number.
struct Handle {
    bool IsAlive() const { return numbers[slot] == number; }

    std::uint32_t slot = 0;
    std::uint32_t number = 0;
    static const std::uint32_t* numbers; // by slot
};

// What links lead to: a scene object or a component.
class Linkable : public Logged, public Owner {
public:
    Linkable();
    bool IsDestroyed() const { return !handle.IsAlive(); }

protected:
    ~Linkable() { Retire(); }
    void Retire();

private:
    template<class> friend class Link;
    friend class TreeCopy;
    Handle handle;
    Linkable* twin = nullptr; // its copy, while a tree is being copied
};

// A weak handle: none until wired, and none again from the moment its object is destroyed; using it then throws.
// Needs only the class's declaration.
template<class T> class Link {
public:
    Link() = default;
    Link(std::nullptr_t) {}
    Link(T* target) : target(target), handle(target ? target->handle : Handle()) {}
    template<class U> requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Link(const Link<U>& other) : target(other.Get()), handle(other.handle)
    {
    }

    T* Get() const { return handle.IsAlive() ? target : nullptr; }
    T* operator->() const
    {
        if (!handle.IsAlive())
            ThrowNone(TypeName<T>());
        return target;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return handle.IsAlive(); }
    bool operator==(const Link& other) const { return Get() == other.Get(); }
    bool operator==(std::nullptr_t) const { return !handle.IsAlive(); }

    // The same component as a derived class; none when it is of another.
    template<class U> Link<U> As() const { return dynamic_cast<U*>(Get()); }

    // For the field tables; defined with SceneObject.
    bool Wire(SceneObject* object, Component* component);
    std::pair<SceneObject*, Component*> Target() const;

private:
    template<class> friend class Link;
    T* target = nullptr;
    Handle handle;
};
