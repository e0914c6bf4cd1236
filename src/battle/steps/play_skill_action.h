#pragma once

#include "base/enums/battle/warning_alram_type.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/team_records.h"

struct UnitPartSkill;

// One target group of a skill, while it is computed.
struct PlayTargetSkillPart {
    UnitList unitTaget;
    std::vector<Ref<UnitPartSkill>> effectList;
    std::int32_t motionID = -1;
    std::vector<Ref<MultiPlayTeamChangeInfo>> teamChangeInfo;
    std::vector<Ref<MultiPlayUnitChangeInfo>> unitTagetPacket;

    // The deltas of a unit and of a team, made at first use.
    MultiPlayUnitChangeInfo& GetUnitTarget(const BasePlayUnit& target) { return ::GetUnitTarget(unitTagetPacket, target); }
    MultiPlayTeamChangeInfo& GetUnitTeamTarget(const PlayBaseTeam& target) { return GetTeamTarget(teamChangeInfo, target); }
};

// One use of a skill, while it is computed.
struct PlaySkillAction {
    bool playEffect = false; // its parts have been resolved
    Ref<UnitSkillCalc> useSkill;
    UnitList counterUnit;
    WarningAlramType alramType = WarningAlramType::None;
    std::int32_t alramStringID = 0;
    Ref<MultiPlayUnitChangeInfo> skillUnit;
    std::vector<Ref<PlayTargetSkillPart>> addAction;

    // A new action with a new delta of its user.
    static Ref<PlaySkillAction> Of(const BasePlayUnit& user);
};
