/*
 * Draws a hero from two fields that the derived screen sets, unitInfo and skinInfo. Dress writes
 * the skin into unitInfo's equipment, and ShowLook hands that same record to the icons, the piece
 * and the painting, so Dress has to come first for them to show the skin. The effects and elements
 * are read from skinInfo directly, and without one they give way to the base look. The skill
 * buttons go to skillCanvas, which is given its hero separately.
 */
#include "battle/preview/skin_scene.h"

#include "base/enums/heroes/e_item_type.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/core/random.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"

namespace {

constexpr double SecondsBetweenTouches = 3;
constexpr std::int32_t TouchReactions = 5;

} // namespace

void SkinScene::Start()
{
    SkillPreviewScene::Start();
    const std::array skillButtons{skill1Btn, skill2Btn, skill3Btn};
    // The index is also the skill's slot and is captured by value. A missing button is skipped
    // without shifting the rest: without skill2Btn, skill3Btn still plays slot 2.
    for (std::int32_t slot = 0; slot < std::ssize(skillButtons); ++slot)
        if (const auto button = skillButtons[slot])
            button->OnPress().Subscribe(this, [this, slot] { skillCanvas->SetPlayAnimation(static_cast<SkillSlot>(slot)); });
    if (touchBtn)
        touchBtn->OnSilentPress().ThrottleFirst(SecondsBetweenTouches).Subscribe(this, [this] { ReactToTouch(); });
}

SkillPreview& SkinScene::Preview() const
{
    return *skillCanvas;
}

void SkinScene::Dress()
{
    unitInfo->vecEquipInfo.clear();
    // With no skin the list stays empty, which is how the base look is worn.
    if (skinInfo)
        unitInfo->vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({unitInfo->UID, ToInt(EItemType::Skin), skinInfo->skinItemID}));
}

bool SkinScene::OwnsSkin() const
{
    // The base look has no item to count, so it gives false.
    return skinInfo && BMUserInfo::GetResourceValue(ResourceType::HeroSkin, skinInfo->skinItemID) > 0;
}

void SkinScene::ShowLook()
{
    ShowEffects();
    ShowElements();
    if (skillIcons)
        skillIcons->ShowSkills(*unitInfo);
    ShowPiece();
    // Assigning the slot replaces a painting that is still waiting for its frame, so quick changes
    // end with the last look.
    painting = RunWith(this, ShowPainting());
}

void SkinScene::ShowEffects()
{
    std::int32_t slot = 0;
    for (const auto& label : {skinCollectText1, skinCollectText2, skinCollectText3}) {
        // Effects are numbered from 1, hence the increment before use. Without a skin all three
        // texts are empty, and their labels are hidden.
        const std::string effect = skinInfo ? BMUnit::GetSkinCollectionEffectString(skinInfo->skinItemID, ++slot) : "";
        label->SetText(effect);
        label->Object()->Show(!effect.empty());
    }
    baseLookNote->Show(!skinInfo);
}

void SkinScene::ShowElements()
{
    // The notice fades for 15.5 seconds by default, so the fade of the previous skin may still be
    // running and would pull down the one started below.
    Tween::KillAllOn(subElementNotice.Get());
    for (const auto& part : {elementImage->Object(), subElementImage->Object(), subElementNotice->Object()})
        part->Show(bool(skinInfo));
    if (!skinInfo)
        return;
    BMUnit::SetUnitElementIcon(skinInfo->main_ElementID, elementImage);
    BMUnit::SetUnitElementIcon(skinInfo->sub_ElementID, subElementImage);
    subElementNotice->SetAlpha(1);
    // InQuint starts very slowly: halfway through, only 0.5 to the fifth power, about 3 percent,
    // has faded. The notice thus stays readable for most of the time.
    Tweens::Fade(subElementNotice, 0, noticeTime).SetEase(Ease::InQuint);
}

void SkinScene::ShowPiece()
{
    // The callback holds a link to the piece, not to this screen, and starts the entrance only
    // when the new figure is there.
    unit->InstantiateUnitSDPrefabAsync(BRUnitInfoAndItem::CreateUnitInfo(unitInfo), [piece = unit] {
        piece->Object()->Show(true);
        piece->PlayUnitAnimation(EUnitAnimation::Entry, {.onComplete = [piece] { piece->WaitAni(); }});
    });
}

Sequence SkinScene::ShowPainting()
{
    // An older fade would raise the alpha again during the frame's wait. At 0 the exchange of
    // painting and shadow stays unseen until both are set.
    Tween::KillAllOn(detailGroup.Get());
    detailGroup->SetAlpha(0);
    co_await NextFrame();
    imgUnitDetail->SetUnitAnimation(*unitInfo, /*shadow=*/false);
    imgUnitDetailShadow->SetUnitAnimation(*unitInfo, /*shadow=*/true);
    Tweens::Fade(detailGroup, 1, fadeTime);
}

void SkinScene::ReactToTouch()
{
    // The button is wired in Start, which may be before the screen has a hero.
    if (!unitInfo)
        return;
    // One draw serves both pictures, so that the shadow makes the same movement as the painting.
    // Only the painting gets the voice, so it is not started twice.
    const std::int32_t reaction = Random::Range(0, TouchReactions);
    imgUnitDetail->SetUnitTouchAnimation(unitInfo->Grade, /*voice=*/true, reaction);
    imgUnitDetailShadow->SetUnitTouchAnimation(unitInfo->Grade, /*voice=*/false, reaction);
}
