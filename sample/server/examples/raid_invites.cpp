/*
 * Makes the invitation to a world raid and the card of another raid player. Both describe the same
 * invented player, so neither needs a real room or a second account.
 */
#include "base/records/arenas/br_room_user_info.h"
#include "framework/popup_args/world_raid.h"
#include "net/session/world_raid_invite_info.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

Ref<PopupBoxArg> Invitation()
{
    const auto invitation = Ref<PBWorldRaidInviteMessage>::Make();
    invitation->info = Ref<WorldRaidInviteInfo>::Of({.roomIndex = 1, .nickName = "Fenn", .groupID = 1});
    return invitation;
}

Ref<PopupBoxArg> Partner()
{
    const auto card = Ref<PBWorldRaidUserInfo>::Make();
    card->userInfo = Ref<BRRoomUserInfo>::Of(
        {.AccountID = 10004, .Nickname = "Fenn", .Exp = 50000, .RepresentProfile = 4, .GuildName = "Wayfarers"});
    card->screenPoint = {640, 360};
    return card;
}

// The empty braces fill the place of the variant name, so that the fourth value can turn off the
// overlay.
const Popups popups{
    {"PopupboxWorldRaidInviteMessage"_popup, Invitation, {}, /*hasOverlay=*/false},
    {"PopupboxWorldRaidUserInfo"_popup, Partner, {}, /*hasOverlay=*/false},
};

} // namespace
} // namespace Examples
