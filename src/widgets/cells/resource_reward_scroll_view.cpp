/*
 * Lists item cells, publishes the pressed ones and, where there is a dragObj, lets a ghost of a
 * cell be dragged after a long press. InitFirstItem attaches the handlers and InitItem draws a
 * record, so the handlers read the cell's record only when they fire. The single selection is kept
 * as a record, from which InitItem selects the matching cell again. The lists of selected items
 * are read from the cells themselves, so they include cells that a screen has toggled on its own.
 */
#include "widgets/cells/resource_reward_scroll_view.h"

#include "data/player/records/br_star_resource_info.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/pointer_events.h"
#include "engine/ui/screen.h"

COMPONENT(ResourceRewardScrollView)

namespace {

constexpr double LongPressSeconds = 1;
constexpr float GhostTilt = -9;
constexpr float GhostAlpha = 0.5f;

} // namespace

void ResourceRewardScrollView::InitFirstItem(Link<SceneObject> view)
{
    const auto cell = view->Get<ResourceReward>();
    if (const auto button = view->Get<Button>())
        button->OnPress().Subscribe(this, [this, cell] { itemClickSubject.Publish(cell); });
    if (dragObj)
        MakeDraggable(cell);
}

void ResourceRewardScrollView::MakeDraggable(Link<ResourceReward> cell)
{
    const auto pointer = PointerEvents::Of(cell->Object());
    const auto ghost = dragObj->Object();
    pointer->Downs().Subscribe(
        this, [this, cell] { longPress = Timer(LongPressSeconds).Subscribe(cell.Get(), [this, cell] { LiftGhost(cell); }); });
    // A release within the second ends the timer, so a short tap lifts no ghost.
    pointer->Ups().Subscribe(this, [this] { longPress.End(); });
    // Drawing the ghost is a matter of alpha alone: 0.5 from the start of a drag, 0 from its end.
    // LiftGhost fills and places it but doesn't change the alpha.
    pointer->DragBegins().Subscribe(this, [ghost] { ghost->Get<CanvasGroup>()->SetAlpha(GhostAlpha); });
    pointer->Drags().Subscribe(this, [ghost](const PointerEvent& event) {
        // The delta is in screen units and the local position in canvas units; without the
        // conversion the ghost would drift from the pointer on a scaled canvas.
        const Vec2 step = Screen::ToCanvas(event.delta);
        ghost->transform.SetLocalPosition(ghost->transform.LocalPosition() + Vec3{step.x, step.y, 0});
    });
    pointer->DragEnds().Subscribe(this, [ghost] { ghost->Get<CanvasGroup>()->SetAlpha(0); });
}

void ResourceRewardScrollView::LiftGhost(Link<ResourceReward> cell)
{
    dragObj->Init(cell->brResourceInfo);
    Transform& ghost = dragObj->Object()->transform;
    // World coordinates, because the ghost and the cell needn't share a parent.
    ghost.SetWorldPosition(cell->Object()->transform.WorldPosition());
    ghost.Rotate({0, 0, GhostTilt});
}

void ResourceRewardScrollView::InitItem(Link<ResourceReward> cell, const Ref<BRResourceInfo>& record, std::int32_t)
{
    cell->Init(record);
    // Set for both outcomes, so a cell that is used again loses the star of its former record.
    cell->StarMark(bool(record.As<BRStarResourceInfo>()));
    // selectItem must not be null here. Cells with equal keys are all selected by this, whereas
    // SetSelectItem selects one.
    if (record->CompareKey(*selectItem))
        cell->SelectItem();
}

Link<ResourceReward> ResourceRewardScrollView::GetItem(const BRResourceInfo& info) const
{
    for (const auto& cell : item)
        if (cell->brResourceInfo->CompareKey(info))
            return cell;
    return nullptr;
}

void ResourceRewardScrollView::SetSelectItem(Link<ResourceReward> cell)
{
    // This also clears cells that a screen has toggled itself.
    for (const auto& other : item)
        other->DeselectItem();
    // An empty record stands for no selection, because InitItem dereferences it.
    selectItem = cell ? cell->brResourceInfo : Ref<BRResourceInfo>::Make();
    if (cell)
        cell->SelectItem();
}

std::int32_t ResourceRewardScrollView::GetSelectItemCount() const
{
    return static_cast<std::int32_t>(GetSelectResourceReward().size());
}

std::vector<Ref<BRResourceInfo>> ResourceRewardScrollView::GetSelectItems() const
{
    std::vector<Ref<BRResourceInfo>> records;
    for (const auto& cell : GetSelectResourceReward())
        records.push_back(cell->brResourceInfo);
    return records;
}

ResourceRewardScrollView::Views ResourceRewardScrollView::GetSelectResourceReward() const
{
    Views selected = item;
    // It erases from a copy, so the list keeps its cells and the result keeps their order.
    std::erase_if(selected, [](const auto& cell) { return !cell->IsSelected(); });
    return selected;
}
