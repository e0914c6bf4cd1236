#include "content/rows/possessions/hero_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/skills.h"
#include "engine/core/managed.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/input/pointer.h"
#include "engine/ui/tweens.h"
#include "framework/element_holders.h"
#include "framework/popup_args/awakening.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/heroes.h"
#include "net/protocol/game/heroes.h"
#include "net/session/request_guard.h"
#include "screens/heroes/level_up.h"
#include "screens/heroes/unit_detail_grade_icon.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/heroes/growth_banner.h"
#include "widgets/heroes/hero_elements.h"
#include "widgets/heroes/hero_skill_rows.h"
#include "widgets/heroes/main_stats_ui.h"
#include "widgets/heroes/unit_grade_and_class_info_ui.h"
#include "widgets/heroes/unit_info_dependecy.h"
#include "widgets/resources/cost_row.h"
#include "widgets/small/button_long_press_progress.h"

namespace {

using enum BMError;

enum class EUDSUpgradeBoxType { ELevelUp, ETireUp, EMax };

constexpr double MarkerLullSeconds = 0.2;
constexpr double TierUpPauseSeconds = 0.5;
constexpr double TooltipFadeSeconds = 0.2;
constexpr double GrowSeconds = 0.3;
constexpr std::int32_t LastTierWithEffect = 5;

// One for levels and tiers, and for all visits: who leaves and comes back before the reply still sees the former price.
Managed<RequestGuard> growing;

constexpr std::array Shortages{Error_CheckLevelUpResource1, Error_CheckLevelUpResource2, Error_CheckTierUpResource1,
                               Error_CheckTierUpResource2, Error_CheckTierUpResource3};

bool IsShortage(BMError verdict)
{
    return std::ranges::count(Shortages, verdict) > 0;
}

// What he only lacks the means for is still the next step: the press leads to them.
void OfferStep(Link<Button> button, BMError verdict)
{
    ShowReady(button, verdict == None || IsShortage(verdict));
}

// Otherwise the player is told why not, or where to get what he lacks.
bool Passes(BMError verdict, const Ref<BRUnitInfo>& hero)
{
    if (IsShortage(verdict)) {
        const auto arg = Ref<PBResourceGetShortcut>::Make();
        arg->unitInfo = hero;
        BMPopupBox::ShowPopupBox(arg);
    } else if (verdict != None) {
        BMPopupBox::ShowClientError(verdict);
    }
    return verdict == None;
}

void OpenGradeUp()
{
    const auto hero = BMUserInfo::GetSelectUnitInfo();
    if (!hero)
        return;
    const auto arg = Ref<PBAwakenGradeUp>::Make();
    arg->unitInfo = hero;
    arg->grade = hero->Grade + 1;
    BMPopupBox::ShowPopupBox(arg);
}

} // namespace

// Who the chosen hero is, how far he has grown, and the buttons that raise him. It redraws only when its screen says so.
class UnitDetailLevelInfoUI : public Component {
public:
    bool isTutorialUI = false; // its buttons do nothing
    Link<UnitInfoDependecy> dependencyScript;

    Link<Image> elementImage, subElementImage, roleTypeImage;
    Link<BCTMPro> elementNameText, subElementNameText, roleTypeNameText, strName, strLevel;
    Link<UnitGradeAndClassInfoUI> unitGradeAndClassInfoUI;
    Link<UnitDetailGradeIcon> tiers;
    Link<MainStatsUI> mainStats;
    Link<HeroSkillRows> skills;
    std::vector<Link<SceneObject>> learnAbleSkills; // by chain slot: its next level can be learned
    Link<CanvasGroup> tooltipCanvasGroup;           // the sheet of all stats

    Link<SceneObject> LevelUpInfoBox, TierUpInfoBox, MaxTierBox;
    Link<SceneObject> levelFill;
    Link<CostRow> levelUpCosts, tierUpCosts;
    Link<Pair2SceneObjectUI> tierUpTexts; // the grade that the next tier asks for is reached; is not
    std::vector<Link<SceneObject>> tierUpConditionGradeUIs;

