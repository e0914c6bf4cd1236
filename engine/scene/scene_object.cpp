/*
 * Carries a tree of objects through attaching, showing, moving and destroying, and runs the hooks
 * of its components on the way. Flags and parents are changed first; Settle then gathers the
 * objects whose shown state has flipped and only afterwards runs hooks, because these may change
 * the tree again. Destroying runs its hooks while the tree is still whole, then detaches and
 * retires the subtree, and closes it last. Parents own their children and components through plain
 * pointers, so whoever takes a child out must adopt it elsewhere or bury it.
 */
#include "engine/scene/scene_object.h"

#include "engine/core/log.h"
#include "engine/scene/lifecycle.h"
#include "engine/scene/scene.h"
#include "engine/scene/tree_copy.h"

#include <algorithm>

namespace {

// As they are now. The memory of destroyed components stays until the end of the frame, so the list never dangles.
std::vector<Component*> ComponentsOf(std::span<SceneObject* const> objects)
{
    std::vector<Component*> all;
    for (const auto* object : objects)
        all.insert(all.end(), object->ComponentList().begin(), object->ComponentList().end());
    return all;
}

SceneObject& OrRoot(const Link<SceneObject>& parent)
{
    return parent ? *parent : Scene::Root();
}

} // namespace

SceneObject::~SceneObject()
{
    Retire();
    Close();
    // Each list is emptied before its contents are deleted, so what a destructor sets off finds an
    // empty list instead of deleted members.
    for (auto* component : std::exchange(components, {}))
        delete component;
    for (auto* child : std::exchange(children, {}))
        delete child;
}

Link<SceneObject> SceneObject::AddChild(std::string childName)
{
    auto* child = new SceneObject(std::move(childName));
    child->layer = layer;
    Adopt(child);
    // With isOn true from the start, this is what MarkShown would work out, so a later Settle
    // doesn't take the new child for a change.
    child->isShown = isShown;
    return child;
}

Component* SceneObject::Hold(Component* component)
{
    component->sceneObject = this;
    component->componentClass = ComponentClass::Find(typeid(*component));
    return components.emplace_back(component);
}

Component* SceneObject::Attach(Component* component)
{
    Hold(component);
    component->SettleAttached();
    component->SettleCreated();
    component->SettleShown();
    return component;
}

void SceneObject::AttachTree()
{
    // Children first: when a component is settled as attached, all below it has been already.
    for (auto* child : children)
        child->AttachTree();
    for (auto* component : components)
        component->SettleAttached();
}

Link<SceneObject> SceneObject::Copy(Link<SceneObject> newParent) const
{
    auto* copy = TreeCopy::Of(*this).release();
    // Taken before the hooks run. If one of them destroys the copy, the caller gets none and not a
    // dangling pointer.
    const Link<SceneObject> link = copy;
    OrRoot(newParent).Adopt(copy);
    copy->AttachTree();
    copy->Settle();
    return link;
}

void SceneObject::Destroy()
{
    // A hook that destroys this object once more ends here, as isDying is set before the hooks
    // run.
    if (IsDestroyed() || std::exchange(isDying, true))
        return;
    RunDestroyHooks();
    if (IsDestroyed())
        return; // a hook has destroyed an ancestor, and this with it

    // Both lists are taken while the subtree is whole. Each loop below then finishes its step for
    // all before the next step starts, so what the closing of one object sets off finds the others
    // already hidden and retired.
    const auto objects = Tree();
    const auto all = ComponentsOf(objects);
    LeaveParent();
    Lifecycle::Bury(this);
    for (auto* object : objects) {
        object->isShown = false;
        object->Retire();
    }
    for (auto* component : all)
        component->Retire();
    for (auto* object : objects)
        object->BeginClosing();
    for (auto* component : all) {
        component->whileShown.Close();
        component->BeginClosing();
    }
    for (auto* component : all)
        component->Close();
    for (auto* object : objects)
        object->Close();
}

