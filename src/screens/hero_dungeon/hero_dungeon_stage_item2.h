#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "screens/hero_dungeon/hero_stage_view.h"

// A stage as a page of the list: a title that unfolds into conditions, rewards and the way in.
class HeroDungeonStageItem2 : public HeroStageView {
public:
    Link<SceneObject> titleObj;
    Link<BCTMPro> titleStageNumber, titleName;
    Link<Button> titleBtn;

    Link<SceneObject> infoObj;
    Link<BCTMPro> infoStageNumber, infoName, infoOpenSpec, infoClearCount, playBtnText;
    Link<Button> infoBtn, playBtn;
    // These are optional.
    Link<Toggle> skipBtn;
    Link<Button> webToonBtn;
    Link<SceneObject> playCover;          // dims the button while the stage can't be played
    Link<SceneObject> lockMark, doneMark; // on the title: not open, and cleared today
    FIELDS_OF(HeroStageView, titleObj, titleStageNumber, titleName, titleBtn, infoObj, infoStageNumber, infoName, infoOpenSpec,
              infoClearCount, playBtnText, infoBtn, playBtn, skipBtn, webToonBtn, playCover, lockMark, doneMark)

    void Init();
    // True is the open page.
    void SetFold(bool isFold);
    bool IsFold() const { return infoObj->IsOn(); }
    // The stage's index, when the player has opened or closed the page.
    Stream<std::int32_t> OnClickSubtitle() const { return clickSubtitle; }

protected:
    void Created() override { SetFold(false); }
    void Start() override;

private:
    void ShowConditions();
    void Turn(bool isFold);
    void Play();
    void RefuseEarlySkip();
    void OfferStories();
    bool OffersSkip() const { return skipBtn && skipBtn->Object()->IsOn(); }

    Subject<std::int32_t> clickSubtitle;
};
