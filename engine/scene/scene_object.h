#pragma once

#include "engine/scene/component.h"
#include "engine/scene/transform.h"

#include <span>
#include <string>
#include <vector>

// A node of the scene: a place, components, and children in the order of drawing and layout.
// Look-ups go by class or base class, answer none when nothing fits, and include hidden objects unless told otherwise.
class SceneObject final : public Linkable {
public:
    enum class Keeping { LocalPlacement, WorldPlacement };
    enum class Search { All, ShownOnly };

    std::string name;
    std::string tag;
    std::int32_t layer = 0;
    Transform transform{*this};

    Link<SceneObject> AddChild(std::string childName);
    template<class T> Link<T> Add() { return static_cast<T*>(Attach(ComponentClass::Make<T>())); }
    template<class T> Link<T> GetOrAdd()
    {
        const auto found = Get<T>();
        return found ? found : Add<T>();
    }
    // The whole subtree with its listed fields, as the last child of `parent` (none: at the top of the scene). Links into
    // the subtree lead into the copy. The copy of a hidden object is hidden.
    Link<SceneObject> Copy(Link<SceneObject> parent) const;

    // Takes effect at once: hooks run, parents first; then all links are none. The memory stays until the frame's end.
    void Destroy();
    void DestroyChildren();

    void Show(bool on);
    bool IsOn() const { return isOn; }
    // On, below ancestors that are all on, in the scene.
    bool IsShown() const { return isShown; }
    // Each time it is shown, and at once if it is.
    Stream<> OnShown();
    // A tick in each frame while it is shown and doesn't rest.
    Stream<> OnFrame();
    // For the rows of a list that are out of sight. The subtree stays shown, but gets no per-frame hooks, is neither drawn nor
    // hit, and its layouts wait until they are read. What joins a parent takes over the parent's state.
    void SetResting(bool on);
    bool IsResting() const { return isResting; }

    Link<SceneObject> Parent() const { return parent; }
    // Whether it is `outer`, or stands anywhere below it.
    bool LiesIn(const SceneObject* outer) const;
    // None: to the top of the scene.
    void SetParent(Link<SceneObject> newParent, Keeping keeping = Keeping::LocalPlacement);
    // Moves it to the top of the scene, where it outlasts scene changes.
    void KeepAcrossScenes();
    bool IsKept() const { return isKept; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void MoveToFirst() { SetSiblingIndex(0); }
    void MoveToLast();
    void SetLayerOfTree(std::int32_t value);

    // As it is now: walk it and change the tree.
    std::vector<Link<SceneObject>> Children() const;
    // Without a copy: valid until the tree changes.
    std::span<SceneObject* const> ChildList() const { return children; }
    std::span<Component* const> ComponentList() const { return components; }
    // By a path of names such as "Panel/Desc" or "../Close".
    Link<SceneObject> Find(std::string_view path) const;
    // The first of that name at any depth below.
    Link<SceneObject> FindBelow(std::string_view wanted) const;
    // The names from the top down, for the log.
    std::string Path() const;
    std::string LogName() const override { return Path(); }

    template<class T> Link<T> Get() const
    {
        for (auto* component : components)
            if (auto* found = dynamic_cast<T*>(component))
                return found;
        return nullptr;
    }
    // On this object or its nearest ancestor.
    template<class T> Link<T> GetAbove() const
    {
        const auto found = Get<T>();
        return found || !parent ? found : parent->GetAbove<T>();
    }
    // On this object and below, depth first.
    template<class T> Link<T> GetBelow(Search search = Search::All) const
    {
        for (const auto* object : Tree(search))
            if (const auto found = object->Get<T>())
                return found;
        return nullptr;
    }
    template<class T> std::vector<Link<T>> GetAllBelow(Search search = Search::All) const
    {
        std::vector<Link<T>> all;
        for (const auto* object : Tree(search))
            for (auto* component : object->components)
                if (auto* found = dynamic_cast<T*>(component))
                    all.push_back(found);
        return all;
    }
    // This object and all below, parents first. The pointers are good until the end of the frame.
    std::vector<SceneObject*> Tree(Search search = Search::All) const;

    ~SceneObject();

private:
    friend class Component;
    friend class Lifecycle;
    friend class TemplateReader;
    friend class TreeCopy;

    explicit SceneObject(std::string name) : name(std::move(name)) {}
    // Hold only takes the component in; Attach also runs its hooks.
    Component* Hold(Component* component);
    Component* Attach(Component* component);
    void AttachTree();
    void Adopt(SceneObject* child);
    void LeaveParent();
    void Settle();
    void MarkShown(std::vector<SceneObject*>& changed);
    void RunDestroyHooks();
    void CollectTree(std::vector<SceneObject*>& all, Search search) const;

    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children; // owned
    std::vector<Component*> components; // owned
    std::unique_ptr<Subject<>> shown;
    unsigned showings = 0;
    bool isOn = true;
    bool isShown = false;
    bool isResting = false;
    bool isRoot = false;
    bool isKept = false;
    bool isDying = false;
};

template<class T> bool Link<T>::Wire(SceneObject* object, Component* component)
{
    static_assert(sizeof(T) > 0, "include the header of the class that this field links to");
    if constexpr (std::is_same_v<T, SceneObject>)
        *this = object;
    else
        *this = object ? object->template Get<T>() : Link(static_cast<T*>(component));
    return bool(*this);
}

template<class T> std::pair<SceneObject*, Component*> Link<T>::Target() const
{
    if constexpr (std::is_same_v<T, SceneObject>)
        return {Get(), nullptr};
    else
        return {nullptr, Get()};
}

// Shows or hides a part, itself or by one of its components. Nothing happens to one that the template lacks.
template<class T> void ShowPart(Link<T> part, bool on)
{
    if (!part)
        return;
    if constexpr (std::is_same_v<T, SceneObject>)
        part->Show(on);
    else
        part->Object()->Show(on);
}

template<class T> void ShowParts(const std::vector<Link<T>>& parts, bool on)
{
    for (const auto& part : parts)
        ShowPart(part, on);
}
