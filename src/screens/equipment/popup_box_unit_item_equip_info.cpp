#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/item_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/items/items.h"
#include "data/rules/items/slots.h"
#include "framework/extensions/resources.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/message_popups.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/items/item_info_popup.h"
#include "widgets/items/unit_equip_item_info_ui.h"

namespace {

constexpr std::int32_t TopGradeText = 33844;

} // namespace

// A piece of equipment, in a hero's slot or in the inventory.
class PopupBoxUnitItemEquipInfo : public ItemInfoPopup {
public:
    Link<UnitEquipItemInfoUI> equipInfo;
    FIELDS_OF(ItemInfoPopup, equipInfo)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUnitItemEquipInfo>(boxArg); }

protected:
    void Start() override
    {
        Serve(arg->unitInfo, arg->itemType, arg->bViewMode);
        worn = arg->unitInfo ? BMUnit::GetWornEntry(*arg->unitInfo, arg->itemType) : nullptr;
        const auto item = worn ? BromExtentions::ToBRResourceInfo(*worn) : arg->itemInfo;
        equipInfo->Init(item, item ? BMUnit::GetItemType(item->Type2) : arg->itemType, arg->unitInfo);

        const bool isWorn = worn && worn->UnitUID != -1;
        Offer(releaseBtn, isWorn);
        Offer(changeBtn, isWorn);
        Offer(enhanceBtn, true);
        if (const auto row = item ? BMUnit::GetItemInfo(item->Type2) : nullptr; row && row->result_itemID == -1)
            ShowReady(enhanceBtn, false);
        OnAction(changeBtn, [this] { OpenChange(); });
        OnAction(enhanceBtn, [this] { OpenGradeUp(); });
    }

private:
    void OpenChange()
    {
        const auto change = Ref<PBUnitEquipChange>::Make();
        change->unitInfo = arg->unitInfo;
        change->itemType = arg->itemType;
        LeadTo(change);
    }

    void OpenGradeUp()
    {
        const auto row = BMUnit::GetItemInfo(equipInfo->itemInfo->Type2);
        if (!row)
            return;
        if (row->result_itemID == -1) {
            BMPopupBox::ShowToast(BMString::GetString(TopGradeText));
            return;
        }
        if (worn) {
            const auto inPlace = Ref<PBUnitEquipEnhance>::Make();
            inPlace->unitInfo = arg->unitInfo;
            inPlace->equipInfo = worn;
            return LeadTo(inPlace);
        }
        const auto merge = Ref<PBInventoryWeaponEnhance>::Make();
        merge->itemInfo = arg->itemInfo;
        LeadTo(merge);
    }

    Ref<PBUnitItemEquipInfo> arg;
    Ref<BRUnitEquipInfo> worn;
};
COMPONENT(PopupBoxUnitItemEquipInfo)
