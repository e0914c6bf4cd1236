#include "widgets/rankings/rank_color.h"

#include "data/player/player_state.h"

Color RankColor(std::int32_t rank)
{
    switch (rank) {
    case 1: return {0.455f, 0.608f, 1, 1};
    case 2: return {0.643f, 0.745f, 1, 1};
    case 3: return {0.804f, 0.859f, 1, 1};
    default: return Color::White();
    }
}

Color RankColor(std::int32_t accountID, std::int32_t rank)
{
    return accountID == BMUserInfo::State().AccountID ? Color{1, 0.769f, 0.145f, 1} : RankColor(rank);
}
