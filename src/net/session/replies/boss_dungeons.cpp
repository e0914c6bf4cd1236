/*
 * Handles the end of boss dungeon battles and the adventures that repeat them. Both take over the
 * changes, add mail to the rewards and keep the daily reward in BRLocalData. For an adventure,
 * returned tickets are first taken out of the rewards, and their number is reported separately.
 */
#include "net/game_server/boss_dungeons.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/br_local_data.h"
#include "engine/core/numbers.h"
#include "framework/popup_args/dungeons.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/boss_dungeons.h"
#include "net/protocol/game/boss_dungeons_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

// Published in place of the seconds when the calculation is refused, so it must not be a possible
// duration.
constexpr std::int32_t NoPlayTime = -1;

bool IsTicket(const BRResourceInfo& resource)
{
    return resource.Type1 == ToInt(ResourceType::TotalDungeonTicket) && resource.Type2 == -1 && resource.Type3 == -1;
}

// Tickets that only come back are no reward. Answers how many they are.
std::int32_t TakeOutReturnedTickets(Rewards& rewards, const Rewards& dailyReward)
{
    const auto returned = FindFirst(dailyReward, IsTicket);
    if (!returned)
        return 0;

    // Limited to 32 bits before the sign is turned, so that the negation below cannot overflow.
    const std::int32_t count = Saturate32(returned->Value1);
    if (const auto shown = FindFirst(rewards, IsTicket)) {
        // With 12 tickets gained and 5 returned, 7 stay as a reward. With 5 and 5 nothing is left,
        // and the entry is removed instead of showing 0. The count is 5 in both cases.
        shown->Value1 = SaturatingAdd(shown->Value1, -std::int64_t{count});
        if (shown->Value1 < 1)
            std::erase(rewards, shown);
    }
    return count;
}

} // namespace

CODE_ON(StartBossDungeon, OnDungeonStart)
REPLY(StartBossDungeon, std::int32_t, Parties parties, Changes changes)
{
    Apply(changes);
    StoreParties(parties);
}

LEAVE_ON_REFUSAL(EndBossDungeon)
REPLY(EndBossDungeon, std::int32_t, Changes changes, Rewards dailyReward)
{
    const Rewards rewards = WithMail(Gain(changes), changes);
    // Kept before the event goes out, so that the result screen can already read it.
    BRLocalData::Instance().bossDungeonDailyReward = dailyReward;
    Publish(OnDungeonEnd, rewards);
}

// An adventure repeats the dungeon in the background.

REPLY(DungeonAdventureCalc, std::int32_t secondsForOnePlay)
{
    Publish(OnDungeonAdventureCalcAck, secondsForOnePlay);
}

REFUSAL(DungeonAdventureCalc)
{
    ShowServerError(error);
    // Listeners are answered after an error too, and need not wait for a time that will not come.
    Publish(OnDungeonAdventureCalcAck, NoPlayTime);
}

CODE_ON(DungeonAdventureSend, OnDungeonAdventureSendAck)
REPLY(DungeonAdventureSend, List<BRAdventureInfo> adventures, Changes changes)
{
    State().vecAdventureInfo = adventures;
    Apply(changes);
}

REPLY(DungeonAdventureReward, std::int32_t dungeonID, Changes changes, List<BRAdventureInfo> adventures, std::int32_t playCount,
      Rewards dailyReward)
{
    State().vecAdventureInfo = adventures;
    const auto result = Ref<PBBackGroundRepeatResult>::Make();
    result->dungeonID = dungeonID;
    result->repeatPlayCount = playCount;
    Rewards gained = Gain(changes);
    // The tickets are taken out before the mail is added and gained is moved away.
    result->returnTicketCount = TakeOutReturnedTickets(gained, dailyReward);
    result->repeatReward = WithMail(std::move(gained), changes);
    BRLocalData::Instance().bossDungeonDailyReward = dailyReward;
    ShowPopupBox(result);
    Publish(OnDungeonAdventureRewardAck, 0);
}
