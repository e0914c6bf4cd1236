#include "data/player/player_state.h"
#include "framework/actions/purchasing.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/base_scene.h"

// Stands where the hub will be. It leads to the options, and sends the purchases that wait in the backup.
class BareMenuScene : public BaseScene {
public:
    Link<Label> nickName;
    Link<Button> btnOption;
    FIELDS_OF(BaseScene, nickName, btnOption)

protected:
    void Start() override
    {
        LogPending();
        SetBackPressKey();
        nickName->SetText(BMUserInfo::State().NickName);
        btnOption->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox(EPopupboxType::PopupboxOption); });
        BMPurchasing::BackupProcessPurchase();
    }
};
COMPONENT(BareMenuScene)
