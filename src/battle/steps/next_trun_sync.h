#pragma once

#include "battle/steps/multi_play_unit_info.h"
#include "battle/steps/play_skill_action.h"

// The end or the beginning of a turn, while it is computed.
struct NextTrunSync {
    bool changeWave = false;
    std::int32_t countTurn = 0;
    std::int32_t currentWave = 0;
    std::int32_t currentEnemyDieCount = 0;
    std::int32_t currentEnemyLiveCount = 0;
    SkillActions preTurnActionSkill;  // of the end
    SkillActions nextTurnActionSkill; // of the beginning
    std::vector<Ref<MultiPlayTeamChangeInfo>> teamChangeInfo;
    std::vector<Ref<MultiPlayUnitChangeInfo>> changeUnit;
    std::vector<UnitTargetPacket> removeUnit;
    std::vector<MultiPlayUnitInfo> addUnitList;
    std::vector<MultiPlayChainInfo> activeSkillSlot;

    // The deltas of a unit and of a team, made at first use.
    MultiPlayUnitChangeInfo& GetUnitTarget(const BasePlayUnit& target) { return ::GetUnitTarget(changeUnit, target); }
    MultiPlayTeamChangeInfo& GetTeamTarget(const PlayBaseTeam& target) { return ::GetTeamTarget(teamChangeInfo, target); }
};
