#pragma once

#include "battle/scene/play_base_scene.h"
#include "sample/server/plain_battle.h"

// Shows a PlainBattle. Its end is reported to nobody.
class PlainBattleScene : public PlayBaseScene {
public:
    FIELDS_OF(PlayBaseScene)

    // It stands a few frames after its pack has come.
    static void Open(const PlainBattle& battle);

protected:
    std::unique_ptr<BattleMode> CreateMode() override;
    // The PlainBattle has its own seed.
    void SeedRandom() override {}
};
