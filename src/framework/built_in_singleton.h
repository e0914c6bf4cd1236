#pragma once

#include "engine/scene/scene.h"
#include "engine/scene/template.h"

// The one instance of a component that needs a template: the one that a scene has brought, or else one from the built-in
// template that has the class's name. It is kept across scenes from then on.
template<class T> Link<T> BuiltInSingleton()
{
    if (!Singleton<T>::Existing())
        if (const auto source = TakeAsset<Template>(fmt::format("{}:{}", Pack::BuiltIn, TypeName<T>())))
            source->Instantiate(nullptr);
    return Singleton<T>::Instance();
}
