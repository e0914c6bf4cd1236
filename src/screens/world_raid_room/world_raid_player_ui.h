#pragma once

#include "base/enums/battle/unit_team.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"

struct BRRoomUserInfo;

// A player of a raid's room: level, name and the marks of host, ready and offline.
class WorldRaidPlayerUI : public Component {
public:
    UnitTeam player = UnitTeam::None; // the place in the room
    Link<BCTMPro> levelText;
    Link<Label> nicknameText;
    Link<SceneObject> hostImage, readyImage, offline;
    FIELDS_OF(Component, player, levelText, nicknameText, hostImage, readyImage, offline)

protected:
    // The host is never marked as ready.
    void ShowPlayer(const BRRoomUserInfo& user, bool isReady);
};
