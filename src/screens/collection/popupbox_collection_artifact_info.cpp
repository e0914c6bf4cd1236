#include "engine/ui/controls/button.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/items/artifact_options_ui.h"

// An artifact as the tables describe it, before its options are rolled.
class PopupboxCollectionArtifactInfo : public PopupBoxBase {
public:
    Link<ArtifactOptionsUI> options;
    Link<BCTMPro> closeText;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, options, closeText, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBCollectionArtifactInfo>(boxArg); }

protected:
    void Start() override
    {
        options->InitUnrolled(arg->artifact);
        if (arg->closeText != -1)
            closeText->SetStringID(arg->closeText);
        closeBtn->OnPress().Subscribe(this, [this] {
            CloseSelf();
            arg->closeSubject.Publish(0);
        });
    }

private:
    Ref<PBCollectionArtifactInfo> arg;
};
COMPONENT(PopupboxCollectionArtifactInfo)