// Parents first, each once, whatever the hooks add, move away or destroy meanwhile.
void SceneObject::RunDestroyHooks()
{
    // The tree is gathered anew after each pass that ran a hook, and the loop ends with a pass
    // that finds none left. If the hook of A adds C beside B, the first pass settles A and B, the
    // second C, and the third nothing. LiesIn leaves out a component whose object has been moved
    // elsewhere meanwhile.
    for (bool again = true; std::exchange(again, false);)
        for (auto* component : ComponentsOf(Tree()))
            if (component->lifeStage != Component::Stage::Destroyed && component->sceneObject->LiesIn(this)) {
                component->SettleDestroyed();
                again = true;
            }
}

void SceneObject::DestroyChildren()
{
    // Walks a copy, because each Destroy takes its child out of the list. One that another's hook
    // has already destroyed returns at once.
    for (auto* child : std::vector(children))
        child->Destroy();
}

void SceneObject::Show(bool on)
{
    if (IsDestroyed() || std::exchange(isOn, on) == on)
        return;
    transform.ActiveChanged();
    Settle();
}

// Brings the hooks of this subtree up to date with its flags. A hook may change them again, so each step looks anew.
void SceneObject::Settle()
{
    // All changed objects pass SettleCreated before the first SettleShown, so a shown hook can
    // rely on what its neighbours set up when created. Subscribers of OnShown come last, and are
    // skipped where a hook has hidden the object again.
    std::vector<SceneObject*> changed;
    MarkShown(changed);
    const auto all = ComponentsOf(changed);
    for (auto* component : all)
        component->SettleCreated();
    for (auto* component : all)
        component->SettleShown();
    for (auto* object : changed)
        if (object->shown && object->isShown)
            object->shown->Publish();
}

void SceneObject::MarkShown(std::vector<SceneObject*>& changed)
{
    // Without a parent only the root can be shown, so a detached tree or a template's counts as
    // hidden whatever its isOn says.
    const bool shouldShow = isOn && (parent ? parent->isShown : isRoot);
    // An object that keeps its state ends the descent, as the state of those below follows from
    // it. Showing a parent whose child is off marks the parent, but neither the child nor what
    // lies below it.
    if (std::exchange(isShown, shouldShow) == shouldShow)
        return;
    changed.push_back(this);
    if (isShown) {
        ++showings;
        transform.Woke();
    }
    for (auto* child : children)
        child->MarkShown(changed);
}

// Whoever subscribes in a hook of the showing hears of it only once.
Stream<> SceneObject::OnShown()
{
    if (!shown)
        shown = std::make_unique<Subject<>>();
    // StartWith gives the tick for an object that is shown already, and `told` drops a repeat.
    // Subscribing in a hook while showings is 1 sets told to 1, so the Publish at the end of
    // Settle is dropped, and the next showing, with 2, passes. While the object is hidden told
    // stays as it was.
    return shown->StartWith().Where([self = Link(this), told = std::optional<unsigned>()]() mutable {
        return self && self->isShown && std::exchange(told, self->showings) != self->showings;
    });
}

Stream<> SceneObject::OnFrame()
{
    return EveryFrame().Where([self = Link(this)] { return self && self->isShown && !self->isResting; });
}

void SceneObject::SetResting(bool on)
{
    if (std::exchange(isResting, on) && !on)
        transform.Woke();
    for (auto* child : children)
        child->SetResting(on);
}

bool SceneObject::LiesIn(const SceneObject* outer) const
{
    const SceneObject* object = this;
    while (object && object != outer)
        object = object->parent;
    return object;
}

