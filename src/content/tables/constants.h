#pragma once

#include <cstdint>

// The game's tunable limits. Before the constant table is loaded they are the defaults of its row.
namespace BMResource {

std::int32_t GetMaxFriendCount();
std::int32_t GetAlienPlayMaxCount();
std::int32_t GetGuildRaidMaxTicketCount();
std::int32_t GetGuildRaidMaxJoinCount();
std::int32_t GetGuildExchangeDailyCount();
std::int32_t GetGuildExchangeUserGiveCount();
std::int32_t GetGuildExchangeDailyConinLimit();
std::int32_t GetPRAXIMORepeatCount();
std::int32_t GetPRAXIMOMinWinCount();
float GetBackPlayChainBlockTime();
float GetBackPlayDieValue();
float GetBackPlayFailValue();
std::int32_t GetMaxAdvertiseRecvCountGacha();
std::int32_t GetMaxAdvertiseRecvCountPostReward();
std::int32_t GetChoiceCubeSummonHeroRequestMinLevel();

// Plays a day in the ordeal towers of the groups -1 to 4; -1 for any other.
std::int32_t GetOrdealTowerGroupDailyLimit(std::int32_t groupID);

// The id of the first message of a guild's chat.
std::int32_t GetGuildChatStartID();

// How long one battle of a background repeat takes, judged by the battles that were really played.
std::int32_t GetBackplayTimeCalc(std::int32_t chainCount, std::int32_t winCount, std::int32_t dieCount,
                                 std::int32_t partyMaxCount);

} // namespace BMResource
