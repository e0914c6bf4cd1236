#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/skill_slot.h"
#include "base/enums/battle/unit_team.h"
#include "battle/steps/unit_passive_packet.h"

// One chain block, or an empty slot.
struct MultiPlayChainInfo {
    UnitTeam currentTeam = UnitTeam::None;
    EUnitPosition unitPosition = EUnitPosition::None;
    SkillSlot currentChainSkill = SkillSlot::None;
    std::int32_t waitBarChainIndex = -1;
    std::int32_t activeBarChainIndex = -1;

    FIELDS(currentTeam, unitPosition, currentChainSkill, waitBarChainIndex, activeBarChainIndex)

    static MultiPlayChainInfo Of(const ChainBlock& block);
    static std::vector<MultiPlayChainInfo> Of(const std::vector<Ref<ChainBlock>>& bar);
};

// A team's delta.
struct MultiPlayTeamChangeInfo {
    UnitTeam team = UnitTeam::None;
    std::int32_t ChainUseCount = 0;
    std::int32_t currentMana = 0;
    std::int32_t maxMana = 0;
    std::vector<MultiPlayChainInfo> controlSkillBlock; // its wait bar; only at the beginning of a turn

    FIELDS(team, ChainUseCount, currentMana, maxMana, controlSkillBlock)
};

// The delta of a team in a list, appended at first use. It stays where it is while the list grows.
MultiPlayTeamChangeInfo& GetTeamTarget(std::vector<Ref<MultiPlayTeamChangeInfo>>& deltas, const PlayBaseTeam& target);

// The whole state of a team.
struct MultiPlayTeamInfo {
    UnitTeam team = UnitTeam::None;
    std::int32_t ChainMaxCount = 0;
    std::int32_t ChainUseCount = 0;
    std::int32_t currentMana = 0;
    std::int32_t maxMana = 0;
    std::int32_t accountID = 0;
    std::vector<MultiPlayChainInfo> playSkillBlock;    // its slots of the active bar
    std::vector<MultiPlayChainInfo> controlSkillBlock; // its wait bar
    std::vector<Ref<UnitPassivePacket>> passive;
    std::vector<EUnitPosition> waitChainUnitPosition;

    FIELDS(team, ChainMaxCount, ChainUseCount, currentMana, maxMana, accountID, playSkillBlock, controlSkillBlock, passive,
           waitChainUnitPosition)

    static MultiPlayTeamInfo Of(const Battle& battle, UnitTeam team);
};
