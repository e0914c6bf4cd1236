#pragma once

#include "base/records/arenas/br_simple_world_raid_room.h"
#include "framework/lists/row_scroll_view.h"

class BCTMPro;
class Button;
class Image;
class Label;
class ResourceIconHelper;
struct BRRoomUserInfo;

// A member of a listed room, or the place that waits for one.
class WorldRaidPartyPlayRoomScrollViewItemUserInfoUI : public Component {
public:
    Link<ResourceIconHelper> profile;
    Link<Label> nickNameText;
    Link<BCTMPro> userLevelText;
    Link<SceneObject> userWaitMesage;
    FIELDS_OF(Component, profile, nickNameText, userLevelText, userWaitMesage)

    void Init(const BRRoomUserInfo& user);
    void Init() { ShowUser(false); }

private:
    void ShowUser(bool on);
};

// A room that others have opened.
class WorldRaidPartyPlayRoomScrollViewItem : public Component {
public:
    Link<BCTMPro> titleText;
    Link<Image> bossFace, lockImage;
    Link<Button> joinBtn;
    std::vector<Link<WorldRaidPartyPlayRoomScrollViewItemUserInfoUI>> userInfos;
    FIELDS_OF(Component, titleText, bossFace, lockImage, joinBtn, userInfos)

    void Init(const Ref<BRSimpleWorldRaidRoom>& info);

    Ref<BRSimpleWorldRaidRoom> room;
};

// Its selected row is the room that the player wants to join.
class WorldRaidPartyPlayRoomScrollView : public RowScrollView<WorldRaidPartyPlayRoomScrollViewItem, Ref<BRSimpleWorldRaidRoom>> {
public:
    FIELDS_OF(RowScrollView)

protected:
    void InitFirstItem(Link<SceneObject> object) override;
};
