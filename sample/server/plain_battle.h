#pragma once

#include "battle/core/battle_view.h"

#include <memory>

class StepRoute;

// A story battle on the sample world, with no server and no team screen: for tests, measures and the viewer.
struct PlainBattle {
    static constexpr std::int32_t StoryManaPerTurn = 8;

    std::int32_t dungeonID = 1;
    std::vector<std::int32_t> heroes{1, 2, 3, 4}; // ids, from the first place of the front row on; five at most
    std::int32_t level = 10;
    std::int32_t seed = 0;
    std::int32_t tier = 0;
    bool isAwakened = false; // with passives and upgraded skills

    // Gives the player these heroes as his party, selects the dungeon and seeds the generators. A scene can then begin it.
    void Prepare() const;
    // Prepares and begins it. Its start packet waits for PlayQueuedSteps.
    std::unique_ptr<Battle> Begin(std::unique_ptr<StepRoute> route, BattleView& view = BattleView::None()) const;
    std::unique_ptr<Battle> Begin() const;
};

// Plays all that can be played without a frame passing: up to the player's next move, or with `skipBattle` to the end.
void PlayWithoutFrames(Battle& battle);
