#include "base/record_lists.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/layout/grid_layout.h"

// On the scroll area of a grid that is a bag or a shelf: while there are only few things, copies of `place` show how much more
// fits in sight. An empty list has none, since it says so in words.
class FreePlaces : public Component {
public:
    Link<SceneObject> place;
    float gap = 16; // between two places, whatever room the cells have
    FIELDS_OF(Component, place, gap)

protected:
    void Created() override { place->Show(false); }

    void LateUpdate() override
    {
        std::erase(places, nullptr);
        const auto content = Object()->Get<ScrollArea>()->content;
        const auto grid = content->Get<GridLayout>();
        const auto counts = [](const SceneObject* child) { return LayoutGroup::Counts(*child); };
        const auto things = std::int32_t(std::ranges::count_if(content->ChildList(), counts)) - CountOf(places);
        const std::int32_t room = things > 0 ? grid->FreeCells(things, Object()->transform.Height()) : 0;
        const bool areLast = places.empty() || content->ChildList().back() == places.back().Get();
        if (room != std::ssize(places) || !areLast || grid->CellSize() != cellSize)
            Renew(content, *grid, room);
    }

private:
    void Renew(Link<SceneObject> content, const GridLayout& grid, std::int32_t room)
    {
        for (const auto& old : std::exchange(places, {}))
            old->Destroy();
        cellSize = grid.CellSize();
        const Vec2 size = cellSize + grid.Spacing() - Vec2{gap, gap};
        for (std::int32_t i = 0; i < room; ++i) {
            const auto copy = place->Copy(content);
            copy->transform.SetLocalScale({size.x / cellSize.x, size.y / cellSize.y, 1});
            copy->Show(true);
            places.push_back(copy);
        }
    }

    std::vector<Link<SceneObject>> places;
    Vec2 cellSize;
};
COMPONENT(FreePlaces)
