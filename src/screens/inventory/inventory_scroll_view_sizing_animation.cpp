#include "screens/inventory/inventory_scene_init.h"

// Narrows the list's area, on which it stands, while a side panel is open.
class InventoryScrollViewSizingAnimation : public Component {
public:
    Link<InventorySceneInit> dependencyScript;
    float sideWidth = 0; // with the gap
    FIELDS_OF(Component, dependencyScript, sideWidth)

protected:
    void Start() override
    {
        dependencyScript->IsSideOpen().Subscribe(this, [this](bool isOpen) {
            Transform& area = Object()->transform;
            const auto rightEdge = [&area] { return area.OffsetMax().x; };
            const auto setRightEdge = [&area](float edge) { area.SetOffsets(area.OffsetMin(), {edge, area.OffsetMax().y}); };
            Tween::To(this, "edge", rightEdge, setRightEdge, isOpen ? -sideWidth : 0, Seconds);
        });
    }

private:
    static constexpr double Seconds = 0.2;
};
COMPONENT(InventoryScrollViewSizingAnimation)
