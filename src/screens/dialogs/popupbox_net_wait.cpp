#include "framework/popup_args/notices.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"

// Holds the player back while the connection is lost or a purchase runs. Only its opener closes it.
class PopupboxNetWait : public PopupBoxBase {
public:
    Link<BCTMPro> desc;
    FIELDS_OF(PopupBoxBase, desc)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBNetWait>(boxArg); }

protected:
    void Start() override
    {
        if (arg->desc != -1)
            desc->SetStringID(arg->desc);
        arg->OnAck().Subscribe(this, [this] { CloseSelf(); });
    }

private:
    Ref<PBNetWait> arg;
};
COMPONENT(PopupboxNetWait)
