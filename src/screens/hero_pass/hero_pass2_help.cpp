#include "screens/hero_pass/hero_pass2_help.h"

#include "content/rows/pass_rows.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/hero_pass.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"

COMPONENT(HeroPass2HelpContentUI)

void HeroPass2HelpContentUI::Start()
{
    Object()->Get<Button>()->OnPress().Subscribe(this, [this] {
        const auto help = Ref<PBHelpContentHeroPass2>::Make();
        help->passType = passType;
        help->strs = helpStrings;
        BMPopupBox::ShowPopupBox(help);
    });
}

class PopupBoxHelpContentHeroPass2 : public PopupBoxBase {
public:
    Link<SceneObject> descParent;
    Link<SceneObject> strText; // the paragraph that is copied
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, descParent, strText, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBHelpContentHeroPass2>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        strText->Show(false);
        if (const auto pass = BMResource::GetHeroPass2PassTypeInfo(arg->passType))
            AddParagraph(pass->helpString);
        for (const std::int32_t textID : arg->strs)
            AddParagraph(textID);
    }

private:
    void AddParagraph(std::int32_t textID)
    {
        const auto paragraph = strText->Copy(descParent);
        paragraph->Show(true);
        paragraph->GetBelow<BCTMPro>()->SetStringID(textID);
    }

    Ref<PBHelpContentHeroPass2> arg;
};
COMPONENT(PopupBoxHelpContentHeroPass2)
