#pragma once

#include "framework/scenes/base_scene.h"

class Button;
class HeartHeaterCurrentChapterUI;
class HeartHeaterMap;
class TimerUI;

// The map of the run's chapter, where the player chooses the next point, and ends a chapter that is cleared.
class HeartHeaterMainSceneInit : public BaseScene {
public:
    Link<Button> backSceneBtn, buffBtn;
    Link<TimerUI> timer; // to the end of the season
    Link<HeartHeaterMap> map;
    Link<HeartHeaterCurrentChapterUI> chapterUI;
    bool visibleFinishPopup = true; // false: a run that is over is not celebrated at each visit
    FIELDS_OF(BaseScene, backSceneBtn, buffBtn, timer, map, chapterUI, visibleFinishPopup)

    // Heroes have been healed or revived.
    Stream<> OnChangeHeartHeaterUnit() const { return changeHeartHeaterUnit; }

protected:
    void Start() override;
    void Update() override;

private:
    void FollowReplies();
    void UpdateUI();
    void Moved();
    void EndChapter();
    Sequence LeadOnWithoutRewardList();
    void AskForRun();
    void CatchUp();

    Subject<> changeHeartHeaterUnit;
    RunSlot leadingOn;         // from the reward of a chapter
    bool isRunInDoubt = false; // it is to be asked for, since a lost reply may have changed it
};
