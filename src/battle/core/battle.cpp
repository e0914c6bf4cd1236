/*
 * Takes a battle's starting state from the player's selection and the mode, answers questions
 * about that state, and shuts the battle down. The lookups scan the unit and team lists from the
 * front and hand out links, while ownership stays with the battle's own lists. Units on the field
 * and units of later waves are kept in separate lists, so each lookup covers just one of them. The
 * enemies' points join the totals carried over from departed waves with those of the units now on
 * the field.
 */
#include "battle/core/battle.h"

#include "account/firebase_message.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/core/test_tools.h"
#include "battle/steps/multi_play_unit_info.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "data/player/player_state.h"
#include "data/rules/battles/unit_util.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/modes/world_raid_rows.h"

namespace {

template<class Test> UnitList Those(const UnitList& units, Test fits)
{
    UnitList found;
    found.reserve(units.size());
    for (const auto& unit : units)
        if (fits(*unit))
            found.push_back(unit);
    return found;
}

template<class Test> std::int32_t CountOf(const UnitList& units, Test fits)
{
    return static_cast<std::int32_t>(std::ranges::count_if(units, [&](const auto& unit) { return fits(*unit); }));
}

// The sum starts from the carried total and runs in 64 bits, so adding the units cannot overflow
// before the result is clamped to 32 bits. The member pointer picks which counter is added.
std::int32_t AddOfEnemies(std::int64_t sum, const UnitList& units, std::int32_t BasePlayUnit::* count)
{
    for (const auto& unit : units)
        if (unit->IsEnermy())
            sum += (*unit).*count;
    return Saturate32(sum);
}

} // namespace

// Members are initialised in the order of their declaration, and `mode` is declared before
// `currentPartType` and `changeManaCount`. Both must read the member, because the parameter has
// been moved from by then. The selection is copied here, so later changes to it do not reach this
// battle.
Battle::Battle(std::unique_ptr<BattleMode> itsMode, std::unique_ptr<StepRoute> itsRoute, BattleView& itsView)
    : mode(std::move(itsMode)),
      route(itsRoute ? std::move(itsRoute) : std::make_unique<StepRoute>()),
      view(&itsView),
      content(BMUserInfo::State().SelectContents),
      dungeonID(BMUserInfo::State().SelectDungeon),
      currentPartType(mode->content),
      changeManaCount(mode->manaPerTurn),
      maxLevel(BMEvent::CheckTagArenaMaxLevel5022().value_or(-1)),
      testTools(AreTestToolsOn())
{
}

Battle::~Battle()
{
    Close();
}

void Battle::Close()
{
    // The view is replaced by the empty one instead of a null pointer, so `view` can still be
    // dereferenced afterwards. This comes before Owner::Close, so whatever that sets off no longer
    // finds the real view.
    view = &BattleView::None();
    isControlOpen = false;
    steps.nextSteps.clear();
    Owner::Close();
}

bool Battle::IsRoomManager() const
{
    // With -1 no account has been named, and this client computes.
    return RoomManager == -1 || RoomManager == BMUserInfo::State().AccountID;
}

bool Battle::IsWorldRaid() const
{
    return content == ContentsType::WorldRaid;
}

bool Battle::IsLiveWorldRaid() const
{
    return route->IsLive() && IsWorldRaid();
}

bool Battle::IsTagArena() const
{
    return content == ContentsType::TagArenaAttack || content == ContentsType::TagArenaReplay;
}

bool Battle::IsDungeonOf(ContentsType type) const
{
    // The dungeon data may not be set yet; the answer is then false for every type.
    return currentDungeonData && currentDungeonData->ModeType() == type;
}

bool Battle::IsAlienWorldBoss() const
{
    return (IsDungeonOf(ContentsType::AlienNomalDungeon) || IsDungeonOf(ContentsType::AlienSpecialDungeon)) &&
           currentDungeonData->alienType == AlienType::WORLD_BOSS;
}

Link<PlayBaseTeam> Battle::GetBaseTeam(UnitTeam team) const
{
    for (const auto& each : teamInfo)
        if (each->team == team)
            return each.get();
    return nullptr;
}

