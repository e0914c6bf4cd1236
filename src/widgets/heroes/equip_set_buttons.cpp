/*
 * Numbers the set buttons by their order in bntSet, publishes the number of the one pressed, and
 * marks those with saved equipment.
 */
#include "widgets/heroes/equip_set_buttons.h"

#include "data/player/possessions/equip_sets.h"
#include "data/player/records/unit_equip_save_data.h"
#include "engine/ui/controls/button.h"
#include "framework/text/bctm_pro.h"

COMPONENT(EquipSetButtons)

void EquipSetButtons::Start()
{
    std::int32_t number = 0;
    for (const auto& button : bntSet) {
        button->Object()->GetBelow<BCTMPro>()->SetText(++number);
        // The number is captured by value, so the third button keeps publishing 3 after the loop
        // has moved on.
        button->OnPress().Subscribe(this, [this, number] { setPresses.Publish(number); });
    }
}

void EquipSetButtons::MarkSaved(std::int32_t unitID)
{
    std::int32_t number = 0;
    for (const auto& button : bntSet)
        button->Object()->Find("Saved")->Show(bool(BMUserInfo::GetEquipSaveData(++number, unitID)));
}
