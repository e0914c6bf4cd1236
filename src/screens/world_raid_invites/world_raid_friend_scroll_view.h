/*
 * Declares the record of a person who can be invited to a raid, and the list whose rows show such
 * records. Friends and guild members share the record and differ in its type, so one list can hold
 * both. A row keeps the record that Init gives it, and Start relies on that.
 */
#pragma once

#include "engine/core/date_time.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/text/bctm_pro.h"
#include "net/session/request_guard.h"

class Button;
class Label;
class ResourceIconHelper;
struct BRFriendInfo;
struct BRGuildMember;

// Someone who can be invited to a raid.
struct WorldRaidFriendInfo {
    ENUM_IN_CLASS(FriendType, Friend = 0, Guild = 1)

    std::int32_t AccountID = -1;
    std::string Nickname;
    std::int32_t State = 1; // a BRFriendInfo::STATE
    // Worked out from experience for a friend, but copied from the record for a guild member.
    std::int64_t UserRank = 0;
    DateTime tmLastLogIn;
    std::int32_t RepresentProfile = -1;
    std::int32_t TotalPower = 0;
    std::int32_t SkinID = 0;
    // Decides which of the two invitation requests the row sends.
    FriendType type = FriendType::Friend;

    static Ref<WorldRaidFriendInfo> Of(const BRFriendInfo& other);
    static Ref<WorldRaidFriendInfo> Of(const BRGuildMember& member);
};

// His row, from which he is invited again once an invitation has gone by. Template: "popupbox:InviteRow".
class WorldRaidFriendScrollViewItem : public Component {
public:
    Link<Label> nick;
    Link<BCTMPro> level, online, atk;
    Link<ResourceIconHelper> profile;
    Link<Button> detailBtn, inviteBtn;
    FIELDS_OF(Component, nick, level, online, atk, profile, detailBtn, inviteBtn)

    void Init(const Ref<WorldRaidFriendInfo>& info);
    bool Shows(const Ref<WorldRaidFriendInfo>& info) const;

protected:
    void Start() override;

private:
    void Invite();

    Ref<WorldRaidFriendInfo> friendInfo;
    // Kept apart, so that looking at somebody's details and inviting him are tracked separately.
    RequestGuard details, inviting;
};

// Adds nothing to the template, but gives this combination a name under which it can be registered
// as a component.
class WorldRaidFriendScrollView : public RowScrollView<WorldRaidFriendScrollViewItem, Ref<WorldRaidFriendInfo>> {};
