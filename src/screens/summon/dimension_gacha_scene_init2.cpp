#include "base/enums/e_popupbox_type.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"
#include "screens/summon/summon_tabs_scene.h"

// The summon screen, opened at the tab that the player has asked for.
class DimensionGachaSceneInit2 : public SummonTabsScene {
public:
    FIELDS_OF(SummonTabsScene)

protected:
    void Start() override
    {
        // A summon that can't be paid asks for the shop's offers. The shortcut to a shop opens a shop of its own.
        BRNetGameServer::Instance().OnGetLimitedShopInfoAck().Subscribe(this, [] {
            if (!BMPopupBox::CheckContainPopupbox(EPopupboxType::PopupboxMoveShopScene))
                BMScene::LoadScene(SceneType::EStore);
        });
        SummonTabsScene::Start();
        const auto wanted = BMScene::OwnArg<SASummons>()->tab;
        tabUI->SetOn(tabUI->Find(wanted) ? wanted : EDimensionGachaTabItemType::Hero);
    }
};
COMPONENT(DimensionGachaSceneInit2)
