/*
 * Lets the player choose one hero from a list that the caller supplies. Start sorts the list,
 * fills the scroll view and marks the busy heroes; the choice goes back to the caller through
 * OnSelectUnit.
 */
#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/heroes.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/heroes/unit_profile_scroll_view.h"

// The player picks one of the offered heroes. Those who are busy come last, and can't be picked.
class PopupboxUnitSelect : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<UnitProfileScrollView> scrollView;
    Link<BCTMPro> descText;
    Link<SceneObject> emptyNotice;
    FIELDS_OF(PopupBoxBase, closeBtn, scrollView, descText, emptyNotice)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUnitSelect>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // First lets a single choice through, so quick taps on two cards can't publish twice. The
        // hero is taken from the card before the popup closes.
        scrollView->OnItemSelect().First().Subscribe(this, [this](Link<UnitProfile> card) {
            const auto hero = card->info;
            CloseSelf();
            arg->OnSelectUnit.Publish(hero);
        });
        descText->SetStringID(arg->descID);

        auto heroes = arg->unitList;
        // The key is false for a free hero and true for a busy one, and false sorts first.
        SortBy(heroes,
               [this](const Ref<BRUnitInfo>& hero) { return bool(FindBy(arg->filterUnit, &BRUnitInfo::UID, hero->UID)); });
        emptyNotice->Show(heroes.empty());
        scrollView->SetItemList(heroes);
        for (const auto& busy : arg->filterUnit)
            scrollView->SetUseRequest(busy->UID);
    }

private:
    Ref<PBUnitSelect> arg;
};
COMPONENT(PopupboxUnitSelect)
