#pragma once

#include "base/enums/modes/contents_type.h"
#include "screens/dungeons/dungeon_data_dependency.h"
#include "screens/dungeons/map_dropdown.h"

class BCTMPro;
class CanvasGroup;
class DungeonListReward;
class StoryRushIconUI;

// The story map: the player chooses season, difficulty and stage in front of that stage's landscape.
class DungeonListSceneInit : public DungeonDataDependency {
public:
    Link<Button> BackSceneBtn, ScenarioBtn, worldMapBtn, repeatDungeon;
    Link<Button> prevDungeonBtn, nextDungeonBtn;
    Link<BCTMPro> prevDungeonText, nextDungeonText; // the numbers of the stages that they lead to
    Link<SceneObject> nextDungeonBtnAlrams;
    Link<Toggle> dungeonDifficultNormal, dungeonDifficultHard, dungeonSeason0Toggle, dungeonSeason1Toggle;
    Link<Button> dungeonDifficultNormalButton, dungeonDifficultHardButton, dungeonSeason0Button, dungeonSeason1Button;
    Link<SceneObject> difficultList, SeasontList;
    Link<DungeonListReward> dungeonReward;
    Link<StoryRushIconUI> storyRushIcon;
    Link<SceneObject> UnitRootObject; // the field of the idle battle
    Link<SceneObject> landscape;      // its first child: holds the map, further away than in a battle
    Link<CanvasGroup> optionObj;      // the idle chest's information, which fades away by itself
    FIELDS_OF(DungeonDataDependency, BackSceneBtn, ScenarioBtn, worldMapBtn, repeatDungeon, prevDungeonBtn, nextDungeonBtn,
              prevDungeonText, nextDungeonText, nextDungeonBtnAlrams, dungeonDifficultNormal, dungeonDifficultHard,
              dungeonSeason0Toggle, dungeonSeason1Toggle, dungeonDifficultNormalButton, dungeonDifficultHardButton,
              dungeonSeason0Button, dungeonSeason1Button, difficultList, SeasontList, dungeonReward, storyRushIcon,
              UnitRootObject, landscape, optionObj)

    // The idle battle publishes 0 after each hit on its monster, and the idle reward box counts up.
    Subject<std::int32_t> timeRewardUpdate;
    Stream<std::int32_t> OnTimeRewardUpdate() const { return timeRewardUpdate; }

    // These store and show the choice, and leave the selected dungeon as it is.
    void SetHardMode(bool hardMode);
    void SetSeason(std::int32_t iSeason);

    void Choose(const Ref<const DungeonData>& dungeon) override;

    void PreScene();
    METHODS(PreScene)

protected:
    void Start() override;
    bool CloseOwnPanel() override { return ShutDropdowns() || HideIdleInformation(); }

private:
    void WireDoors();
    void WireSteps();
    void WireDropdowns();
    void AskServer();

    void SelectAtStart();
    void Select(ContentsType mode, std::int32_t dungeonID);
    void SelectNewest(bool hardMode);
    void StepTo(const Ref<const DungeonData>& dungeon);
    void EnterSeason(std::int32_t season);
    void ChooseHard();
    void ChooseSeason(std::int32_t season);
    bool ShutDropdowns();
    bool HideIdleInformation();

    void ShowSteps(const DungeonData& selected);
    void ShowLandscape(const DungeonData& selected);

    MapDropdown difficulties, seasons;
    // Where each difficulty opens in this season; 0 when it has nothing to play.
    std::int32_t currentNewDungeon = 0, currentNewHardDungeon = 0;
    Link<SceneObject> backGround;
    std::optional<std::int32_t> mapNumber; // of the landscape that is shown or on its way
    Slot mapLoad;
};
