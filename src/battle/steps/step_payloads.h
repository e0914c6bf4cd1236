#pragma once

#include "base/enums/battle/e_play_step_type.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/heroes/voice_type.h"
#include "battle/steps/multi_play_unit_info.h"
#include "battle/steps/play_skill_action_packet.h"
#include "data/rules/battles/deal_meta.h"

// What the classes of step packet carry.

// The whole battle, for its start and for a player who comes back.
struct StartSyncAllInfo {
    std::int32_t changeManaCount = 0;
    std::int32_t currentWave = 0;
    std::int32_t currentTurn = 0;
    std::int32_t currentEnemyDieCount = 0;
    std::int32_t currentEnemyLiveCount = 0;
    EPlayStepType playstepType = EPlayStepType::Control;
    std::vector<MultiPlayTeamInfo> teamList;
    std::vector<MultiPlayUnitInfo> unitList;
    std::vector<MultiPlayUnitInfo> waitUnitScriptList;

    FIELDS(changeManaCount, currentWave, currentTurn, currentEnemyDieCount, currentEnemyLiveCount, playstepType, teamList,
           unitList, waitUnitScriptList)

    static StartSyncAllInfo Of(const Battle& battle);
};

// A player has arranged his blocks.
struct ControlChainSyncInfo {
    MultiPlayTeamInfo teamInfo;

    FIELDS(teamInfo)
};

// The step of one chain block.
struct NextPlayChainSyncPacket {
    std::int32_t uidAccount = 0; // -1 for an empty slot
    VoiceType unitSound = VoiceType::None;
    Ref<MultiPlayUnitChangeInfo> nextPlayChainUnit;
    Ref<MultiPlayUnitChangeInfo> lastPlayChainUnit;
    std::vector<Ref<PlaySkillActionPacket>> actionSkill;
    std::vector<MultiPlayChainInfo> actionSkillBlock;

    FIELDS(uidAccount, unitSound, nextPlayChainUnit, lastPlayChainUnit, actionSkill, actionSkillBlock)

    static NextPlayChainSyncPacket Of(const NextPlayChainSync& step);
};

// The beginning of a turn.
struct NextTrunSyncPacket {
    std::int32_t countTurn = 0;
    std::vector<Ref<PlaySkillActionPacket>> turnActionSkill;
    std::vector<Ref<MultiPlayUnitChangeInfo>> changeUnit;
    std::vector<Ref<MultiPlayTeamChangeInfo>> teamChangeInfo;
    std::vector<MultiPlayChainInfo> activeSkillSlot;

    FIELDS(countTurn, turnActionSkill, changeUnit, teamChangeInfo, activeSkillSlot)

    static NextTrunSyncPacket Of(const NextTrunSync& turn);
};

// The end of a turn, with or without a new wave.
struct NextWaveSyncPacket {
    bool changeWave = false;
    std::int32_t currentWave = 0;
    std::int32_t currentEnemyDieCount = 0;
    std::int32_t currentEnemyLiveCount = 0;
    std::vector<Ref<PlaySkillActionPacket>> turnActionSkill;
    std::vector<Ref<MultiPlayUnitChangeInfo>> changeUnit;
    std::vector<UnitTargetPacket> removeUnit;
    std::vector<MultiPlayUnitInfo> addUnitList;

    FIELDS(changeWave, currentWave, currentEnemyDieCount, currentEnemyLiveCount, turnActionSkill, changeUnit, removeUnit,
           addUnitList)

    static NextWaveSyncPacket Of(const NextTrunSync& turn);
};

struct EndGameSyncPacket {
    TeamType winTeamType = TeamType::None; // as the room manager sees it; only in a live battle
    std::int32_t dungeonClear = -1;
    std::vector<PlayerDealMetaPacket> dealMeta;

    FIELDS(winTeamType, dungeonClear, dealMeta)

    static EndGameSyncPacket Of(const Battle& battle);
};

struct OfflineUserInfoNot {
    std::int32_t onlineUserAccount = 0;
    std::int32_t hostUserAccount = 0; // who computes from now on; -1 where only one player is left

    FIELDS(onlineUserAccount, hostUserAccount)
};

struct OnlineUserInfoNot {
    std::int32_t onlineUserAccount = 0;

    FIELDS(onlineUserAccount)
};

// A player has seen a step to its end.
struct NextUnitWaitNot {
    UnitTeam onlineUserTeam = UnitTeam::None;

    FIELDS(onlineUserTeam)
};

struct GiveUpEndGameSyncPacket {
    FIELDS()
};

// Tells a player to log in again.
struct ReconnectReqPacket {
    std::int32_t accountID = -1;

    FIELDS(accountID)
};

// A player has chosen a target, or none.
struct SelectTargetPacket {
    std::int32_t accountID = -1;
    UnitTeam targetTeam = UnitTeam::None;
    EUnitPosition targetPosition = EUnitPosition::None;
    bool enable = false;

    FIELDS(accountID, targetTeam, targetPosition, enable)
};
