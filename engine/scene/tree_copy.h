#pragma once

#include "engine/scene/scene_object.h"

// Copies a subtree with its listed fields. The copy stands outside the scene, so no hook has run.
class TreeCopy {
public:
    static std::unique_ptr<SceneObject> Of(const SceneObject& original);

private:
    SceneObject* CopyObjects(SceneObject& original, SceneObject* parent);
    void CopyComponentFields() const;

    std::vector<SceneObject*> objects;
    std::vector<Component*> components;
};
