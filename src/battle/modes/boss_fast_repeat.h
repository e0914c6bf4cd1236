#pragma once

#include "engine/scene/scene_object.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Battle;
class BossDungeonIcon;
class Button;

// A series of skipped battles against a boss, each in a scene of its own. Only their totals are reported: if enough are won,
// the server names the time of one play, and the player may leave the floor to be repeated in the background.
class BossFastRepeat : public Component {
public:
    Link<SceneObject> skipBattleImage;
    Link<Button> skipBattleCancleBtn;
    Link<BCTMPro> progressText;
    Link<BossDungeonIcon> bossIcon;
    FIELDS_OF(Component, skipBattleImage, skipBattleCancleBtn, progressText, bossIcon)

    void Cover(bool isSkipped);
    // Goes on to the next battle, or ends the series.
    void Count(const Battle& ended);
    void Cancel();

protected:
    void Start() override;

private:
    void ShowProgress(std::int32_t battleNumber);
    void Judge();
    void AskForPlayTime();
    void OfferBackgroundRun(std::int32_t secondsForOnePlay);
    void StartBackgroundRun(std::int32_t plays, std::int32_t secondsForOnePlay);
    void TellAndLeave(std::int32_t text, void (*leave)());

    bool bCancleSkip = false;
    RequestGuard request;
};
