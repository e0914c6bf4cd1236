/*
 * Shows one exclusive look and offers the actions that fit it, depending on the flags of the
 * argument, on whether a hero came along and on whether he wears this look. Start wires the
 * presses, and UpdateUI then decides which buttons are offered. The follow-up popups are opened
 * through one template, and a change of gear closes this popup instead of redrawing it.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/rules/items/items.h"
#include "framework/actions/equipping.h"
#include "framework/popup_args/exclusive_looks.h"
#include "widgets/items/exclusive_look_item_info_ui.h"
#include "widgets/items/item_info_popup.h"

// An exclusive look, on a hero or in the inventory.
class PopupboxExclusiveLookItemInfo : public ItemInfoPopup {
public:
    Link<ExclusiveLookItemInfoUI> ui;
    Link<Button> fusionBtn;
    FIELDS_OF(ItemInfoPopup, ui, fusionBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBExclusiveLookItemInfo>(boxArg); }

protected:
    void Start() override
    {
        Serve(arg->unitInfo, EItemType::ExclusiveLook, arg->bViewMode);
        OnAction(equipBtn, [this] { PutInSlot(arg->itemInfo->Type2); });
        OnAction(changeBtn, [this] { Open<PBExclusiveLookItemList>(); });
        OnAction(enhanceBtn, [this] { Open<PBExclusiveLookItemEnhance>(); });
        OnAction(fusionBtn, [this] { Open<PBExclusiveLookItemFusion>(); });
        OnGearChanged().Subscribe(this, [this] { CloseSelf(); });
        UpdateUI();
    }

private:
    bool IsWorn() const { return WornKey() == arg->itemInfo->Type2; }

    void UpdateUI()
    {
        const std::int32_t itemID = arg->itemInfo->Type2;
        // Without a hero the special effect is passed as inactive, and his ID is not read.
        ui->Init(arg->itemInfo, arg->unitInfo && BMUnit::IsActiveExclusiveLookItemSpeicalEffect(itemID, arg->unitInfo->ID));

        // flag is a bit mask. With EQUIP set and a hero, a worn look offers release and change, an
        // unworn one equip; without a hero none of the three is offered.
        const bool dresses = arg->unitInfo && (arg->flag & ToInt(PBExclusiveLookItemInfoFlag::EQUIP));
        Offer(releaseBtn, dresses && IsWorn());
        Offer(changeBtn, dresses && IsWorn());
        Offer(equipBtn, dresses && !IsWorn());

        const auto row = BMUnit::GetItemInfo(itemID);
        // A result_itemID of -1 means there is no next item, so enhancing and fusing are both
        // withheld.
        const bool rises = row && row->result_itemID != -1 && (arg->flag & ToInt(PBExclusiveLookItemInfoFlag::ENHANCE));
        Offer(enhanceBtn, rises);
        Offer(fusionBtn, rises);
    }

    // A grade-up with a hero acts on what he wears, so he goes along only if that is this item.
    template<class Arg> void Open()
    {
        const auto next = Ref<Arg>::Make();
        next->unitInfo = IsWorn() ? arg->unitInfo : nullptr;
        next->itemInfo = arg->itemInfo;
        LeadTo(next);
    }

    Ref<PBExclusiveLookItemInfo> arg;
};
COMPONENT(PopupboxExclusiveLookItemInfo)
