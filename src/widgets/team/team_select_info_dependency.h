#pragma once

#include "widgets/team/party_editor.h"

// The base of the screens that edit one party. Those that then start a battle derive from TeamLaunchScene.
class TeamSelectInfoDependency : public PartyEditor {
public:
    FIELDS_OF(PartyEditor)

    // None for a position that the party doesn't have.
    virtual Ref<PartyCell> PartyInfoAsObservable(EUnitPosition position) const { return partyInfo.Get(position); }
    // The heroes take their skill switches along.
    virtual void SwapTeamChange(EUnitPosition aPos, std::int64_t aUid, EUnitPosition bPos, std::int64_t bUid);

protected:
    // Without positions it takes those of the party type.
    void FillDungeonPartyInfo(const PartySlots& saved, ContentsType partyType, std::span<const EUnitPosition> positions = {});
    void ShowFront1DetailUnit();
    void UpdateAutoBtn() override;

    PartyMap partyInfo;

private:
    std::span<const PartyMap> Parties() const final { return {&partyInfo, 1}; }
    const PartyMap* TargetParty() const final { return &partyInfo; }
};
