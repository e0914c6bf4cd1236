/*
 * Fills in what both raid rooms show of a player. The caller says whether he is ready, since the
 * wait room and the game room have separate marks.
 */
#include "screens/world_raid_room/world_raid_player_ui.h"

#include "base/records/arenas/br_room_user_info.h"
#include "data/player/user_rank.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/social/chat_lines.h"

void WorldRaidPlayerUI::ShowPlayer(const BRRoomUserInfo& user, bool isReady)
{
    levelText->SetText(BMUserInfo::GetUserRank(user.Exp));
    nicknameText->SetText(ChatLines::Name(user.Nickname));
    hostImage->Show(user.IsHost);
    readyImage->Show(isReady && !user.IsHost);
    offline->Show(user.bOffline);
}
