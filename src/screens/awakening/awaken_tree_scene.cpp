#include "engine/ui/controls/button.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"

// The built-in scene of awakening, which needs no content: it only leads back.
class AwakenTreeScene : public BaseScene {
public:
    Link<Button> BackSceneBtn;
    FIELDS_OF(BaseScene, BackSceneBtn)

protected:
    void Start() override
    {
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
    }
};
COMPONENT(AwakenTreeScene)
