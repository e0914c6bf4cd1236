/*
 * Derives two signals from the player's state: successful logins and changes of the daily season's
 * value.
 */
#include "framework/scenes/kept_drawn.h"

#include "base/enums/modes/season_type.h"
#include "base/records/account/br_season_value.h"
#include "data/player/seasons.h"
#include "net/game_server/login.h"

Stream<> OnNewRecords()
{
    return GameServer::OnLogin().Where([](std::int32_t error) { return error == 0; }).AsSignal();
}

Stream<> OnNewDay()
{
    const auto day = [] {
        const auto today = BMUserInfo::GetBRSeasonValue(SeasonType::Daily);
        return today ? today->iSeasonValue : -1;
    };
    // Skips the first value, the day as found on subscribing.
    return Watch(day).Skip(1).AsSignal();
}
