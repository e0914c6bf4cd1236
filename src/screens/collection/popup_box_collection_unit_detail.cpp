/*
 * Shows one hero in a popup, drawn from a single hero record so that its figure, stats and skills
 * agree. InitPopupbox stores the argument, and Start then chooses the record: fully grown, the
 * player's own, or a new one. The hero's table row supplies what doesn't depend on growth, such as
 * name and role. The summary and the skill details share the space, and ShowSkillInfo swaps them.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/text_id.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/hero_elements.h"
#include "widgets/heroes/main_stats_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/heroes/unit_grade_and_class_info_ui.h"
#include "widgets/heroes/unit_skill_detail_skill_box.h"
#include "widgets/small/group_backgound.h"

namespace {

Ref<BRUnitInfo> OwnOrNewHero(std::int32_t unitID)
{
    // An owned hero appears as grown as it is now, through CopyInfo and not the stored record
    // itself. One that the player lacks is built as if just granted, with 1 in the place of the
    // level.
    const auto owned = BMUserInfo::GetUnitInfoFromID(unitID);
    return owned ? owned->CopyInfo() : BMUnit::BRResourceToInfo({ResourceType::Unit, unitID, -1, 1});
}

} // namespace

// A hero to look at, whether the player has it or not: figure, stats and skills.
class PopupBoxCollectionUnitDetail : public PopupBoxBase {
public:
    Link<GroupBackgound> imgBackground;
    Link<UnitDetailSkeletonHelper> imgUnitDetail, imgUnitDetailShadow;
    Link<Image> imgUnitDetailBack, elementImage, subElementImage, roleTypeImage;
    Link<BCTMPro> elementNameText, subElementNameText, roleTypeNameText, strName, strLevel, skillDetailText;
    Link<UnitGradeAndClassInfoUI> unitGradeAndClassInfoUI;
    Link<SceneObject> notOwnedMark;
    Link<SceneObject> summary; // gives way to `skillInfo`
    Link<MainStatsUI> stats;
    Link<HeroSkillRows> skills;
    Link<UnitSkillDetailSkillBox> skillInfo;
    Link<Button> closeBtn, skillDetailbtn;
    FIELDS_OF(PopupBoxBase, imgBackground, imgUnitDetail, imgUnitDetailShadow, imgUnitDetailBack, elementImage, subElementImage,
              roleTypeImage, elementNameText, subElementNameText, roleTypeNameText, strName, strLevel, skillDetailText,
              unitGradeAndClassInfoUI, notOwnedMark, summary, stats, skills, skillInfo, closeBtn, skillDetailbtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBCollectionUnitDetail>(boxArg); }

protected:
    void Start() override
    {
        const auto row = BMUnit::ExpectedUnitInfo(arg->unitID);
        // Without a table row there is nothing to draw, so the popup closes before any handler is
        // hooked up.
        if (!row)
            return CloseSelf();
        CloseOnPress(closeBtn);
        // The summary's own visibility is the state of the toggle: if it is on, the press opens
        // the skills, and if not, it brings the summary back.
        skillDetailbtn->OnPress().Subscribe(this, [this] { ShowSkillInfo(summary->IsOn()); });

        // The flag outranks ownership: with it set, even an owned hero is shown fully grown.
        const auto hero = arg->bMaxUnitInfo ? BMUnit::FullyGrownHero(arg->unitID) : OwnOrNewHero(arg->unitID);
        DrawFigure(*hero);
        ShowElements(*hero, {elementImage, elementNameText}, {subElementImage, subElementNameText});
        DrawHeading(*hero, *row);
        stats->Show(hero);
        skills->ShowSkills(*hero);
        skillInfo->UpdateUI(hero);
        // Sets the starting view whatever the template has switched on, and gives the button its
        // first caption.
        ShowSkillInfo(false);
    }

private:
    void ShowSkillInfo(bool on)
    {
        skillInfo->Object()->Show(on);
        summary->Show(!on);
        // The caption names the view that the next press leads to, not the one on screen.
        skillDetailText->SetStringID(on ? "collection.overview"_text : "collection.skillDetails"_text);
    }

    void DrawFigure(const BRUnitInfo& hero)
    {
        imgBackground->Object()->Show(arg->bMaxUnitInfo);
        imgBackground->SetBackground(BMUnit::GetUnitGroup(hero.ID));
        imgUnitDetail->SetUnitAnimation(hero, /*shadow=*/false);
        imgUnitDetailShadow->SetUnitAnimation(hero, /*shadow=*/true);

        // Looks at the past as well, unlike OwnOrNewHero, which needs the hero among the current
        // ones. A hero once owned and since gone is drawn as new, yet without the mark and in full
        // colour.
        const bool wasOwned = BMUserInfo::HasEverOwned(hero.ID);
        notOwnedMark->Show(!wasOwned && BMUnit::CheckUnitHero(hero.ID));
        // Hidden until its picture arrives, so that no empty or earlier image shows in the
        // meantime. NotNone lets only a real result through; without one the image stays hidden.
        imgUnitDetailBack->Object()->Show(false);
        imgUnitDetailBack->SetMaterial(wasOwned ? nullptr : BRLocalData::grayScale());
        BMUnit::SetUnitProfileDetailBack(hero.ID, -1, imgUnitDetailBack).NotNone().Subscribe(this, [this] {
            imgUnitDetailBack->Object()->Show(true);
        });
    }

    void DrawHeading(const BRUnitInfo& hero, const UnitInfo& row)
    {
        BMUnit::SetUnitRoleTypeIcon(row.RoleType, roleTypeImage);
        roleTypeNameText->SetText(BMUnit::GetUnitRoleTypeName(row.RoleType));
        strName->SetStringID(row.NameID);
        // The highest level depends on the tier too, so it is taken from the record on show, not
        // from the table row.
        strLevel->SetText(hero.Level, BMUnit::GetUnitMaxLevel(hero.ID, hero.Tier));
        unitGradeAndClassInfoUI->Init(static_cast<EGrade>(hero.Grade), static_cast<EUnitClass>(hero.currentRareness));
    }

    // Set in InitPopupbox and dereferenced in Start without a check, so the popup has to be given
    // its argument before it starts.
    Ref<PBCollectionUnitDetail> arg;
};
COMPONENT(PopupBoxCollectionUnitDetail)
