#include "base/records/account/br_resource_info.h"
#include "base/type3_key.h"
#include "content/rows/resource_rows.h"
#include "data/player/possessions/resources.h"
#include "data/rules/resources.h"
#include "framework/popup_args/blacksmith.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/resource_reward_scroll_view.h"

namespace {

constexpr std::int32_t HeroPiecesTab = 1;

std::vector<Ref<BRResourceInfo>> HeldHeroPieces()
{
    std::vector<Ref<BRResourceInfo>> pieces;
    for (const auto& row : BMResource::GetResourceInfoListFromInvenType(HeroPiecesTab))
        if (const auto held = BMUserInfo::GetResourceInfo(Type3Key{row->ResourceID, row->Type2, row->Type3}); held->Value1 > 0)
            pieces.push_back(held);
    return pieces;
}

} // namespace

// Asks whose pieces a scene card is to be made of.
class PopupBoxBlackSmithMaterialSelect : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<ResourceRewardScrollView> scrollView;
    Link<SceneObject> emptyUI;
    FIELDS_OF(PopupBoxBase, closeBtn, scrollView, emptyUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBlackSmithMaterialSelect>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        KeepDrawn(this, [this] {
            const auto pieces = HeldHeroPieces();
            emptyUI->Show(pieces.empty());
            scrollView->SetItemList(pieces);
        });
        scrollView->OnItemSelect().Subscribe(this, [this](Link<ResourceReward> cell) {
            const auto split = Ref<PBBlackSmithMaterialSplit>::Make();
            split->slot = arg->slot;
            split->resource = cell->brResourceInfo.Clone();
            BMPopupBox::ShowPopupBox(split);
            CloseSelf();
        });
    }

private:
    Ref<PBBlackSmithMaterialSelect> arg;
};
COMPONENT(PopupBoxBlackSmithMaterialSelect)
