#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/text_id.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/main_stats_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/heroes/unit_grade_and_class_info_ui.h"
#include "widgets/heroes/unit_skill_detail_skill_box.h"
#include "widgets/small/group_backgound.h"

namespace {

Ref<BRUnitInfo> OwnOrNewHero(std::int32_t unitID)
{
    const auto owned = BMUserInfo::GetUnitInfoFromID(unitID);
    return owned ? owned->CopyInfo() : BMUnit::BRResourceToInfo({ResourceType::Unit, unitID, -1, 1});
}

void ShowElement(std::int32_t elementID, Link<Image> icon, BCTMPro& name)
{
    BMUnit::SetUnitElementIcon(elementID, icon);
    name.SetText(BMUnit::GetUnitElementName(elementID));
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
        if (!row)
            return CloseSelf();
        CloseOnPress(closeBtn);
        skillDetailbtn->OnPress().Subscribe(this, [this] { ShowSkillInfo(summary->IsOn()); });

        const auto hero = arg->bMaxUnitInfo ? BMUnit::FullyGrownHero(arg->unitID) : OwnOrNewHero(arg->unitID);
        DrawFigure(*hero);
        DrawElements(*hero, *row);
        DrawHeading(*hero, *row);
        stats->Show(hero);
        skills->ShowSkills(*hero);
        skillInfo->UpdateUI(hero);
        ShowSkillInfo(false);
    }

private:
    void ShowSkillInfo(bool on)
    {
        skillInfo->Object()->Show(on);
        summary->Show(!on);
        skillDetailText->SetStringID(on ? "collection.overview"_text : "collection.skillDetails"_text);
    }

    void DrawFigure(const BRUnitInfo& hero)
    {
        imgBackground->Object()->Show(arg->bMaxUnitInfo);
        imgBackground->SetBackground(BMUnit::GetUnitGroup(hero.ID));
        imgUnitDetail->SetUnitAnimation(hero, /*shadow=*/false);
        imgUnitDetailShadow->SetUnitAnimation(hero, /*shadow=*/true);

        const bool bNotUse = BMUserInfo::GetCollectionValue(CollectionType::GetUnitCount, hero.ID, 0) < 1;
        notOwnedMark->Show(bNotUse && BMUnit::CheckUnitHero(hero.ID));
        imgUnitDetailBack->Object()->Show(false);
        imgUnitDetailBack->SetMaterial(bNotUse ? BRLocalData::grayScale() : nullptr);
        BMUnit::SetGroupCrest(BMUnit::GetUnitGroup(hero.ID), imgUnitDetailBack).Subscribe(this, [this] {
            imgUnitDetailBack->Object()->Show(true);
        });
    }

    void DrawElements(const BRUnitInfo& hero, const UnitInfo& row)
    {
        const auto skin = hero.GetSkinItemID() >= 1 ? BMUnit::GetSkinInfoBySkinID(hero.GetSkinItemID()) : nullptr;
        ShowElement(skin ? skin->main_ElementID : row.ElementID, elementImage, *elementNameText);
        subElementImage->Object()->Show(bool(skin));
        subElementNameText->Object()->Show(bool(skin));
        if (skin)
            ShowElement(skin->sub_ElementID, subElementImage, *subElementNameText);
    }

    void DrawHeading(const BRUnitInfo& hero, const UnitInfo& row)
    {
        BMUnit::SetUnitRoleTypeIcon(row.RoleType, roleTypeImage);
        roleTypeNameText->SetText(BMUnit::GetUnitRoleTypeName(row.RoleType));
        strName->SetStringID(row.NameID);
        strLevel->SetText(hero.Level, BMUnit::GetUnitMaxLevel(hero.ID, hero.Tier));
        unitGradeAndClassInfoUI->Init(static_cast<EGrade>(hero.Grade), static_cast<EUnitClass>(hero.currentRareness));
    }

    Ref<PBCollectionUnitDetail> arg;
};
COMPONENT(PopupBoxCollectionUnitDetail)