    Link<Button> LevelUpBtn, TireUpBtn, gradeupBtn, skillBtn, tooltipBtn;
    Link<ParticleSystem> levelUpParticle, tierUpParticle;
    Link<ParticleSystem> gradeUpParticle; // optional
    Link<GrowthBanner> banner;
    FIELDS_OF(Component, isTutorialUI, dependencyScript, elementImage, subElementImage, roleTypeImage, elementNameText,
              subElementNameText, roleTypeNameText, strName, strLevel, unitGradeAndClassInfoUI, tiers, mainStats, skills,
              learnAbleSkills, tooltipCanvasGroup, LevelUpInfoBox, TierUpInfoBox, MaxTierBox, levelFill, levelUpCosts,
              tierUpCosts, tierUpTexts, tierUpConditionGradeUIs, LevelUpBtn, TireUpBtn, gradeupBtn, skillBtn, tooltipBtn,
              levelUpParticle, tierUpParticle, gradeUpParticle, banner)

protected:
    void Start() override
    {
        const auto heroes = dependencyScript->OnSelectUnitAsObservable().NotNone();
        heroes.Subscribe(this, [this](const Ref<BRUnitInfo>& hero) { Redraw(hero); });
        heroes.Debounce(MarkerLullSeconds).Subscribe(this, [this](const Ref<BRUnitInfo>& hero) {
            for (std::int32_t slot = 0; slot < std::ssize(learnAbleSkills); ++slot)
                learnAbleSkills[slot]->Show(BMUnit::CheckLearnNextSkill(*hero, slot));
        });
        if (!isTutorialUI)
            SetUIBtnEvent();
        GameServer::OnUnitGradeUpAckDelegate().NotNone().Subscribe(this, [this](const Ref<BRUnitInfo>& hero) {
            if (gradeUpParticle && shown && hero->UID == shown->UID)
                gradeUpParticle->Play();
        });
    }

private:
    void SetUIBtnEvent()
    {
        // The second tap of the two that opened the hero buys no level.
        const auto isMeant = [] { return !Pointer::IsStray(Pointer::DoubleTapSeconds); };
        const auto levelUpPresses = LevelUpBtn->Object()->Get<ButtonLongPressProgress>()->OnPressOrHold();
        levelUpPresses.Where(isMeant).Subscribe(this, [this] { ClickLevelUp(); });
        AimedPresses(*TireUpBtn).ThrottleFirst(TierUpPauseSeconds).Subscribe(this, [this] { ClickTierUp(); });
        gradeupBtn->OnPress().Subscribe(this, [] { OpenGradeUp(); });
        skillBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::EUnitSkillDetail); });
        tooltipBtn->OnPress().Subscribe(this, [this] { ToggleTooltip(); });
    }

    void ClickLevelUp()
    {
        const auto hero = BMUserInfo::GetSelectUnitInfo();
        if (growing->IsBusy() || !hero || !Passes(BMUnit::CheckLevelUp(*hero), hero))
            return;
        growing->Send([&] {
            SendLevelUp(*hero);
            levelUpParticle->Play();
        });
    }

    void ClickTierUp()
    {
        const auto hero = BMUserInfo::GetSelectUnitInfo();
        if (growing->IsBusy() || !hero || !Passes(BMUnit::CheckTierUp(*hero), hero))
            return;
        const auto raise = [&] {
            GameServer::UnitTierUpReq(hero->UID);
            if (hero->Tier > LastTierWithEffect)
                return;
            tierUpParticle->Play();
            BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitTierUp");
        };
        growing->Send(this, raise, [] { Pointer::EndRow(); }); // who taps on means the levels that follow
    }

    void ToggleTooltip()
    {
        const bool opens = !tooltipCanvasGroup->BlocksTouches();
        tooltipCanvasGroup->SetBlocksTouches(opens);
        tooltipCanvasGroup->Object()->Show(true);
        Tweens::Fade(tooltipCanvasGroup, opens ? 1 : 0, TooltipFadeSeconds).OnComplete([this, opens] {
            tooltipCanvasGroup->Object()->Show(opens);
        });
    }

    void Redraw(const Ref<BRUnitInfo>& hero)
    {
        const auto before = std::exchange(shown, hero);
        const bool isSameHero = before && before->UID == hero->UID;
        const auto row = BMUnit::ExpectedUnitInfo(hero->ID);
        if (const auto tier = row ? BMUnit::GetUnitTierUpinfo(hero->Tier, row->ElementID) : nullptr) {
            ShowTraits(*hero, *row);
            ShowLevel(*hero, tier->MaxLv, isSameHero);
            ShowNextStep(*hero, tier->MaxLv);
        }
        unitGradeAndClassInfoUI->Init(static_cast<EGrade>(hero->Grade), static_cast<EUnitClass>(hero->currentRareness));
        tiers->unitInfo = hero;
        tiers->UpdateUI();
        skills->ShowSkills(*hero);
        gradeupBtn->Object()->Show(!BMUnit::IsUnitGradeMax(hero->ID, hero->Grade));

        if (isSameHero)
            return Celebrate(*before, hero);
        mainStats->Show(hero);
        banner->Hide();
        for (const auto& marker : learnAbleSkills)
            marker->Show(false);
    }

    void ShowTraits(const BRUnitInfo& hero, const UnitInfo& row)
    {
        ShowElements(hero, {elementImage, elementNameText}, {subElementImage, subElementNameText});
        BMUnit::SetUnitRoleTypeIcon(row.RoleType, roleTypeImage);
        roleTypeNameText->SetText(BMUnit::GetUnitRoleTypeName(row.RoleType));
        strName->SetText(BMString::GetString(row.NameID));
    }

    void ShowLevel(const BRUnitInfo& hero, std::int32_t cap, bool glides)
    {
        strLevel->SetText(hero.Level, cap);
        Transform& fill = levelFill->transform;
        const auto fillTo = [&fill](float share) { fill.SetAnchors({0, 0}, {share, 1}); };
        const float share = std::min(float(hero.Level) / float(std::max(cap, 1)), 1.0f);
        if (!glides)
            fillTo(share);
        Tween::To(levelFill.Get(), "fill", fill.AnchorMax().x, share, GrowSeconds, fillTo);
    }

    void ShowNextStep(const BRUnitInfo& hero, std::int32_t cap)
    {
        if (hero.Level < cap) {
            levelUpCosts->Show(BMUnit::GetLevelUpCost(hero));
            OfferStep(LevelUpBtn, BMUnit::CheckLevelUp(hero));
            return SetVisibleUpgradeBox(EUDSUpgradeBoxType::ELevelUp);
        }
        const BMError verdict = BMUnit::CheckTierUp(hero);
        if (verdict == Error_CheckTierUpNoneTierInfo || verdict == Error_CheckTierUpGrade)
            return SetVisibleUpgradeBox(EUDSUpgradeBoxType::EMax);

        OfferStep(TireUpBtn, verdict);
        tierUpCosts->Show(BMUnit::GetTierUpCost(hero));
        ShowGradeCondition(hero.Grade, BMUnit::GetUnitTierUpinfo(hero.Tier + 1, BMUnit::GetUnitElement(hero.ID))->UnitGrade);
        SetVisibleUpgradeBox(EUDSUpgradeBoxType::ETireUp);
    }

    void ShowGradeCondition(std::int32_t grade, std::int32_t needed)
    {
        tierUpTexts->Object()->Show(needed != 0);
        tierUpTexts->obj1->Show(grade >= needed);
        tierUpTexts->obj2->Show(grade < needed);
        for (std::int32_t i = 0; i < std::ssize(tierUpConditionGradeUIs); ++i)
            tierUpConditionGradeUIs[i]->Show(i <= needed);
    }

    void SetVisibleUpgradeBox(EUDSUpgradeBoxType type)
    {
        LevelUpInfoBox->Show(type == EUDSUpgradeBoxType::ELevelUp);
        TierUpInfoBox->Show(type == EUDSUpgradeBoxType::ETireUp);
        MaxTierBox->Show(type == EUDSUpgradeBoxType::EMax);
    }

    void Celebrate(const BRUnitInfo& before, const Ref<BRUnitInfo>& hero)
    {
        mainStats->GrowTo(hero);
        if (hero->Grade > before.Grade)
            return banner->Announce(BMString::GetString("hero.gradeReached"_text, hero->Grade + 1));
        if (hero->Tier > before.Tier)
            banner->Announce(BMString::GetString("hero.tierReached"_text, hero->Tier));
        else if (hero->Level > before.Level)
            banner->Announce(BMString::GetString("hero.levelReached"_text, hero->Level));
        else
            return;
        Tweens::PunchScale(strLevel->Object(), {0.2f, 0.2f, 0}, GrowSeconds, 4);
    }

    Ref<BRUnitInfo> shown;
};
COMPONENT(UnitDetailLevelInfoUI)
