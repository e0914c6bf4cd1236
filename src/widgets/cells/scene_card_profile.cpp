/*
 * Draws one scene card: covers, grade, level, skill, lock, picture and wearer. The Init forms that
 * take a card or a reward store it in info and lead to the one without arguments, which can redraw
 * at any time. The picture is fetched only once for each card, guarded by `initial`, and goes to
 * cardImage for a golden card or to normalCardImage for another. Parts that are made late have
 * their own load slots, which are ended when the part is no longer wanted.
 */
#include "widgets/cells/scene_card_profile.h"

#include "base/colors.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/rules/common_sprites.h"
#include "data/rules/items/items.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/items/sprites.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/texture_image.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/scene_cards.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/small/grade_text.h"

COMPONENT(SceneCardProfile)

namespace {

constexpr std::int64_t NoCard = -1;
// Differs from NoCard so that a reward's card gets past the check in Init.
constexpr std::int64_t CardOfReward = -2;
constexpr std::string_view AnyHeroIcon = "icon_081";

} // namespace

void SceneCardProfile::Start()
{
    GameServer::OnSceneCardChangeLockAck().Subscribe(this, [this](std::int64_t uid) {
        // Only the card on show is drawn again, from the player's current record, and the wearer's
        // face stays on or off as it was.
        if (info && info->UID == uid)
            Init(BMUserInfo::GetSceneCardInfo(uid), equipedUnitProfile && equipedUnitProfile->Object()->IsOn());
    });
}

void SceneCardProfile::Init(Ref<BRSceneCard> card, bool bDrawEquipedHero)
{
    // The former card stays on show in this case.
    if (!card || card->UID == NoCard)
        return;
    // ID and CardType decide the picture, so another copy of the same card keeps its picture and
    // its grey. For a different card the pending load is ended, or the old picture could arrive
    // late and cover the new one.
    if (info && (info->ID != card->ID || info->CardType != card->CardType)) {
        initial = false;
        isGray = false;
        pictureLoad.End();
    }
    info = std::move(card);

    // Without the normal image the drawing waits until it is made, and then uses whatever info
    // holds by that time.
    if (normalCardImage)
        Init();
    else
        MakeNormalImage();
    SetVisibleEquipedHero(bDrawEquipedHero);
}

void SceneCardProfile::Init(const BRResourceInfo& resource, bool bDrawEquipedHero)
{
    // A reward has no card record, so one is built for it; the fields not named here keep their
    // defaults.
    const BRSceneCard card{.UID = CardOfReward,
                           .ID = resource.Type2,
                           .EXP = Saturate32(resource.Value1),
                           .SkillGrade = resource.Value2,
                           .CardType = resource.Value3};
    Init(Ref<BRSceneCard>::Make(card), bDrawEquipedHero);
}

void SceneCardProfile::MakeNormalImage()
{
    const auto holder = cardImage->Object()->Parent();
    imageLoad = CellParts::Make("SceneCardImageWebtoon", holder).Subscribe(this, [this](Link<SceneObject> made) {
        // Puts the new image at the golden picture's place among its siblings, so that it is
        // layered the same way.
        made->SetSiblingIndex(cardImage->Object()->SiblingIndex());
        normalCardImage = made->Get<Image>();
        Init();
    });
}

void SceneCardProfile::Init()
{
    // A new card hides both pictures until its own has loaded; a redraw of the same card leaves
    // the picture up.
    if (!initial) {
        ShowPart(cardImage, false);
        ShowPart(normalCardImage, false);
    }
    const auto row = info ? BMUnit::ExpectedItemInfo(info->ID) : nullptr;
    // `initial` is still false here for a new card, so a later Init can fetch the picture once the
    // row is found.
    if (!row)
        return;

    cardCoverUpImage->SetColor(GetGradeColor(row->itemGrade));
    cardCoverDownImage->SetColor(GetGradeColor(row->itemGrade));
    gradeText->grade = static_cast<EGrade>(row->itemGrade);
    gradeText->UpdateUI();
    cardLevelText->SetText(BMUnit::GetSceneCardLevel(row->itemGrade, info->EXP));
    SkillLevelText->SetColor(BromExtentions::white);
    SkillLevelText->SetText(info->SkillGrade);

    // The icon of a condition takes the place of the general one.
    LoadCommonSprite(AnyHeroIcon, targetLimitImage);
    BMUnit::SetUseCondition(info->ID, targetLimitImage);

    ShowPart(lockObj, info->LockEnable == 1);
    // Every redraw takes the selection frame off, so a list has to select the card again after
    // Init.
    DeselectItem();
    UpdateImage(*row);
}

