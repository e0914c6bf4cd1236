#pragma once

#include "base/enums/scene_type.h"
#include "battle/modes/dungeon_battle_scene.h"

// The battle of a stage on the story map, in either difficulty: it earns stars, can be repeated, and leads on to the next stage.
class StageBattleScene : public DungeonBattleScene {
public:
    std::int32_t testbitFlag = 0; // the stars that WinBitFlagTest reports
    FIELDS_OF(DungeonBattleScene, testbitFlag)

    void WinTest() override { WinAtOnce(); }
    void WinBitFlagTest();
    METHODS(WinBitFlagTest)

protected:
    virtual SceneType TeamScreen() const = 0;

    bool HasRepeatPlay() const override { return true; }
    void SetUpResult(PBDungeonResult& result) override;

    // For the end request.
    std::int32_t EarnedStars() const;

private:
    void OpenTeamScreen(std::int32_t dungeonID) const;
    void GoOnTo(std::int32_t dungeonID) const;

    bool usesTestStars = false;
};
