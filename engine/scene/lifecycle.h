#pragma once

#include <functional>

class Component;
class SceneObject;

// The part of a frame that belongs to objects and their hooks. Only the engine calls it.
class Lifecycle {
public:
    static SceneObject& Root();
    static void Activated(Component& component);
    // Takes over the memory of something destroyed, until the end of the frame.
    static void Bury(SceneObject* object);
    static void Bury(Component* component);

    // Its components' start hooks go before all others that wait.
    static void StartFirst(const SceneObject& object);

    static void TellPaused(bool paused);
    static void TellQuit();

    static void RunStarts();
    static void RunUpdates();
    static void RunLateUpdates();
    static void FreeBuried();

private:
    static void TellAll(const std::function<void(Component&)>& tell);
    static void RunFrameHook(void (Component::*hook)(), const char* name);
};
