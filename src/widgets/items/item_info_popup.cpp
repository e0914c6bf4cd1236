/*
 * Wires and shows the buttons of a popup about one item. Serve stores the hero, slot and view mode
 * that the other methods read, so it has to run before them. Wiring and showing are separate:
 * OnAction decides what a press does, Offer whether the button is seen.
 */
#include "widgets/items/item_info_popup.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/rules/items/slots.h"
#include "engine/scene/scene_object.h"
#include "framework/actions/equipping.h"
#include "framework/popups/bm_popup_box.h"

namespace {

constexpr double LockRestSeconds = 0.5;

void Paint(Link<Button> button, const char* face, const char* letters)
{
    button->Target()->SetColor(Color::Named(face));
    button->Object()->Find("Label")->Get<Graphic>()->SetColor(Color::Named(letters));
}

} // namespace

void ItemInfoPopup::Serve(Ref<BRUnitInfo> wearer, EItemType servedSlot, bool viewMode)
{
    hero = std::move(wearer);
    slot = servedSlot;
    isViewMode = viewMode;
    // Needs isViewMode to be set already, since OnAction wires nothing in view mode. Close is
    // wired in both modes.
    OnAction(releaseBtn, [this] { PutInSlot(-1); });
    CloseOnPress(closeBtn);
}

void ItemInfoPopup::OnAction(Link<Button> button, std::function<void()> action)
{
    if (button && !isViewMode)
        button->OnPress().Subscribe(this, std::move(action));
}

void ItemInfoPopup::OnLockAction(std::function<void(std::int32_t)> send)
{
    if (isViewMode)
        return;
    // Each button has its own pause: a second press on the same one within 0.5 seconds is dropped.
    lockBtn->OnPress().ThrottleFirst(LockRestSeconds).Subscribe(this, [send] { send(1); });
    unlockBtn->OnPress().ThrottleFirst(LockRestSeconds).Subscribe(this, [send] { send(0); });
}

void ItemInfoPopup::Offer(Link<Button> button, bool isOffered)
{
    ShowPart(button, isOffered && !isViewMode);

    // Where an item can be put on, that is the next step, and growing it steps back.
    if (button && button == equipBtn && enhanceBtn)
        isOffered ? Paint(enhanceBtn, "slate", "white") : Paint(enhanceBtn, "amber", "onAmber");

    // Judged anew after each change, so the row hides with its last button and returns with the
    // first.
    if (const auto row = Object()->Find("Buttons"))
        row->Show(std::ranges::any_of(row->ChildList(), &SceneObject::IsOn));
}

void ItemInfoPopup::OfferLock(std::int32_t lockEnable)
{
    // 0 offers only the lock, 1 only the unlock, and another value neither.
    Offer(lockBtn, lockEnable == 0);
    Offer(unlockBtn, lockEnable == 1);
}

std::int64_t ItemInfoPopup::WornKey() const
{
    return hero ? BMUnit::GetWornKey(*hero, slot) : -1;
}

void ItemInfoPopup::PutInSlot(std::int64_t itemKey)
{
    // Without a hero nothing is sent, yet the popup still closes.
    if (hero)
        SendEquipChange(hero->UID, slot, itemKey);
    CloseSelf();
}

void ItemInfoPopup::LeadTo(Ref<PopupBoxArg> next)
{
    BMPopupBox::ShowPopupBox(std::move(next));
    CloseSelf();
}
