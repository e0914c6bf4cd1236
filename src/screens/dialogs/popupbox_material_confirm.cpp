#include "content/assets/asset.h"
#include "framework/popup_args/dialogs.h"
#include "screens/dialogs/popupbox_confirm.h"
#include "widgets/cells/resource_reward.h"

// A message with a cell for each material.
class PopupboxMaterialConfirm : public PopupboxConfirm {
public:
    Link<SceneObject> materialLayout;
    FIELDS_OF(PopupboxConfirm, materialLayout)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        PopupboxConfirm::InitPopupbox(boxArg);
        argAddOn = Expect<PBMaterialConfirm>(boxArg);
    }

protected:
    void Start() override
    {
        PopupboxConfirm::Start();
        BMAsset::LoadAsObservable("common", "resource_reward").NotNone().Subscribe(this, [this](const Ref<Template>& source) {
            for (const auto& material : argAddOn->resourceList)
                source->Instantiate(materialLayout)->Get<ResourceReward>()->Init(material);
        });
    }

private:
    Ref<PBMaterialConfirm> argAddOn;
};
COMPONENT(PopupboxMaterialConfirm)
