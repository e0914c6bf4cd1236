#pragma once

#include "battle/scene/play_base_scene.h"
#include "content/rows/battle/sandbox_rows.h"

class Button;
class Dropdown;
class InputField;
class Label;
struct BRUnitInfoAndItem;

// The controls that describe a hero to place.
struct UnitCreateUIData {
    Link<Dropdown> team, position;
    Link<InputField> unitID, unitLevel, unitTier, unitSkin;
    Link<Button> setUnit;

    FIELDS(team, position, unitID, unitLevel, unitTier, unitSkin, setUnit)
};

// A scene for developers: it places any heroes, who never die, and fires their skills one at a time. It reads the tables anew, so
// that changes can be tried without a restart. It stays empty on the live service.
class SkillCreatorScene : public PlayBaseScene {
public:
    Link<Button> OpenOptionBtn, CloseOptionBtn, OpenStringBtn, CloseStringBtn;
    Link<Button> ChainBtn1, ChainBtn2, ChainBtn3, SkillBtn, AddTurn, CameraResetBtn;
    Link<Button> speed2x, speed1dot4x, speed1x;
    Link<Button> soundReLoadBtn, japanVoiceBtn, koreaVoiceBtn;
    Link<Label> UnitInfoText;
    Link<SceneObject> OptionPanel, OptionStringPanel;
    std::int32_t dungeonID = 1; // whose battlefield, teams and map it takes
    bool actionCamera = false;
    UnitCreateUIData UnitCreateData;
    Link<Dropdown> selectTeam, selectPosition;         // whose skills are fired
    Link<Dropdown> selectInfoTeam, selectInfoPosition; // who is described
    FIELDS_OF(PlayBaseScene, OpenOptionBtn, CloseOptionBtn, OpenStringBtn, CloseStringBtn, ChainBtn1, ChainBtn2, ChainBtn3,
              SkillBtn, AddTurn, CameraResetBtn, speed2x, speed1dot4x, speed1x, soundReLoadBtn, japanVoiceBtn, koreaVoiceBtn,
              UnitInfoText, OptionPanel, OptionStringPanel, dungeonID, actionCamera, UnitCreateData, selectTeam, selectPosition,
              selectInfoTeam, selectInfoPosition)

    // Reloads the tables.
    void SetEditString();
    void UpdateStringSelectedUnit();
    METHODS(SetEditString, UpdateStringSelectedUnit)

protected:
    std::unique_ptr<StepRoute> CreateRoute() override;
    void Start() override;
    void Destroyed() override;
    void ApplicationPaused(bool) override {}

private:
    Sequence InitSceneSkillCreator();
    Sequence ReloadScriptData();
    Sequence LoadTestFiles();
    void CreateTeamInfo();
    void WireButtons();
    void WireLists();
    void OpenPanel(bool open);
    void OpenStringPanel(bool open);
    // One command at a time: the next is computed only when the last has been played.
    bool IsBusy() const;
    Ref<BRUnitInfoAndItem> DescribedHero() const;
    Sequence CreateTestUnit();
    void OnClickSkill(SkillSlot slot);
    void NextTurn();

    TestUnitInfo testFiles;
    Link<BasePlayUnit> selectPlayerUnit;
    RunSlot loading;
};
