#pragma once

#include "base/enums/battle/warning_alram_type.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/team_records.h"

// One target group of a skill, as it travels and is played.
struct PlayTargetSkillPartPacket {
    std::int32_t motionID = -1;
    std::vector<Ref<MultiPlayTeamChangeInfo>> teamChangeInfo;
    std::vector<Ref<MultiPlayUnitChangeInfo>> unitTagetPacket;

    FIELDS(motionID, teamChangeInfo, unitTagetPacket)
};

// One use of a skill, as it travels and is played.
struct PlaySkillActionPacket {
    WarningAlramType alramType = WarningAlramType::None;
    std::int32_t alramStringID = 0;
    Ref<MultiPlayUnitChangeInfo> skillUnit;
    std::vector<Ref<PlayTargetSkillPartPacket>> addAction;

    FIELDS(alramType, alramStringID, skillUnit, addAction)

    // They share the deltas of the actions.
    static std::vector<Ref<PlaySkillActionPacket>> Of(const SkillActions& actions);
};
