#pragma once

#include "base/enums/battle/passive_effect_type.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_passive_check_time.h"
#include "base/enums/battle/unit_team.h"
#include "battle/steps/fwd.h"
#include "data/rules/heroes/role_stats.h"
#include "engine/flow/stream.h"

struct PassiveGroupTargetEffectInfo;

// What belongs to a team of a battle and to none of its units.
class PlayBaseTeam final : public Linkable {
public:
    PlayBaseTeam(UnitTeam team, TeamType teamType) : team(team), teamType(teamType) {}
    std::string LogName() const override { return EnumName(team); }

    // Adds or spends, within 0 and the limit, and notes the result in the delta if there is one.
    void ChangeMana(std::int32_t mana, MultiPlayTeamChangeInfo* delta = nullptr);

    void AddPassive(Battle& battle, const PassiveGroupTargetEffectInfo& passive, std::int32_t effectStringID,
                    bool effectStringGreen);
    // What the team's passives add for one of its units, which may be none.
    float GetPassivePer(const BasePlayUnit* unit, PassiveEffectType type, UnitPassiveCheckTime time) const;

    void SetSyncInfo(Battle& battle, const MultiPlayTeamInfo& record);
    void SetSyncInfo(const MultiPlayTeamChangeInfo& delta);

    UnitTeam team;
    TeamType teamType;
    std::int32_t accountID = -1; // -1 when the computer plays it
    bool controlPacket = false;  // its blocks are arranged for this turn
    bool nextWait = false;       // its player has seen the last step
    bool offlineMode = false;    // its player has left

    std::int32_t ChainMaxCount = 8;     // blocks in its wait bar
    std::int32_t ChainUseCount = 0;     // slots in the active bar
    std::int32_t realChainUseCount = 0; // blocks that have acted in this battle
    bool StartCreateChain = false;      // the bag has been filled once
    UnitList waitChainUnitPosition;     // the bag from which its blocks are dealt

    Link<BasePlayUnit> selectUnit; // the target that its player has chosen
    Reactive<std::int32_t> currentMana{0};
    Reactive<std::int32_t> maxMana{8};
    std::vector<Ref<UnitPassive>> passives;
    RoleStatMap awakenRoleStat;
};
