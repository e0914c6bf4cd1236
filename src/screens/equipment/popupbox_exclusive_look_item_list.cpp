/*
 * Lists the exclusive looks the player holds and compares the touched one with the look the popup
 * was opened for, if there is one. Touching a cell only chooses: Choose marks it, fills the info
 * panel and makes equipBtn usable. The change goes out when equipBtn is pressed, for the item the
 * panel reports at that moment. The argument must carry a hero, since his card, the effect check
 * and the change all read him.
 */
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/items.h"
#include "framework/popup_args/exclusive_looks.h"
#include "framework/scenes/kept_drawn.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/items/exclusive_look_item_info_ui.h"
#include "widgets/items/slot_choice_popup.h"

// The held exclusive looks, to put one on a hero.
class PopupboxExclusiveLookItemList : public SlotChoicePopup {
public:
    Link<ExclusiveLookItemInfoUI> ui;
    Link<ResourceRewardScrollView> scrollView;
    Link<Button> equipBtn;
    Link<UnitDetailStatDiffUI> diffUI; // optional
    Link<SceneObject> wearer;          // fills the room of the stats until something is chosen
    Link<UnitProfileLong> heroCard;
    FIELDS_OF(SlotChoicePopup, wearer, heroCard, ui, scrollView, equipBtn, diffUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBExclusiveLookItemList>(boxArg); }

protected:
    void Start() override
    {
        Follow(*scrollView);
        heroCard->Init(arg->unitInfo);
        scrollView->OnItemSelect().Subscribe(this, [this](Link<ResourceReward> cell) { Choose(cell); });
        equipBtn->OnPress().Subscribe(this, [this] {
            if (ui->GetItem())
                Equip(*arg->unitInfo, EItemType::ExclusiveLook, ui->GetItem()->Type2);
        });

        // Nothing is chosen yet, so the present look is shown alone, or an empty panel if there is
        // none.
        arg->itemInfo ? ui->Init(arg->itemInfo, nullptr, /*isActiveSpecialEffect=*/false) : ui->Init();
        KeepDrawn(this, [this] { scrollView->SetItemList(BMUserInfo::GetResourceItemType(EItemType::ExclusiveLook)); });
        equipBtn->SetUsable(false);
    }

private:
    void Choose(Link<ResourceReward> cell)
    {
        const auto chosen = cell->brResourceInfo;
        // The effect depends on both the look and the hero, so it is worked out anew for each
        // choice.
        const bool isActive = BMUnit::IsActiveExclusiveLookItemSpeicalEffect(chosen->Type2, arg->unitInfo->ID);
        scrollView->SetSelectItem(cell);
        wearer->Show(false);
        arg->itemInfo ? ui->Init(arg->itemInfo, chosen, isActive) : ui->Init(chosen, isActive);
        equipBtn->SetUsable(true);
        // A stat difference needs a look to compare with, so without one the diff is left alone.
        if (!diffUI || !arg->itemInfo)
            return;
        diffUI->Object()->Show(true);
        diffUI->Init({.unitUID = arg->unitInfo->UID, .itemType = ToInt(EItemType::ExclusiveLook), .equipItemInfo = chosen});
    }

    Ref<PBExclusiveLookItemList> arg;
};
COMPONENT(PopupboxExclusiveLookItemList)
