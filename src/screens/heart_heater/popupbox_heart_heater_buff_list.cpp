/*
 * Lists the passives that the player's run holds, in a scroll list whose cells open a tooltip when
 * tapped. The popup filters the passives and hands them to the list, and each cell passes its own
 * to a HeartHeaterBuffUI. The tooltip later takes the passive back from there, so the cell keeps
 * no second copy.
 */
#include "base/record_lists.h"
#include "base/records/dungeons/br_heart_heater_passive_info.h"
#include "content/tables/row_search.h"
#include "data/player/battles/heart_heater.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/heart_heater.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "screens/heart_heater/heart_heater_buff_ui.h"
#include "widgets/cells/cell_parts.h"

// A buff in the list. A tap explains it.
class HeartHeaterBuffScrollViewItem : public Component {
public:
    Link<Button> btn;
    Link<HeartHeaterBuffUI> buffUI;
    FIELDS_OF(Component, btn, buffUI)

    void Init(const Ref<BRHeartHeaterPassiveInfo>& info) { buffUI->Init(info); }

protected:
    void Start() override
    {
        btn->OnPress().Subscribe(this, [this] { OpenTooltip(); });
    }

private:
    void OpenTooltip()
    {
        // A cell without a screen point puts the tooltip at the origin.
        const Vec3 point = CellParts::ScreenPointOf(*Object()).value_or(Vec3{});
        const auto tip = Ref<PBHeartHeaterBuffTooltip>::Make();
        tip->info = buffUI->info;
        tip->position = {point.x, point.y};
        // Closing comes first, so that a tap on another buff replaces the tooltip instead of
        // adding a second one.
        BMPopupBox::ClosePopupBox("PopupBoxHeartHeaterBuffTooltip"_popup);
        BMPopupBox::ShowPopupBox(tip, {.hasOverlay = false});
    }
};
COMPONENT(HeartHeaterBuffScrollViewItem)

class HeartHeaterBuffScrollView : public RowScrollView<HeartHeaterBuffScrollViewItem, Ref<BRHeartHeaterPassiveInfo>> {};
COMPONENT(HeartHeaterBuffScrollView)

// The buffs that the run has collected.
class PopupboxHeartHeaterBuffList : public PopupBoxBase {
public:
    Link<HeartHeaterBuffScrollView> scrollView;
    Link<Button> closeBtn;
    Link<SceneObject> emptyObj;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn, emptyObj)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // Passives without an info row are dropped before the list sees them. The empty notice
        // counts what is left, so it also shows when the run holds only such passives.
        const auto buffs = Filtered(BMUserInfo::GetHeartHeaterPassiveList(),
                                    [](const auto& passive) { return bool(BMHeartHeater::GetPassiveInfo(passive)); });
        scrollView->SetItemList(buffs);
        emptyObj->Show(buffs.empty());
    }
};
COMPONENT(PopupboxHeartHeaterBuffList)
