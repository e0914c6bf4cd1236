#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/commanders/commander_checks.h"
#include "data/rules/commanders/commanders.h"
#include "data/rules/commanders/sprites.h"
#include "engine/core/managed.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/popups/error_popups.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/commanders.h"
#include "net/protocol/game/commanders.h"
#include "net/session/request_guard.h"
#include "screens/commander/commander_tab.h"
#include "widgets/heroes/growth_banner.h"
#include "widgets/resources/cost_row.h"

namespace {

constexpr Vec3 Swell{0.25f, 0.25f, 0};
constexpr double SwellSeconds = 0.4;
constexpr int SwellSwings = 4;

// For all visits: who leaves and comes back before the reply still sees the former price.
Managed<RequestGuard> growing;

} // namespace

// The page of a commander's level, tier and active skill.
class CommanderDetailLevelUpInfoUI : public CommanderTab {
public:
    Link<SceneObject> levelUPObject, tierUpObject, maxObject; // one of them is shown
    Link<BCTMPro> levelGoal;                                  // what the levels lead to
    Link<CostRow> levelUpCosts, tierUpCosts;
    Link<Button> levelUpBtn, tierUpBtn;
    Link<SceneObject> gradeIcon; // holds a star for each tier
    Link<Image> ActiveIcon;
    Link<Label> strActiveSkillName, strActiveSkillDesc;
    Link<BCTMPro> strActiveSkillLevel;
    Link<GrowthBanner> banner;
    Link<ParticleSystem> growthParticle;
    FIELDS_OF(CommanderTab, levelUPObject, tierUpObject, maxObject, levelGoal, levelUpCosts, tierUpCosts, levelUpBtn, tierUpBtn,
              gradeIcon, ActiveIcon, strActiveSkillName, strActiveSkillDesc, strActiveSkillLevel, banner, growthParticle)

protected:
    void Start() override;
    void Draw(const BRCommanderInfo& commander) override;

private:
    enum class EUpgrade { ENONE, ETIER_UP, ELEVEL_UP };

    void ShowNextStep(const BRCommanderInfo& commander);
    void SetVisibleUpgradeBox(EUpgrade box);
    void ShowTier(std::int32_t tier);
    void ShowActiveSkill(const BRCommanderInfo& commander);
    void LevelUp();
    void TierUp();
    void Celebrate(Link<SceneObject> raised, std::string_view sound, std::string_view reached);
};
COMPONENT(CommanderDetailLevelUpInfoUI)

void CommanderDetailLevelUpInfoUI::Start()
{
    AimedPresses(*levelUpBtn, Pointer::DoubleTapSeconds).Subscribe(this, [this] { LevelUp(); });
    AimedPresses(*tierUpBtn).Subscribe(this, [this] { TierUp(); });
}

void CommanderDetailLevelUpInfoUI::Draw(const BRCommanderInfo& commander)
{
    ShowNextStep(commander);
    ShowTier(commander.Tier);
    ShowActiveSkill(commander);
}

void CommanderDetailLevelUpInfoUI::ShowNextStep(const BRCommanderInfo& commander)
{
    const CommanderCheck tierUp = BMCommander::CheckCommanderTierup(commander, BMCommander::OfferNothing);
    if (tierUp.error == BMError::Error_CommanderMaxTier) {
        SetVisibleUpgradeBox(EUpgrade::ENONE);
    } else if (tierUp.error == BMError::Error_CommanderNotMaxLevel) {
        SetVisibleUpgradeBox(EUpgrade::ELEVEL_UP);
        levelGoal->Object()->Show(commander.Tier < BMCommander::CommanderMaxTier());
        levelGoal->SetText(BMCommander::GetCommanderMaxLevel(commander.Tier));
        levelUpCosts->Show(BMCommander::CheckCommanderLevelup(commander, BMCommander::OfferNothing).cost);
    } else {
        SetVisibleUpgradeBox(EUpgrade::ETIER_UP);
        tierUpCosts->Show(tierUp.cost);
    }
}

void CommanderDetailLevelUpInfoUI::SetVisibleUpgradeBox(EUpgrade box)
{
    levelUPObject->Show(box == EUpgrade::ELEVEL_UP);
    tierUpObject->Show(box == EUpgrade::ETIER_UP);
    maxObject->Show(box == EUpgrade::ENONE);
}

void CommanderDetailLevelUpInfoUI::ShowTier(std::int32_t tier)
{
    for (const auto& star : gradeIcon->Children()) {
        star->Show(star->SiblingIndex() < BMCommander::CommanderMaxTier());
        star->Get<Image>()->SetColor(Color::Named(star->SiblingIndex() < tier ? "star" : "line"));
    }
}

void CommanderDetailLevelUpInfoUI::ShowActiveSkill(const BRCommanderInfo& commander)
{
    constexpr auto Active = ECOMMANDER_SKILL_INDEX::ACTIVE_SKILL;
    const auto skill = BMCommander::GetCommanderSkillGroupInfo(commander).Get(Active);
    if (!skill)
        return;
    const auto owned = FindBy(commander.vecSkillInfo, &BRCommanderSkillInfo::ID, skill->ID);
    BMCommander::SetSkillIcon(Active, skill->ID, ActiveIcon);
    strActiveSkillName->SetText(BMString::GetString(skill->NameID));
    strActiveSkillDesc->SetText(BMString::GetString(skill->DescID));
    strActiveSkillLevel->SetText(owned ? owned->Level : 1);
}

void CommanderDetailLevelUpInfoUI::LevelUp()
{
    if (growing->IsBusy())
        return;
    if (const CommanderCheck check = BMCommander::CheckCommanderLevelup(*Commander()); !check)
        return BMPopupBox::ShowClientError(check.error);
    growing->Send(
        this, [&] { GameServer::CommanderLvUpReq(Commander()->ID); }, GameServer::OnCommanderLvUp(),
        [this] {
            Celebrate(strLevel->Object(), "sfx_unitLevelUp", BMString::GetString("hero.levelReached"_text, Commander()->Level));
        });
}

void CommanderDetailLevelUpInfoUI::TierUp()
{
    if (const CommanderCheck check = BMCommander::CheckCommanderTierup(*Commander()); !check)
        return BMPopupBox::ShowClientError(check.error);
    growing->Send(
        this, [&] { GameServer::CommanderTierUpReq(Commander()->ID); }, GameServer::OnCommanderTierUp(),
        [this] { Celebrate(gradeIcon, "sfx_unitTierUp", BMString::GetString("hero.tierReached"_text, Commander()->Tier)); });
}

void CommanderDetailLevelUpInfoUI::Celebrate(Link<SceneObject> raised, std::string_view sound, std::string_view reached)
{
    BMSound::Instance()->PlayAudioClipEffectSound(sound);
    Tweens::PunchScale(raised, Swell, SwellSeconds, SwellSwings);
    growthParticle->Play();
    banner->Announce(reached);
}
