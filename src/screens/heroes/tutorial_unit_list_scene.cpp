#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "framework/scenes/base_scene.h"
#include "framework/story/tutorial_event.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"

// The list of heroes in a tutorial, which shows only the one whom the lesson is about, whatever the player's own list hides.
class TutorialUnitListScene : public BaseScene {
public:
    Link<UnitLongProfileScrollView> longProfileScrollView;
    FIELDS_OF(BaseScene, longProfileScrollView)

    void UpdateUI()
    {
        auto heroes = BMUserInfo::GetUnitList();
        std::erase_if(heroes, [this](const auto& hero) { return hero->ID != selectUnit; });
        longProfileScrollView->SetLongItemList(std::move(heroes));
    }

protected:
    void Created() override
    {
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) {
            if (event->tutorialEventType != TutorialEventType::WaitSelectDetailUnit)
                return;
            choice.Await(*event);
            selectUnit = event->selectDetailUnitID;
            UpdateUI();
        });
    }

    void Start() override
    {
        BMUserInfo::ResetSortUnit(/*change=*/true);
        longProfileScrollView->OnItemSelect().Subscribe(this, [this](Link<UnitProfileLong> card) {
            if (card->unitInfo->ID != selectUnit)
                return;
            BMUserInfo::State().SelectUnitUID = card->unitInfo->UID;
            choice.Complete(TutorialEventType::WaitSelectDetailUnit);
        });
    }

private:
    AwaitedStep choice;
    std::int32_t selectUnit = -1;
};
COMPONENT(TutorialUnitListScene)
