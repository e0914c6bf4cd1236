#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRArenaResult;
struct BRResourceInfo;

// How a battle has ended. Exactly one of the three subjects fires, after the popup has closed.
struct PBDungeonResult : PopupBoxArg {
    OPENS(PopupboxDungeonResult)

    std::int32_t dungeonID = 0;
    std::string dungeonName;
    bool modePvp = false; // the arenas' words for a win and a loss
    bool clear = false;
    bool isBossStage = false;
    bool nextStageVisible = true;
    bool retryVisible = true;
    std::vector<Ref<BRResourceInfo>> listResource;
    bool endPreScene = true;       // leaving goes back one scene
    Subject<std::int32_t> callEnd; // 1 from the button of a win, else 0
    Subject<std::int32_t> callbackRetry;
    Subject<std::int32_t> callbackNextStage;

    Ref<BRArenaResult> arenaResult;               // of the arenas
    bool notifyArenaDailyRewardReception = false; // of the world arena
    std::int32_t monsterKillCount = 0;            // these two of the world raid
    std::int32_t turnCount = 0;
};
