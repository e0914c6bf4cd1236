#pragma once

#include "widgets/team/team_launch_scene.h"

class BCTMPro;

// A team screen whose stage says how many heroes fight, from one to six. A start also empties the saved party's other slots.
// Template: "common:SizedTeamScreen", with "partyImage": ["Hero1", ... "Hero6"].
class SizedTeamLaunchScene : public TeamLaunchScene {
public:
    std::vector<Link<SceneObject>> partyImage; // a marker for each hero
    Link<BCTMPro> floorText, partyCount;
    Link<SceneObject> backRow;    // a party of one has none
    Link<SceneObject> figureSpot; // the cards of a large party need its room
    FIELDS_OF(TeamLaunchScene, partyImage, floorText, partyCount, backRow, figureSpot)

protected:
    // Asked once dungeonData is set. Outside one to six, the party type's positions are taken.
    virtual std::int32_t PartySize() const = 0;

    void Start() override;
    std::span<const EUnitPosition> Positions() const final;
    PartySlots SlotsToSend(const PartySlots& slots) const final;
    bool CountsBaseHeroes() const override { return true; }
};
