#pragma once

#include "engine/scene/component.h"
#include "engine/ui/controls/button.h"
#include "screens/arena/player_view.h"
#include "screens/arena/venue.h"

// One of the opponents that a lobby offers. Template: "scenes/pvp:OpponentCard".
class OpponentCard : public Component {
public:
    PvPMatchPlayerIndex playerIndex{};
    Link<Button> matchBtn, reMatchBtn;
    Link<BCTMPro> win, lose;
    Link<Image> tier;
    Link<BCTMPro> tierName;
    Link<ResourceIconHelper> userProfile;
    Link<BCTMPro> userRank, totalPower, userlevel; // the first shows his points
    Link<Label> userName;
    Link<BCTMPro> winPoint;
    Link<SceneObject> opponentObj, nobodyObj; // the first holds all of the above
    FIELDS_OF(Component, playerIndex, matchBtn, reMatchBtn, win, lose, tier, tierName, userProfile, userRank, totalPower,
              userlevel, userName, winPoint, opponentObj, nobodyObj)

    virtual void UpdateUserInfo();

protected:
    virtual const Venue& Here() const = 0;
    void Start() override;

    Ref<BRArenaMatchUser> info; // none past the end of the offer

private:
    void ShowResult();
    void Choose();
};
