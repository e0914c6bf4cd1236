/*
 * Finds the result of a battle and carries out its end. A turn limit or a player's choice goes
 * through DecideBattle, which stores the result, and then through EndGameReq; EndGameNot plays the
 * end from a sync packet. Two flags keep these stages apart: `checkGameEnd` says that a result was
 * found, `hasEnded` that the end was played. The CheckGameEnd functions only compute a result from
 * the current state and store nothing. The remaining functions warn of the turn limit and gather
 * or save data of the battle.
 */
#include "battle/core/battle_end.h"

#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "battle/units/base_play_unit.h"
#include "content/patch/asset_path.h"
#include "content/rows/battle/passive_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/battles/damage_meter.h"
#include "data/rules/events/locks.h"
#include "engine/core/files.h"
#include "net/transport/zip_helper.h"

namespace {

constexpr std::int32_t TurnsAlwaysWarnedOf = 3;

std::int32_t LimitCount(const Battle& battle)
{
    return BMContents::GetCheckLimitCount(battle.dungeonID);
}

bool CheckRemainTurnCountNotify(const Battle& battle)
{
    const auto limit = BMContents::GetDungeonLimitTurnValue(battle.dungeonID);
    const auto left = limit - battle.currentTurn;
    // A limit of -1 means there is none, so no warning is due.
    if (limit == -1 || left < 0)
        return false;
    const auto shareOfLimit = [limit](float share) { return Truncate(static_cast<float>(limit) * share); };
    // With a limit of 20, the warnings come at 10 turns left (half), at 6 (three tenths), and then
    // at 2, 1 and 0. The shares are cut to whole turns so that they can be compared for equality.
    return left < TurnsAlwaysWarnedOf || left == shareOfLimit(0.3f) || left == shareOfLimit(0.5f);
}

// The side with the larger sum wins.
template<class Measure> std::int32_t CompareSides(const Battle& battle, std::int32_t onTie, Measure measure)
{
    double allies = 0;
    double others = 0;
    // Only units on the field are measured, dead ones included; waiting and departed waves do not
    // count.
    for (const auto& unit : battle.unitScriptList)
        (unit->IsAlly() ? allies : others) += measure(*unit);
    return allies > others ? DungeonClear::Won : allies < others ? DungeonClear::Lost : onTie;
}

double HPLeft(const BasePlayUnit& unit)
{
    // HP below zero count as zero, so a heavy last blow does not weigh on the side's sum.
    return std::max(unit.currentHP, 0.0);
}

} // namespace

bool IsPastTurnLimit(const Battle& battle)
{
    return battle.currentTurn == LimitCount(battle);
}

std::int32_t GetRemainTurnCount(const Battle& battle)
{
    return LimitCount(battle) == -1 ? -1 : LimitCount(battle) - battle.currentTurn;
}

void NotifyRemainTurnCount(Battle& battle)
{
    if (!battle.skipBattle && CheckRemainTurnCountNotify(battle))
        battle.OnRemainTurnCount.Publish(GetRemainTurnCount(battle));
}

void EndAtTurnLimit(Battle& battle, std::int32_t dungeonClear)
{
    DecideBattle(battle, dungeonClear);
    EndGameReq(battle);
}

void DecideBattle(Battle& battle, std::int32_t dungeonClear)
{
    // A later call still replaces the result, but the exchange below lets only the first one add
    // the units' damage to the meter, which would otherwise be counted twice.
    battle.dungeonClear = dungeonClear;
    if (std::exchange(battle.checkGameEnd, true))
        return;
    for (const auto& unit : battle.unitScriptList)
        BMContents::AddDealMeta(Ref<DealMeta>::Of(unit->dealmeta));
}

void GiveUp(Battle& battle)
{
    EndByChoice(battle, DungeonClear::GivenUp);
}

