#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/scene_object.h"

class Canvas;
class CanvasGroup;
class DrawOrder;
class Fitter;
class Graphic;
class LayoutElement;
class LayoutGroup;
class Mask;

// The layer's notes on one object, so that drawing, hit tests and layout need not search its components.
// Graphics and what takes part in layouts are entered while enabled, also on a hidden object; the others while shown.
struct InterfaceParts {
    Canvas* canvas = nullptr;
    DrawOrder* order = nullptr;
    CanvasGroup* group = nullptr;
    Graphic* graphic = nullptr;
    Mask* mask = nullptr;
    int clips = 0; // how many components cut the subtree to the rectangle

    LayoutGroup* layout = nullptr;
    Fitter* fitter = nullptr;
    LayoutElement* element = nullptr;
    bool isLayoutOutdated = false;
    std::int64_t arrangements = 0; // how often its layout group has placed the children

    int touchAreas = 0;    // how many components catch touches on the rectangle, with a graphic or without
    float touchMargin = 0; // and how far around it

    // How a control moves and darkens the subtree. Only drawing sees these, so layout and hits stay as they are.
    Vec2 drawOffset{0, 0};
    float shade = 1;

    // Whether the subtree is drawn in a turn of its own, and not where it stands in the tree.
    bool HasOwnTurn() const { return canvas || order; }

    // Made at first use.
    static InterfaceParts& Of(SceneObject& object)
    {
        auto& parts = object.transform.interfaceParts;
        if (!parts)
            parts = Ref<InterfaceParts>::Make();
        return *parts;
    }

    // Empty for an object that has none.
    static const InterfaceParts& Peek(const SceneObject& object)
    {
        static const InterfaceParts none;
        const InterfaceParts* parts = object.transform.interfaceParts.Get();
        return parts ? *parts : none;
    }
};
