#pragma once

#include "engine/core/enum.h"

// What earns points in an event, and what an event's button leads to.
ENUM(EventAction,
    ActionType_GetHero = 1001,
    ActionType_HeroLevelUp = 1002,
    ActionType_HeroTierUp = 1003,
    ActionType_HeroAwaken = 1004,
    ActionType_GetItem = 2001,
    ActionType_ItemGradeUp = 2002,
    ActionType_GetArtifact = 2003,
    ActionType_ArtifactGradeUp = 2004,
    ActionType_GetSceneCard = 2005,
    ActionType_SceneCardLevel = 2006,
    ActionType_GetAccessory = 2007,
    ActionType_StoryDungeon = 3001,
    ActionType_Arena = 3002,
    ActionType_DimensionGap = 3003,
    ActionType_HeroDungeon = 3004,
    ActionType_TrainingTower = 3005,
    ActionType_DimensionGacha = 3006,
    ActionType_StartQuestRoguelike = 3007,
    ActionType_AlienDungeon = 3008,
    ActionType_HardDungeon = 3009,
    ActionType_BossDungeon = 3010,
    ActionType_WorldArena = 3011,
    ActionType_WorldArena_Join = 3012,
    ActionType_AccessoryGacha_1st = 3013,
    ActionType_AccessoryGacha_10st = 3014,
    ActionType_Shop = 3500,
    ActionType_WorldShop = 3501)
