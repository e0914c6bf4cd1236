/*
 * Covers mail, chat, friends, guild, guild raids and guild wars, mostly by adding server records
 * to the shared player state and reading back the lists and counts made from them. Time matters
 * throughout: expiry, daily counts, seasons and buffs are all compared with the game's clock, so
 * the tests derive their dates from GetTime(). Several tests also hold on to a reference while the
 * state changes, to tell an update in place from a copy.
 */
#include "base/enums/echat_type.h"
#include "base/enums/modes/guild_wars_season_type.h"
#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/post_state.h"
#include "base/enums/rewards/post_type.h"
#include "base/play_unit_info.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_test.h"
#include "data/player/records/br_client_chat_info.h"
#include "data/player/records/br_post_client_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/social/chat.h"
#include "data/player/social/friends.h"
#include "data/player/social/guild.h"
#include "data/player/social/mail.h"
#include "engine/core/date_time.h"
#include "engine/core/device_clock.h"
#include "engine/core/ref.h"

using namespace BMUserInfo;
using testing::ElementsAre;

namespace {

using SocialTest = EngineTest;
using GuildBuff = WorldTest;

void Say(int lines, std::int32_t channel)
{
    while (lines-- > 0)
        AddChat(New<BRChatInfo>({.ChannelID = channel}));
}

} // namespace

TEST_F(SocialTest, MailsAreListedByTabAndExpiry)
{
    const auto now = GetTime();
    AddPost(std::vector<Ref<BRPostInfo>>{
        New<BRPostInfo>({.UID = 1, .RegDate = now.AddDays(-9)}),
        New<BRPostInfo>({.UID = 2, .Type = 1, .RegDate = now, .RemoveHour = 5}),
        New<BRPostInfo>({.UID = 3, .RegDate = now, .RemoveHour = 2}),
        New<BRPostInfo>({.UID = 4, .ReceivedReward = true}),
        New<BRPostInfo>({.UID = 5, .RegDate = now, .RemoveHour = INT32_MAX}),
    });
    // The soonest expiry comes first: 2 hours, then 5, then INT32_MAX hours, which must not
    // overflow into an early date. Mail 1 sets no RemoveHour and comes last, and mail 4 is left
    // out because its reward was already received.
    EXPECT_THAT(FieldOfEach(GetPostList(PostType::PostType_All), &BRPostClientInfo::uid), ElementsAre(3, 2, 5, 1));
    EXPECT_THAT(FieldOfEach(GetPostList(PostType::PostType_Event), &BRPostClientInfo::uid), ElementsAre(2));
    EXPECT_THAT(FieldOfEach(GetPostList(PostType::PostType_Received), &BRPostClientInfo::uid), ElementsAre(4));

    // Number 99 belongs to no mail, and reading it must do no harm.
    for (const auto uid : {1, 2, 3, 4, 5, 99})
        SetReadPost(uid);
    EXPECT_FALSE(CheckNewPost());
    // Reading a mail must not set it back from rewarded to merely read.
    EXPECT_EQ(GetPost(4)->state, PostState::State_Rewarded);

    // Adding a mail with a known UID updates the existing entry, so a reference taken before sees
    // the new state.
    const auto open = GetPost(1);
    AddPost(New<BRPostInfo>({.UID = 1, .ReceivedReward = true}));
    EXPECT_EQ(open->state, PostState::State_Rewarded);
}

TEST_F(SocialTest, ChatsKeepOnlyTheirLatestLines)
{
    const auto sizes = [] { return std::pair(State().worldChatList.size(), State().guildChatList.size()); };
    // Channels below 100000 go to the world chat, those from 100000 up to the guild chat. Their
    // lists stop at 25 and 30 lines here.
    Say(26, 99999);
    Say(40, 100000);
    EXPECT_EQ(sizes(), std::pair(25ul, 30ul));
    EXPECT_EQ(GetWorldChatList().front()->uid, 1);
    EXPECT_EQ(GetGuildChatList().back()->chatInfo->ChatType, ToInt(ECHAT_TYPE::GUILD));

    // A shared dungeon enters the world chat as an advertisement and pushes out the oldest line
    // like any other.
    AddSharedAlienDungeon(Ref<BRAlienDungeonInfo>::Make());
    EXPECT_EQ(sizes().first, 25u);
    EXPECT_EQ(GetWorldChatList().back()->chatInfo->ChatType, ToInt(ECHAT_TYPE::ADVERTISE));

    // With this feature locked the limits grow to 50 world lines and 200 guild lines; both calls
    // below send enough to pass them.
    LockFeature(12);
    Say(60, 1);
    Say(250, 100001);
    EXPECT_EQ(sizes(), std::pair(50ul, 200ul));

    for (int line = 0; line < 201; ++line)
        AddWorldRaidChat(Ref<BRChatInfo>::Make());
    EXPECT_EQ(GetWorldRaidChatList().size(), 200u);
}

