#pragma once

#include "engine/scene/component.h"
#include "engine/ui/camera.h"

#include <span>

// The root of a tree of graphics, which are drawn in tree order. Its rectangle is the screen, in units that make it at least
// 1280 x 720. A canvas inside another keeps its own rectangle and only takes its subtree out of the outer one's order.
// One that names a camera stands in the world instead, with the place and scale of its object, and is seen through that.
class Canvas : public Component {
public:
    // Higher orders lie on top; of equal ones, the one shown later. The world has -100, a scene 0, popups 100, tutorials 200.
    std::int32_t SortOrder() const { return sortOrder; }
    void SetSortOrder(std::int32_t order);

    // Those that are shown, back to front.
    static std::span<Canvas* const> All();
    // The camera through which an object is seen; null for one that lies on the screen.
    static const Camera* CameraOf(const SceneObject& object);
    // Brings the rectangles in line with the screen.
    static void FitAll();

protected:
    void Attached() override;
    void Shown() override;
    void Hidden() override;

private:
    void Fit();

    std::int32_t sortOrder = 0;
    Link<Camera> camera;
    FIELDS_OF(Component, sortOrder, camera)
};
