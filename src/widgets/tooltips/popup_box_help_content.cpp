/*
 * Fills a help popup with one paragraph for each text id of its argument, and closes it on a
 * button press. InitPopupbox must have stored the argument before Start runs, because Start reads
 * the ids from it.
 */
#include "content/texts/bm_string.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/tooltips.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"

// The paragraphs behind a help button.
class PopupBoxHelpContent : public PopupBoxBase {
public:
    Link<SceneObject> descParent;
    Link<BCTMPro> strText; // copied for each paragraph
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, descParent, strText, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBHelpContent>(boxArg); }

protected:
    void Start() override
    {
        strText->Object()->Show(false);
        for (const std::int32_t id : arg->strs) {
            const auto paragraph = strText->Object()->Copy(descParent);
            // The sample was hidden above, so each copy has to be shown; an empty list of ids
            // gives no paragraphs.
            paragraph->Show(true);
            paragraph->Get<BCTMPro>()->SetText(BMString::GetString(id));
        }
        CloseOnPress(closeBtn);
    }

private:
    Ref<PBHelpContent> arg;
};
COMPONENT(PopupBoxHelpContent)
