/*
 * Runs a box of saved equipment sets in one of two modes, load or save. SetOn picks the mode and
 * ticks the saved sets; a press on a set then asks to load or save it for the selected hero.
 */
#include "widgets/heroes/select_equip_set.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/saved_equipment.h"
#include "widgets/heroes/equip_set_buttons.h"

COMPONENT(SelectEquipSet)

void SelectEquipSet::Start()
{
    setButtons->OnSetPress().Subscribe(this, [this](std::int32_t saveIndex) { OnClickSetBtn(saveIndex); });
    setButtons->bntSetEmpty->OnPress().Subscribe(this, [this] {
        if (const auto hero = BMUserInfo::GetSelectUnitInfo())
            AskToEmptyEquipment(hero->UID, this);
    });
}

void SelectEquipSet::SetOn(SelectEquipSetType type)
{
    // Must come before `boxType` is overwritten: the same mode again closes an open box, while the
    // other mode leaves it open and switches it.
    Object()->Show(type != boxType || !Object()->IsOn());
    boxType = type;
    const bool loads = type == SelectEquipSetType::Load;
    LoadText->Show(loads);
    SaveText->Show(!loads);
    setButtons->bntSetEmpty->Object()->Show(loads);
    MarkSaved();
}

bool SelectEquipSet::Close()
{
    const bool wasOpen = Object()->IsOn();
    Object()->Show(false);
    return wasOpen;
}

void SelectEquipSet::MarkSaved()
{
    if (const auto hero = BMUserInfo::GetSelectUnitInfo())
        setButtons->MarkSaved(hero->ID);
}

void SelectEquipSet::OnClickSetBtn(std::int32_t saveIndex)
{
    const auto hero = BMUserInfo::GetSelectUnitInfo();
    if (!hero)
        return;
    // Passed along with the request and not called here, so the press alone does not hide the box.
    const auto hide = [this] { Object()->Show(false); };
    if (boxType == SelectEquipSetType::Save)
        AskToSaveEquipSet(hero->UID, saveIndex, this, hide);
    else
        AskToLoadEquipSet(hero->UID, saveIndex, this, hide);
}
