/*
 * Opens the popup that fits a hero's slot, and sends changes of gear to the server. ShowSlotPopup
 * looks up what is worn and passes it to the opener for that family of slots, which shows either
 * the piece or a list to choose from. Both forms of SendEquipChange end in one request under a
 * single guard for the whole program. That guard also answers IsGearChanging, which keeps the slot
 * popups shut, and its success is published through OnGearChanged.
 */
#include "framework/actions/equipping.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/scene_cards.h"
#include "data/rules/items/slots.h"
#include "engine/core/managed.h"
#include "framework/extensions/resources.h"
#include "framework/popup_args/accessories.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popup_args/equipment.h"
#include "framework/popup_args/exclusive_looks.h"
#include "framework/popup_args/scene_cards.h"
#include "framework/popups/bm_popup_box.h"
#include "net/protocol/game/items.h"
#include "net/session/request_guard.h"

namespace {

Managed<RequestGuard> changing;
Managed<Subject<>> changed;

// The record can still be filled: popups open in the next frame.
template<class Arg> Ref<Arg> Open(const Ref<BRUnitInfo>& hero)
{
    const auto arg = Ref<Arg>::Make();
    arg->unitInfo = hero;
    BMPopupBox::ShowPopupBox(arg);
    return arg;
}

void OpenItem(const Ref<BRUnitInfo>& hero, EItemType slot, bool isFilled)
{
    if (isFilled)
        Open<PBUnitItemEquipInfo>(hero)->itemType = slot;
    else
        Open<PBUnitEquipChange>(hero)->itemType = slot;
}

// A look is shown through a resource record made from the worn entry, so unlike the openers below
// it needs no lookup among the player's possessions.
void OpenLook(const Ref<BRUnitInfo>& hero, const Ref<BRUnitEquipInfo>& worn)
{
    if (worn)
        Open<PBExclusiveLookItemInfo>(hero)->itemInfo = BromExtentions::ToBRResourceInfo(*worn);
    else
        Open<PBExclusiveLookItemList>(hero);
}

void OpenArtifact(const Ref<BRUnitInfo>& hero, EItemType slot, const Ref<BRArtifactInfo>& artifact)
{
    // No artifact means an empty slot, or a key that the lookup did not find; both lead to the
    // list.
    if (!artifact) {
        Open<PBArtifactList>(hero)->itemType = ToInt(slot);
        return;
    }
    const auto arg = Open<PBArtifactInfo>(hero);
    arg->itemType = ToInt(slot);
    arg->artifact = artifact;
}

void OpenSceneCard(const Ref<BRUnitInfo>& hero, EItemType slot, const Ref<BRSceneCard>& card)
{
    if (!card) {
        Open<PBSceneCardList>(hero)->itemType = ToInt(slot);
        return;
    }
    const auto arg = Open<PBSceneCardInfo>(hero);
    arg->itemType = ToInt(slot);
    arg->sceneCard = card;
}

void OpenAccessory(const Ref<BRUnitInfo>& hero, const Ref<BRAccessoryInfo>& accessory)
{
    using enum PBAccessoryInfoButtonFlag;
    if (!accessory) {
        // Both accessory types are joined into one flag, so the list is not narrowed to one of
        // them. That is why this opener is not told the slot.
        Open<PBAccessoryList>(hero)->flag = ToInt(AccessoryListType::Accessory1) | ToInt(AccessoryListType::Accessory2);
        return;
    }
    const auto arg = Open<PBAccessoryInfo>(hero);
    arg->accessoryInfo = accessory;
    // The buttons are OR-ed into one number, so another button is added as a further term.
    arg->flag = ToInt(LOCK) | ToInt(EQUIP) | ToInt(FUSION) | ToInt(STAT_CHANEG);
}

} // namespace

void ShowSlotPopup(const Ref<BRUnitInfo>& hero, EItemType slot)
{
    if (IsGearChanging())
        return;
    const auto worn = BMUnit::GetWornEntry(*hero, slot);
    // An empty slot gives -1, the same key that takes a piece off. The lookups below then decide
    // by their result whether the piece or the list is opened.
    const std::int64_t key = worn ? worn->ItemKey : -1;
    switch (BMUnit::GetSlotFamily(slot)) {
    // The exclusive look belongs to the item family but has popups of its own, so it is picked out
    // before the general item popup.
    case SlotFamily::Item: return slot == EItemType::ExclusiveLook ? OpenLook(hero, worn) : OpenItem(hero, slot, bool(worn));
    case SlotFamily::Artifact: return OpenArtifact(hero, slot, BMUserInfo::GetArtifactInfo(key));
    case SlotFamily::SceneCard: return OpenSceneCard(hero, slot, BMUserInfo::GetSceneCardInfo(key));
    case SlotFamily::Accessory: return OpenAccessory(hero, BMUserInfo::GetAccessoryInfo(key));
    default: return;
    }
}

void SendEquipChange(const std::vector<Ref<BRUnitEquipInfo>>& changes)
{
    if (changes.empty())
        return;
    // Frees the guard first, since it would hold back a second change while the first is
    // unanswered. The newest change thus takes over, and the gear counts as changing until its
    // answer.
    changing->Release();
    // The program owns the wait, so the answer still counts after the screen that asked has
    // closed. The request borrows `changes` by reference and must run within this call.
    changing->Send(&Owner::Program(), [&] { GameServer::UnitEquipInfoChangeReq(changes); }, [] { changed->Publish(); });
}

void SendEquipChange(std::int64_t unitUID, EItemType slot, std::int64_t itemKey)
{
    // The record is filled by position: hero, slot, key. Both integers at the ends are 64 bits
    // wide, so swapping them would still compile.
    SendEquipChange({Ref<BRUnitEquipInfo>::Of({unitUID, ToInt(slot), itemKey})});
}

bool IsGearChanging()
{
    return changing->IsBusy();
}

void OnceGearIsKnown(Owner* screen, std::function<void()> action)
{
    // This waits for the guard to be free, not for a success. The action should therefore read the
    // gear anew and not assume that the change was made.
    Watch(IsGearChanging).First(std::logical_not()).Subscribe(screen, std::move(action));
}

Stream<> OnGearChanged()
{
    return *changed;
}
