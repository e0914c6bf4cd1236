#pragma once

#include "base/enums/battle/instance_goal_type.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_team.h"
#include "base/enums/modes/contents_type.h"
#include "battle/steps/fwd.h"

struct BRPartyInfo;
struct PlayUnitInfo;

// The rules that a kind of battle may replace. As it is, it plays the player's party against the selected dungeon's monsters.
class BattleMode {
public:
    explicit BattleMode(ContentsType content = ContentsType::Dungeon, std::int32_t manaPerTurn = 2)
        : content(content), manaPerTurn(manaPerTurn)
    {
    }
    virtual ~BattleMode() = default;

    // The blocks in a team's wait bar.
    virtual std::int32_t ControlChainMaxCount(UnitTeam team) const;

    // Who fights

    virtual void CreateTeamInfo(Battle& battle);
    virtual std::vector<PlayUnitInfo> CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team);
    virtual std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team);
    // The heroes of a party, or those that the dungeon puts in their place.
    virtual std::vector<PlayUnitInfo> CheckVirtualUnit(Battle& battle, const std::vector<Ref<BRPartyInfo>>& party);
    // False leaves out a unit of either side, such as one that fell in an earlier battle.
    virtual bool TakesPart(const PlayUnitInfo&) const { return true; }
    // Gives a unit whose abilities are known the HP that it starts with. start_hp.h has the ways of the modes that keep them.
    virtual void CreatePlayUnit(BasePlayUnit& unit);
    // Puts the loaded units on the field, or among those that wait.
    virtual void SetPlayInfo(Battle& battle);
    // Adds to the units' `bonusPassive`, before the passives are given.
    virtual void SetBonusPassive(Battle&) {}

    // The turn. Only the room manager asks.

    // Before and after the turn is counted. Whoever answers false has ended the battle, as by EndAtTurnLimit.
    virtual bool RM_PreNextTurnBegin(Battle&, NextTrunSync&) { return true; }
    virtual bool RM_NextTurnBegin(Battle& battle, NextTrunSync& turn);
    // Deals the blocks of all teams and makes the active bar.
    virtual void RM_CreateChainMode(Battle& battle, NextTrunSync& turn);
    // The unit of a team's next block, from its bag; none when all are dead.
    virtual Link<BasePlayUnit> GetControlRandomPosition(Battle& battle, PlayBaseTeam& team);
    virtual void RM_NextWave(Battle& battle, NextTrunSync& turn);
    // Sets and answers `dungeonClear`, and sets `checkGameEnd` when that is final.
    virtual std::int32_t CheckGameEnd(Battle& battle);

    // What is counted. Every client tells.

    // A change of HP has been played.
    virtual void OnChangeHP(Battle&, BasePlayUnit&, std::int32_t /*changeHP*/) {}
    virtual void AddInstanceGoal(InstanceGoalType) {}
    // Takes the result from the end packet.
    virtual void EndGameNot(Battle& battle, const EndGameSyncPacket& end);

    const ContentsType content;
    const std::int32_t manaPerTurn;

protected:
    // For CreateTeamInfo: forgets the former teams, and answers those that the dungeon asks for.
    static std::vector<UnitTeam> ClearTeams(Battle& battle);
    PlayBaseTeam& AddTeam(Battle& battle, UnitTeam id, TeamType side, std::int32_t account) const;
};
