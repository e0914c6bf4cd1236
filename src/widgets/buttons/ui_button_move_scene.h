#pragma once

#include "base/enums/scene_type.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"
#include "framework/actions/doors.h"

// Makes its button a shortcut to a feature, asking the server first where the feature needs that. It works once, and again after
// a refusal.
class UIButtonMoveScene : public Component {
public:
    ENUM_IN_CLASS(ESceneType,
        NONE = -1,
        STORY = 0,
        HERO_DUNGEON = 1,
        TRANING_TOWER = 2,
        DIMENSION_GAP = 3,
        ARENA = 4,
        DIMENSION_GACHA = 5,
        ROGUELIKE_QUEST = 6,
        SHOP = 7,
        BOSS_DUNGEON = 8,
        DIMENSION_ACCESSORY_GACHA = 9,
        HERO_MANAGE = 10,
        INVENTORY_HERO_PIECE = 11,
        INVENTORY_WEAPON = 12,
        INVENTORY_ARTIPACT = 13,
        INVENTORY_ETC = 14,
        INVENTORY_RELIC = 15,
        INVENTORY_ACCESSORY = 16,
        INVENTORY_EXCLUSIVE_LOOK_ITEM = 17,
        COMMANDER = 18,
        WORLD_ARENA = 19,
        TAG_ARENA = 20,
        GUILD_RAID = 21,
        GUILD_MAIN = 22,
        GUILD_SUPPORT = 23,
        BLACK_SMITH = 24)

    ESceneType moveScene = ESceneType::NONE;
    FIELDS_OF(Component, moveScene)

    // From the press until the new scene stands, or the way there is refused.
    bool IsLeading() const { return doors.AreShut() || BMScene::isMoveScene(); }

protected:
    void Start() override;

private:
    void Move();

    Doors doors;
};
