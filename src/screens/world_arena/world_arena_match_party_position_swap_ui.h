#pragma once

#include "engine/scene/component.h"
#include "screens/world_arena/match_state.h"
#include "widgets/team/party_map.h"

class TimerButton;
class UnitProfileLong;
class WorldArenaTeamSelectUnitProfile;

// The last step of the ban and pick: the five heroes who are left are lined up, until the player confirms or the time is over.
class WorldArenaMatchPartyPositionSwapUI : public Component {
public:
    std::vector<Link<WorldArenaTeamSelectUnitProfile>> unitProfiles;
    std::vector<Link<UnitProfileLong>> banUnitProfiles;
    Link<TimerButton> timerBtn;
    std::int32_t timerTime = 10;
    Link<SceneObject> hint; // shown while the heroes can be moved
    FIELDS_OF(Component, unitProfiles, banUnitProfiles, timerBtn, timerTime, hint)

    void Init(const Heroes& heroes, const HeroUIDs& banList);
    // What the cards show.
    PartySlots GetPartyInfo() const;
    // Tells the line-up, once.
    void CallSubjectSelectUnit();
    Stream<PartySlots> OnCompletePartyInfo() const { return _subjectCompletePartyInfo; }

protected:
    void Start() override;

private:
    bool isCall = false;
    Subject<PartySlots> _subjectCompletePartyInfo;
};
