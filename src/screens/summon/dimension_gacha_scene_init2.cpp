#include "base/enums/e_popupbox_type.h"
#include "data/player/player_state.h"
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
        // A summon that can't be paid asks for the shop's offers. The quick menu and the shortcut to a shop have ways of their
        // own.
        BRNetGameServer::Instance().OnGetLimitedShopInfoAck().Subscribe(this, [] {
            if (BRNetGameServer::Instance().IsAskerHere() && !BMUserInfo::State().flotingMenuOpen &&
                !BMPopupBox::CheckContainPopupbox(EPopupboxType::PopupboxMoveShopScene))
                BMScene::LoadScene(SceneType::EStore);
        });
        SummonTabsScene::Start();
        const auto wanted = BMScene::OwnArg<SASummons>()->tab;
        tabUI->SetOn(tabUI->Find(wanted) ? wanted : EDimensionGachaTabItemType::Hero);
    }
};
COMPONENT(DimensionGachaSceneInit2)
