#include "engine/ui/controls/button.h"
#include "framework/popup_args/tooltips.h"
#include "framework/popups/bm_popup_box.h"

// Makes its button open the help popup.
class UIButtonShowHelpContents : public Component {
public:
    std::vector<std::int32_t> helpStrings; // a string id for each page
    FIELDS_OF(Component, helpStrings)

protected:
    void Start() override
    {
        Object()->Get<Button>()->OnPress().Subscribe(this, [this] {
            const auto help = Ref<PBHelpContent>::Make();
            help->strs = helpStrings;
            BMPopupBox::ShowPopupBox(help);
        });
    }
};
COMPONENT(UIButtonShowHelpContents)
