/*
 * Keeps one PartyMap per team and tells the PartyEditor which of them heroes join, by
 * selectChangeTeamIndex. An index outside the list gives null, and OnChangeUnit then does nothing.
 */
#include "widgets/team/multi_team_select_info_dependency.h"

#include "data/player/player_state.h"

void MultiTeamSelectInfoDependency::FillDungeonPartyInfo(const PartySlots& saved, PartyType partyType,
                                                         std::span<const EUnitPosition> positions)
{
    multiPartyInfo.push_back(MakeParty(saved, partyType, positions));
}

const PartyMap* MultiTeamSelectInfoDependency::TeamAt(std::int32_t index) const
{
    return index >= 0 && index < std::ssize(multiPartyInfo) ? &multiPartyInfo[index] : nullptr;
}

Ref<PartyCell> MultiTeamSelectInfoDependency::PartyInfoAsObservable(std::int32_t index, EUnitPosition position) const
{
    const PartyMap* team = TeamAt(index);
    return team ? team->Get(position) : nullptr;
}

void MultiTeamSelectInfoDependency::Leaving(const Place& place)
{
    // PartyEditor's Leave reads SkillOnOff after this call and writes it back, so the 0 set here
    // is what stays in the slot.
    place.cell->Value()->SkillOnOff = 0;
    selectChangeTeamIndex.Set(place.teamIndex);
}

bool MultiTeamSelectInfoDependency::OffersSavedEquipment() const
{
    return BMUserInfo::State().SelectContents != ContentsType::WorldRaid;
}
