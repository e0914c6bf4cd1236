#include "battle/steps/barriers.h"

#include "battle/core/battle.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/core/turn_loop.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_route.h"

namespace {

bool CheckAllControlSyncPacket(const Battle& battle)
{
    return std::ranges::all_of(
        battle.teamInfo, [](const auto& team) { return team->controlPacket || team->offlineMode || team->accountID == -1; });
}

bool CheckAllNextUnitSyncPacket(const Battle& battle)
{
    return std::ranges::all_of(battle.teamInfo, [](const auto& team) { return team->nextWait || team->offlineMode; });
}

// A team's blocks, taken apart into those that were dealt and the mana that has fused them.
struct Hand {
    explicit Hand(const MultiPlayTeamInfo& record)
    {
        for (const auto* bar : {&record.controlSkillBlock, &record.playSkillBlock})
            for (const auto& block : *bar)
                Add(block.unitPosition, block.currentChainSkill);
    }

    void Add(EUnitPosition unit, SkillSlot skill)
    {
        const bool isSpecial = skill == SkillSlot::ChainSkill;
        dealt[{unit, isSpecial}] += isSpecial ? 1 : std::max(ToInt(skill) + 1, 0);
        mana += ChainBlock::PriceFromSingles(skill);
    }

    bool CanBeMadeOf(Hand held, std::int32_t freeMana) const
    {
        return mana - held.mana <= freeMana &&
               std::ranges::all_of(dealt, [&](const auto& blocks) { return blocks.second <= held.dealt[blocks.first]; });
    }

    std::map<std::pair<EUnitPosition, bool>, std::int32_t> dealt;
    std::int32_t mana = 0;
};

// Takes over another player's blocks, and what his fusions have cost. For one who claims more than he has, auto play stands in.
void SyncStartBtnChain(Battle& battle, PlayBaseTeam& team, const MultiPlayTeamInfo& record)
{
    const Hand held(MultiPlayTeamInfo::Of(battle, team.team));
    if (const Hand claimed(record); claimed.CanBeMadeOf(held, team.currentMana.Value())) {
        team.ChangeMana(std::min({record.currentMana - team.currentMana.Value(), held.mana - claimed.mana, 0}));
        battle.board.SyncChain(team.team, record.controlSkillBlock);
        battle.board.CreateActiveChains(team.team, record.playSkillBlock);
    } else {
        Log::Warning("the blocks of {} are not those that it was dealt", team.team);
        AutoPlay(battle, team.team);
    }
    battle.board.UpdateSortActiveChain();
}

} // namespace

void StartBtnSyncInfoNot(Battle& battle, const ControlChainSyncInfo& control)
{
    const auto team = battle.GetBaseTeam(control.teamInfo.team);
    // The units may have begun without it: auto play and a departure count a team as ready before its packet is played.
    if (!team || battle.route->waitPacketState != PlayPacketClassType::EStartBtnSyncInfo)
        return;
    if (team->team != battle.myTeam)
        SyncStartBtnChain(battle, *team, control.teamInfo);
    team->controlPacket = true;
    StartUnitsIfAllAreReady(battle);
}

void StartUnitsIfAllAreReady(Battle& battle)
{
    battle.route->OfflineCheck(battle);
    if (!CheckAllControlSyncPacket(battle))
        return;
    for (const auto& team : battle.teamInfo)
        team->controlPacket = false;
    RM_StartUnit(battle);
}

void OnNextUnitWailt(Battle& battle, UnitTeam team)
{
    if (const auto reporting = battle.GetBaseTeam(team))
        reporting->nextWait = true;
    if (!CheckAllNextUnitSyncPacket(battle))
        return;
    for (const auto& each : battle.teamInfo)
        each->nextWait = false;
    RM_NextTurnUnit(battle);
}
