/*
 * Shows what a hero wears in each slot and opens a slot's popup on a press. HeroSlotsUI gathers
 * the slots that are on below its object, subscribes to their buttons in Start and passes each
 * hero on to them. A slot then settles its lock, looks up the worn key and draws it on the card it
 * has.
 */
#include "widgets/heroes/hero_slots_ui.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/events/locks.h"
#include "data/rules/items/items.h"
#include "data/rules/items/slots.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/actions/equipping.h"
#include "framework/element_holders.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_profile.h"
#include "widgets/items/accessory_profile.h"
#include "widgets/items/artifact_profile.h"

COMPONENT(HeroSlotUI)
COMPONENT(HeroSlotsUI)

namespace {

template<class Card, class Piece> bool ShowPiece(Card& card, const Ref<Piece>& piece)
{
    card.Object()->Show(bool(piece));
    // Init is called for an empty slot as well, with a null piece.
    card.Init(piece, /*bDrawEquipedHero=*/false);
    return bool(piece);
}

} // namespace

void HeroSlotUI::Show(const BRUnitInfo& hero)
{
    // A slot without a lock object counts as open, and the rules are not asked.
    const bool isOpen = !lockObj || BMUnit::CheckItemOpenSlot(slot, hero);
    if (lockObj) {
        SlotButton()->SetUsable(isOpen);
        lockObj->Object()->Show(!isOpen);
        if (!isOpen)
            lockObj->text1->SetText(BMString::GetString(BMUnit::GetItemOpenSlotDesc(slot)));
    }

    const auto worn = BMUnit::GetWornEntry(hero, slot);
    const std::int64_t key = worn ? worn->ItemKey : -1;
    const bool isFilled = ShowWorn(key);
    openObj->Show(isOpen && !isFilled);
    // `shownKey` is empty only before the first hero, so that one plays nothing. Afterwards 12
    // followed by 15 plays, and so does -1 (empty) followed by 15; emptying the slot does not.
    if (particle && isFilled && shownKey && shownKey != key)
        particle->Play();
    shownKey = key;
}

bool HeroSlotUI::ShowWorn(std::int64_t key)
{
    // The first linked card decides where the key is looked up. `itemIcon` comes last and is used
    // untested, so a slot without the other cards must have it.
    if (artifactIcon)
        return ShowPiece(*artifactIcon, BMUserInfo::GetArtifactInfo(key));
    if (accessoryIcon)
        return ShowPiece(*accessoryIcon, BMUserInfo::GetAccessoryInfo(key));
    if (sceneCard)
        return ShowPiece(*sceneCard, BMUserInfo::GetSceneCardInfo(key));

    itemIcon->Object()->Show(key != -1);
    if (key != -1)
        itemIcon->Init(Ref<BRResourceInfo>::Make(ResourceType::Item, static_cast<std::int32_t>(key), -1, 1));
    return key != -1;
}

Link<Button> HeroSlotUI::SlotButton() const
{
    return Object()->Get<Button>();
}

void HeroSlotsUI::Start()
{
    for (const auto& view : Slots()) {
        // Slots() leaves out what is off, so later calls of Show pass over a slot hidden here.
        if (view->slot == EItemType::ExclusiveLook && BMEvent::CheckSystemFunctionOff(SystemFunction::ExclusiveLooks))
            view->Object()->Show(false);
        if (!isTutorialUI)
            view->SlotButton()->OnPress().Subscribe(this, [this, slot = view->slot] {
                // Read at the press, so the popup gets the latest record; before the first Show
                // there is none.
                if (unitInfo)
                    ShowSlotPopup(unitInfo, slot);
            });
    }
}

void HeroSlotsUI::Show(Ref<BRUnitInfo> hero)
{
    unitInfo = std::move(hero);
    for (const auto& view : Slots())
        view->Show(*unitInfo);
}

std::vector<Link<HeroSlotUI>> HeroSlotsUI::Slots() const
{
    auto slots = Object()->GetAllBelow<HeroSlotUI>();
    std::erase_if(slots, [](const auto& view) { return !view->Object()->IsOn(); });
    return slots;
}
