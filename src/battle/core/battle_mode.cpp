/*
 * Holds the default rules of a battle: which teams there are, which units they bring, how a turn
 * is dealt and when the battle is over. The team and unit methods read the selected dungeon and
 * the player's party, and SetPlayInfo then splits the loaded units between the field and those
 * that wait. For a turn, the limit is checked, blocks are dealt and the active bar is made. The
 * result travels through `dungeonClear`: CheckGameEnd writes it, and RM_NextWave sets it back to
 * undecided once the next wave has been put into the turn packet.
 */
#include "battle/core/battle_mode.h"

#include "base/play_unit_info.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/core/dealing.h"
#include "battle/core/play_base_team.h"
#include "battle/core/start_passives.h"
#include "battle/core/unit_loading.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/steps/step_payloads.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_passives.h"
#include "battle/units/unit_setup.h"
#include "data/player/player_state.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/items/common_item_info.h"

namespace {

constexpr std::int32_t UsualChainMaxCount = 8;
// Used when no dungeon is selected or when its TeamCount is below one.
constexpr std::int32_t UsualTeamCount = 2;

// In the tag arena an event may put all units on one level.
bool HasFixedLevel(const Battle& battle)
{
    return battle.maxLevel > 0 && battle.IsDungeonOf(ContentsType::TagArenaAttack);
}

Ref<BRUnitInfoAndItem> MonsterOf(const Battle& battle, const BRDungeonMonsterData& row)
{
    // An ID of -1 marks an empty equipment place. An item whose info can't be found is left out
    // too, so the list has none, one or two entries.
    std::vector<Ref<CommonItemInfo>> items;
    for (const auto itemID : {row.equip_id, row.equip_id2})
        if (const auto item = itemID != -1 ? CommonItemInfo::GetCopyInfo(itemID) : nullptr)
            items.push_back(item);
    const auto level = HasFixedLevel(battle) ? battle.maxLevel : row.unit_level;
    return NPCUnitCreate(row.unit_id, level, row.unit_tier, row.unit_grade, row.unit_rareness, std::move(items));
}

struct LivingSides {
    bool ally = false;
    bool enermy = false;

    // Whether both sides have a living unit, with these.
    bool Add(const UnitList& units)
    {
        // The flags are kept from one call to the next, so a second list adds to what the first
        // has shown. CheckGameEnd relies on this when it adds the waiting units to those on the
        // field.
        for (const auto& unit : units)
            if (!unit->IsDie()) {
                ally |= unit->IsAlly();
                enermy |= unit->IsEnermy();
            }
        return ally && enermy;
    }
};

} // namespace

std::int32_t BattleMode::ControlChainMaxCount(UnitTeam) const
{
    return UsualChainMaxCount;
}

void BattleMode::CreateTeamInfo(Battle& battle)
{
    // ClearTeams has already emptied `teamInfo` when the loop starts, and the loop runs over its
    // separate list of IDs, so adding teams inside is no problem.
    for (const UnitTeam id : ClearTeams(battle)) {
        const auto side = BMContents::GetTeamType(id);
        // Teams on the player's side get the local account and the others -1. FindMyTeam later
        // replaces these with the accounts of the start packet.
        PlayBaseTeam& team = AddTeam(battle, id, side, side == TeamType::Ally ? BMUserInfo::State().AccountID : -1);
        if (id == battle.myTeam)
            team.awakenRoleStat = BMUserInfo::GetLocalUserUnitAwakenRoleStat();
    }
}

std::vector<UnitTeam> BattleMode::ClearTeams(Battle& battle)
{
    battle.teamInfo.clear();
    const auto& dungeon = battle.currentDungeonData;
    // A TeamCount of 3 gives the teams 0, 1 and 2; without a dungeon they are 0 and 1.
    const auto count = dungeon && dungeon->TeamCount >= 1 ? dungeon->TeamCount : UsualTeamCount;
    std::vector<UnitTeam> teams;
    for (std::int32_t number = 0; number < count; ++number)
        teams.push_back(static_cast<UnitTeam>(number));
    return teams;
}

