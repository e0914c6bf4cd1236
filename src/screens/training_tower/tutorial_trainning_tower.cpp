#include "data/player/br_local_data.h"
#include "engine/ui/controls/toggle.h"
#include "framework/story/tutorial_event.h"
#include "screens/training_tower/training_tower_scene.h"

// The choice of a training tower in a tutorial, which is the player's once the guide asks for it.
class TutorialTrainningTower : public TrainingTowerScene {
public:
    FIELDS_OF(TrainingTowerScene)

protected:
    void Created() override
    {
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) {
            if (event->tutorialEventType == TutorialEventType::WaitJoinTrainingTower)
                choice.Await(*event);
        });
    }

    // A tower that was chosen before can be tapped too.
    void Start() override
    {
        TrainingTowerScene::Start();
        for (const auto& item : items)
            item->toggle()->OnPress().Subscribe(this, [this, group = item->trainingTowerGroupID] { OnTowerSwitchedOn(group); });
    }

    void OnTowerSwitchedOn(std::int32_t group) override
    {
        if (!choice.Complete(TutorialEventType::WaitJoinTrainingTower))
            return;
        towerGroupID.Set(group);
        BRLocalData::Instance().SelectTrainingTower = group; // where the player goes on by himself
    }

private:
    AwaitedStep choice;
};
COMPONENT(TutorialTrainningTower)
