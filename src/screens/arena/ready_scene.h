#pragma once

#include "engine/ui/controls/button.h"
#include "framework/pagers/tiny_navigation_ui.h"
#include "framework/scenes/base_scene.h"
#include "net/session/request_guard.h"
#include "screens/arena/player_view.h"
#include "screens/arena/venue.h"

// The player and the chosen opponent face to face, before the battle. Template: "scenes/pvp:Ready".
class ReadyScene : public BaseScene {
public:
    Link<Button> btnBack, btnStart, btnTeamSetting, btnHistory, btnLeft, btnRight;
    Link<Button> btnSkipStart; // optional
    Link<Image> userTier, matchUserTier;
    Link<BCTMPro> userTierName, matchUserTierName;
    Link<BCTMPro> userMatchPoint, userTotalPower, userlevel, matchUserMatchPoint, matchUserTotalPower, matchUserlevel;
    Link<Label> userName, matchUserName;
    Link<ResourceIconHelper> userProfile, matchProfile;
    Link<UnitDetailSkeletonHelper> myProfile, myProfileShadow, enermyProfile, enermyProfileShadow;
    Link<TinyNavigationUI> navigationUI;
    FIELDS_OF(BaseScene, btnBack, btnStart, btnTeamSetting, btnHistory, btnLeft, btnRight, btnSkipStart, userTier, matchUserTier,
              userTierName, matchUserTierName, userMatchPoint, userTotalPower, userlevel, matchUserMatchPoint,
              matchUserTotalPower, matchUserlevel, userName, matchUserName, userProfile, matchProfile, myProfile, myProfileShadow,
              enermyProfile, enermyProfileShadow, navigationUI)

protected:
    virtual const Venue& Here() const = 0;
    // True while a start is on its way: the opponent and the teams then stay the same, and so does the screen.
    virtual bool IsStarting() const = 0;
    // At the start, and whenever another is chosen.
    virtual void ShowOpponent(const BRArenaMatchUser& opponent);

    // Wires all but the two start buttons.
    void Start() override;
    void GoBack() override;

private:
    void ShowPlayer();
    void ShowOffer();
    void ShowSelection();

    RequestGuard log;
};
