#pragma once

#include "net/session/request_guard.h"
#include "widgets/team/team_select_info_dependency.h"

class BCTMPro;
class WorldRaidTeamSelectUnitProfile;
struct BRRoomUserInfo;

// The party half of the game room. Each change goes to the match server, and is seen once it comes back; one at a time.
class RaidPartyEditor : public TeamSelectInfoDependency {
public:
    ContentsType partyType = ContentsType::WorldRaid;
    Link<BCTMPro> heroCountText; // heroes placed, positions
    FIELDS_OF(TeamSelectInfoDependency, partyType, heroCountText)

    void OnChangeUnit(std::int64_t uid) override;
    void SwapTeamChange(EUnitPosition aPos, std::int64_t aUid, EUnitPosition bPos, std::int64_t bUid) override;
    void ReplaceUnit(std::int64_t leavingUID, std::int64_t joiningUID) override;

protected:
    void TakeUpParty();
    void FollowParties();
    // Draws what the room says: the others' heroes, the count, and which cards may be dragged.
    virtual void UpdateParties();
    bool IsPartyFull() const;
    bool RefuseEdit() const override;

    RequestGuard changing; // for whatever carries the party

private:
    // A guest who is ready has made up his mind.
    bool MayEdit() const;
    PartySlots CopyOfSlots() const;
    void SendChange(const PartySlots& slots);
    void ChangeUserInfoAck(const BRRoomUserInfo& own);

    std::vector<Link<WorldRaidTeamSelectUnitProfile>> cards;
};
