/*
 * Stores the player's own profile after a change of name, portrait or wallpaper, and shows the
 * profiles of others. The three changes share one stream, on which a number tells them apart.
 * Another player's details go into a popup record only and never into the player's data.
 */
#include "net/game_server/profile.h"
#include "base/records/account/br_user_detail_info.h"
#include "data/player/account.h"
#include "data/player/possessions/commanders.h"
#include "framework/popup_args/social.h"
#include "net/protocol/game/profile.h"
#include "net/protocol/game/profile_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

// What OnUserInfoChangeAck carries.
constexpr std::int32_t NicknameChanged = 0;
constexpr std::int32_t PortraitChanged = 1;
constexpr std::int32_t WallPaperChanged = 2;

} // namespace

REPLY(NickNameChange, Ref<BRUserInfo> user, Changes changes)
{
    // Renaming is the one change of the three that brings changes to apply; they go in before the
    // new user info.
    Apply(changes);
    BMUserInfo::SetUserInfo(*user);
    Publish(OnUserInfoChangeAck, NicknameChanged);
}

REPLY(RepresentProfileChange, Ref<BRUserInfo> user)
{
    BMUserInfo::SetUserInfo(*user);
    Publish(OnUserInfoChangeAck, PortraitChanged);
}

REPLY(ChangeWallPaper, Ref<BRUserInfo> user)
{
    BMUserInfo::SetUserInfo(*user);
    Publish(OnUserInfoChangeAck, WallPaperChanged);
}

REPLY(GetUserInfo, Ref<BRUserDetailInfo> other)
{
    // The popup has a record type of its own, so the fields it shows are copied over one by one.
    const auto profile = Ref<PBChatUserInfo>::Make();
    profile->AccountID = other->AccountID;
    profile->Nickname = other->Nickname;
    profile->Exp = other->Exp;
    profile->guildName = other->GuildName;
    profile->RepresentProfile = other->RepresentProfile;
    profile->SkinItemID = other->SkinID;
    profile->vecUnitInfo = other->vecUnitInfo;
    profile->bVisibleChatUserBlockBtn = true;
    // An impatient second press is answered too.
    if (!BMPopupBox::CheckPopupBox("PopupboxChatUserInfo"_popup))
        ShowAnswer(profile);
    // Published whether or not the popup has opened, so whoever waits for the answer is released
    // even if the popup stood already or the asker has left.
    Publish(OnGetUserInfoAck, 0);
}

// What the test scene, or the commander screen's test button, has granted.
REPLY(CheatGetResource, Changes changes, List<BRCommanderInfo> commanders)
{
    // The commanders come in a list beside the changes, and both are stored before the stream is
    // told.
    BMUserInfo::AddCommander(commanders);
    Apply(changes);
    Publish(OnCheatGetResourceAck, 0);
}
