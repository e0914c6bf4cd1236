/*
 * Counts experience from where the present rank begins: with a rank from 1000 to 1500, 1200 earned
 * shows as 200 of 500.
 */
#include "screens/hub/rank_progress.h"

#include "data/player/player_state.h"
#include "data/player/user_rank.h"
#include "framework/text/bctm_pro.h"
#include "widgets/small/level_progress.h"

void ShowRankProgress(BCTMPro& rank, BCTMPro& experience, Image& bar)
{
    const std::int32_t rankBegins = BMUserInfo::GetPrevRankMaxExp();
    rank.SetText(BMUserInfo::GetUserRank());
    ShowLevelProgress(experience, bar, BMUserInfo::State().Exp - rankBegins, BMUserInfo::GetCurrentRankMaxExp() - rankBegins);
}