PlayBaseTeam& BattleMode::AddTeam(Battle& battle, UnitTeam id, TeamType side, std::int32_t account) const
{
    // The team has its own place on the heap, so the returned reference stays good when `teamInfo`
    // grows.
    PlayBaseTeam& team = *battle.teamInfo.emplace_back(std::make_unique<PlayBaseTeam>(id, side));
    team.accountID = account;
    // Asked through the virtual method, so a mode that overrides it also sets the size of the bar
    // here.
    team.ChainMaxCount = ControlChainMaxCount(id);
    return team;
}

std::vector<PlayUnitInfo> BattleMode::CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team)
{
    battle.userParty = BMUserInfo::GetPartyInfo(battle.currentPartType);
    // CheckVirtualUnit leaves the team unset, because it knows only the party; the loop below
    // fills it in.
    auto units = CheckVirtualUnit(battle, battle.userParty);
    for (auto& unit : units)
        unit.team = team;
    return units;
}

std::vector<PlayUnitInfo> BattleMode::CheckVirtualUnit(Battle& battle, const std::vector<Ref<BRPartyInfo>>& party)
{
    std::vector<PlayUnitInfo> units;
    for (const auto& slot : party) {
        const auto position = static_cast<EUnitPosition>(slot->SlotIndex);
        // The commander's slot makes no unit on the field.
        if (position == EUnitPosition::ECommander)
            continue;
        // With a UnitUID of -1 this stays null, and the slot limit is asked all the same, so the
        // dungeon can fill an empty place.
        Ref<BRUnitInfoAndItem> hero;
        if (slot->UnitUID != -1)
            hero = HasFixedLevel(battle) ? BMUserInfo::GetUnitAndItemInfoFixLevel(slot->UnitUID, battle.maxLevel)
                                         : BMUserInfo::GetUnitAndItemInfo(slot->UnitUID);
        // The dungeon's own hero takes an empty place, that of a weaker hero, or of one that the player doesn't own.
        if (const auto verdict = BMContents::CheckLimitSlot(battle.dungeonID, slot->SlotIndex, hero);
            verdict.rejected && verdict.baseUnit)
            hero = verdict.baseUnit;
        // The slot has no hero of the player's, and the dungeon offers none.
        if (!hero)
            continue;
        // Set after the exchange, so that a hero of the dungeon follows the switches of the slot
        // as well.
        hero->skillOnOff = slot->SkillOnOff;
        units.push_back({.pos = position, .unitInfo = hero});
    }
    return units;
}

std::vector<PlayUnitInfo> BattleMode::CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team)
{
    std::vector<PlayUnitInfo> units;
    if (!battle.currentDungeonData)
        return units;
    // The rows of all waves are taken at once. Their wave goes into `waveTurn`, by which
    // SetPlayInfo and RM_NextWave later decide who enters.
    for (const auto& row : battle.currentDungeonData->MonsterList())
        if (row->team == ToInt(team))
            units.push_back({.waveTurn = row->wave,
                             .group = row->group,
                             .monsterPatten = row->monsterPatternID,
                             .team = team,
                             .pos = static_cast<EUnitPosition>(row->position),
                             .unitInfo = MonsterOf(battle, *row)});
    return units;
}

void BattleMode::CreatePlayUnit(BasePlayUnit& unit)
{
    InitUnitAbility(unit);
}

void BattleMode::SetPlayInfo(Battle& battle)
{
    for (const auto& unit : battle.unitList) {
        // Compared for equality, so units of any other wave wait until RM_NextWave reaches their
        // number.
        if (unit->waveTurn == battle.currentWave)
            battle.unitScriptList.push_back(unit.get());
        else
            LetWait(battle, *unit);
    }
}

bool BattleMode::RM_NextTurnBegin(Battle& battle, NextTrunSync&)
{
    // The limit comes first, so no warning is given for a turn that won't be played. Running out
    // of turns counts as a loss.
    if (IsPastTurnLimit(battle)) {
        EndAtTurnLimit(battle, DungeonClear::Lost);
        return false;
    }
    NotifyRemainTurnCount(battle);
    return true;
}

void BattleMode::RM_CreateChainMode(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    // The order matters: blocks of the dead go before new ones are dealt, and the slots of the
    // active bar must exist before AutoActiveChain can place the enemy's blocks in them.
    battle.board.RemoveDieUnitChain();
    for (const auto& team : battle.teamInfo)
        if (team->teamType == TeamType::Ally)
            CreateChains(battle, team->team, turn);
    AddNPCPatternTurnCycle(battle, turn);
    NPCCreateChain(battle);
    battle.board.NextTurnCreatePlayChainList();
    for (const auto& team : battle.teamInfo)
        if (team->teamType == TeamType::Enermy)
            battle.board.AutoActiveChain(*team);
}

