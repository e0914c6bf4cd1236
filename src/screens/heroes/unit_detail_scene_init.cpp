#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/random.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"
#include "widgets/heroes/unit_info_dependecy.h"
#include "widgets/resources/user_resource_state_bar.h"
#include "widgets/small/button_long_press_progress.h"
#include "widgets/small/group_backgound.h"

namespace {

constexpr float SlideDistance = 100;
constexpr double SlideSeconds = 0.3;
constexpr double TouchPauseSeconds = 1;
constexpr std::int32_t Reactions = 5;
constexpr std::int32_t Smile = 4;

} // namespace

// One of the player's heroes, large. The panels draw him and ask for his growth; this pages, and tells them of each change.
class UnitDetailSceneInit : public UnitInfoDependecy {
public:
    Link<GroupBackgound> imgBackground;
    Link<UnitDetailSkeletonHelper> imgUnitDetailShadow;
    Link<Image> imgUnitDetailBack;
    Link<SceneObject> figure; // the illustration with its shadow
    Link<Button> figureBtn;   // optional
    Link<Button> BackSceneBtn, prevUnitBtn, nextUnitBtn;
    Link<Toggle> InfoBoxTabBtn, EvolutionTabBtn, RelicTabBtn, SkinTabBtn;
    Link<SceneObject> skinLock;
    FIELDS_OF(UnitInfoDependecy, imgBackground, imgUnitDetailShadow, imgUnitDetailBack, figure, figureBtn, BackSceneBtn,
              prevUnitBtn, nextUnitBtn, InfoBoxTabBtn, EvolutionTabBtn, RelicTabBtn, SkinTabBtn, skinLock)

protected:
    void Start() override
    {
        selectUnit.Set(BMUserInfo::GetSelectUnitInfo());
        profileOriginPos = figure->transform.AnchoredPosition();
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();

        WirePaging(prevUnitBtn, BMUserInfo::GetBackSelectUnitInfo, -1);
        WirePaging(nextUnitBtn, BMUserInfo::GetNextSelectUnitInfo, 1);
        WireTabs();

        auto& session = BRNetGameServer::Instance();
        session.OnUnitLevelUpAck().Subscribe(this, [this] { ReadHeroAgain(); });
        session.OnUnitDetailUpdateObservable().Subscribe(this, [this] { ReadHeroAgain(); });
        if (figureBtn)
            figureBtn->EveryPress().ThrottleFirst(TouchPauseSeconds).Subscribe(this, [this] {
                React(Random::Range(0, Reactions), /*voice=*/true);
            });
        OnUpdateUnit(0);
    }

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
        SkinTabBtn->Object()->Show(!BMEvent::CheckSystemFunctionOff(ELOCKEVENT::LOCK_EVENT_ID_48));
        selectTab.Subscribe(this, [this](EUDSTapType tab) { SetVisibleInfoBox(tab); });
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

    void ReadHeroAgain()
    {
        const auto before = selectUnit.Value();
        const auto hero = BMUserInfo::GetSelectUnitInfo();
        selectUnit.SetAndNotify(hero);
        OnUpdateUnit(0);
        for (const auto& bar : Object()->GetAllBelow<UserResourceStateBar>())
            bar->UpdateInfo();
        if (before && hero && (hero->Level > before->Level || hero->Tier > before->Tier))
            React(Smile, /*voice=*/false);
    }

    void React(std::int32_t reaction, bool voice)
    {
        if (const auto hero = selectUnit.Value()) {
            imgUnitDetail->SetUnitTouchAnimation(hero->Grade, voice, reaction);
            imgUnitDetailShadow->SetUnitTouchAnimation(hero->Grade, false, reaction);
        }
    }

    // The hero slides in from the left for -1, and from the right for 1.
    void OnUpdateUnit(std::int32_t direction)
    {
        const auto hero = BMUserInfo::GetSelectUnitInfo();
        if (!hero)
            return;
        imgBackground->SetBackground(BMUnit::GetUnitGroup(hero->ID));
        if (direction != 0) {
            figure->transform.SetAnchoredPosition(profileOriginPos + Vec2{float(direction) * SlideDistance, 0});
            Tweens::MoveX(figure, profileOriginPos.x, SlideSeconds).SetEase(Ease::OutSine);
        }
        ShowIllustration(*hero);

        const bool hasSkins = !BMUnit::GetSkinListByUnitID(hero->ID).empty();
        SkinTabBtn->SetUsable(hasSkins);
        skinLock->Show(!hasSkins);
    }

    // Loading the same figure again would make it blink at every level.
    void ShowIllustration(const BRUnitInfo& hero)
    {
        const std::array look{hero.ID, hero.GetSkinIndex(), hero.Grade};
        if (std::exchange(shownLook, look) == look)
            return;
        imgUnitDetail->SetUnitAnimation(hero, /*shadow=*/false);
        imgUnitDetailShadow->SetUnitAnimation(hero, /*shadow=*/true);
        BMUnit::SetUnitProfileDetailBack(hero, imgUnitDetailBack);
    }

    Vec2 profileOriginPos;
    std::optional<std::array<std::int32_t, 3>> shownLook;
};
COMPONENT(UnitDetailSceneInit)
