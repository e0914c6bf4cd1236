#include "widgets/team/tag_arena_team_scroll_view.h"

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "framework/popups/error_popups.h"
#include "widgets/team/tag_arena_team_drag_drop.h"

COMPONENT(TagArenaTeamScrollView)

void TagArenaTeamScrollView::Start()
{
    for (const auto& row : Rows())
        row->OnEndDrag.Subscribe(this, [this] { _changeTeam.Publish(0); });
}

std::vector<Link<TagArenaTeamDragDrop>> TagArenaTeamScrollView::Rows() const
{
    return Object()->GetAllBelow<TagArenaTeamDragDrop>();
}

std::int32_t TagArenaTeamScrollView::GetOriginIndexByTeamIndex(std::int32_t teamIndex) const
{
    for (const auto& row : Rows())
        if (row->teamIndex() == teamIndex)
            return row->originIndex;
    return -1;
}

std::int32_t TagArenaTeamScrollView::GetTeamIndexByOriginIndex(std::int32_t originIndex) const
{
    for (const auto& row : Rows())
        if (row->originIndex == originIndex)
            return row->teamIndex();
    return -1;
}

std::optional<PartySlots> TagArenaTeamScrollView::GetChangePartyInfo() const
{
    PartySlots slots;
    for (const auto& row : Rows())
        std::ranges::copy(row->GetPartyInfo(), std::back_inserter(slots));
    return GetChangePartyInfo(slots);
}

std::optional<PartySlots> TagArenaTeamScrollView::GetChangePartyInfo(const PartySlots& slots) const
{
    PartySlots ordered;
    for (const auto& slot : slots)
        if (const std::int32_t place = GetTeamIndexByOriginIndex(slot->SlotType - ToInt(partyType)); place != -1)
            ordered.emplace_back(slot.Clone())->SlotType = ToInt(partyType) + place;
    if (!HoldsHeroTwice(ordered))
        return ChangedSlots(ordered);

    Log::Info("중복된 유닛이 존재합니다.");
    BMPopupBox::ShowClientError(BMError::Error_DuplicateHeroExtiatParties);
    return std::nullopt;
}
