/*
 * Decides what a touch on an item of the inventory's list does, and keeps the side panel's toggle,
 * its text and its icon in step with the scene. Whether the panel is open is held by the scene,
 * not here: a press on the toggle asks the scene to change it, and the toggle and icon are then
 * drawn from the scene's state. While the panel is open a touch is passed on to it. Otherwise the
 * tab and the record decide whether the touch opens the panel or a popup.
 */
#include "screens/inventory/inventory_side_menu_ui.h"

#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/items.h"
#include "data/rules/resources.h"
#include "engine/core/text_id.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/accessories.h"
#include "framework/popup_args/artifacts.h"
#include "framework/popup_args/equipment.h"
#include "framework/popup_args/exclusive_looks.h"
#include "framework/popup_args/inventory.h"
#include "framework/popup_args/rewards.h"
#include "framework/popup_args/scene_cards.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "net/protocol/game/items.h"

COMPONENT(InventorySideMenuUI)

namespace {

// Id of the question's text, into which the name of the box is put.
constexpr std::int32_t OpenBoxText = 10326;

// The symbol is drawn as a cross, which is a plus at rest.
constexpr Vec3 IconAtRest{0, 0, 45};
// An angle to turn by, not a target: 45 + 225 = 270 degrees, a multiple of 90, at which the symbol
// looks as it is drawn, a cross.
constexpr Vec3 IconTurn{0, 0, 225};
constexpr double IconSeconds = 0.5;

constexpr Vec3 FlightTilt{0, 0, -9};
constexpr Vec3 Flight{50, 50, 0};
constexpr double FlightSeconds = 0.3;

void OpenInfo(const Ref<BRArtifactInfo>& artifact)
{
    const auto info = Ref<PBArtifactInfo>::Make();
    info->artifact = artifact;
    BMPopupBox::ShowPopupBox(info);
}

void OpenInfo(const Ref<BRSceneCard>& card)
{
    const auto info = Ref<PBSceneCardInfo>::Make();
    info->sceneCard = card;
    info->view = true;
    BMPopupBox::ShowPopupBox(info);
}

void OpenInfo(const Ref<BRAccessoryInfo>& accessory)
{
    using enum PBAccessoryInfoButtonFlag;
    const auto info = Ref<PBAccessoryInfo>::Make();
    info->accessoryInfo = accessory;
    info->unitInfo = BMUserInfo::GetUnitInfo(accessory->EquipUnitUID);
    info->flag = ToInt(LOCK) | ToInt(FUSION) | ToInt(STAT_CHANEG);
    BMPopupBox::ShowPopupBox(info);
}

// Of the items that are held by amount, only equipment and exclusive looks have a popup.
void OpenInfo(const Ref<BRResourceInfo>& item)
{
    const EItemType type = BMUnit::GetItemType(item->Type2);
    // This range test needs the equipment types to stay together in EItemType. A type put between
    // Weapon and Boots would get the equipment popup as well.
    if (type >= EItemType::Weapon && type <= EItemType::Boots) {
        const auto info = Ref<PBUnitItemEquipInfo>::Make();
        info->itemInfo = item;
        BMPopupBox::ShowPopupBox(info);
    } else if (type == EItemType::ExclusiveLook) {
        const auto info = Ref<PBExclusiveLookItemInfo>::Make();
        info->itemInfo = item;
        info->flag = ToInt(PBExclusiveLookItemInfoFlag::ENHANCE);
        BMPopupBox::ShowPopupBox(info);
    }
}

void OpenSelectBox(const Ref<BRResourceInfo>& box)
{
    const auto choice = Ref<PBSelectBox>::Make();
    choice->selectBoxInfo = box;
    BMPopupBox::ShowPopupBox(choice);
}

void OpenRecall(const BRResourceInfo& ticket)
{
    const auto recall = Ref<PBSelectBoxRecall>::Make();
    recall->unitID = ticket.Type2;
    BMPopupBox::ShowPopupBox(recall);
}

} // namespace

