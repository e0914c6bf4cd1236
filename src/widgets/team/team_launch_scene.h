#pragma once

#include "base/enums/scene_type.h"
#include "engine/ui/input/pointer.h"
#include "net/session/request_guard.h"
#include "widgets/team/team_select_info_dependency.h"

// The base of the team screens that start a battle: check the cost and the party, send what has changed, play the story, and
// open the battle. A mode says what differs by overriding the steps.
class TeamLaunchScene : public TeamSelectInfoDependency {
public:
    ContentsType partyType = ContentsType::Dungeon; // chooses the positions, and the sort panel's settings
    Link<Button> BackSceneBtn, GameStartBtn;
    FIELDS_OF(TeamSelectInfoDependency, partyType, BackSceneBtn, GameStartBtn)

    void InGameStart();

protected:
    // Takes up the selected dungeon and its mode's saved party.
    void Created() override;
    void Start() override;
    void GoBack() override { Leave(); }

    // Empty for those of the party type.
    virtual std::span<const EUnitPosition> Positions() const { return {}; }

    // How long the finger must have rested that has tapped its way here, where something else lay before.
    virtual double RestBeforeStart() const { return Pointer::DoubleTapSeconds; }

    // The steps, in their order.
    virtual void OnStartPressed() { InGameStart(); }
    // False, after telling the player, when the cost or another condition of the mode stands in the way.
    virtual bool MayStart() { return true; }
    // False leaves a slot out: it is neither sent nor counted.
    virtual bool TakesPart(const BRPartyInfo&) const { return true; }
    // Whether the dungeon's own heroes are party enough.
    virtual bool CountsBaseHeroes() const { return false; }
    // What the request says of these slots.
    virtual PartySlots SlotsToSend(const PartySlots& slots) const { return ChangedSlots(slots); }
    virtual Stream<std::int32_t> StartReply() const;
    virtual void SendStart(const PartySlots& changed) = 0;
    // The server has agreed.
    virtual void StartGranted() {}
    virtual bool PlaysStory() const { return true; }
    virtual SceneType BattleScene() const = 0;
    // Whether the way back from the battle leaves out the screen before this one.
    virtual bool LeadsPastPreScene() const { return false; }

    bool IsSending() const override { return sendPacket; }

    bool sendPacket = false; // from a start until the battle opens, or can't

private:
    void Leave();
    void SetStarting(bool on);
    void PlayStoryAndOpenBattle();
    void OpenBattle();

    RequestGuard startGuard;
};
