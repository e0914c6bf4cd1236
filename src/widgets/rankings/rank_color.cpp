/*
 * Picks a line's colour by rank, white for ranks outside 1 to 3, while the player's own account
 * gets yellow even in first place.
 */
#include "widgets/rankings/rank_color.h"

#include "base/colors.h"
#include "data/player/player_state.h"

Color RankColor(std::int32_t rank)
{
    switch (rank) {
    case 1: return BromExtentions::blue2_br;
    case 2: return BromExtentions::pale_blue_br;
    case 3: return BromExtentions::pale_pale_blue_br;
    default: return Color::White();
    }
}

Color RankColor(std::int32_t accountID, std::int32_t rank)
{
    return accountID == BMUserInfo::State().AccountID ? BromExtentions::yellow_br : RankColor(rank);
}
