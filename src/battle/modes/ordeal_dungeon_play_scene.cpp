/*
 * Runs a battle on one floor of a tower, with rules taken from that floor's data. The selected
 * floor shapes the mode, while the panel and the end request use the dungeon ID held by the
 * battle. The panel is set up before the base scene prepares, and is then told of each wave
 * change. The end request also carries the strength of the player's tower party.
 */
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/modes/floor_mode.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/modes/towers.h"
#include "engine/core/numbers.h"
#include "framework/popup_args/dungeon_result.h"
#include "net/protocol/game/towers.h"
#include "widgets/dungeons/ordeal_dungeon_ui.h"

// A floor of an ordeal tower.
class OrdealDungeonPlayScene : public DungeonBattleScene {
public:
    Link<OrdealDungeonUI> ordealDungeonUI; // optional
    FIELDS_OF(DungeonBattleScene, ordealDungeonUI)

    void WinTest() override { WinAtOnce(); }

protected:
    std::unique_ptr<BattleMode> CreateMode() override
    {
        // The floor comes from the player's selection, not from the battle, and decides both the
        // mana change and the longest chain.
        const std::int32_t floorID = BMUserInfo::State().SelectDungeon;
        return std::make_unique<FloorMode>(ContentsType::OrdealTower, BMContents::GetOrdealDungeonChangeManaCount(floorID),
                                           BMContents::GetOrdealDungeonChainMaxCount(floorID));
    }

    void Prepare() override
    {
        // A scene without the panel skips this and still prepares as usual.
        if (ordealDungeonUI)
            ordealDungeonUI->Init(BMContents::GetOrdealDungeonInfo(battle->dungeonID));
        DungeonBattleScene::Prepare();
    }

    void NextWaveView() override
    {
        // The panel may be absent here too.
        if (ordealDungeonUI)
            ordealDungeonUI->ChangeWave(battle->currentWave);
    }

    void GameEnd() override
    {
        // The power is that of the party kept for this tower, found by converting the contents
        // type to its party type. Truncate drops the fraction, so 1234.9 is sent as 1234.
        const double power = BMUnit::GetLocalUserTotalPower(ToInt(BMUserInfo::ConvertPartyInfo(ContentsType::OrdealTower)));
        GameServer::EndOrdealTowerReq(battle->dungeonID, battle->dungeonClear, battle->autoPlayOn,
                                      fmt::format("turn {}", battle->currentTurn), Truncate(power));
    }

    void SetUpResult(PBDungeonResult& result) override { result.nextStageVisible = result.retryVisible = false; }
};
COMPONENT(OrdealDungeonPlayScene)
