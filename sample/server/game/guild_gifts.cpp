// What members do for their guild each day: they donate, attend, and have its missions.
#include "base/enums/rewards/counters.h"
#include "base/enums/rewards/mission_type.h"
#include "content/rows/guild_rows.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/missions/missions.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "sample/server/game/missions.h"
#include "server/calls/game/guild_hall.h"

namespace Server {

namespace {

// What a day's attendance has earned so far: a member (by his account), or a guild.
struct GuildAttendanceDay {
    // The season of the last attendance; -1 stands for none so far.
    std::int32_t season = -1;
    std::int32_t earnedUpTo = 0; // the count whose reward was given last

    FIELDS(season, earnedUpTo)
};

// The neighbours come first each day, all but a few.
std::int32_t NeighboursPresent(const BRGuild& guild)
{
    // A neighbour stays away when his account and the season add up to a multiple of five. Account
    // 1003 is missing in season 42, since 1045 divides by five, and is there in season 43.
    return CountOf(Filtered(MembersOf(guild), [](const BRGuildMember& member) {
        return IsNeighbour(member.AccountID) && (member.AccountID + Season()) % 5 != 0;
    }));
}

// The steps that the count has reached since the last time.
Rows<GuildConvertAttendance> TakeSteps(GuildAttendanceDay& day, std::int32_t count)
{
    // If 10 was reached before and the count is now 20, the steps at 15 and 20 are taken, but the
    // one at 10 is not given again.
    const auto steps = Filtered(BMGuild::guildAttendance(), [&](const GuildConvertAttendance& step) {
        return step.UserCount > day.earnedUpTo && step.UserCount <= count;
    });
    // The mark never falls, so a lower count cannot open steps that were already rewarded.
    day.earnedUpTo = std::max(day.earnedUpTo, count);
    return steps;
}

void RewardGuild(BRGuild& guild)
{
    // The guild's progress is kept under its UID, apart from that of its members, so each step
    // adds to the contribution once a day. The sum is made in 64 bits and then held within 32.
    for (const auto& step : TakeSteps(*Shared<GuildAttendanceDay>(fmt::format("guild {}", guild.UID)), guild.AttendanceCount))
        for (const auto& reward : step->contributionRewardList)
            guild.Contribution = Saturate32(std::int64_t{guild.Contribution} + reward->Value1);
}

// By mail, since others may come when he is not there.
void RewardMember(std::int32_t count)
{
    for (const auto& step : TakeSteps(*Own<GuildAttendanceDay>(), count)) {
        std::vector<Ref<BRResourceInfo>> gifts;
        for (const auto& reward : step->memberRewardList)
            gifts.push_back(reward.Clone());
        if (!gifts.empty())
            SendMail("guild.attendance.subject"_text, "guild.attendance.mail"_text, gifts);
    }
}

// Runs for the first member who comes in a new season. The neighbours are counted and the guild's
// steps reset before LetNeighbourManage, which needs the new count for its income.
void BeginDay(BRGuild& guild)
{
    if (guild.DailySeason == Season() && guild.AttendanceCount > 0)
        return;
    guild.DailySeason = Season();
    guild.AttendanceCount = NeighboursPresent(guild);
    *Shared<GuildAttendanceDay>(fmt::format("guild {}", guild.UID)) = {.season = Season()};
    LetNeighbourManage(guild);
}

void Attend()
{
    const auto guild = OwnGuild();
    BeginDay(*guild);
    const auto today = Own<GuildAttendanceDay>();
    // BeginGuildDay may run many times a day, but an account attends once. The record belongs to
    // the account and not to the guild, so a change of guild brings no second attendance that day.
    if (today->season == Season())
        return;
    *today = {.season = Season()};
    ++guild->AttendanceCount;
    Count(Counters::GuildAttendances);
    RewardGuild(*guild);
    // One arrival may complete a step for all who came earlier, so each player who attended today
    // is rewarded in his own account. The newcomer's record starts at 0, so he also gets the steps
    // reached before him.
    for (const auto& member : MembersOf(*guild))
        if (const auto day = Find<GuildAttendanceDay>(member->AccountID); day && day->season == Season())
            As(member->AccountID, [&] { RewardMember(guild->AttendanceCount); });
    TellOfGuild(*guild);
}

} // namespace

HANDLER(GuildDonation)
{
    const auto& terms = BMGuild::guildCommonInfo();
    const auto guild = OwnGuild();
    const auto member = OwnMembership();
    const std::int32_t today = BMUserInfo::GetGuildDonationCount(*member);
    Require(today < terms.DonationCount, BMError::Error_GuildDonationLimitOnceDay);
    Pay(ResourceType::LvUpMet, -1, terms.DonationGold);

    // Last week's sum must go before the season is renewed below: with 300 from last week and a
    // reward of 10, the new sum is 10 and not 310.
    if (member->WeeklySeason != Season(SeasonType::Weekly))
        member->WeeklyContriubution = 0;
    member->WeeklySeason = Season(SeasonType::Weekly);
    member->WeeklyContriubution += terms.DonationReward;
    member->Contribution += terms.DonationReward;
    member->Donation += FundsPerDonation;
    member->DonationCount = today + 1;
    member->tmLastDonation = Now();
    // The two sums serve different ends: the contribution decides the guild's level, while
    // Donation is the treasury from which buffs are paid.
    guild->Contribution += terms.DonationReward;
    guild->Donation += FundsPerDonation;
    Count(Counters::GuildDonations);
    Reply(PublicRecord(*guild), member, Changes());
    TellOfGuild(*guild);
}

void BeginGuildDay()
{
    // Neighbours are already counted by NeighboursPresent, and would be counted twice if they also
    // attended here.
    if (IsNeighbour(AccountID()) || !IsMember(*State().GuildMember))
        return;
    for (const auto& mission : BMMission::GetMissionList(MissionType::GuildDaily))
        BeginMission(*mission, Season());
    for (const auto& mission : BMMission::GetMissionList(MissionType::GuildWeekly))
        BeginMission(*mission, Season(SeasonType::Weekly));
    // Attendance comes last, so that the day's missions are in place when its counter rises.
    Attend();
}

WHEN(TimePasses)
{
    BeginGuildDay();
}

} // namespace Server
