#include "engine/scene/scene_object.h"

namespace {

constexpr double SortSeconds = 0.1;

} // namespace

// Keeps its children in the order of their height, so that lower ones are drawn over higher ones.
class WorldChatSiblingSorter : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        Object()->OnFrame().ThrottleFirst(SortSeconds).Subscribe(this, [this] { Sort(); });
    }

private:
    void Sort()
    {
        const auto children = Object()->ChildList();
        array.assign(children.begin(), children.end());
        std::ranges::stable_sort(array, std::greater(),
                                 [](const SceneObject* child) { return child->transform.WorldPosition().y; });
        for (int place = 0; SceneObject * child : array)
            child->SetSiblingIndex(place++);
    }

    std::vector<SceneObject*> array;
};
COMPONENT(WorldChatSiblingSorter)
