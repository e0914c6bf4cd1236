/*
 * Answers the game's tunable limits out of the constant row in the table store. Most functions
 * read one field at each call and keep no copy, so their answers change as soon as the row is
 * loaded anew. Two do more: one picks a daily limit by group, the other estimates a battle's
 * duration from past results, taking its factors and the repeat count from the getters above it.
 */
#include "content/tables/constants.h"

#include "content/tables/table_store.h"
#include "engine/core/numbers.h"

#include <array>
#include <cmath>

namespace BMResource {

std::int32_t GetMaxFriendCount()
{
    return tables->constValueData.MAX_FRIEND_COUNT;
}

std::int32_t GetAlienPlayMaxCount()
{
    return tables->constValueData.ALIEN_JOINCOUNT_MAX;
}

std::int32_t GetGuildRaidMaxTicketCount()
{
    return tables->constValueData.GUILD_RAID_MAX_TICKET_COUNT;
}

std::int32_t GetGuildRaidMaxJoinCount()
{
    return tables->constValueData.GUILD_RAID_MAX_JOIN_COUNT;
}

std::int32_t GetGuildExchangeDailyCount()
{
    return tables->constValueData.GUILD_EXCHANGE_DAILY_COUNT;
}

std::int32_t GetGuildExchangeUserGiveCount()
{
    return tables->constValueData.GUILD_EXCHANGE_USER_GIVE_COUNT;
}

std::int32_t GetGuildExchangeDailyConinLimit()
{
    return tables->constValueData.GUILD_EXCHANGE_COIN_LIMIT;
}

std::int32_t GetPRAXIMORepeatCount()
{
    return tables->constValueData.PRAXIMO_TIME_CALC_COUNT;
}

std::int32_t GetPRAXIMOMinWinCount()
{
    return tables->constValueData.PRAXIMO_MIN_WIN_COUNT;
}

float GetBackPlayChainBlockTime()
{
    return tables->constValueData.BACK_PLAY_CHAIN_BLOCK_TIME;
}

float GetBackPlayDieValue()
{
    return tables->constValueData.BACK_PLAY_DIE_CALC_VALUE;
}

float GetBackPlayFailValue()
{
    return tables->constValueData.BACK_PLAY_FAIL_CALC_VALUE;
}

std::int32_t GetMaxAdvertiseRecvCountGacha()
{
    return tables->constValueData.ADVERT_TYPE_GACHA_MAX_RECV_COUNT;
}

std::int32_t GetMaxAdvertiseRecvCountPostReward()
{
    return tables->constValueData.ADVERT_TYPE_POSTREWARD_MAX_RECV_COUNT;
}

std::int32_t GetChoiceCubeSummonHeroRequestMinLevel()
{
    return tables->constValueData.CHOICE_CUBE_SUMMON_HERO_REQUEST_MIN_LEVEL;
}

std::int32_t GetOrdealTowerGroupDailyLimit(std::int32_t groupID)
{
    const ConstValueTable& values = tables->constValueData;
    // The default group has a field of its own and must be answered first, since -1 is no index
    // into the array below.
    if (groupID == -1)
        return values.ORDEALTOWER_GROUPID_DEFAULT;
    const std::array limits{values.ORDEALTOWER_GROUPID_0, values.ORDEALTOWER_GROUPID_1, values.ORDEALTOWER_GROUPID_2,
                            values.ORDEALTOWER_GROUPID_3, values.ORDEALTOWER_GROUPID_4};
    // Groups 0 to 4 are indexes of the array; 5 or -2 gives -1.
    return groupID >= 0 && groupID < std::ssize(limits) ? limits[groupID] : -1;
}

std::int32_t GetGuildChatStartID()
{
    return 100000;
}

std::int32_t GetBackplayTimeCalc(std::int32_t chainCount, std::int32_t winCount, std::int32_t dieCount,
                                 std::int32_t partyMaxCount)
{
    // The share of deaths and the chain time both divide by the wins.
    if (winCount == 0)
        return 0;

    const auto heroesSent = static_cast<float>(std::int64_t{winCount} * partyMaxCount);
    // The two hundreds cancel out, which leaves 1 + deaths / (die value * heroes sent): 5 deaths
    // among 50 heroes with a die value of 2 give 1.05.
    const float forDeaths = static_cast<float>(std::int64_t{dieCount} * 100) / (GetBackPlayDieValue() * heroesSent) / 100 + 1;
    // Each battle not won multiplies by the fail value once more: 8 wins of 10 at 1.5 give 2.25,
    // and 10 of 10 give 1.
    const float forDefeats = std::pow(GetBackPlayFailValue(), static_cast<float>(GetPRAXIMORepeatCount() - winCount));
    // Whole-number division drops the remainder: 25 chains in 10 wins count as 2 for each win.
    const float chainTime = GetBackPlayChainBlockTime() * static_cast<float>(chainCount / winCount);
    return Truncate(std::ceil(forDeaths * forDefeats * chainTime));
}

} // namespace BMResource
