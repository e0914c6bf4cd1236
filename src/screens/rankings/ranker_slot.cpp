/*
 * Draws one worn piece of a hero and opens its details on a press. Show stores the hero and lets
 * FillCard look up the piece for this slot. The card's visibility then records whether anything
 * was found, and the press handler tests it before OpenInfo. Show has to come before such a press,
 * as OpenInfo reads the stored hero.
 */
#include "screens/rankings/ranker_slot.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/rules/events/locks.h"
#include "data/rules/items/slots.h"
#include "engine/ui/controls/button.h"
#include "framework/extensions/resources.h"
#include "framework/popup_args/accessories.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popup_args/equipment.h"
#include "framework/popup_args/exclusive_looks.h"
#include "framework/popup_args/scene_cards.h"
#include "framework/popups/bm_popup_box.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_profile.h"
#include "widgets/items/accessory_profile.h"
#include "widgets/items/artifact_profile.h"

COMPONENT(RankerSlot)

namespace {

// A UID without a match gives an empty reference, which ShowPiece reports as nothing to show.
template<class Piece> Ref<Piece> Worn(const std::vector<Ref<Piece>>& pieces, std::int64_t uid)
{
    return FindBy(pieces, &Piece::UID, uid);
}

// The card's widget is initialised even with an empty piece; the returned value only decides
// whether the card stays visible.
template<class Card, class Piece> bool ShowPiece(Link<SceneObject> card, const Ref<Piece>& piece)
{
    card->Get<Card>()->Init(piece, /*bDrawEquipedHero=*/false);
    return bool(piece);
}

// The caller fills the rest before the popup opens in the next frame.
template<class Arg> Ref<Arg> OpenToLook(const Ref<BRUnitInfo>& wearer)
{
    const auto arg = Ref<Arg>::Make();
    arg->unitInfo = wearer;
    arg->bViewMode = true;
    BMPopupBox::ShowPopupBox(arg);
    return arg;
}

} // namespace

void RankerSlot::Start()
{
    // This is checked once, at the start, and hides the whole slot, button included, not just the
    // card.
    if (slot == EItemType::ExclusiveLook && BMEvent::CheckSystemFunctionOff(SystemFunction::ExclusiveLooks))
        Object()->Show(false);
    // A visible card stands for a worn piece, so a press on an empty slot does nothing.
    Object()->Get<Button>()->OnPress().Subscribe(this, [this] {
        if (card->IsOn())
            OpenInfo();
    });
}

void RankerSlot::Show(Ref<BRUnitInfo> wearer)
{
    hero = std::move(wearer);
    // The card is on while FillCard initialises its widget, and the result then decides whether it
    // stays on.
    card->Show(true);
    card->Show(FillCard());
}

bool RankerSlot::FillCard()
{
    // A key of -1 means that the slot is empty. For the three families below the key is a UID into
    // the hero's own lists; for the other slots it goes into the item cell itself, narrowed to 32
    // bits.
    const std::int64_t key = BMUnit::GetWornKey(*hero, slot);
    if (key == -1)
        return false;
    switch (BMUnit::GetSlotFamily(slot)) {
    case SlotFamily::Artifact: return ShowPiece<ArtifactProfile>(card, Worn(hero->vecArtifactInfo, key));
    case SlotFamily::Accessory: return ShowPiece<AccessoryProfile>(card, Worn(hero->vecAccessory, key));
    case SlotFamily::SceneCard: return ShowPiece<SceneCardProfile>(card, Worn(hero->vecSceneCardInfo, key));
    default:
        card->Get<ResourceReward>()->Init(Ref<BRResourceInfo>::Make(ResourceType::Item, static_cast<std::int32_t>(key), -1, 1));
        return true;
    }
}

void RankerSlot::OpenInfo()
{
    // This runs only while the card is on, which after Show means that the slot had a key other
    // than -1. The uses of worn below rest on that.
    const auto worn = BMUnit::GetWornEntry(*hero, slot);
    const SlotFamily family = BMUnit::GetSlotFamily(slot);
    if (family == SlotFamily::Artifact) {
        const auto arg = OpenToLook<PBArtifactInfo>(hero);
        arg->itemType = ToInt(slot);
        arg->artifact = Worn(hero->vecArtifactInfo, worn->ItemKey);
    } else if (family == SlotFamily::SceneCard) {
        const auto arg = OpenToLook<PBSceneCardInfo>(hero);
        arg->itemType = ToInt(slot);
        arg->view = true;
        arg->sceneCard = Worn(hero->vecSceneCardInfo, worn->ItemKey);
    } else if (family == SlotFamily::Accessory) {
        OpenToLook<PBAccessoryInfo>(hero)->accessoryInfo = Worn(hero->vecAccessory, worn->ItemKey);
    } else if (slot == EItemType::ExclusiveLook) {
        // This case is told by the slot and not by its family. Whatever slot is left after it
        // opens the equipment popup, which is given the slot rather than the piece.
        OpenToLook<PBExclusiveLookItemInfo>(hero)->itemInfo = BromExtentions::ToBRResourceInfo(*worn);
    } else {
        OpenToLook<PBUnitItemEquipInfo>(hero)->itemType = slot;
    }
}