TEST_F(SocialTest, GiftsAndSupportsCountOnlyToday)
{
    StartSeason(SeasonType::Daily, 1);
    const auto now = GetTime();
    const auto yesterday = now.AddDays(-1);
    // Friend 1 was sent points today but gave theirs yesterday, so this friend counts as sent and
    // not as received. Friend 2 is the reverse, with no sending time at all.
    AddFriend(New<BRFriendInfo>({.AccountID = 1, .tmPointSend = now, .tmPointRecv = yesterday}));
    AddFriend(New<BRFriendInfo>({.AccountID = 2, .tmPointRecv = now.AddHours(1)}));
    EXPECT_THAT(GetAllGiftFriend().vecSend, ElementsAre(1));
    EXPECT_THAT(GetAllGiftFriend().vecRecv, ElementsAre(2));

    // The amounts are powers of two, so a sum tells which records were counted. The second record
    // replaces the first, having the same account and request, and yesterday's 8 is ignored: 2 + 4
    // = 6.
    for (const auto& support : std::vector<BRGuildResourceSupportInfo>{
             {1, 5, 10, 1, now}, {1, 5, 10, 2, now}, {2, 5, 11, 4, now}, {3, 5, 12, 8, yesterday}})
        AddGuildSupportInfo(New(support));
    EXPECT_EQ(GetGuildSupportCount(), 6);
    EXPECT_EQ(GetGuildSupportCount({.AccountID = 1, .RequestUID = 10}), 2);
}

TEST_F(SocialTest, AnUpdateOfTheGuildKeepsItsIdentityTallyAndMembers)
{
    const auto guild = Ref<BRGuild>::Make();
    guild->UID = 5;
    guild->GuildWarWinCount = 3;
    guild->vecMember = {New<BRGuildMember>({.AccountID = 1, .MemberState = 1}), New<BRGuildMember>({.AccountID = 2})};
    // Must be set before SetGuildInfo, which looks up the player's own member by this account and
    // keeps a reference to it.
    State().AccountID = 2;
    SetGuildInfo(guild);
    EXPECT_EQ(State().GuildMember, guild->vecMember[1]);

    // The update carries another UID, no wins and no members, yet just the name is taken over.
    guild->Update({.UID = 9, .Name = "Dawn"});
    EXPECT_EQ(std::tuple(guild->UID, guild->Name, guild->GuildWarWinCount), std::tuple(5, "Dawn", 3));
    // MemberState 1 marks the master, so account 1 is the one removed.
    guild->RemoveGuildMember(*guild->GetGuildMaster());
    EXPECT_THAT(FieldOfEach(guild->vecMember, &BRGuildMember::AccountID), ElementsAre(2));
}

TEST_F(SocialTest, ARaidsMonsterIsLookedForInEveryRaidOfItsDungeon)
{
    // The first raid of dungeon 1 has no monsters, so a search that stopped there would not find
    // the 30 in the second. A position without a monster gives 0.
    AddGuildRaid(std::vector<Ref<BRGuildRaid>>{
        New<BRGuildRaid>({.DungeonID = 1}),
        New<BRGuildRaid>({.DungeonID = 1, .vecMonInfo = {New<BRGuildRaidMonsterHP>({10, 30, 100})}})});
    EXPECT_EQ(GetCurrentGuildDungeonMonsterHP(1, EUnitPosition::EBack_1), 30);
    EXPECT_EQ(GetCurrentGuildDungeonMonsterMaxHP(1, EUnitPosition::EBack_2), 0);
}

