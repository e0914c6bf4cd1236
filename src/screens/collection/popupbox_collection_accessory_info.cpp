#include "base/records/items/br_accessory_info.h"
#include "data/rules/items/accessories.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/items/accessory_stat_ui.h"

// An accessory as the tables describe it.
class PopupboxCollectionAccessoryInfo : public PopupBoxBase {
public:
    Link<AccessoryStatUI> statUI;
    Link<SceneObject> unrolled; // explains why it shows no stats
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, statUI, unrolled, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBCollectionAccessoryInfo>(boxArg); }

protected:
    void Start() override
    {
        const auto sample = Ref<BRAccessoryInfo>::Make();
        sample->ID = arg->accessoryID;
        statUI->Init(sample, /*bViewMode=*/false);
        unrolled->Show(!BMUnit::IsMaterialAccessory(sample->ID));
        CloseOnPress(closeBtn);
    }

private:
    Ref<PBCollectionAccessoryInfo> arg;
};
COMPONENT(PopupboxCollectionAccessoryInfo)
