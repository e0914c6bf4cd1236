#include "widgets/team/tag_arena_team_drag_drop.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/parties.h"
#include "engine/ui/input/pointer_events.h"
#include "engine/ui/screen.h"
#include "widgets/team/team_view_unit_mini_profile.h"

COMPONENT(TagArenaTeamDragDrop)

void TagArenaTeamDragDrop::Created()
{
    originIndex = teamIndex();
}

void TagArenaTeamDragDrop::Start()
{
    const auto handle = PointerEvents::Of(dragBtn);
    const auto isOfDragger = [this](const PointerEvent& event) { return dragger == event.pointerId; };
    handle->DragBegins().Subscribe(this, [this](const PointerEvent& event) {
        if (!dragger && event.IsPrimary())
            Lift(event.pointerId);
    });
    handle->Drags().Where(isOfDragger).Subscribe(this, [this](const PointerEvent& event) {
        Drag(Screen::ToCanvas(event.delta).y);
    });
    handle->DragEnds().Where(isOfDragger).Subscribe(this, [this] { PutDown(); });
}

std::int32_t TagArenaTeamDragDrop::teamIndex() const
{
    return Object()->SiblingIndex();
}

PartySlots TagArenaTeamDragDrop::GetPartyInfo() const
{
    PartySlots slots;
    for (const auto& card : dragObj->GetAllBelow<TeamViewUnitMiniProfile>()) {
        const auto slot = Ref<BRPartyInfo>::Of(
            {ToInt(card->partyType), ToInt(card->position), card->unitInfo ? card->unitInfo->UID : NoHeroUID});
        const auto stored = FindBy(BMUserInfo::GetPartyInfo(card->partyType), &BRPartyInfo::SlotIndex, slot->SlotIndex);
        slot->SkillOnOff = stored ? stored->SkillOnOff : 0;
        slots.push_back(slot);
    }
    return slots;
}

// Beside the list it floats above all rows.
void TagArenaTeamDragDrop::Lift(std::int32_t pointerId)
{
    dragger = pointerId;
    deltaOffset = 0;
    const Vec3 place = dragObj->transform.WorldPosition();
    dragObj->SetParent(Object()->Parent()->Parent());
    dragObj->transform.SetWorldPosition(place);
}

void TagArenaTeamDragDrop::Drag(float distance)
{
    const auto list = Object()->Parent();
    const Vec3 place = dragObj->transform.LocalPosition() + Vec3{0, distance, 0};
    if (std::abs(place.y - list->transform.LocalPosition().y) > list->transform.Height() / 2)
        return;
    dragObj->transform.SetLocalPosition(place);

    deltaOffset += distance;
    if (std::abs(deltaOffset) <= Object()->transform.Height())
        return;
    Object()->SetSiblingIndex(std::clamp(teamIndex() + (deltaOffset > 0 ? -1 : 1), 0, CountOf(list->Children()) - 1));
    deltaOffset = 0;
}

void TagArenaTeamDragDrop::PutDown()
{
    dragger.reset();
    dragObj->SetParent(Object());
    dragObj->transform.SetAnchoredPosition({});
    OnEndDrag.Publish();
}
