#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "data/player/possessions/resources.h"
#include "data/rules/summons/summon_lists.h"
#include "framework/popup_args/blacksmith.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "net/protocol/game/scene_cards.h"
#include "net/session/request_guard.h"
#include "screens/blacksmith/smithy_slot_guard.h"
#include "widgets/cells/resource_reward.h"

// Names the price of a slot before it is opened.
class PopupboxBlackSmithSlotOpen : public PopupBoxBase {
public:
    Link<ResourceReward> costItem, heldItem;
    Link<Button> openBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, costItem, heldItem, openBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBlackSmithSlotOpen>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        AnswerOnPress(openBtn, [this] { SmithySlotGuard(arg->slot).Send([&] { GameServer::SceneCardSlotOpenReq(arg->slot); }); });
        if (const auto row = BMContents::GetSceneCardCreateSlotInfo(arg->slot))
            KeepDrawn(this, [this, cost = row->ToOpenCost()] {
                costItem->Init(cost);
                heldItem->Init(BMUserInfo::GetResourceInfo(*cost));
            });
    }

private:
    Ref<PBBlackSmithSlotOpen> arg;
};
COMPONENT(PopupboxBlackSmithSlotOpen)
