/*
 * Charges for a new name unless the current one still contains "Hero#".
 */
#include "data/rules/nicknames.h"

#include "data/player/player_state.h"

std::int32_t BMUserInfo::GetNickNameChangeCost()
{
    constexpr std::int32_t Cost = 200;
    return State().NickName.find("Hero#") == std::string::npos ? Cost : 0;
}
