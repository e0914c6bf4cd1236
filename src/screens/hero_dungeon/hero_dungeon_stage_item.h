#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "screens/hero_dungeon/hero_stage_view.h"

// A stage as one card, which neither folds nor skips. Template: "scenes/herodungeon:HeroDungeonStageItem".
class HeroDungeonStageItem : public HeroStageView {
public:
    Link<Image> profileImage;
    std::vector<Link<Image>> background;
    Link<BCTMPro> strName, strClearCnt, subtitle;
    Link<Label> startText;
    Link<Button> startBtn;
    Link<SceneObject> dungeonLockPrevDungeon; // holds a copy of the next one for each condition
    Link<SceneObject> lockSpecOriginal;
    FIELDS_OF(HeroStageView, profileImage, background, strName, strClearCnt, subtitle, startText, startBtn,
              dungeonLockPrevDungeon, lockSpecOriginal)

    void Init();

protected:
    void Start() override;

private:
    void ShowConditions();
};