Link<PlayBaseTeam> Battle::GetBaseTeamAccountID(std::int32_t account) const
{
    for (const auto& each : teamInfo)
        if (each->accountID == account)
            return each.get();
    return nullptr;
}

Link<BasePlayUnit> Battle::GetUnit(UnitTeam team, EUnitPosition position) const
{
    for (const auto& unit : unitScriptList)
        if (unit->position == position && unit->team == team)
            return unit;
    return nullptr;
}

Link<BasePlayUnit> Battle::GetUnit(EUnitPosition position) const
{
    return GetUnit(UnitUtil::myTeam(), position);
}

Link<BasePlayUnit> Battle::GetWaitUnit(const MultiPlayUnitInfo& record) const
{
    // The wave has to match too, since units of different waves can wait for the same team and
    // position.
    for (const auto& unit : waitUnitScriptList)
        if (unit->waveTurn == record.waveTurn && unit->team == record.team && unit->position == record.position)
            return unit;
    return nullptr;
}

UnitList Battle::GetTeamUnits(UnitTeam team) const
{
    return Those(unitScriptList, [team](const BasePlayUnit& unit) { return unit.team == team; });
}

UnitList Battle::GetControlLiveUnit(UnitTeam team) const
{
    return Those(unitScriptList, [team](const BasePlayUnit& unit) { return unit.team == team && !unit.IsDie(); });
}

UnitList Battle::GetLiveUnit(TeamType side) const
{
    // Selects by side, whereas GetControlLiveUnit selects by a single team.
    return Those(unitScriptList, [side](const BasePlayUnit& unit) { return unit.teamType == side && !unit.IsDie(); });
}

std::int32_t Battle::GetLiveUnitCount(UnitTeam team) const
{
    return CountOf(unitScriptList, [team](const BasePlayUnit& unit) { return unit.team == team && !unit.IsDie(); });
}

std::int32_t Battle::GetDieTeamUnitCount(UnitTeam team) const
{
    return CountOf(unitScriptList, [team](const BasePlayUnit& unit) { return unit.team == team && unit.IsDie(); });
}

std::int32_t Battle::GetEnemyDieCount() const
{
    return AddOfEnemies(currentEnemyDieCount, unitScriptList, &BasePlayUnit::dieCount);
}

std::int32_t Battle::GetEnemyLiveCount() const
{
    return AddOfEnemies(currentEnemyLiveCount, unitScriptList, &BasePlayUnit::liveCount);
}

std::int32_t Battle::GetWorldRaidBossLevelCount() const
{
    // Without raid data there are no thresholds to compare with, so the level is 0.
    if (!currentDungeonData || !currentDungeonData->worldRaidDungeonList)
        return 0;
    const auto& raid = *currentDungeonData->worldRaidDungeonList;
    const auto survived = GetEnemyLiveCount();
    // The thresholds are tested from the highest down, and the first one reached decides. With
    // thresholds of 5, 10 and 15, a count of 12 fails the third, reaches the second and gives 2.
    if (survived >= raid.bossLevelLiveCount_3)
        return 3;
    if (survived >= raid.bossLevelLiveCount_2)
        return 2;
    return survived >= raid.bossLevelLiveCount_1 ? 1 : 0;
}

float Battle::GetHPRatio(TeamType side) const
{
    double hp = 0;
    double maxHP = 0;
    for (const auto& unit : unitScriptList)
        if (unit->teamType == side) {
            hp += unit->currentHP;
            maxHP += unit->GetMaxHP();
        }
    // This is the ratio of the sums, not the mean of the units' ratios: 50 of 100 HP and 300 of
    // 300 HP give 350 / 400 = 0.875. A side without units has a maximum of 0 and gets 0 instead of
    // a division by zero.
    return maxHP > 0 ? static_cast<float>(hp / maxHP) : 0;
}

void Battle::QaTestLog(std::string line) const
{
    if (!BMFirebaseMessage::IsReal())
        OnQATestLog.Publish(std::move(line));
}

void Battle::LogStep(const char* step) const
{
    if (testTools)
        Log::Write(Log::Level::Info, step);
}