TEST_F(SocialTest, TheGuildWarsPhaseFollowsTheSeason)
{
    using enum GuildWarsSeasonType;
    EXPECT_FALSE(IsGuildWarsApplied());
    for (const auto& [season, inside, atItsEnd] : {std::tuple(7, Apply, Wait), std::tuple(8, War, Search)}) {
        StartSeason(SeasonType::GuildWars, season);
        // The match record stays at season 7 in both passes, so in season 8 it is out of date and
        // counts neither as an application nor as a match.
        State().GuildInfo->GuildWarsMatch = New<BRGuildWarsMatch>({.Season = 7});
        EXPECT_EQ(IsGuildWarsApplied(), season == 7);
        const auto foe = State().guildWars->matchGuild;
        foe->UID = 9;
        foe->GuildWarsMatch = State().GuildInfo->GuildWarsMatch;
        EXPECT_EQ(State().guildWars->IsMatched(), season == 7);
        // Takes the opponent away again, so the phases below are read without a match.
        foe->UID = -1;
        EXPECT_EQ(GetGuildWarsSeasonStatus(), inside);
        // One hour brings the clock exactly to the end of the season, where the phase has already
        // changed.
        DeviceClock::Advance(TimeSpan::FromHours(1));
        EXPECT_EQ(GetGuildWarsSeasonStatus(), atItsEnd);
    }
}

TEST_F(SocialTest, AgainstItsMirrorAGuildsSlotsShowAsAttacked)
{
    const auto guild = State().GuildInfo;
    guild->UID = 5;
    for (const auto index : {1, 2, 3, 2})
        guild->AddMatchUserPvpIndexInfo(New<BRGuildWarsPvpIndex>({.Index = index, .NickName = "Ann"}));
    // The second record for slot 2 removes the first and goes to the back instead of taking its
    // place.
    EXPECT_THAT(FieldOfEach(guild->vecGuildWarsPvpIndex, &BRGuildWarsPvpIndex::Index), ElementsAre(1, 3, 2));
    const auto stored = guild->GetPvpIndexInfo(2);

    // An opponent whose UID is the guild's own with the sign changed is its mirror.
    State().guildWars->matchGuild->UID = -5;
    EXPECT_EQ(guild->GetPvpIndexInfo(2)->DefenseParty1Attack, 3);
    EXPECT_EQ(guild->GetPvpIndexInfo(2)->DefenseParty1AttackNickName, "Ann");
    // The attack marks go into a copy made for display; the record fetched earlier keeps its -1.
    EXPECT_EQ(stored->DefenseParty1Attack, -1);
}

TEST_F(SocialTest, TheDefendingTeamLeavesOutCommanderAndMissingHeroes)
{
    using enum EUnitPosition;
    auto& war = *State().guildWars;
    war.matchPartyType = ToInt(PartyType::GuildWarsDefense2);
    war.matchUnitInfo = {Hero(1, 1), Hero(2, 2)};
    // One slot survives. The first belongs to the other defense party, the second is the
    // commander, and the third names hero 9, who is not among the units.
    war.matchPartyInfo = {
        PartySlot(PartyType::GuildWarsDefense1, EFront_1, 1), PartySlot(PartyType::GuildWarsDefense2, ECommander, 1),
        PartySlot(PartyType::GuildWarsDefense2, EFront_1, 9), PartySlot(PartyType::GuildWarsDefense2, EBack_2, 2, 8)};

    const auto team = war.GetMatchUserPartyUnitInfo();
    ASSERT_THAT(FieldOfEach(team, &PlayUnitInfo::pos), ElementsAre(EBack_2));
    // The skill switches come from the party slot and are carried over to the unit.
    EXPECT_EQ(team[0]->unitInfo->skillOnOff, 8);
    EXPECT_EQ(war.GetMatchUserAccountID(), -1);
}

TEST_F(GuildBuff, TheTopBuffNeedNotBeTheRunningOne)
{
    constexpr std::int32_t passive = 9001, firstLevel = 11, secondLevel = 12, withoutRow = 99;
    const auto now = GetTime();
    // The first buff has no table row and so no level to compare. The second has the higher level
    // but ends now, which counts as over, so the top buff is the second and the running one the
    // third.
    State().GuildInfo->vecBuff = {New<BRGuildBuff>({withoutRow, passive, now}), New<BRGuildBuff>({secondLevel, passive, now}),
                                  New<BRGuildBuff>({firstLevel, passive, now.AddHours(1)})};
    EXPECT_EQ(GetGuildTopLevelBuff(passive)->BuffUID, secondLevel);
    EXPECT_EQ(GetBuyGuildBuff(passive)->BuffUID, firstLevel);
    EXPECT_FALSE(GetGuildTopLevelBuff(passive + 1));
}
