#include "base/records/account/br_resource_info.h"
#include "content/assets/asset.h"
#include "framework/popup_args/dialogs.h"
#include "screens/dialogs/popupbox_yes_no.h"

// A question with an icon for each material.
class PopupboxMaterialYesNo : public PopupboxYesNo {
public:
    Link<SceneObject> materialLayout;
    FIELDS_OF(PopupboxYesNo, materialLayout)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        PopupboxYesNo::InitPopupbox(boxArg);
        argAddOn = Expect<PBMaterialYesNo>(boxArg);
    }

protected:
    void Start() override
    {
        PopupboxYesNo::Start();
        BMAsset::LoadAsObservable("common", "resourceIconHelperS").NotNone().Subscribe(this, [this](const Ref<Template>& source) {
            for (const auto& material : argAddOn->resourceList)
                source->Instantiate(materialLayout)->GetBelow<ResourceIconHelper>()->SetIconType(material->GetType3Key());
        });
    }

private:
    Ref<PBMaterialYesNo> argAddOn;
};
COMPONENT(PopupboxMaterialYesNo)
