/*
 * Plays a hard stage, with its own mode, map, background music and requests. The mode takes the
 * turn's mana from the scene and sets the same limit of blocks for both sides. LoadMap puts one
 * map under the units and keeps it, so that later calls leave it in place. Sending the end and
 * starting again follow the same pattern as in the story, with the party kept for hard stages.
 */
#include "battle/core/battle_mode.h"
#include "battle/modes/stage_battle_scene.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/dungeons/dungeon_art.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "framework/sound/bm_sound.h"
#include "net/protocol/game/dungeons.h"

namespace {

constexpr std::int32_t BlocksInTheBar = 10;

class HardMode : public BattleMode {
public:
    explicit HardMode(std::int32_t manaPerTurn) : BattleMode(ContentsType::HardDungeon, manaPerTurn) {}

    std::int32_t ControlChainMaxCount(UnitTeam) const override { return BlocksInTheBar; }
};

} // namespace

// A hard stage: five heroes, and more blocks for both sides.
class HardDungeonPlayScene : public StageBattleScene {
public:
    FIELDS_OF(StageBattleScene)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<HardMode>(changeManaCount); }
    SceneType TeamScreen() const override { return SceneType::EHardDungeonTeamSetting; }

    // One map serves all waves, and the skills' cut-ins have no backdrop.
    Sequence LoadMap() override
    {
        const auto dungeon = battle->currentDungeonData;
        // An existing map also ends the call, so a second call neither stacks another map nor
        // starts the music anew.
        if (!dungeon || mapObject)
            co_return;
        mapObject = co_await Next(BMContents::GetMapPrefab(dungeon->DungeonID()));
        // Loading may yield nothing. The battle then goes on without a map, and the music below
        // still plays.
        if (mapObject) {
            mapObject->SetParent(UnitRootObject);
            // First among its siblings, which puts the map behind the units.
            mapObject->MoveToFirst();
        }
        // The clip's name is put together from the stage's number: 7 gives dungeon7.
        BMSound::Instance()->PlayAudioClipBackground(fmt::format("dungeon{}", dungeon->backgroundSound));
    }

    void GameEnd() override
    {
        GameServer::HardDungeonEndReq(battle->dungeonID, battle->dungeonClear, battle->autoPlayOn, EarnedStars(),
                                      fmt::format("turn {}", battle->currentTurn));
    }

    void SendStartAgain() override
    {
        GameServer::HardDungeonStartReq(battle->dungeonID, BMUserInfo::GetPartyInfo(ContentsType::HardDungeon));
    }
};
COMPONENT(HardDungeonPlayScene)
