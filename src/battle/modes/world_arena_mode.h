#pragma once

#include "battle/core/battle_mode.h"

struct BRArenaMatchUser;

// The five heroes that ban and pick have left to each of two players. Each of the ten turns raises the stakes, and after the
// last the side that has suffered less wins. As it is, the computer plays the opponent.
class WorldArenaMode : public BattleMode {
public:
    static constexpr std::int32_t BonusTurns = 10;

    explicit WorldArenaMode(Ref<const BRArenaMatchUser> opponent);
    ~WorldArenaMode() override;

    std::int32_t ControlChainMaxCount(UnitTeam team) const override;
    std::vector<PlayUnitInfo> CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team) override;
    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team) override;
    bool RM_NextTurnBegin(Battle& battle, NextTrunSync& turn) override;
    void RM_CreateChainMode(Battle& battle, NextTrunSync& turn) override;

protected:
    const Ref<const BRArenaMatchUser> opponent;
};

// The same between two clients, each of which sees its own player as the ally.
class LiveWorldArenaMode : public WorldArenaMode {
public:
    using WorldArenaMode::WorldArenaMode;

    void CreateTeamInfo(Battle& battle) override;
    void EndGameNot(Battle& battle, const EndGameSyncPacket& end) override;
};
