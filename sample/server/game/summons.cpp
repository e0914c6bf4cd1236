#include "data/player/offers/summons.h"
#include "base/records/br_int_int_int.h"
#include "base/records/br_pair_int2.h"
#include "base/records/summons/br_gacha_choice_cube_info.h"
#include "base/records/summons/br_gacha_day_summons_count.h"
#include "data/player/offers/choice_cube.h"
#include "sample/server/core/handler.h"

namespace Server {

// With id -1 it only enters the summon screen. The reply's four records are then those of no cube; the client stores them all
// the same, and so does the account.
HANDLER(JoinDimensionGacha, std::int32_t gachaID, std::int32_t, std::int32_t)
{
    Require(gachaID == -1);
    const auto count = Ref<BRGachaDaySummonsCount>::Of({.GachaID = -1});
    const auto points = Ref<BRPairInt2>::Make();
    const auto gauge = Ref<BRIntIntInt>::Make();
    const auto cube = Ref<BRGachaChoiceCubeInfo>::Make();
    BMUserInfo::AddGachaLimitInfo(count);
    BMUserInfo::AddGachaRelayPoint(points);
    BMUserInfo::AddGachaRelayPointGauge(gauge);
    BMUserInfo::AddGachaChoiceCubeInfo(cube);
    Reply(Changes(), count, points, gauge, cube);
}

} // namespace Server
