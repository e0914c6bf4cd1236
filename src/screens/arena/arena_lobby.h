#pragma once

#include "engine/ui/controls/button.h"
#include "framework/scenes/base_scene.h"
#include "net/session/request_guard.h"
#include "screens/arena/player_view.h"
#include "screens/arena/venue.h"
#include "widgets/timers/reset_timer_ui.h"

// The player's standing beside the offered opponents, and the doors to the rest of an arena. Template: "scenes/pvp:Lobby".
class ArenaLobby : public BaseScene {
public:
    Link<Image> tier;
    Link<BCTMPro> tierLeagueText; // is given the tier's name and the number of the player's league
    Link<BCTMPro> matchPoint, totalPower, userlevel;
    Link<Label> userName;
    Link<ResourceIconHelper> userProfile;
    Link<UnitDetailSkeletonHelper> myProfile, myProfileShadow;
    Link<Button> btnDeffenceTeamSetting, btnBack, btnHistory, btnResetMatchList, btnViewTierReward, btnViewTop100;
    Link<ResetTimerUI> resetMatchTime;
    FIELDS_OF(BaseScene, tier, tierLeagueText, matchPoint, totalPower, userlevel, userName, userProfile, myProfile,
              myProfileShadow, btnDeffenceTeamSetting, btnBack, btnHistory, btnResetMatchList, btnViewTierReward, btnViewTop100,
              resetMatchTime)

    // Asks for new opponents: for free when that is due, else for a price, which the highest tiers are not offered.
    void ChangeMatchUser();

protected:
    virtual const Venue& Here() const = 0;
    virtual EPopupboxType TierRewardPopup() const;

    void Start() override;

private:
    void WireButtons();
    void ShowStanding();
    void ArmRefreshTimer();
    void AskForOpponents(ArenaMatchUserResetType type);
    // At most one popup: for a missing defence, a new season, or a new tier.
    void Greet();
    void AnnounceTier();

    RequestGuard refresh, lists;
};
