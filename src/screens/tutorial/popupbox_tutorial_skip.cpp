#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/tutorial.h"
#include "net/protocol/game/tutorial.h"

// Offers to skip all tutorials. The reply brings what they would have given, and the hub finds none due.
class PopupboxTutorialSkip : public PopupBoxBase {
public:
    Link<Button> CancelBtn; // skips them
    FIELDS_OF(PopupBoxBase, CancelBtn)

protected:
    void Start() override
    {
        GameServer::OnTutorialSkipAck().Subscribe(this, [] { BMScene::LoadScene(SceneType::EMenu, {.stack = false}); });
        CancelBtn->OnPress().Subscribe(this, [this] { PaymentOf(*this).Send([&] { GameServer::TutorialSkipReq(); }); });
    }
};
COMPONENT(PopupboxTutorialSkip)

// The button on a tutorial's steps that opens it.
class TutorialSkipButton : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        Object()->Get<Button>()->OnPress().Subscribe(this, [] {
            if (!BMPopupBox::CheckPopupBox("PopupboxTutorialSkip"_popup))
                BMPopupBox::ShowPopupBox("PopupboxTutorialSkip"_popup);
        });
    }
};
COMPONENT(TutorialSkipButton)
