/*
 * Copies five fields of a user record into the shared player state, some under other names, and
 * leaves the rest alone.
 */
#include "data/player/account.h"

#include "base/records/account/br_user_info.h"
#include "data/player/player_state.h"

namespace BMUserInfo {

void SetUserInfo(const BRUserInfo& user)
{
    auto& state = State();
    state.NickName = user.NickName;
    state.Exp = user.Exp;
    state.ProfileID = user.RepresentProfile;
    state.SkinItemID = user.SkinID;
    state.WallPaperID = user.WallPaperID;
}

} // namespace BMUserInfo
