/*
 * Shows a chapter's number, title, line and character one after another, then fades the overlay
 * and closes itself. InitPopupbox has to run before Start, which reads its texts and images from
 * the argument. Whoever opened the popup hears of the end through subjectComplete.
 */
#include "content/texts/bm_string.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/story.h"
#include "framework/popups/popup_box_base.h"
#include "framework/story/scenarios.h"
#include "framework/text/bctm_pro.h"

// The title of a chapter, before its story.
class PopupboxScenarioIntro : public PopupBoxBase {
public:
    Link<BCTMPro> textNum;
    Link<Label> textTitle;
    Link<Image> backgroundOverlay, imgLine, imgChar;
    FIELDS_OF(PopupBoxBase, textNum, textTitle, backgroundOverlay, imgLine, imgChar)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBScenarioIntro>(boxArg); }
    void ClosePopup() override { arg->subjectComplete.Publish(0); }

protected:
    void Start() override
    {
        textNum->SetText(arg->scenarioIndex);
        // Emptied, so that the title isn't seen before Play types it.
        textTitle->SetText("");
        BMScenarios::SetScenarioAlbumCharacterLine(arg->scenarioChapterImageID, imgLine);
        BMScenarios::SetScenarioAlbumCharacter(arg->scenarioChapterImageID, imgChar);
        Run(Play());
    }

private:
    Sequence Play()
    {
        co_await Tweens::MoveY(textNum->Object(), 0, 0.6, Tweens::Space::Local).SetEase(Ease::OutCirc);
        co_await Tweens::Type(textTitle, BMString::GetString(arg->scenarioNameID), 1);

        // Not awaited, so the line fades in while it grows; the awaited scaling lasts just as
        // long.
        Tweens::Fade(imgLine, 1, 1.5);
        co_await Tweens::Scale(imgLine->Object(), 1, 1.5).SetEase(Ease::OutCirc);

        // Three tweens of one second run together: the line drifts 50 to the side from where it
        // stands and fades out as the character fades in.
        Tweens::Fade(imgLine, 0, 1);
        Tweens::Fade(imgChar, 1, 1);
        co_await Tweens::MoveX(imgLine->Object(), 50, 1, Tweens::Space::Local).Relative();

        co_await Tweens::Fade(backgroundOverlay, 0, 1.5);
        CloseSelf();
    }

    Ref<PBScenarioIntro> arg;
};
COMPONENT(PopupboxScenarioIntro)
