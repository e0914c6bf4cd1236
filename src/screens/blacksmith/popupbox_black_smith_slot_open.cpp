#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/core/managed.h"
#include "framework/popup_args/blacksmith.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"
#include "widgets/cells/resource_reward.h"

// Outlives the popup, which closes as it sends.
static Managed<RequestGuard> forging;

// Names the price of a slot before it is opened.
class PopupboxBlackSmithSlotOpen : public PopupBoxBase {
public:
    Link<ResourceReward> costItem;
    Link<Button> openBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, costItem, openBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBlackSmithSlotOpen>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        CloseOnPress(openBtn,
                     [this] { forging->Send([&] { BRNetGameServer::Instance().proxy.SceneCardSlotOpenReq(arg->slot); }); });
        if (const auto row = BMContents::GetSceneCardCreateSlotInfo(arg->slot))
            costItem->Init(row->ToOpenCost());
    }

private:
    Ref<PBBlackSmithSlotOpen> arg;
};
COMPONENT(PopupboxBlackSmithSlotOpen)
