#include "data/rules/heroes/growth.h"
#include "framework/popups/error_popups.h"
#include "framework/story/tutorial_event.h"
#include "screens/heroes/hero_figure_scene.h"
#include "screens/heroes/level_up.h"
#include "screens/heroes/unit_detail_weapon_info.h"

// A hero's detail screen in a tutorial. He grows and is equipped at the guide's word.
class TutorialUnitDetailScene : public HeroFigureScene {
public:
    Link<UnitDetailWeaponInfo> tutoEquip;
    FIELDS_OF(HeroFigureScene, tutoEquip)

    void SetVisibleInfoBox(EUDSTapType tab) { selectTab.Set(tab); }

protected:
    void Created() override
    {
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) {
            if (event->tutorialEventType == TutorialEventType::UnitLevelUp)
                LevelUp();
            else if (event->tutorialEventType == TutorialEventType::EquipPopupbox)
                tutoEquip->ShowEquipPopupbox(event->equipType, /*isTutorial=*/true, event);
        });
    }

private:
    void LevelUp()
    {
        const auto hero = selectUnit.Value();
        if (!hero)
            return;
        if (const BMError error = BMUnit::CheckLevelUp(*hero); error != BMError::None)
            BMPopupBox::ShowClientError(error);
        else
            SendLevelUp(*hero);
    }
};
COMPONENT(TutorialUnitDetailScene)