void SceneObject::SetParent(Link<SceneObject> newParent, Keeping keeping)
{
    auto& home = OrRoot(newParent);
    if (IsDestroyed() || &home == parent)
        return;
    // LiesIn counts the object itself, so making it its own parent throws too.
    if (home.LiesIn(this))
        throw std::logic_error(fmt::format("{} can't become a child of its own child", Path()));

    // Must be read before LeaveParent, because it depends on the old ancestors.
    const auto placement = keeping == Keeping::WorldPlacement ? std::optional(transform.WorldPlacement()) : std::nullopt;
    LeaveParent();
    home.Adopt(this);
    if (placement)
        transform.SetWorldPlacement(*placement);
    // Nothing settles between leaving and adopting, so a move from one shown parent to another
    // runs no shown or hidden hooks.
    Settle();
}

// Takes ownership of a child that has no parent. It leaves isShown alone: the caller settles it or
// sets the flag.
void SceneObject::Adopt(SceneObject* child)
{
    child->parent = this;
    children.push_back(child);
    if (child->isResting != isResting)
        child->SetResting(isResting);
    child->transform.ParentChanged();
    transform.ChildrenChanged();
}

void SceneObject::LeaveParent()
{
    if (auto* old = std::exchange(parent, nullptr)) {
        old->children.erase(std::ranges::find(old->children, this));
        old->transform.ChildrenChanged();
    }
}

void SceneObject::KeepAcrossScenes()
{
    // A scene change looks at isKept only on the root's own children, so the flag alone wouldn't
    // save an object deeper down.
    isKept = true;
    SetParent(nullptr);
}

int SceneObject::SiblingIndex() const
{
    return parent ? static_cast<int>(std::ranges::find(parent->children, this) - parent->children.begin()) : 0;
}

void SceneObject::SetSiblingIndex(int index)
{
    if (!parent)
        return;
    auto& siblings = parent->children;
    const auto from = SiblingIndex();
    const auto to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to)
        return;
    // The index is the one after the move. With A B C D, moving A to 2 leaves B C D and then gives
    // B C A D.
    siblings.erase(siblings.begin() + from);
    siblings.insert(siblings.begin() + to, this);
    parent->transform.ChildrenChanged();
}

void SceneObject::MoveToLast()
{
    SetSiblingIndex(std::numeric_limits<int>::max());
}

void SceneObject::SetLayerOfTree(std::int32_t value)
{
    for (auto* object : Tree())
        object->layer = value;
}

std::vector<Link<SceneObject>> SceneObject::Children() const
{
    return {children.begin(), children.end()};
}

Link<SceneObject> SceneObject::Find(std::string_view path) const
{
    // Takes one name at a time: "../Close" goes to the parent with "Close" left, then to that
    // child with nothing left. An empty path gives this object, and a step above the top gives
    // none.
    auto* object = const_cast<SceneObject*>(this);
    while (object && !path.empty()) {
        const auto step = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), step.size() + 1));
        if (step == "..")
            object = object->parent;
        else if (step != ".") {
            const auto child = std::ranges::find(object->children, step, &SceneObject::name);
            object = child == object->children.end() ? nullptr : *child;
        }
    }
    return object;
}

Link<SceneObject> SceneObject::FindBelow(std::string_view wanted) const
{
    // Depth first, so a match deep below the first child comes before a second child of that name.
    for (auto* child : children)
        if (const auto found = child->name == wanted ? Link(child) : child->FindBelow(wanted))
            return found;
    return nullptr;
}

std::string SceneObject::Path() const
{
    // The root's name is left out, except from its own path.
    return parent && !parent->isRoot ? parent->Path() + "/" + name : name;
}

std::vector<SceneObject*> SceneObject::Tree(Search search) const
{
    std::vector<SceneObject*> all;
    CollectTree(all, search);
    return all;
}

void SceneObject::CollectTree(std::vector<SceneObject*>& all, Search search) const
{
    // Nothing below a hidden object is shown, so its whole branch can be left out.
    if (search == Search::ShownOnly && !isShown)
        return;
    all.push_back(const_cast<SceneObject*>(this));
    for (const auto* child : children)
        child->CollectTree(all, search);
}
