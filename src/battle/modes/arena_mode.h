#pragma once

#include "battle/core/battle_mode.h"
#include "engine/flow/stream.h"

struct ArenaMatchUser;

// The player's party of a content against another player's stored one, which the computer plays as auto play would.
class ArenaMode : public BattleMode {
public:
    // `defence` names the opponent's party. A mode that makes the other team itself gives an empty opponent.
    ArenaMode(ContentsType content, Ref<const ArenaMatchUser> opponent, ContentsType defence = ContentsType::ArenaDefense);
    ~ArenaMode() override;

    void CreateTeamInfo(Battle& battle) override;
    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team) override;
    void RM_CreateChainMode(Battle& battle, NextTrunSync& turn) override;

protected:
    const Ref<const ArenaMatchUser> opponent;
    const ContentsType defence;
};

// The same, kept short: in the fifth turn and in each even one after it, all units grow fiercer.
class FrenziedArenaMode : public ArenaMode {
public:
    using ArenaMode::ArenaMode;

    bool RM_NextTurnBegin(Battle& battle, NextTrunSync& turn) override;

    Subject<> OnFrenzy; // not in a skipped battle
};
