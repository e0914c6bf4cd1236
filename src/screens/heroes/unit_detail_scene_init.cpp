#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/core/random.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/scenes/bm_scene.h"
#include "screens/heroes/hero_figure_scene.h"
#include "widgets/heroes/select_equip_set.h"
#include "widgets/small/button_long_press_progress.h"

namespace {

constexpr double TouchPauseSeconds = 1;
constexpr std::int32_t Reactions = 5;

} // namespace

// One of the player's heroes, large. The panels draw him and ask for his growth; this pages, and tells them of each change.
class UnitDetailSceneInit : public HeroFigureScene {
public:
    Link<Button> figureBtn; // optional
    Link<Button> BackSceneBtn, prevUnitBtn, nextUnitBtn;
    Link<Toggle> InfoBoxTabBtn, EvolutionTabBtn, RelicTabBtn, SkinTabBtn;
    Link<SceneObject> skinLock;
    Link<SelectEquipSet> equipSet;
    FIELDS_OF(HeroFigureScene, figureBtn, BackSceneBtn, prevUnitBtn, nextUnitBtn, InfoBoxTabBtn, EvolutionTabBtn, RelicTabBtn,
              SkinTabBtn, skinLock, equipSet)

protected:
    void Start() override
    {
        HeroFigureScene::Start();
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();

        WirePaging(prevUnitBtn, BMUserInfo::GetBackSelectUnitInfo, -1);
        WirePaging(nextUnitBtn, BMUserInfo::GetNextSelectUnitInfo, 1);
        WireTabs();

        if (figureBtn)
            figureBtn->EveryPress().ThrottleFirst(TouchPauseSeconds).Subscribe(this, [this] {
                React(Random::Range(0, Reactions), /*voice=*/true);
            });
    }

    bool CloseOwnPanel() override { return equipSet->Close(); }

private:
    void WirePaging(Link<Button> button, Ref<BRUnitInfo> (*neighbour)(), std::int32_t direction)
    {
        button->Object()->Get<ButtonLongPressProgress>()->OnPressOrHold().Subscribe(this, [this, neighbour, direction] {
            const auto hero = neighbour();
            if (!hero)
                return;
            BMUserInfo::State().SelectUnitUID = hero->UID;
            selectUnit.Set(hero);
            OnUpdateUnit(direction);
        });
        selectUnit.Subscribe(this, [button, neighbour] { button->Object()->Show(bool(neighbour())); });
    }

    void WireTabs()
    {
        InfoBoxTabBtn->OnSwitchedOn().Subscribe(this, [this] { selectTab.Set(EUDSTapType::EUnitInfo); });
        RelicTabBtn->OnSwitchedOn().Subscribe(this, [this] { selectTab.Set(EUDSTapType::ERelic); });
        WireDoor(EvolutionTabBtn, SceneType::UnitDetailSkillTree);
        WireDoor(SkinTabBtn, SceneType::EUnitDetailSkin);
        SkinTabBtn->Object()->Show(!BMEvent::CheckSystemFunctionOff(SystemFunction::HeroSkins));
        selectTab.Subscribe(this, [this](EUDSTapType tab) { SetVisibleInfoBox(tab); });
        selectUnit.NotNone().Subscribe(this, [this](const Ref<BRUnitInfo>& hero) {
            const bool hasSkins = !BMUnit::GetSkinListByUnitID(hero->ID).empty();
            SkinTabBtn->SetUsable(hasSkins);
            skinLock->Show(!hasSkins);
        });
    }

    // A tab that leads to another screen never stays on, for that screen may fail to load.
    void WireDoor(Link<Toggle> tab, SceneType scene)
    {
        tab->OnPress().Subscribe(this, [tab, scene] {
            tab->SetOn(false);
            BMScene::LoadScene(scene);
        });
    }

    void SetVisibleInfoBox(EUDSTapType tab) { figure->Show(tab != EUDSTapType::EGradeUp && tab != EUDSTapType::EEquip); }
};
COMPONENT(UnitDetailSceneInit)
