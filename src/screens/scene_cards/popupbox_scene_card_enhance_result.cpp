/*
 * Shows the level and skill grade that a scene card has now and plays the level-up sound once on
 * opening. It takes the same argument type as the popup that asks for the order but reads just
 * sceneCard from it, so the opener has to put the raised card there before Start runs.
 */
#include "base/records/items/br_scene_card.h"
#include "data/rules/items/scene_cards.h"
#include "framework/popup_args/scene_cards.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "screens/scene_cards/scene_card_page.h"

// A scene card after its level-up.
class PopupboxSceneCardEnhanceResult : public PopupBoxBase {
public:
    Link<SceneCardPage> page;
    Link<BCTMPro> enhanceCountText, skillGradeText;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, page, enhanceCountText, skillGradeText, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSceneCardEnhance>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        page->Init(arg->sceneCard);
        enhanceCountText->SetText(BMUnit::GetSceneCardLevel(*arg->sceneCard));
        skillGradeText->SetText(arg->sceneCard->SkillGrade);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_sceneCardEnhance");
    }

private:
    Ref<PBSceneCardEnhance> arg;
};
COMPONENT(PopupboxSceneCardEnhanceResult)
