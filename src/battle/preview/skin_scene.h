#pragma once

#include "battle/preview/skill_preview_scene.h"
#include "battle/preview/unit_skin_skill_detail.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"
#include "widgets/heroes/hero_skill_rows.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

struct BRUnitInfo;
struct UnitSkinInfo;

// The base of the screens that show a hero in a skin: painting, piece, skills, elements and what owning it gives.
// Template: "common:SkinScreen".
class SkinScene : public SkillPreviewScene {
public:
    Link<BCTMPro> titleText, skinCollectText1, skinCollectText2, skinCollectText3;
    Link<SceneObject> baseLookNote; // stands where a skin has its effects
    float fadeTime = 0.2f;
    Link<CanvasGroup> detailGroup;
    Link<UnitDetailSkeletonHelper> imgUnitDetail, imgUnitDetailShadow;
    Link<Button> touchBtn; // optional: over the painting
    Link<DungeonSearchUnitCanvas> unit;
    Link<UnitSkinSkillDetail> skillCanvas;
    Link<Image> elementImage, subElementImage;
    Link<CanvasGroup> subElementNotice;
    float noticeTime = 15.5f;
    Link<Button> skill1Btn, skill2Btn, skill3Btn; // optional
    Link<HeroSkillRows> skillIcons;               // optional: the pictures on those buttons
    FIELDS_OF(SkillPreviewScene, titleText, skinCollectText1, skinCollectText2, skinCollectText3, baseLookNote, fadeTime,
              detailGroup, imgUnitDetail, imgUnitDetailShadow, touchBtn, unit, skillCanvas, elementImage, subElementImage,
              subElementNotice, noticeTime, skill1Btn, skill2Btn, skill3Btn, skillIcons)

protected:
    void Start() override;
    SkillPreview& Preview() const override;

    // Puts the skin on the hero, in place of all that it wears.
    void Dress();
    // Draws all but the title and the skill preview.
    void ShowLook();
    bool OwnsSkin() const;

    Ref<BRUnitInfo> unitInfo;         // the screen's own copy
    Ref<const UnitSkinInfo> skinInfo; // none for the base look

private:
    void ShowEffects();
    void ShowElements();
    void ShowPiece();
    Sequence ShowPainting();
    void ReactToTouch();

    RunSlot painting;
};
