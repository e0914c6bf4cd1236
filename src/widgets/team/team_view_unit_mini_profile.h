#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/unit_team.h"
#include "base/enums/modes/party_type.h"
#include "engine/scene/component.h"

class UnitProfile;
struct BRUnitInfo;

// One position of a stored arena party, the player's or the selected opponent's. It is only looked at.
class TeamViewUnitMiniProfile : public Component {
public:
    UnitTeam team{};
    PartyType partyType = PartyType::ArenaDefense;
    EUnitPosition position = EUnitPosition::EBack_1;
    Link<UnitProfile> profile;
    bool isLock = false;       // the hero is kept secret
    Link<SceneObject> lockObj; // optional
    FIELDS_OF(Component, team, partyType, position, profile, isLock, lockObj)

    Ref<BRUnitInfo> unitInfo;

    virtual void UpdateUnitInfo();

protected:
    void Start() override;

private:
    Ref<BRUnitInfo> OwnHero() const;
    Ref<BRUnitInfo> OpponentsHero() const;
};
