// The small panels of the hero detail screen, which only follow its hero or its tab.
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "widgets/heroes/hero_slots_ui.h"
#include "widgets/heroes/unit_detail_stat_ui_pf.h"
#include "widgets/heroes/unit_info_dependecy.h"

namespace {

constexpr float SlideDistance = 24;
constexpr double SlideSeconds = 0.15;

void SlideIn(Link<SceneObject> box)
{
    const auto group = box->GetOrAdd<CanvasGroup>();
    group->SetAlpha(0);
    box->transform.SetAnchoredPosition({SlideDistance, box->transform.AnchoredPosition().y});
    Tweens::Fade(group, 1, SlideSeconds);
    Tweens::MoveX(box, 0, SlideSeconds).SetEase(Ease::OutQuad);
}

} // namespace

// Shows the box of the chosen tab.
class UnitDetailInfoUI : public Component {
public:
    Link<UnitInfoDependecy> dependencyScript;
    Link<SceneObject> infoBox, relicBox;
    FIELDS_OF(Component, dependencyScript, infoBox, relicBox)

protected:
    void Start() override
    {
        dependencyScript->OnSelectTabAsObserable().Subscribe(this, [this](EUDSTapType tab) {
            for (const auto& [box, own] : {std::pair(infoBox, EUDSTapType::EUnitInfo), {relicBox, EUDSTapType::ERelic}}) {
                if (tab == own && !box->IsOn())
                    SlideIn(box);
                box->Show(tab == own);
            }
        });
    }
};
COMPONENT(UnitDetailInfoUI)

// Keeps the sheet of all stats on the hero.
class UnitDetailStatUI : public Component {
public:
    Link<UnitInfoDependecy> dependencyScript;
    Link<UnitDetailStatUIPF> sheet;
    FIELDS_OF(Component, dependencyScript, sheet)

protected:
    void Start() override
    {
        dependencyScript->OnSelectUnitAsObservable().NotNone().Subscribe(
            this, [this](const Ref<BRUnitInfo>& hero) { sheet->init(hero->UID); });
    }
};
COMPONENT(UnitDetailStatUI)

// The slots for scene cards. It hears of replies through its screen, and so never draws another hero that one has changed.
class UnitDetailRelicInfo : public HeroSlotsUI {
public:
    Link<UnitInfoDependecy> dependencyScript;
    FIELDS_OF(HeroSlotsUI, dependencyScript)

protected:
    void Start() override
    {
        HeroSlotsUI::Start();
        dependencyScript->OnSelectUnitAsObservable().NotNone().Subscribe(this,
                                                                         [this](const Ref<BRUnitInfo>& hero) { Show(hero); });
    }
};
COMPONENT(UnitDetailRelicInfo)
