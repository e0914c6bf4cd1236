#pragma once

#include "engine/core/color.h"
#include "engine/scene/component.h"

class BCTMPro;
class GradeText;
class Image;
class TextureImage;
class UnitProfile;
struct BRResourceInfo;
struct BRSceneCard;
struct ItemInfo;
struct Sprite;

// The card of a scene card. Template: "common:SceneCardProfilePF".
class SceneCardProfile : public Component {
public:
    Ref<BRSceneCard> info;

    Link<TextureImage> cardImage; // the picture of a golden card
    Link<Image> cardCoverUpImage, cardCoverDownImage;
    Link<GradeText> gradeText;
    Link<BCTMPro> cardLevelText, SkillLevelText;
    Link<Image> targetLimitImage; // who may wear it
    Link<SceneObject> lockObj;
    Link<SceneObject> trEquipedUnitProfilePos; // optional: where the wearer's face stands
    // These are made when they are first needed, unless the template has them.
    Link<Image> normalCardImage;
    Link<SceneObject> selectUI, skillUpUI;
    Link<UnitProfile> equipedUnitProfile;
    FIELDS_OF(Component, cardImage, cardCoverUpImage, cardCoverDownImage, gradeText, cardLevelText, SkillLevelText,
              targetLimitImage, lockObj, trEquipedUnitProfilePos, normalCardImage, selectUI, skillUpUI, equipedUnitProfile)

    // No card, or one without a uid, is ignored.
    void Init(Ref<BRSceneCard> card, bool bDrawEquipedHero);
    // The card that a reward describes.
    void Init(const BRResourceInfo& resource, bool bDrawEquipedHero);
    // Draws its record again.
    void Init();

    // Fetches the picture, once for each card.
    void UpdateImage(const ItemInfo& itemInfo);
    static Color GetGradeColor(std::int32_t itemGrade);

    const Ref<BRSceneCard>& GetInfo() const { return info; }

    void SetVisibleEquipedHero(bool bVisible);
    void SetGrayScale(bool gray);
    void SelectItem();
    void DeselectItem();
    void VisibleSkillUp();
    void InvisibleSkillUp();

protected:
    void Start() override;

private:
    bool IsGolden() const;
    void ShowMaterial();
    void ShowPicture(const Ref<Sprite>& picture);
    void MakeNormalImage();

    bool initial = false; // the picture of this card has been asked for
    bool isGray = false;
    Slot imageLoad, pictureLoad, thumbnailLoad, frameLoad, skillUpLoad;
};
