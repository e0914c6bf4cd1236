/*
 * Adds the way in and the rank limit to the shared tower choice. The base class picks the tower
 * and calls ShowStage for it; the override here decides whether the start can be pressed. Pressing
 * it stores the tower and loads the team screen with that tower's shown stage.
 */
#include "base/colors.h"
#include "data/player/br_local_data.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "data/rules/modes/tower_climbs.h"
#include "engine/ui/controls/button.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "screens/training_tower/training_tower_scene.h"

// The choice of a training tower, and the way in.
class TrainingTowerDungeonSelectSceneInit : public TrainingTowerScene {
public:
    Link<Button> BackSceneBtn, StartBtn;
    Link<SceneObject> rankLimitObj;
    Link<BCTMPro> rankLimitText;
    Color rankLimitTextColor; // while the player's rank is too low
    FIELDS_OF(TrainingTowerScene, BackSceneBtn, StartBtn, rankLimitObj, rankLimitText, rankLimitTextColor)

protected:
    void Start() override
    {
        TrainingTowerScene::Start();
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        StartBtn->OnPress().Subscribe(this, [this] { Enter(); });
    }

    void ShowStage(std::int32_t group, const Ref<const DungeonData>& stage) override
    {
        TrainingTowerScene::ShowStage(group, stage);
        // Enter() reads the ID of the shown stage without asking whether there is one, so the
        // start must stay unusable for a tower without stages.
        StartBtn->SetUsable(bool(stage));
        if (!stage)
            return;
        // A negative openLv stands for no limit to show, while 0 is still shown.
        rankLimitObj->Show(BMEvent::CheckLimitContentsLevelLockEvent() && stage->openLv >= 0);
        rankLimitText->SetText(stage->openLv);
        rankLimitText->SetColor(BMContents::CheckContentsOpenUserRank(stage->DungeonID()) ? BromExtentions::white
                                                                                          : rankLimitTextColor);
    }

private:
    void Enter()
    {
        // The tower is written to the local data and kept for the lookup below in one go, so both
        // use the same group.
        const std::int32_t group = BRLocalData::Instance().SelectTrainingTower = towerGroupID.Value();
        BMScene::LoadScene(Ref<SAStage>::Make(SceneType::ETrainingTowerDungeonTeamSetting, ContentsType::TrainingTower,
                                              BMContents::GetTrainingTowerShownStage(group)->DungeonID()));
    }
};
COMPONENT(TrainingTowerDungeonSelectSceneInit)
