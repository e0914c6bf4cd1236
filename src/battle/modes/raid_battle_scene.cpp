/*
 * Adapts the dungeon battle scene to a world raid, where a stage object shows the boss and a
 * counter shows the fallen foes. The map is loaded first and handed to the stage, which then loads
 * its own objects for the current wave. Once the HUD is set up, events from each foe drive both
 * the stage's animations and the counter. At the end, the kill count goes into the result as well
 * as into the request to the server.
 */
#include "battle/modes/raid_battle_scene.h"

#include "battle/core/unit_loading.h"
#include "battle/scene/hud/in_game_alram_box.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/looks/objects.h"
#include "data/rules/modes/world_raid_rows.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/world_raid.h"
#include "net/protocol/game/world_raid.h"

namespace {

// The text shown as the result's title in place of a dungeon name.
constexpr std::int32_t RaidOverText = 25965;

// Before it, a boss of another place may stand among the common foes.
bool IsBossWave(const Battle& battle)
{
    // With a bossWaveCount of 3, waves 3 and 4 both count as boss waves, and wave 2 doesn't.
    return battle.currentWave >= battle.currentDungeonData->worldRaidDungeonList->bossWaveCount;
}

} // namespace

const WorldRaidDungeonList& RaidBattleScene::Raid() const
{
    return *battle->currentDungeonData->worldRaidDungeonList;
}

Stream<RaidBattleScene::Rewards> RaidBattleScene::OnEndReply() const
{
    return GameServer::OnWorldRaidDungeonEnd();
}

Sequence RaidBattleScene::LoadMap()
{
    // The base scene's loading must finish first, since mapObject is handed over right after it.
    co_await DungeonBattleScene::LoadMap();
    stage->TakeMap(mapObject);
}

Sequence RaidBattleScene::MapSubObjectLoading()
{
    co_await stage->Load(battle->currentDungeonData->worldRaidDungeonList, battle->currentWave);
}

Stream<Ref<Template>> RaidBattleScene::LoadBarTemplate(const BasePlayUnit& unit)
{
    // Foes get a bar of their own for the raid, while allies keep the usual one.
    return unit.IsAlly() ? BMUnit::LoadUnitAllyUI() : BMUnit::LoadUnitWorldRaidMonsterUI();
}

// One who comes back may find the boss on the field.
void RaidBattleScene::InitHUD()
{
    // The stage is cleared only when the wave is a boss wave and a living boss is already among
    // the foes.
    if (IsBossWave(*battle) && HasBoss(battle->GetLiveUnit(TeamType::Enermy)))
        stage->Clear();
    // Without the counter no foe is followed, so the stage gets no death or resurrection
    // animations from here either.
    if (!dieCountInfo)
        return;
    dieCountInfo->InitInfo(battle->currentDungeonData);
    // The counter starts from the foes already fallen in the battle, which need not be 0 for one
    // who returns.
    dieCountInfo->UpdateInfo(battle->GetEnemyDieCount());
    for (const auto& unit : battle->unitList)
        if (unit->IsEnermy())
            Follow(*unit);
}

// Each event reads the count from the battle again instead of adding to it, so the display can't
// drift when foes die and rise again.
void RaidBattleScene::Follow(BasePlayUnit& foe)
{
    foe.OnDie.Subscribe(this, [this](Link<const BasePlayUnit> fallen) {
        stage->DieAni();
        dieCountInfo->chageDieInfo.Publish(battle->GetEnemyDieCount());
        // A boss that falls before the boss wave counts as a common kill and doesn't report the
        // raid boss's death.
        if (fallen->isBoss && IsBossWave(*battle))
            dieCountInfo->bossDieInfo.Publish(0);
    });
    foe.OnResurrection.Subscribe(this, [this] { stage->resurrectionAni(); });
    foe.OnLiveTurn.Subscribe(this, [this] { dieCountInfo->chageLiveInfo.Publish(battle->GetEnemyLiveCount()); });
}

Sequence RaidBattleScene::NextWaveAni(std::int32_t wave, bool isBoss)
{
    // The stage hears of a boss only if the wave has one and is also a boss wave.
    co_await stage->NextWaveAni(wave, isBoss && IsBossWave(*battle));
}

void RaidBattleScene::NextWaveView()
{
    const WorldRaidDungeonList& raid = Raid();
    const std::array warnings{raid.waveAlarmString_1, raid.waveAlarmString_2, raid.waveAlarmString_3, raid.waveAlarmString_4,
                              raid.waveAlarmString_5};
    // Waves are counted from 1 and the array from 0, so wave 3 shows the third text. Wave 0 and
    // waves past the fifth show nothing.
    if (battle->currentWave >= 1 && battle->currentWave <= std::ssize(warnings))
        alramBox->AddAlramActiveSkill(warnings[std::size_t(battle->currentWave - 1)]);
}

void RaidBattleScene::SetUpResult(PBDungeonResult& result)
{
    result.dungeonName = BMString::GetString(RaidOverText);
    result.turnCount = battle->currentTurn;
    result.monsterKillCount = battle->GetEnemyDieCount();
    // Winning alone isn't enough: if 10 kills are required, a victory with 9 is shown as not
    // cleared.
    result.clear = battle->dungeonClear == DungeonClear::Won && result.monsterKillCount >= Raid().clear_kill_count;
    // The scene doesn't leave by endPreScene; the callEnd handler below takes the player back.
    result.endPreScene = result.nextStageVisible = false;
    result.callEnd.Subscribe(this, [] { BMScene::PreScene(); });
}

void RaidBattleScene::SendEnd(const std::vector<std::int32_t>& others, std::int32_t turns, std::int32_t blocks,
                              std::int32_t power) const
{
    // The battle's own outcome is sent with the kill count beside it, not the stricter clear flag
    // shown in the result.
    GameServer::WorldRaidGameEndReq(battle->dungeonID, others, battle->dungeonClear, turns, blocks, power,
                                    battle->GetEnemyDieCount(), fmt::format("turn {}", battle->currentTurn));
}
