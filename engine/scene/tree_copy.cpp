/*
 * Copies a tree in two passes. The first makes the objects and their components and notes each
 * copy in the original's twin; the second copies the component fields and uses the twins to turn
 * links into the copied tree. The lists of originals drive the second pass and the clearing of the
 * twins.
 */
#include "engine/scene/tree_copy.h"

#include "engine/core/log.h"

std::unique_ptr<SceneObject> TreeCopy::Of(const SceneObject& original)
{
    TreeCopy copy;
    std::unique_ptr<SceneObject> root(copy.CopyObjects(const_cast<SceneObject&>(original), nullptr));
    // Waits for the whole first pass, since a link can lead to an object that is copied later than
    // its own.
    copy.CopyComponentFields();
    for (auto* object : copy.objects)
        object->twin = nullptr;
    for (auto* component : copy.components)
        component->twin = nullptr;
    return root;
}

SceneObject* TreeCopy::CopyObjects(SceneObject& original, SceneObject* parent)
{
    auto* copy = new SceneObject(original.name);
    copy->tag = original.tag;
    copy->layer = original.layer;
    copy->isOn = original.isOn;
    CopyFields(TypeOf<Transform>::info, &copy->transform, &original.transform);
    // The extent isn't among the listed fields, so it has to be worked out anew.
    copy->transform.FieldsRead();
    if (parent)
        parent->Adopt(copy);
    original.twin = copy;
    objects.push_back(&original);

    copy->components.reserve(original.components.size());
    for (auto* component : original.components) {
        if (!component->componentClass) {
            Log::Error("{} on {} can't be copied: its class lacks COMPONENT", component->ClassName(), original.Path());
            continue;
        }
        auto* made = copy->components.emplace_back(component->componentClass->make());
        made->sceneObject = copy;
        made->componentClass = component->componentClass;
        component->twin = made;
        components.push_back(component);
    }

    copy->children.reserve(original.children.size());
    for (auto* child : original.children)
        CopyObjects(*child, copy);
    return copy;
}

void TreeCopy::CopyComponentFields() const
{
    const std::function<void(const Type&, void*)> leadIntoCopy = [](const Type& type, void* link) {
        const auto [object, component] = type.target(link);
        // A target without a twin lies outside the copied tree or is a component that was skipped;
        // such a link stays as it is.
        if (object && object->twin)
            type.wire(link, static_cast<SceneObject*>(object->twin), nullptr);
        else if (component && component->twin)
            type.wire(link, nullptr, static_cast<Component*>(component->twin));
    };
    for (auto* original : components) {
        auto* copy = static_cast<Component*>(original->twin);
        // The cast to void* gives the start of the whole object, whatever place Component has
        // among its bases.
        CopyFields(original->componentClass->type, dynamic_cast<void*>(copy), dynamic_cast<void*>(original), leadIntoCopy);
    }
}
