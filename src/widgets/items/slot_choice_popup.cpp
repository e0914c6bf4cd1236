/*
 * Lists what could go into a hero's slot and sends the choice to the server. A derived popup calls
 * Follow before it fills its list, and Equip for a choice. Sending does not close the popup: that
 * is left to GearChanged, which runs once the change of gear is reported.
 */
#include "widgets/items/slot_choice_popup.h"

#include "base/enums/heroes/voice_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "framework/actions/equipping.h"
#include "framework/lists/item_list.h"
#include "framework/scenes/freeze_while.h"
#include "framework/sound/bm_sound.h"

void SlotChoicePopup::Follow(ItemListBase& list, void (EmptyScrollViewUI::*emptyEffect)())
{
    CloseOnPress(closeBtn);
    OnGearChanged().Subscribe(this, [this] { GearChanged(); });
    FreezeWhile(list, IsGearChanging);
    if (!noItems)
        return;
    list.OnItemListReplace().Subscribe(this, [this, emptyEffect](std::int32_t count) {
        noItems->Object()->Show(count == 0);
        if (count == 0)
            std::invoke(emptyEffect, *noItems);
    });
}

void SlotChoicePopup::Equip(const BRUnitInfo& hero, EItemType slot, std::int64_t itemKey, std::int32_t skinIndex)
{
    // The voice is played inside the guarded call, so that it goes with a request and not with
    // every press.
    equipping.Send([&] {
        SendEquipChange(hero.UID, slot, itemKey);
        BMSound::Instance()->PlayAudioClipVoiceByUnitID(hero.ID, VoiceType::vEquipItem, skinIndex);
    });
}
