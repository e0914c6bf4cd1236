/*
 * Prepares the player's data first, then loads the scene once its bundle has come. CreateMode
 * gives it the same contents type and mana as PlainBattle::Begin.
 */
#include "sample/server/plain_battle_scene.h"

#include "battle/core/battle_mode.h"
#include "content/assets/asset.h"

COMPONENT(PlainBattleScene)

void PlainBattleScene::Open(const PlainBattle& battle)
{
    battle.Prepare();
    BMAsset::LoadAssetBundleAsObservable("gallery", DownloadPriorityType::IMMEDIATE).Subscribe(&Owner::Program(), [] {
        Scene::LoadScene("gallery", "PlainBattle");
    });
}

std::unique_ptr<BattleMode> PlainBattleScene::CreateMode()
{
    return std::make_unique<BattleMode>(ContentsType::Dungeon, PlainBattle::StoryManaPerTurn);
}
