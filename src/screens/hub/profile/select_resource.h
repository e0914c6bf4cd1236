#pragma once

#include "base/type3_key.h"
#include "engine/scene/component.h"

class Button;
class ResourceIconHelper;

// One choice of a picker of resources. Its owner hears the button and says which is chosen.
class SelectResource : public Component {
public:
    Link<ResourceIconHelper> resourceIcon;
    Link<Button> btnResource;
    Link<SceneObject> select;
    FIELDS_OF(Component, resourceIcon, btnResource, select)

    Type3Key initInfo;

    void InitResource(Type3Key resource);
    void SetSelect(bool sel);
};
