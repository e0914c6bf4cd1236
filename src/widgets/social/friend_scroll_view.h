#pragma once

#include "framework/lists/row_scroll_view.h"
#include "net/session/request_guard.h"

class BCTMPro;
class ResourceIconHelper;
struct BRFriendInfo;

// A player, with what can be done with him: as a friend, as one who asks to be, or as a stranger. Template: "common:FriendRow".
class FriendScrollViewItem : public Component {
public:
    Link<Label> nick;
    Link<BCTMPro> level, online, atk;
    Link<ResourceIconHelper> profile;
    Link<SceneObject> friendObj, findObj, acceptObj;
    Link<Button> detailBtn, friendSendGiftBtn, friendReceiveGfitBtn, friendPvPBtn, friendDelBtn, findBtn, acceptYesBtn,
        accpetNoBtn;
    FIELDS_OF(Component, nick, level, online, atk, profile, friendObj, findObj, acceptObj, detailBtn, friendSendGiftBtn,
              friendReceiveGfitBtn, friendPvPBtn, friendDelBtn, findBtn, acceptYesBtn, accpetNoBtn)

    Ref<BRFriendInfo> friendInfo;

    void Init(const Ref<BRFriendInfo>& info);
    bool Shows(const Ref<BRFriendInfo>& info) const;

protected:
    void Start() override;

private:
    void WireFriend();
    void WireStranger();
    void ShowLastSeen();

    RequestGuard request;
};

class FriendScrollView : public RowScrollView<FriendScrollViewItem, Ref<BRFriendInfo>> {};
