#pragma once

#include "base/enums/rewards/resource_type.h"
#include "engine/scene/scene_object.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/small/grade_border_image.h"
#include "widgets/small/grade_text.h"

class Image;
struct ItemInfo;

// What the cards of artifacts and accessories share: icon, grade, marks, and the face of the wearer.
class ItemProfile : public Component {
public:
    Link<Image> profile;
    Link<GradeText> gradeText;
    Link<GradeBorderImage> gradeBorderImage;
    Link<SceneObject> lockObj;
    Link<SceneObject> trEquipedUnitProfilePos; // optional: where the wearer's face stands
    // These are made when they are first needed.
    Link<SceneObject> selectUI;
    Link<UnitProfile> equipedUnitProfile;
    FIELDS_OF(Component, profile, gradeText, gradeBorderImage, lockObj, trEquipedUnitProfilePos, selectUI, equipedUnitProfile)

    bool grayScale = false;
    bool IsSelect = false;

    void SetVisibleEquipedHero(bool bVisible);
    void SetGrayScale(bool bGray);
    void SelectItem();
    void DeselectItem();

protected:
    // -1 while nobody wears it.
    virtual std::int64_t WearerUid() const = 0;
    virtual std::string_view FrameTemplate() const = 0;

    void ShowRow(const ItemInfo& info, ResourceType kind);
    bool ShowsWearer() const;

private:
    Slot frameLoad, thumbnailLoad;
};
