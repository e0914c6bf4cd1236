#include "framework/scenes/kept_drawn.h"

#include "base/enums/modes/season_type.h"
#include "base/records/account/br_season_value.h"
#include "data/player/seasons.h"
#include "net/game_server/login.h"

Stream<> OnNewRecords()
{
    const auto day = [] {
        const auto today = BMUserInfo::GetBRSeasonValue(SeasonType::Daily);
        return today ? today->iSeasonValue : -1;
    };
    const auto login = GameServer::OnLogin().Where([](std::int32_t error) { return error == 0; });
    return login.AsSignal().Merge(Watch(day).Skip(1).AsSignal());
}
