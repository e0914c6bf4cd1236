#pragma once

#include "base/enums/bm_error.h"
#include "battle/core/battle_mode.h"
#include "engine/flow/stream.h"

struct BRRoomUserInfo;
struct WorldRaidDungeonList;

// A world raid: the fallen foes rise again with each turn, and it is their deaths that end a wave. As it is, the player fights
// alone.
class WorldRaidMode : public BattleMode {
public:
    WorldRaidMode() : BattleMode(ContentsType::WorldRaid) {}

    // The deaths that end the wave; none in a wave without a reward.
    static std::optional<std::int32_t> KillsToEnd(const Battle& battle, std::int32_t wave);
    static bool HasReachedFirstGoal(const Battle& battle);

    bool RM_PreNextTurnBegin(Battle& battle, NextTrunSync& turn) override;
    bool RM_NextTurnBegin(Battle& battle, NextTrunSync& turn) override;
    std::int32_t CheckGameEnd(Battle& battle) override;

protected:
    virtual bool GoesOnAfterLastGoal(const WorldRaidDungeonList& raid) const;
    // All heroes have fallen before the first goal.
    virtual std::int32_t Defeat() const;
};

// The same with the players of a room, who are all on one side. One client computes it.
class LiveWorldRaidMode : public WorldRaidMode {
public:
    std::int32_t ControlChainMaxCount(UnitTeam team) const override;
    void CreateTeamInfo(Battle& battle) override;
    std::vector<PlayUnitInfo> CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team) override;
    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team) override;
    void EndGameNot(Battle& battle, const EndGameSyncPacket& end) override;

    Subject<BMError> OnMissingPlayer;

protected:
    bool GoesOnAfterLastGoal(const WorldRaidDungeonList&) const override { return false; }
    std::int32_t Defeat() const override;
};
