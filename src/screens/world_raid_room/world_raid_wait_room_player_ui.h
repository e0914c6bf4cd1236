#pragma once

#include "screens/world_raid_room/world_raid_player_ui.h"

class Button;
class UnitDetailSkeletonHelper;
class UnitProfile;

// A place of the wait room: free, with a button to invite, or taken. A tap on another player opens his card.
class WorldRaidWaitRoomPlayerUI : public WorldRaidPlayerUI {
public:
    Link<SceneObject> userEmptyObj, userObj;
    Link<Button> inviteBtn, playerBtn;
    Link<Label> guildText;
    Link<BCTMPro> powerText;
    Link<UnitDetailSkeletonHelper> profile;
    Link<UnitProfile> front1, front2, back1, back2, back3, back4; // optional: his heroes, each at its position
    FIELDS_OF(WorldRaidPlayerUI, userEmptyObj, userObj, inviteBtn, playerBtn, guildText, powerText, profile, front1, front2,
              back1, back2, back3, back4)

    void Init(const Ref<BRRoomUserInfo>& userInfo);
    void Empty();
    void UpdatePartyInfo();

protected:
    void Start() override;

private:
    void OpenPlayerCard();

    Ref<BRRoomUserInfo> roomUserInfo; // none while the place is free
};
