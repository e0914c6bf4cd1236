/*
 * Shows a speech balloon at once, by growing or by fading in, and leaves it to be read. ActionInit
 * hides it in its starting state, from which Steps takes it to full size and full alpha.
 */
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "screens/story/webtoon_base_action.h"

// A speech balloon. Its text stands in the template.
class WebtoonDialog : public WebtoonBaseAction {
public:
    ENUM_IN_CLASS(WebtoonDialogActionType, None = 0, Scale = 1, Fade = 2)

    WebtoonDialogActionType actionType = WebtoonDialogActionType::None;
    // Needed with every actionType, as ActionInit sets its alpha in any case.
    Link<Image> box;
    float endWaitTime = 2;
    FIELDS_OF(WebtoonBaseAction, actionType, box, endWaitTime)

    bool IsLine() const override { return true; }

    void ActionInit(Link<SceneObject> player) override
    {
        WebtoonBaseAction::ActionInit(player);
        Object()->Show(false);
        // Only the chosen way starts below its final value of 1; the other is already there, since
        // Steps will not touch it.
        Object()->transform.SetLocalScale(actionType == WebtoonDialogActionType::Scale ? 0.5f : 1);
        box->SetAlpha(actionType == WebtoonDialogActionType::Fade ? 0 : 1);
    }

protected:
    Sequence Steps() override
    {
        constexpr double ComeSeconds = 0.5;
        Object()->Show(true);
        if (actionType == WebtoonDialogActionType::Fade)
            co_await Tweens::Fade(box, 1, ComeSeconds);
        else if (actionType == WebtoonDialogActionType::Scale)
            co_await Tweens::Scale(Object(), 1, ComeSeconds);
        // By default Fade and Scale take 0.5 + 2 seconds in all, and None takes 2.
        co_await Seconds(endWaitTime);
    }
};
COMPONENT(WebtoonDialog)