void SceneCardProfile::UpdateImage(const ItemInfo& itemInfo)
{
    // The exchange returns the old value and leaves true behind: the first call goes on to load,
    // later ones stop here until Init resets it for another card.
    if (std::exchange(initial, true))
        return;
    const auto picture =
        BMAsset::LoadSpriteAsObservable("scenecard", "scenecardAtlas", fmt::format("scenecard_{}", itemInfo.viewStar));
    pictureLoad = picture.NotNone().Subscribe(this, [this](const Ref<Sprite>& loaded) { ShowPicture(loaded); });
}

void SceneCardProfile::ShowPicture(const Ref<Sprite>& picture)
{
    // The sprite is part of an atlas, so a texture image needs its UV rectangle too, or it would
    // draw the whole atlas.
    if (IsGolden()) {
        cardImage->SetTexture(picture->texture);
        cardImage->SetUvRect(picture->Uv());
    } else {
        normalCardImage->SetSprite(picture);
    }
    // SetGrayScale may have run before the normal image existed, when it could only store the
    // flag; here the flag takes effect.
    ShowMaterial();
    ShowPart(cardImage, IsGolden());
    ShowPart(normalCardImage, !IsGolden());
}

bool SceneCardProfile::IsGolden() const
{
    return info && info->IsGolden();
}

Color SceneCardProfile::GetGradeColor(std::int32_t itemGrade)
{
    // Anything outside 1 to 5, including 0, gets the D colour.
    switch (itemGrade) {
    case 1: return BromExtentions::gradeC_br;
    case 2: return BromExtentions::gradeB_br;
    case 3: return BromExtentions::gradeA_br;
    case 4: return BromExtentions::gradeS_br;
    case 5: return BromExtentions::gradeSS_br;
    default: return BromExtentions::gradeD_br;
    }
}

void SceneCardProfile::SetGrayScale(bool gray)
{
    isGray = gray;
    ShowMaterial();
}

void SceneCardProfile::ShowMaterial()
{
    // Grey takes the place of the gold material, so ending it must put gold back on a golden card,
    // but no material on a normal one.
    if (IsGolden())
        cardImage->SetMaterial(isGray ? BRLocalData::grayScale() : BRLocalData::goldSceneCardMaterial());
    else if (normalCardImage)
        normalCardImage->SetMaterial(isGray ? BRLocalData::grayScale() : nullptr);
}

void SceneCardProfile::SetVisibleEquipedHero(bool bVisible)
{
    const auto wearer = info && bVisible ? BMUserInfo::GetUnitInfo(info->EquipUnitUID) : nullptr;
    CellParts::ShowWearer(*this, equipedUnitProfile, trEquipedUnitProfilePos, wearer, thumbnailLoad);
}

void SceneCardProfile::SelectItem()
{
    CellParts::ShowOrMake(*this, selectUI, "SceneCardProfile_Select_PF", frameLoad);
}

void SceneCardProfile::DeselectItem()
{
    // Ended first, or a frame that is still being made would appear after the card was deselected.
    frameLoad.End();
    ShowPart(selectUI, false);
}

void SceneCardProfile::VisibleSkillUp()
{
    CellParts::ShowOrMake(*this, skillUpUI, "SceneCardProfile_SkillUp_PF", skillUpLoad);
}

void SceneCardProfile::InvisibleSkillUp()
{
    // As with the frame, a mark still being made must not turn up after this.
    skillUpLoad.End();
    ShowPart(skillUpUI, false);
}
