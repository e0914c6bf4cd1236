#include "screens/hub/rank_progress.h"

#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/user_rank.h"
#include "engine/core/share.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"

void ShowRankProgress(BCTMPro& rank, BCTMPro& experience, Image& bar)
{
    const std::int32_t rankBegins = BMUserInfo::GetPrevRankMaxExp();
    const std::int64_t gained = BMUserInfo::State().Exp - rankBegins;
    const std::int32_t needed = BMUserInfo::GetCurrentRankMaxExp() - rankBegins;
    rank.SetText(BMUserInfo::GetUserRank());
    if (needed > 0)
        experience.SetText(gained, needed);
    else
        experience.ShowText(BMString::GetString("levelUp.topLevel"_text));
    bar.SetFillAmount(ShareOf(gained, needed, /*ofNothing*/ 1));
}
