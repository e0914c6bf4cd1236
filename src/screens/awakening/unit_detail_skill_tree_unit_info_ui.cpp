/*
 * Shows the selected hero beside his tree and keeps him current. A selection draws him, plays his
 * entrance and shows his stats as they are; a later change redraws him and lets the stats grow to
 * their new values. The last drawn record is kept, both to tell what a change was about and to
 * name the hero when the class popup is opened.
 */
#include "data/player/possessions/awakening.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/popup_args/awakening.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/awakening.h"
#include "screens/awakening/unit_detail_skill_tree_scene_init.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"
#include "widgets/heroes/main_stats_ui.h"
#include "widgets/heroes/unit_grade_and_class_info_ui.h"

// The hero beside the tree: figure, name, grade, class and main stats, and the way to a higher class.
class UnitDetailSkillTreeUnitInfoUI : public Component {
public:
    Link<UnitDetailSkillTreeSceneInit> dependencyData;
    Link<BCTMPro> nameText, levelText;
    Link<DungeonSearchUnitCanvas> unit;
    Link<UnitGradeAndClassInfoUI> unitGradeAndClassInfoUI;
    Link<MainStatsUI> stats;
    Link<Button> unitClassUpgradeBtn;
    Link<ParticleSystem> upgradeParticle; // optional
    FIELDS_OF(Component, dependencyData, nameText, levelText, unit, unitGradeAndClassInfoUI, stats, unitClassUpgradeBtn,
              upgradeParticle)

protected:
    void Start() override
    {
        dependencyData->OnSelectUnit().Subscribe(this, [this](const Ref<BRUnitInfo>& hero) {
            Draw(hero);
            Enter();
            stats->Show(hero);
        });
        dependencyData->OnUnitChanged().Subscribe(this, [this](const Ref<BRUnitInfo>& hero) {
            // Compared before Draw, which overwrites `shown` with the new record and would make
            // the two always equal. It also needs a selection to have been drawn first, as `shown`
            // is empty until then.
            const bool hasClaimed = hero->AwakenRewardGrade != shown->AwakenRewardGrade;
            Draw(hero);
            stats->GrowTo(hero);
            // If the claimed grade goes from 2 to 3, the figure stays as it is; a change that
            // leaves that number alone plays the entrance again.
            if (!hasClaimed) // a reward doesn't change him
                Enter();
        });
        // Listens to the reply itself, because a published change doesn't say whether the class
        // was raised.
        GameServer::OnUnitRarenessUpgradeAck().Subscribe(this, [this] {
            if (upgradeParticle)
                upgradeParticle->Play();
        });
        unitClassUpgradeBtn->OnPress().Subscribe(this, [this] {
            const auto arg = Ref<PBUnitRarenessUpgrade>::Make();
            // Read at the press, so the popup gets the hero as he was last drawn.
            arg->unitUID = shown->UID;
            BMPopupBox::ShowPopupBox(arg);
        });
    }

private:
    void Draw(const Ref<BRUnitInfo>& hero)
    {
        shown = hero;
        nameText->SetStringID(BMUnit::GetUnitNameStringID(hero->ID));
        levelText->SetText(hero->Level);
        unitGradeAndClassInfoUI->Init(static_cast<EGrade>(hero->Grade), static_cast<EUnitClass>(hero->currentRareness));
        // Checked on every draw, so the button goes away once the hero can't be raised any further
        // for now.
        unitClassUpgradeBtn->Object()->Show(BMUserInfo::CheckUpgradeRareness(hero->ID));
    }

    void Enter()
    {
        // The figure is made asynchronously and shown only when it is ready. The callback holds
        // the figure's link instead of this panel, and goes over to the waiting animation when the
        // entrance ends.
        unit->InstantiateUnitSDPrefabAsync(BRUnitInfoAndItem::CreateUnitInfo(shown), [figure = unit] {
            figure->Object()->Show(true);
            figure->PlayUnitAnimation(EUnitAnimation::Entry, {.onComplete = [figure] { figure->WaitAni(); }});
        });
    }

    Ref<BRUnitInfo> shown;
};
COMPONENT(UnitDetailSkillTreeUnitInfoUI)
