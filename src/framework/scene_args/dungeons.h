#pragma once

#include "base/enums/scene_type.h"
#include "engine/core/ordered_map.h"
#include "framework/scenes/scene_arg.h"

// The stage at which the story map stands. A stage that is selected further on, as by a victory, goes before it.
struct SAStoryMap : SceneArg {
    SceneType Scene() const override { return SceneType::EDungeonList; }

    std::int32_t dungeonID = -1;
};

// The floor at which the choice of a boss opens; without one it opens on the bosses.
struct SABossDungeon : SceneArg {
    explicit SABossDungeon(std::int32_t floorID = -1) : floorID(floorID) {}
    SceneType Scene() const override { return SceneType::EBossDungeonStageSelect; }

    std::int32_t floorID;
};

// The ordeal towers. Who comes back finds the tower that he was in, and climbs from the floors that he saw last.
struct SAOrdealTowers : SceneArg {
    SceneType Scene() const override { return SceneType::EOrdealDungeonStageSelect; }

    std::optional<std::int32_t> group;                 // none on the list of the towers
    OrderedMap<std::int32_t, std::int32_t> lastFloors; // by group
};

// The shop of the ordeal towers, for whoever comes from that one.
struct SAOrdealShop : SceneArg {
    explicit SAOrdealShop(std::int32_t group) : group(group) {}
    SceneType Scene() const override { return SceneType::EORdealTowerShop; }

    std::int32_t group;
};

// The chapters of the hero dungeon. Who comes back from a hero's stages finds that chapter open.
struct SAHeroDungeonChapters : SceneArg {
    SceneType Scene() const override { return SceneType::EHeroDungeonChapterSelect; }

    std::optional<std::int32_t> left;
};

// A hero's own stages.
struct SAHeroDungeon : SceneArg {
    explicit SAHeroDungeon(std::int32_t unitID) : unitID(unitID) {}
    SceneType Scene() const override { return SceneType::EHeroDungeon; }

    std::int32_t unitID;
};

// The hero dungeon's shop, with the hero whose stages lead there.
struct SAHeroDungeonShop : SceneArg {
    explicit SAHeroDungeonShop(std::int32_t unitID) : unitID(unitID) {}
    SceneType Scene() const override { return SceneType::EHeroDungeonShop; }

    std::int32_t unitID;
};
