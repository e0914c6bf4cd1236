#pragma once

#include "widgets/team/party_editor.h"

// The base of the screens that edit several parties at once. A hero stands only once in all of them.
class MultiTeamSelectInfoDependency : public PartyEditor {
public:
    FIELDS_OF(PartyEditor)

    // The team that heroes join. Taking one out chooses its team. While it is -1, nothing can be edited.
    Reactive<std::int32_t> selectChangeTeamIndex{-1};

    // None for a team or a position that isn't there.
    Ref<PartyCell> PartyInfoAsObservable(std::int32_t index, EUnitPosition position) const;
    void ClickTeamchange(std::int64_t uid) { OnClickChangeUnit(uid); }

protected:
    // Adds a team.
    void FillDungeonPartyInfo(const PartySlots& saved, PartyType partyType, std::span<const EUnitPosition> positions);

    std::vector<PartyMap> multiPartyInfo;

private:
    const PartyMap* TeamAt(std::int32_t index) const;

    std::span<const PartyMap> Parties() const final { return multiPartyInfo; }
    const PartyMap* TargetParty() const final { return TeamAt(selectChangeTeamIndex.Value()); }
    void Leaving(const Place& place) final;
    bool OffersSavedEquipment() const final;
};