void InventorySideMenuUI::Start()
{
    const auto scene = dependencyScript;
    scene->list->OnItemSelect().Subscribe(this, [this](const InventoryCell& cell) { Touch(cell); });
    sellToggle->OnPress().Subscribe(this, [scene](bool isOn) { scene->SetSideOpen(isOn); });

    scene->OnSelectTabAsObserable().Subscribe(this, [this, scene] {
        const bool decomposes = scene->Tab().side == InventorySide::Decomposition;
        sellText->SetStringID(decomposes ? "inventory.decompose"_text : "inventory.sell"_text);
    });
    scene->IsSideOpen().Subscribe(this, [this](bool isOpen) {
        // Touch can open the panel without a press on the toggle, so the toggle has to follow the
        // scene.
        sellToggle->SetOn(isOpen);
        if (!isOpen)
            return void(Tweens::Rotate(sellPlusIcon, IconAtRest, IconSeconds));
        // RotateBy counts from the present angle. Opening in the middle of the closing turn would
        // otherwise end at a slant, so the icon is put at rest first.
        sellPlusIcon->transform.SetLocalRotation(IconAtRest);
        Tweens::RotateBy(sellPlusIcon, IconTurn, IconSeconds);
    });
}

// The order of the tests matters: an open panel gets the touch whatever the record is. On a closed
// decomposition tab the touch only opens the panel and chooses nothing, so the item must be
// touched again. In the last branch std::visit picks the overload of OpenInfo by the record's
// type, so every type the record can hold needs one.
void InventorySideMenuUI::Touch(const InventoryCell& cell)
{
    if (dependencyScript->IsSideOpen().Value())
        choices.Publish(cell);
    else if (dependencyScript->Tab().side == InventorySide::Decomposition)
        dependencyScript->SetSideOpen(true);
    else if (cell.item.Is<BRResourceInfo>())
        OpenResource(cell.item.As<BRResourceInfo>());
    else
        std::visit([](const auto& card) { OpenInfo(card); }, cell.item.record);
}

void InventorySideMenuUI::OpenResource(const Ref<BRResourceInfo>& resource)
{
    // The amount is looked up anew, since the cell may still show a resource that has run out.
    if (BMUserInfo::GetResourceValue(*resource) < 1)
        return;
    switch (static_cast<ResourceType>(resource->Type1)) {
    case ResourceType::Item: return OpenInfo(resource);
    case ResourceType::ItemRandomBoxInven: return AskToOpenRandomBox(resource);
    case ResourceType::SelectBox: return OpenSelectBox(resource);
    case ResourceType::HeroRecallTicket: return OpenRecall(*resource);
    default: return;
    }
}

void InventorySideMenuUI::AskToOpenRandomBox(const Ref<BRResourceInfo>& box)
{
    // While the guard is busy with an earlier box, the question is not even asked.
    if (boxOpening.IsBusy())
        return;
    // The box is captured by value because the answer comes after this method has returned.
    const auto open = [this, box] { boxOpening.Send([&] { GameServer::DecomItemRandomBoxReq(box); }); };
    BMPopupBox::ShowQuestion(BMString::GetString(OpenBoxText, BMResource::GetResourceName(box)), this, open)->icon = box;
}

void InventorySideMenuUI::PlayDecreaseEffect(Link<ResourceReward> cell)
{
    const auto ghost = effect->Object();
    const auto effectCanvas = ghost->Get<CanvasGroup>();
    // One ghost serves all flights. A call within 0.3 seconds of the last finds it still moving,
    // so its tweens are stopped before it is placed again.
    Tween::KillAllOn(ghost.Get());
    ghost->Show(true);
    effect->Init(cell->brResourceInfo);
    ghost->transform.SetWorldPosition(cell->Object()->transform.WorldPosition());
    // Starting from the cell's own rotation keeps the tilt of -9 degrees from adding up over
    // repeated flights.
    ghost->transform.SetLocalRotation(cell->Object()->transform.LocalRotation());
    // The last flight faded it to 0.
    effectCanvas->SetAlpha(1);

    Tweens::RotateBy(ghost, FlightTilt, FlightSeconds);
    // Relative makes Flight an offset from the cell's place, not a point to fly to.
    Tweens::Move(ghost, Flight, FlightSeconds, Tweens::Space::Local).Relative();
    Tweens::Fade(effectCanvas, 0, FlightSeconds).OnComplete([ghost] { ghost->Show(false); });
}
