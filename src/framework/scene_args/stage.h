#pragma once

#include "base/enums/modes/contents_type.h"
#include "base/enums/scene_type.h"
#include "framework/scenes/scene_arg.h"

// The team screen or the battle of a stage. Whenever it opens, that stage is the selected one, whatever was selected meanwhile.
struct SAStage : SceneArg {
    SAStage(SceneType scene, ContentsType content, std::int32_t dungeonID) : scene(scene), content(content), dungeonID(dungeonID)
    {
    }
    SceneType Scene() const override { return scene; }

    const SceneType scene;
    ContentsType content;
    std::int32_t dungeonID;
};

// The team for a practice battle against that friend.
struct SAFriendAttack : SAStage {
    explicit SAFriendAttack(std::int32_t accountID)
        : SAStage(SceneType::FriendAttackTeamSelectScene, ContentsType::PvPFriend, BattleDungeon), accountID(accountID)
    {
    }

    static constexpr std::int32_t BattleDungeon = 41001;
    std::int32_t accountID;
};
