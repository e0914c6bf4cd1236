/*
 * Plays the steps of a turn on the living battle: its beginning, its blocks one by one, and its
 * end with a change of wave. A packet's deltas go into the units and teams, events tell the view,
 * and the sequences wait for the view between the parts. The room manager has computed the step
 * already, so work marked for the others is left out for it. A skipped battle drops rests and part
 * animations, but still applies each delta. Each step asks for its successor last, once its own
 * state is closed, and asks for none when the battle has ended.
 */
#include "battle/steps/play_steps.h"

#include "battle/core/battle.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/core/turn_loop.h"
#include "battle/core/unit_loading.h"
#include "battle/skills/unit_skill_calc.h"
#include "battle/steps/apply_deltas.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "data/rules/battles/battlefield.h"

namespace {

// Handed to the view's Rest. None of them is waited for while skipBattle is set.
constexpr float RestBetweenUnits = 0.5f;
constexpr float RestAfterLastFall = 0.8f;
constexpr float RestAfterFallInLiveRaid = 0.2f;

// Runs over the field list only, so a turn's end calls it before the old wave is taken out of that
// list.
void ClearStepCounters(Battle& battle)
{
    for (const auto& unit : battle.unitScriptList)
        unit->ClearDamageStringEffectValue();
}

// Its warning, and what it has done to its user.
void BeginAction(Battle& battle, const PlaySkillActionPacket& action)
{
    // Only this kind is announced as the action starts. A WaitSkillTurn warning comes from
    // AnnounceBossSkills, with its turns left.
    if (action.alramType == WarningAlramType::ActiveSkill)
        battle.OnAlarm.Publish({action.alramType, action.alramStringID});
    SyncChangeUnit(battle, action.skillUnit);
}

// Credits the user with all that his skill did, including the deltas nested in other deltas,
// however deep.
void CountDeals(BasePlayUnit& user, const std::vector<Ref<MultiPlayUnitChangeInfo>>& deltas)
{
    for (const auto& delta : deltas) {
        // The sign picks the sum: -120 adds 120 to attack, 50 adds 50 to heal. A delta of type
        // None adds nothing itself, but its nested ones are still walked.
        if (delta->isChangeHP != ChangetHPType::None)
            (delta->changeHP < 0 ? user.dealmeta.attack : user.dealmeta.heal) += std::abs(delta->changeHP);
        CountDeals(user, delta->changeUnit);
    }
}

// The room manager counts as it computes. The others count what they see, for one of them may have to go on in its place.
// What buffs do between the turns names nobody, and is left out.
void CountSeenDeals(const Battle& battle, const PlaySkillActionPacket& action, const PlayTargetSkillPartPacket& part)
{
    if (const auto user = battle.IsRoomManager() ? nullptr : battle.GetUnit(*action.skillUnit))
        CountDeals(*user, part.unitTagetPacket);
}

// Blocks and immediate actions both come through here, so a part is counted once whichever way it
// is played.
void PlayPart(Battle& battle, const PlaySkillActionPacket& action, const PlayTargetSkillPartPacket& part)
{
    CountSeenDeals(battle, action, part);
    EffectSyncUnitActionPart(battle, part);
}

// Plays without waiting for the view. An action whose user is no longer found is dropped with all
// its parts, whereas StartActionUnitNot still applies the parts and only leaves out their
// animation.
void ImmediatePlayAction(Battle& battle, const std::vector<Ref<PlaySkillActionPacket>>& actions)
{
    for (const auto& action : actions) {
        if (!battle.GetUnit(*action->skillUnit))
            continue;
        BeginAction(battle, *action);
        for (const auto& part : action->addAction)
            PlayPart(battle, *action, *part);
    }
}

// The beginning of a turn

void AnnounceBossSkills(Battle& battle)
{
    constexpr std::int32_t ThirdSkill = 3;
    for (const auto& unit : battle.GetLiveUnit(TeamType::Enermy))
        for (const auto& pattern : unit->pattern) {
            if (pattern->patternValue != ThirdSkill)
                continue;
            // Subtracted in 64 bits, so extreme values can't overflow before they are brought back
            // to 32. A cycle of 5 with 2 turns gone gives 3. The turns are published even when the
            // skill has no warning.
            const auto turns = Saturate32(std::int64_t(pattern->turnCycle) - pattern->currentTurnCycle);
            const auto skill = GetSkillInfo(*unit, SkillSlot::Chain3);
            if (skill && skill->alramType == WarningAlramType::WaitSkillTurn)
                battle.OnAlarm.Publish({skill->alramType, skill->alramStringID, turns});
            battle.OnBossSkillTurn.Publish({unit, turns});
        }
}

// The room manager has these from dealing.
void SyncTeams(Battle& battle, const NextTrunSyncPacket& turn)
{
    // The board takes a team's blocks even where the battle has no state for that team.
    for (const auto& delta : turn.teamChangeInfo) {
        if (const auto team = battle.GetBaseTeam(delta->team))
            team->SetSyncInfo(*delta);
        battle.board.SyncChain(delta->team, delta->controlSkillBlock);
    }
    battle.board.InitActiveChains(turn.activeSkillSlot);
}

// One block

void BeginStep(Battle& battle, const NextPlayChainSyncPacket& step)
{
    // The bar is replaced first, because ActionChain is then asked for the block of this step. A
    // block without a unit doesn't raise the team's count.
    battle.board.InitActiveChains(step.actionSkillBlock);
    if (const auto block = battle.board.ActionChain(); block && block->playUnit)
        if (const auto team = battle.GetBaseTeam(block->currentTeam))
            ++team->realChainUseCount;

    // For an empty slot nextPlayChainUnit isn't touched. Returning early leaves currentUnitTurn
    // null, as the last CloseStep set it, and the rest of the step relies on that.
    const auto unit = step.uidAccount != -1 ? battle.GetUnit(*step.nextPlayChainUnit) : nullptr;
    if (!unit)
        return;
    // CloseStep clears currentUnitTurn, while lastAttacker outlives the step.
    battle.lastAttacker = battle.currentUnitTurn = unit;
    battle.OnUnitStepBegin.Publish({unit, step.unitSound});
    SyncChangeUnit(battle, step.nextPlayChainUnit);
}

// Needs an index within the list. With users A, A, B the rests come after the second and the third
// action, for the last one has no follower.
bool IsFollowedBySameUnit(const std::vector<Ref<PlaySkillActionPacket>>& actions, std::size_t index)
{
    if (index + 1 == actions.size())
        return false;
    const auto& user = *actions[index]->skillUnit;
    const auto& next = *actions[index + 1]->skillUnit;
    return user.team == next.team && user.position == next.position;
}

// A raid doesn't linger over an empty slot or a fallen unit.
float RestAfterStep(const Battle& battle)
{
    // A null currentUnitTurn means an empty slot here, so this must be asked before CloseStep
    // clears it.
    if (!battle.IsWorldRaid() || (battle.currentUnitTurn && !battle.currentUnitTurn->IsDie()))
        return battle.nextTurnWaitTime;
    // Zero makes the caller skip the wait altogether.
    return battle.IsLiveWorldRaid() ? RestAfterFallInLiveRaid : 0;
}

// Asking for the next part comes last, when nothing of this step is open any more. hasEnded is
// read after the event, so an end brought about by a listener also stops the chain.
void CloseStep(Battle& battle)
{
    battle.currentUnitTurn = nullptr;
    battle.multyState = MultyPlayGamePartState::Wait;
    battle.route->UpdateOnlineUserInfoNot(battle);
    ClearStepCounters(battle);
    battle.OnStepClosed.Publish();
    if (!battle.hasEnded)
        battle.route->NextPart(battle);
}

// The end of a turn

void EndTurn(Battle& battle, const NextWaveSyncPacket& turnEnd)
{
    // The deltas go in before the actions, which are then played on the updated units.
    for (const auto& delta : turnEnd.changeUnit)
        SyncChangeUnit(battle, delta);
    ImmediatePlayAction(battle, turnEnd.turnActionSkill);
    ClearStepCounters(battle);

    if (battle.IsWorldRaid())
        for (const auto& unit : battle.GetLiveUnit(TeamType::Enermy))
            if (!unit->isBoss && unit->dieCountPoint > 0)
                unit->OnLiveTurn.Publish(unit);
}

// Moves the leaving units from the field to preWaveUnit. Records that match no unit are passed
// over.
void RemoveOldWave(Battle& battle, const NextWaveSyncPacket& turnEnd)
{
    UnitList leaving;
    for (const auto& record : turnEnd.removeUnit)
        if (const auto unit = battle.GetUnit(record)) {
            std::erase(battle.unitScriptList, unit);
            battle.preWaveUnit.push_back(unit);
            // One who leaves alive no longer guards, provokes or acts.
            unit->isCalcDie = true;
            leaving.push_back(unit);
        }
    // Or the mark would pass to whoever takes the place of the chosen one.
    for (const auto& team : battle.teamInfo)
        if (std::ranges::count(leaving, team->selectUnit) > 0)
            team->selectUnit = nullptr;
    // Only now, or the fallen would count twice.
    battle.currentEnemyDieCount = turnEnd.currentEnemyDieCount;
    battle.currentEnemyLiveCount = turnEnd.currentEnemyLiveCount;
    // Published after the lists, the marks and the counts are settled, so listeners see the
    // finished state.
    battle.OnUnitsLeave.Publish(leaving);
}

// Only looks the units up among the waiting and moves none. Keeps the order of the records and
// takes a unit named twice once.
UnitList FindNewWave(const Battle& battle, const NextWaveSyncPacket& turnEnd)
{
    UnitList entering;
    for (const auto& record : turnEnd.addUnitList)
        if (const auto unit = battle.GetWaitUnit(record); unit && std::ranges::count(entering, unit) == 0)
            entering.push_back(unit);
    return entering;
}

// All units reach the field list first, because the records are then looked up there by GetUnit.
// The room manager skips the abilities, and the HP views follow when those are set.
void AddNewWave(Battle& battle, const NextWaveSyncPacket& turnEnd, const UnitList& entering, bool isComputedHere)
{
    for (const auto& unit : entering) {
        std::erase(battle.waitUnitScriptList, unit);
        battle.unitScriptList.push_back(unit);
    }
    for (const auto& record : turnEnd.addUnitList)
        if (const auto unit = battle.GetUnit(record); unit && !isComputedHere)
            InitSyncUnitAbility(battle, *unit, record);
    for (const auto& unit : entering)
        AddHPView(battle, *unit);
    battle.OnNextWave.Publish();
}

// The parameters are held by value, since they must last through the waits. The new units are
// found before the animation, which has to know whether a boss is among them.
Sequence ChangeWave(Link<Battle> battle, Ref<NextWaveSyncPacket> turnEnd)
{
    // Read once before the first wait, so both later checks get the same answer even if the room
    // manager changes meanwhile.
    const bool isComputedHere = battle->IsRoomManager();
    battle->currentWave = turnEnd->currentWave;
    BMContents::SetCurrentWave(battle->currentWave);
    co_await Guarded(battle->view->MapLoading());

    RemoveOldWave(*battle, *turnEnd);
    const auto entering = FindNewWave(*battle, *turnEnd);
    co_await Guarded(battle->view->NextWaveAni(battle->currentWave, HasBoss(entering)));

    if (!isComputedHere)
        InitUnitScriptInfo(*battle, entering);
    // Once set, a wave without a boss doesn't clear it here.
    battle->isBossStatge |= HasBoss(entering);
    co_await Guarded(battle->view->InitObjectUnits(entering));
    AddNewWave(*battle, *turnEnd, entering, isComputedHere);
}

} // namespace

