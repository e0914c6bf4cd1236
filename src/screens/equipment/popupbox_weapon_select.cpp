/*
 * Lists what the player holds for one slot and sends the change as soon as a cell is touched, with
 * no separate confirmation, then closes. The list is built from the item rules and keeps those
 * with stock.
 */
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/items.h"
#include "framework/actions/equipping.h"
#include "framework/popup_args/equipment.h"
#include "framework/scenes/kept_drawn.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/items/slot_choice_popup.h"

// A plain list of the held pieces for a slot: the one that is touched is put on.
class PopupboxWeaponSelect : public SlotChoicePopup {
public:
    Link<ResourceRewardScrollView> scrollView;
    Link<SceneObject> defaultText;
    FIELDS_OF(SlotChoicePopup, scrollView, defaultText)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBWeaponSelect>(boxArg); }

protected:
    void Start() override
    {
        Follow(*scrollView);
        scrollView->OnItemSelect().Subscribe(this, [this](Link<ResourceReward> cell) {
            SendEquipChange(arg->unitInfo->UID, arg->slotType, cell->brResourceInfo->Type2);
            CloseSelf();
        });
        KeepDrawn(this, [this] { ShowHeld(); });
    }

private:
    void ShowHeld()
    {
        std::vector<Ref<BRResourceInfo>> held;
        // slotType serves as the item type here. Each id of the rules is looked up in the
        // inventory, and an amount of 0 is left out: with stocks of 2, 0 and 1, the first and
        // third appear, in the order of the rules.
        for (const auto& row : BMUnit::GetItemListFromItemType(arg->slotType))
            if (const auto stock = BMUserInfo::GetResourceInfo(ResourceType::Item, row->itemID); stock->Value1 != 0)
                held.push_back(stock);
        defaultText->Show(!held.empty());
        scrollView->SetItemList(held);
    }

    Ref<PBWeaponSelect> arg;
};
COMPONENT(PopupboxWeaponSelect)
