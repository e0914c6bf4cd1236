#include "screens/world_arena/world_arena_match_party_position_swap_ui.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "engine/scene/scene_object.h"
#include "framework/scenes/freeze_while.h"
#include "screens/world_arena/world_arena_team_select_unit_profile.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/team/team_select_info_dependency.h"
#include "widgets/timers/timer_button.h"

COMPONENT(WorldArenaMatchPartyPositionSwapUI)
COMPONENT(WorldArenaTeamSelectUnitProfile)

void WorldArenaMatchPartyPositionSwapUI::Start()
{
    FreezeWhile(*this, [this] { return isCall; });
    timerBtn->OnConfirm().Merge(timerBtn->OnTimeOut()).Subscribe(this, [this] { CallSubjectSelectUnit(); });
}

void WorldArenaMatchPartyPositionSwapUI::Init(const Heroes& heroes, const HeroUIDs& banList)
{
    isCall = false;
    hint->Show(true);
    CellParts::Deal(unitProfiles, Filtered(heroes, [&](const BRUnitInfo& hero) { return !IsListed(banList, hero.UID); }));
    CellParts::Deal(banUnitProfiles, Filtered(heroes, [&](const BRUnitInfo& hero) { return IsListed(banList, hero.UID); }));
    for (const auto& card : banUnitProfiles)
        card->SetGrayScale(true);
    timerBtn->Init(timerTime);
}

PartySlots WorldArenaMatchPartyPositionSwapUI::GetPartyInfo() const
{
    PartySlots slots;
    for (const auto& card : unitProfiles)
        slots.push_back(PartyEditor::CreatePartyInfo(PartyType::WorldArena, card->position, card->UnitUID()));
    return slots;
}

void WorldArenaMatchPartyPositionSwapUI::CallSubjectSelectUnit()
{
    if (std::exchange(isCall, true))
        return;
    timerBtn->StopTimer();
    timerBtn->btn->SetUsable(false);
    hint->Show(false);
    _subjectCompletePartyInfo.Publish(GetPartyInfo());
}
