/*
 * Draws what item cards have in common and keeps their marks. A derived card passes its row to
 * ShowRow and names its wearer through WearerUid, which SetVisibleEquipedHero turns into a hero.
 * The face and the selection frame are handled by CellParts, each with its own Slot.
 */
#include "widgets/items/item_profile.h"

#include "content/rows/possessions/item_info.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/units.h"
#include "data/rules/resources.h"
#include "engine/ui/graphics/image.h"
#include "widgets/cells/cell_parts.h"

void ItemProfile::ShowRow(const ItemInfo& info, ResourceType kind)
{
    gradeText->grade = gradeBorderImage->grade = static_cast<EGrade>(info.itemGrade);
    gradeText->UpdateUI();
    // A card may have a second one, for its ground.
    for (const auto& border : Object()->GetAllBelow<GradeBorderImage>()) {
        border->grade = gradeBorderImage->grade;
        border->UpdateUI();
    }
    BMResource::SetIconImg({ToInt(kind), info.viewIMG, -1}, ResourceIconScaleType::medium, profile);
}

void ItemProfile::SetVisibleEquipedHero(bool bVisible)
{
    const auto wearer = bVisible ? BMUserInfo::GetUnitInfo(WearerUid()) : nullptr;
    CellParts::ShowWearer(*this, equipedUnitProfile, trEquipedUnitProfilePos, wearer, thumbnailLoad);
}

bool ItemProfile::ShowsWearer() const
{
    // Also false while the face has not been made yet.
    return equipedUnitProfile && equipedUnitProfile->Object()->IsOn();
}

void ItemProfile::SetGrayScale(bool bGray)
{
    // Without an image the flag keeps its old value too.
    if (!profile)
        return;
    grayScale = bGray;
    profile->SetMaterial(bGray ? BRLocalData::grayScale() : nullptr);
}

void ItemProfile::SelectItem()
{
    IsSelect = true;
    CellParts::ShowOrMake(*this, selectUI, FrameTemplate(), frameLoad);
}

void ItemProfile::DeselectItem()
{
    IsSelect = false;
    // Ends the wait first, or a frame still being made could appear on a card that is no longer
    // selected.
    frameLoad.End();
    ShowPart(selectUI, false);
}
