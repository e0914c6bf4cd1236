#pragma once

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

    static void RunStarts();
    static void RunUpdates();
    static void RunLateUpdates();
    static void FreeBuried();

private:
    static void RunFrameHook(void (Component::*hook)(), const char* name);
};
