#pragma once

#include "engine/scene/scene_object.h"

// The one tree of objects, and the replacement of its scene.
namespace Scene {

// The parent of the scene's top object and of all that is kept across scenes.
SceneObject& Root();
// The name of the scene that was loaded last.
const std::string& Name();
// The first shown object with that tag.
Link<SceneObject> FindByTag(std::string_view tag);

// Replaces all that isn't kept by a scene of an open pack ("res" for the built-in ones). This happens between two
// frames, so the caller runs to its end in the old scene. The old scene is destroyed, the new one is created and shown,
// OnSceneLoaded fires, the start hooks run, and then the load gives true. It gives false, and the old scene stands, when
// the scene can't be read or a later request has taken its place.
Load<bool> LoadScene(std::string_view pack, std::string name);
// With the scene's name.
Stream<std::string> OnSceneLoaded();
// True from the request until the new scene stands.
bool IsChanging();

// A scene that has been read takes the old one's place only once this is false: while its pictures are being decoded.
void WaitWhile(std::function<bool()> isPreparing);

// What the frame calls before it begins.
void ReplaceIfAsked();

} // namespace Scene

// The one instance of a component, kept across scenes.
template<class T> class Singleton {
public:
    // Found in the scene, or else made.
    static Link<T> Instance()
    {
        if (!Existing())
            instance = Scene::Root().AddChild(std::string(TypeName<T>()))->Add<T>();
        instance->Object()->KeepAcrossScenes();
        return instance;
    }
    // None instead of making one.
    static Link<T> Existing()
    {
        if (!instance)
            instance = Scene::Root().GetBelow<T>();
        return instance;
    }

private:
    static inline Link<T> instance;
};