void EndByChoice(Battle& battle, std::int32_t dungeonClear)
{
    // Once an end has been found, a choice comes too late and must not overwrite the result.
    if (battle.checkGameEnd)
        return;
    // Only a running repetition is switched to its stopping state; other states stay as they are.
    if (battle.repeatStatus == ERepeatStatus::Repeat)
        battle.repeatStatus = ERepeatStatus::RepeatStop;
    DecideBattle(battle, dungeonClear);
    EndGameReq(battle);
}

void EndGameNot(Battle& battle, const EndGameSyncPacket& end)
{
    // Further end packets stop here, so the mode and the subscribers of `OnEnd` see the end once.
    if (std::exchange(battle.hasEnded, true))
        return;
    // Set here as well, because the end may arrive in a packet without this client having decided
    // it.
    battle.checkGameEnd = true;
    battle.isControlOpen = false;
    battle.autoPlay.Stop();
    battle.mode->EndGameNot(battle, end);
    battle.OnEnd.Publish();
}

void TakeDamageMeter(const Battle& battle, const EndGameSyncPacket& end)
{
    // The packet's figures replace those gathered locally, so the meter is emptied first. Entries
    // whose unit is not on the field are dropped.
    BMContents::dealmeta().clear();
    for (const auto& deal : end.dealMeta)
        if (const auto unit = battle.GetUnit(deal.team, deal.pos))
            BMContents::AddDealMeta(unit->unitInfo, unit->teamType, deal);
}

std::int32_t CheckGameEndTotalLiveUnitCount(const Battle& battle)
{
    // Starting below zero lets a first team without any dead set a result. If the player's team
    // has 1 dead and the other 3, the first pass gives Lost and the second, with 3 > 1, gives Won.
    // A tie for the most dead leaves it undecided.
    std::int32_t mostDead = -1;
    std::int32_t result = DungeonClear::Undecided;
    for (const auto& team : battle.teamInfo) {
        const auto dead = battle.GetDieTeamUnitCount(team->team);
        if (dead == mostDead)
            result = DungeonClear::Undecided;
        else if (dead > mostDead)
            result = team->team == battle.myTeam ? DungeonClear::Lost : DungeonClear::Won;
        mostDead = std::max(mostDead, dead);
    }
    return result;
}

std::int32_t CheckGameEndTotalCurrentHP(const Battle& battle)
{
    return CompareSides(battle, DungeonClear::Undecided, HPLeft);
}

std::int32_t CheckGameEndTotalCurrentHPTotalHP(const Battle& battle)
{
    // Each unit adds the HP it has lost as a negative number, so the side that lost less wins: -30
    // against -50 is a win for the allies. A tie is a Draw here, not Undecided.
    return CompareSides(battle, DungeonClear::Draw, [](const BasePlayUnit& unit) { return HPLeft(unit) - unit.GetMaxHP(); });
}

std::vector<Ref<BRPartyInfo>> GetChangedSkillSlots(const Battle& battle)
{
    if (BMEvent::CheckSystemFunctionOff(SystemFunction::SavingSkillSwitches) || battle.IsLiveWorldRaid() ||
        battle.IsDungeonOf(ContentsType::WorldArena))
        return {};
    // The list is copied, so erasing the unchanged slots leaves the battle's own party complete.
    auto changed = battle.userParty;
    std::erase_if(changed, [](const auto& slot) { return !BMUserInfo::CheckGameEndPartyChange(*slot); });
    return changed;
}

void SavePlayData(const Battle& battle)
{
    BMUserInfo::State().checkSaveGameData = false;
    const auto packet = PlayGamePacket::Of(PlayPacketClassType::EStartSyncAllInfo, StartSyncAllInfo::Of(battle));
    // The cast makes the JSON come from the base record rather than from the derived packet type.
    const auto text = ZipHelper::CompressToString(ToJson(static_cast<const BRPlayGamePacket&>(*packet)));
    // An empty result is not written, so a file saved earlier is kept.
    if (!text.empty())
        Files::Write(BMAssetPath::downloadTargetBromworks() + "saveGameData.json", text);
}
