/*
 * Tests the guild rules: levels from experience, attendance rewards, buffs, the old raid ranking,
 * and the stars and rewards of guild wars. Some tests read the sample's rows, others install small
 * tables that hold the ties and gaps in question. What belongs to the player, such as the guild's
 * bought buffs, the chosen content and the server group, is shared state that has to be set before
 * the rule is asked.
 */
#include "account/auth.h"
#include "base/enums/modes/contents_type.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_buff.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/guild/guild_wars.h"

namespace {

using namespace BMGuild;
using testing::ElementsAre;
using testing::IsEmpty;

using GuildRules = ContentRulesTest;

TEST_F(GuildRules, ExperienceGivesLevelAndNextThreshold)
{
    struct Case {
        std::int32_t exp, level, next;
    };
    // A threshold belongs to the higher level, so 500 is already level 2. Negative experience
    // still gives level 1 but no next threshold, and beyond the table the last level and its
    // threshold stay.
    for (const auto& [exp, level, next] : {Case{-5, 1, 0}, {0, 1, 500}, {499, 1, 500}, {500, 2, 1500}, {99999, 6, 12000}})
        EXPECT_EQ(std::pair(GetGuildLevel(exp), GetNextGuildLevelUpExp(exp)), std::pair(level, next)) << exp;
}

TEST_F(GuildRules, AttendanceAndBuffsAreGathered)
{
    // Without any rows the donation count below still has to be 3.
    SetTable(UnitTables, "GuildInfo", "[]");
    // Rows with the same UserCount become one entry: for 5 users the row without a target rewards
    // the members and the one with target 1 the contribution. Columns left out read as -1, hence
    // the "-1/-1".
    SetTable(UnitTables, "GuildAttendance", R"([
        {"UserCount": 5, "RewardValue1": 1}, {"UserCount": 10, "RewardValue1": 2},
        {"UserCount": 5, "RewardTarget": 1, "RewardValue1": 3}])");
    // Both rows are levels of passive 7, so the scroll list has one entry, with the ViewType of
    // the first row. The lowest level is found by its number, which gives BuffUID 2 although it
    // comes second.
    SetTable(UnitTables, "GuildBuffInfo", R"([
        {"PassiveID": 7, "BuffUID": 1, "BuffLevel": 2, "ViewType": 4},
        {"PassiveID": 7, "BuffUID": 2, "BuffLevel": 1, "ViewType": 5}])");

    EXPECT_EQ(GetGuildDonationMaxCount(), 3);
    EXPECT_THAT(ColumnOf(guildAttendance(), &GuildConvertAttendance::UserCount), ElementsAre(5, 10));
    EXPECT_EQ(Describe(guildAttendance().front()->memberRewardList), "-1/-1 x 1");
    EXPECT_EQ(Describe(guildAttendance().front()->contributionRewardList), "-1/-1 x 3");
    EXPECT_THAT(ColumnOf(guildBuffInfo(), &GuildBuffScrollData::ViewType), ElementsAre(4));
    EXPECT_EQ(GetGuildMinLevelBuffInfo(7)->BuffUID, 2);
}

TEST_F(GuildRules, BoughtBuffsWorkInTheirContentsWhileTheyLast)
{
    auto& player = BMUserInfo::State();
    // A negative number of hours gives a buff that has already run out.
    const auto buy = [&](std::int32_t buffUID, double hoursLeft) {
        const auto buff = Ref<BRGuildBuff>::Make();
        buff->BuffUID = buffUID;
        buff->PassiveID = GetGuildBuffInfo(buffUID)->PassiveID;
        buff->DurationTime = BMUserInfo::GetTime().AddHours(hoursLeft);
        player.GuildInfo->vecBuff.push_back(buff);
    };
    player.GuildInfo->UID = 1;
    buy(11, 1);
    buy(21, -1);
    buy(32, 1);

    EXPECT_THAT(GetBuyBuff(), ElementsAre(9001, 9003));
    // The same buffs are still running, but they do not work in this content.
    player.SelectContents = ContentsType::BossDungeon;
    EXPECT_THAT(GetBuyBuff(), IsEmpty());
}

TEST_F(GuildRules, TheOldRankingIsThatOfTheOwnServerGroup)
{
    BMAuth::Unsaved().selectServerGroup = 2;
    EXPECT_THAT(ColumnOf(GetGuildOldRankInfo(), &GuildOldRaidRank::GuildUID), ElementsAre(1, 3, 4, 5, 6, 7, 8, 9));
    // Guild 2 is of another server group, so asking for it directly must not get round the filter
    // either.
    EXPECT_FALSE(GetGuildOldRankInfo(2));
    EXPECT_THAT(GetGuildOldRankMemberInfo(2), IsEmpty());
}

TEST_F(GuildRules, EachFullStepOfTheDamageShareEarnsAStar)
{
    constexpr std::int64_t most = std::numeric_limits<std::int64_t>::max();
    struct Case {
        std::int64_t own, rival;
        std::int32_t stars;
    };
    // The expected stars fit steps of 19 percent, rounded down: 949 of 1000 is just short of five
    // steps, 95 of 100 reaches them. With 0 against 0 there is no share to divide, a negative
    // rival still gives full stars, and the last pair would overflow 64 bits if simply added.
    const Case cases[] = {{18, 82, 0}, {19, 81, 1}, {50, 50, 2}, {949, 51, 4},
                          {95, 5, 5},  {0, 0, 0},   {1, -7, 5},  {most, most, 2}};
    for (const auto& [own, rival, stars] : cases)
        EXPECT_EQ(BMContents::GetGuildWarsPveGetStarPoint(own, rival, 5), stars) << own << " against " << rival;
}

TEST_F(GuildRules, AWarsRewardsAreStackedExceptForPieces)
{
    SetTable(ResourceTables, "CashBoxReward", R"([
        {"CashBoxID": 1, "ResourceType2": -1, "ResourceVal1": 7},
        {"CashBoxID": 1, "ResourceType1": 8, "ResourceType2": 30103, "ResourceVal1": 1}])");
    BRGuildWarsMatch match;
    match.PvpGroupCount = 5;
    match.PvpTotalPoint = 3;

    // A draw, 3 against 3, so nothing from the box is added.
    match.MatchGuildPvpTotalPoint = 3;
    EXPECT_EQ(Describe(BMContents::GetGuildWarsTotalRewardList(match)), "0/-1 x 1500, 132/-1 x 15");
    // Now a win, 3 against 2. The box's 7 joins the stack of the same kind, 1500 + 7 = 1507, while
    // the two 8/30103 pieces stay separate entries.
    match.MatchGuildPvpTotalPoint = 2;
    EXPECT_EQ(Describe(BMContents::GetGuildWarsTotalRewardList(match)), "0/-1 x 1507, 132/-1 x 30, 8/30103 x 1, 8/30103 x 1");
}

} // namespace