// Runs through without a wait. Deltas come first, then the actions, then the teams and their bar,
// so OnNextTurn finds all of them up to date. With checkGameEnd set, no control step is opened.
void NextTurnNot(Battle& battle, const NextTrunSyncPacket& turn)
{
    battle.currentTurn = turn.countTurn;
    for (const auto& delta : turn.changeUnit) {
        if (const auto unit = battle.GetUnit(*delta))
            unit->unitTurnCount = delta->unitTurnCount;
        SyncChangeUnit(battle, delta);
    }
    ImmediatePlayAction(battle, turn.turnActionSkill);
    ClearStepCounters(battle);
    for (const auto& unit : battle.unitScriptList)
        unit->InitSkillNeedUnitState(SkillNeedUnitState::ShootCountTurn);
    if (!battle.IsRoomManager())
        SyncTeams(battle, turn);

    battle.OnNextTurn.Publish();
    AnnounceBossSkills(battle);
    if (!battle.checkGameEnd)
        BeginControlStep(battle);
}

Sequence StartActionUnitNot(Link<Battle> battle, Ref<NextPlayChainSyncPacket> step)
{
    BeginStep(*battle, *step);
    for (std::size_t i = 0; i < step->actionSkill.size(); ++i) {
        const auto& action = step->actionSkill[i];
        // Taken before the action changes anything. It decides only about the animation.
        const bool isOnField = bool(battle->GetUnit(*action->skillUnit));
        // One that has found no target shows nothing, but may have spent a buff.
        if (action->addAction.empty())
            SyncChangeUnit(*battle, action->skillUnit);
        else
            BeginAction(*battle, *action);
        // The deltas of a part go in after its animation has been awaited, so HP doesn't drop
        // before the hit is seen.
        for (const auto& part : action->addAction) {
            if (isOnField && !battle->skipBattle)
                co_await Guarded(battle->view->SyncUnitActionPart(action, part));
            PlayPart(*battle, *action, *part);
        }
        if (!battle->skipBattle && !IsFollowedBySameUnit(step->actionSkill, i))
            co_await Guarded(battle->view->Rest(RestBetweenUnits));
    }

    // Null after an empty slot, whose lastPlayChainUnit is then left alone.
    if (battle->currentUnitTurn) {
        SyncChangeUnit(*battle, step->lastPlayChainUnit);
        battle->OnUnitStepEnd.Publish(battle->currentUnitTurn);
    }
    if (const float rest = RestAfterStep(*battle); rest > 0 && !battle->skipBattle)
        co_await Guarded(battle->view->Rest(rest));
    CloseStep(*battle);
}

Sequence NextWave(Link<Battle> battle, Ref<NextWaveSyncPacket> turnEnd)
{
    // Counts those already seen as fallen. 1 before EndTurn and 2 after means that somebody fell
    // just now and needs the rest.
    const auto countFallen = [&] { return std::ranges::count(battle->unitScriptList, true, &BasePlayUnit::isViewDie); };
    const auto fallen = countFallen();
    EndTurn(*battle, *turnEnd);
    // Who falls as a turn ends is seen to fall before his wave leaves or the result covers him.
    if (countFallen() > fallen && !battle->hasEnded && !battle->skipBattle && (turnEnd->changeWave || battle->checkGameEnd))
        co_await Guarded(battle->view->Rest(RestAfterLastFall));
    // Checked after the rest, for the battle may end while it waits.
    if (battle->hasEnded)
        co_return;
    // A decided battle goes to its result even if the packet also brings a new wave.
    if (battle->checkGameEnd)
        co_return EndGameReq(*battle);
    if (turnEnd->changeWave)
        co_await ChangeWave(battle, turnEnd);
    // Asked only when the new wave stands on the field.
    RM_NextTurn(*battle);
}