Link<BasePlayUnit> BattleMode::GetControlRandomPosition(Battle& battle, PlayBaseTeam& team)
{
    // A reference to the team's own bag, so what is taken out stays out until the next refill.
    UnitList& bag = team.waitChainUnitPosition;
    std::erase_if(bag, [](const auto& unit) { return !unit || unit->IsDie(); });
    // Refilled only when empty, so the living units all get a block before one of them gets its
    // next.
    if (bag.empty()) {
        bag = battle.GetControlLiveUnit(team.team);
        // The first of the back row opens the battle, with a block more than the others.
        const auto opener = battle.GetUnit(team.team, EUnitPosition::EBack_1);
        // The flag is spent at the first refill, even if no opener stands there. The opener is
        // answered without leaving the bag: if that holds A, B, C and A opens, the blocks go to A,
        // A, B, C.
        if (!std::exchange(team.StartCreateChain, true) && opener && !opener->IsDie())
            return opener;
    }
    if (bag.empty())
        return nullptr;
    const auto first = bag.front();
    bag.erase(bag.begin());
    return first;
}

void BattleMode::RM_NextWave(Battle& battle, NextTrunSync& turn)
{
    battle.LogStep();
    turn.changeWave = true;
    // Counted up before the waiting units are filtered below, which compares them with the new
    // number.
    turn.currentWave = ++battle.currentWave;
    turn.currentEnemyDieCount = battle.GetEnemyDieCount();
    turn.currentEnemyLiveCount = battle.GetEnemyLiveCount();
    // All enemies on the field are named, dead or alive. The lists of the battle themselves aren't
    // changed here.
    for (const auto& unit : battle.unitScriptList)
        if (unit->IsEnermy())
            turn.removeUnit.push_back(UnitTargetPacket::Of(unit.Get()));

    // A copy, since the filter must not take later waves out of the waiting list.
    UnitList entering = battle.waitUnitScriptList;
    std::erase_if(entering, [&](const auto& unit) { return unit->waveTurn != battle.currentWave; });
    SetPassive(battle, entering);
    // Which may have given something to those who stand.
    for (const auto& unit : battle.unitScriptList)
        if (!unit->IsDie())
            PassiveSyncCount(*unit, turn.GetUnitTarget(*unit));
    InitUnitScriptInfo(battle, entering);
    for (const auto& unit : entering)
        turn.addUnitList.push_back(MultiPlayUnitInfo::Of(*unit));
    // CheckGameEnd has left NextWave here, which is dealt with now.
    battle.dungeonClear = DungeonClear::Undecided;
}

std::int32_t BattleMode::CheckGameEnd(Battle& battle)
{
    // Other clients, and a battle that is already decided, get the stored result.
    if (!battle.IsRoomManager() || battle.checkGameEnd)
        return battle.dungeonClear;

    LivingSides living;
    if (living.Add(battle.unitScriptList))
        return battle.dungeonClear = DungeonClear::Undecided;
    // Example: an ally stands, the last enemy on the field is dead and another waits. The first
    // call answers false, this one true, and the next wave follows.
    if (living.Add(battle.waitUnitScriptList))
        return battle.dungeonClear = DungeonClear::NextWave;
    // One side has nobody left, on the field or waiting. If both have fallen, `living.ally` is
    // false and the battle is lost.
    DecideBattle(battle, living.ally ? DungeonClear::Won : DungeonClear::Lost);
    return battle.dungeonClear;
}

void BattleMode::EndGameNot(Battle& battle, const EndGameSyncPacket& end)
{
    // A dungeon with `playerWin` 1 turns whatever the packet says into a win, except in a skipped
    // battle. The winning team is taken from the packet either way.
    const bool isAlwaysWon = !battle.skipBattle && battle.currentDungeonData && battle.currentDungeonData->playerWin == 1;
    battle.dungeonClear = isAlwaysWon ? DungeonClear::Won : end.dungeonClear;
    battle.winTeam = end.winTeamType;
}
