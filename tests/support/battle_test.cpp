/*
 * Runs battles without drawing frames and turns their state into text that can be compared. Begin
 * sets up a battle whose route records it, and PlayTurn carries it on from one move of the player
 * to the next. WatchTurns writes down the state at the start of each turn and the result at the
 * end; Replay does so for a battle fed from a record, so its list can be held against that of the
 * battle first played.
 */
#include "support/battle_test.h"

#include "battle/core/battle_setup.h"
#include "battle/steps/replay_route.h"
#include "battle/units/unit_buff.h"
#include "data/player/records/br_unit_info_and_item.h"

namespace {

// So that a value and its millionths are rounded alike.
constexpr double Nudge = 0.00123;

std::string Describe(const BasePlayUnit& unit)
{
    // The nudge moves values off the rounding edge: 12.345 and 12.344999 become about 12.34623,
    // and both print as 12.35.
    auto text = fmt::format("{} {} hero {} HP {:.2f} of {:.2f}{} SP {} turn {} counts {} {}", unit.team, unit.position,
                            unit.unitInfo->ID, unit.currentHP + Nudge, unit.GetMaxHP() + Nudge, unit.isViewDie ? " dead" : "",
                            unit.currentSKP, unit.unitTurnCount, unit.dieCount, unit.liveCount);
    // They arrive in the order of playing, which is not always that of computing.
    auto buffs = unit.currentBuff;
    // Sorts a copy, so describing a unit doesn't disturb its own order of buffs.
    SortBy(buffs, [](const auto& buff) { return buff->uidBuff; });
    for (const auto& buff : buffs)
        text += fmt::format(", {} {} for {} x{}", buff->BuffType, buff->uidBuff, buff->Turn, buff->Count);
    for (const auto& pattern : unit.pattern)
        text += fmt::format(", pattern {} {}", pattern->currentTurnCycle, pattern->currentCount);
    return text;
}

} // namespace

void BattleTest::Begin(const PlainBattle& fight)
{
    battle = fight.Begin(std::make_unique<RecordingRoute>());
    PlayWithoutFrames(*battle);
}

void BattleTest::Begin(std::unique_ptr<BattleMode> mode)
{
    // A mode of the test's own comes without the setup that PlainBattle does, so the scene and the
    // game's information are loaded here before play begins.
    battle = std::make_unique<Battle>(std::move(mode), std::make_unique<RecordingRoute>());
    InitScene(*battle);
    RM_PlayGameInfoLoading(*battle);
    PlayWithoutFrames(*battle);
}

void BattleTest::PlayTurn()
{
    OnClickStartBtn(*battle);
    PlayWithoutFrames(*battle);
}

void BattleTest::SetHP(BasePlayUnit& unit, double hp)
{
    // The computed and the shown state are set together, for a later step may read either. An HP
    // of 0 or less sets the three marks of death, and a higher one clears them.
    unit.calcHP = unit.currentHP = hp;
    unit.isCalcDie = unit.isRealDie = unit.isViewDie = hp <= 0;
}

std::string Describe(const ChainBar& bar)
{
    std::vector<std::string> names;
    for (const auto& block : bar) {
        // An empty slot is dealt with first, because the code below needs the block's unit.
        if (block->IsEmptySlot()) {
            names.emplace_back("--");
            continue;
        }
        // Takes the second letter and the last: EBack_2 gives B2, and with a chain of three it
        // becomes B2*3.
        const auto place = EnumName(block->playUnit->position);
        names.push_back(fmt::format("{}{}{}", block->playUnit->IsEnermy() ? "e" : "", place[1], place.back()));
        if (block->GetChainSumCount() > 1)
            names.back() += fmt::format("*{}", block->GetChainSumCount());
    }
    return fmt::to_string(fmt::join(names, " "));
}

std::string Describe(const Battle& battle)
{
    auto text =
        fmt::format("turn {} wave {}: {}\n", battle.currentTurn, battle.currentWave, Describe(battle.board.PlayChainList()));
    for (const auto& team : battle.teamInfo)
        text += fmt::format("{} mana {} of {}: {}\n", team->team, team->currentMana.Value(), team->maxMana.Value(),
                            Describe(battle.board.GetTeamControlChain(team->team)));
    for (const auto& unit : battle.unitScriptList)
        text += Describe(*unit) + "\n";
    return text;
}

Ref<std::vector<std::string>> WatchTurns(Battle& battle)
{
    const auto turns = Ref<std::vector<std::string>>::Make();
    // The list is shared with the caller and outlives the battle, while the battle is held by a
    // link, so its own subscription doesn't keep it alive.
    battle.OnNextTurn.Subscribe(&battle, [turns, watched = Link(&battle)] { turns->push_back(Describe(*watched)); });
    battle.OnEnd.Subscribe(
        &battle, [turns, watched = Link(&battle)] { turns->push_back(fmt::format("result {}", watched->dungeonClear)); });
    return turns;
}

std::vector<std::string> Replay(const PlainBattle& fight, const std::vector<BRPlayGamePacket>& record)
{
    const auto replay = fight.Begin(std::make_unique<ReplayRoute>(record));
    // Watching must start before anything is played, or the first turns would be missing from the
    // list.
    const auto turns = WatchTurns(*replay);
    SkipRestOfBattle(*replay);
    PlayWithoutFrames(*replay);
    return *turns;
}
