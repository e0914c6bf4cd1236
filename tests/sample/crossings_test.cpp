// What two features, two players, or a player and the clock do to each other on the servers.
#include "base/enums/battle/dungeon_clear.h"
#include "base/enums/heroes/e_item_type.h"
#include "base/enums/modes/party_type.h"
#include "base/records/all.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/social/friends.h"
#include "data/rules/guild/guild_wars.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/items/items.h"
#include "net/protocol/game/guild_raid.h"
#include "net/protocol/game/social.h"
#include "net/protocol/game/world_raid.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/match/arena_rooms.h"
#include "net/protocol/match/raid_rooms.h"
#include "sample/server/core/events.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/alien_bosses.h"
#include "sample/server/game/arena_offers.h"
#include "sample/server/game/arena_standings.h"
#include "sample/server/game/guild_raids.h"
#include "sample/server/game/guild_war.h"
#include "sample/server/game/guilds.h"
#include "sample/server/game/names.h"
#include "sample/server/game/world_arena.h"
#include "sample/server/match/arena_rooms.h"
#include "support/game_test.h"
#include "support/raid_room_test.h"
#include "support/rival.h"

using BMUserInfo::State;
using GameServerC2S::Proxy;
using testing::SizeIs;

namespace Server {

namespace {

using Relation = BRFriendInfo::TYPE;

// The player, and a second one.
class Crossings : public GameTest {
protected:
    // Answers the refusal, or 0.
    template<class Request, class... A> std::int32_t Send(Request request, const A&... arguments)
    {
        ((*Session().proxy).*request)(arguments...);
        // The refusal is taken only after the replies are in, so it belongs to this request and
        // not to an earlier one.
        servers.AwaitReplies();
        return TakeRefusal();
    }

    // Within the work State(), OwnGuild() and the like mean Bob's account, not the player's.
    void AsBob(const std::function<void()>& work)
    {
        servers.Run([&] { As(bob.accountID, work); });
    }

    static std::vector<Ref<BRPartyInfo>> PartyOf(PartyType type) { return BMUserInfo::GetPartyInfo(ToInt(type)); }

    // Kept as a number, because State() means somebody else inside AsBob or As.
    const std::int32_t ownID = State().AccountID;
    Rival bob{servers};
};

TEST_F(Crossings, ACollectionKeepsTheTimeTowardsTheNextIdleBox)
{
    // Four and a half hours make two boxes and leave half an hour over. With the 90 minutes that
    // follow this is two hours, hence one more box; if the collection dropped the rest, there
    // would be none.
    EXPECT_EQ(Send(&Proxy::GetDungeonAutoPlayRewardReq), 0); // of four hours and a half; a box takes two
    servers.Run([] { Server::Advance(TimeSpan::FromMinutes(90)); });
    EXPECT_EQ(Send(&Proxy::DungeonSceneJoinReq), 0);
    EXPECT_EQ(Held(ResourceType::TimeRewardRandomBox), 1);
}

TEST_F(Crossings, NothingRestsAfterTheServersClockWasAhead)
{
    const std::int32_t friendID = BMUserInfo::GetFriendList(Relation::Friend).front()->AccountID;
    // Uses each feature that remembers when it was last used. Setting DetectMonState to 0 lets the
    // later check see whether a new detection takes place.
    const auto play = [&] {
        EXPECT_EQ(Send(&Proxy::GetDungeonAutoPlayRewardReq), 0);
        EXPECT_EQ(Send(&Proxy::UpdateFriendPointReq, std::vector{friendID}, std::vector{friendID}), 0);
        EXPECT_EQ(Send(&Proxy::GetPackmanInfoReq), 0);
        OnServer([] { State().alienInfo->DetectMonState = 0; });
    };
    Advance(TimeSpan::FromDays(30));
    play();
    // Everything has now been used a month ahead of the clock. If a time in the future still
    // counted as the last use, all of it would rest until that month was over.
    Advance(TimeSpan::FromDays(-30));
    play();
    // Taken after the clock is back, so that the single day that follows has to account for each
    // difference below.
    const std::int32_t visits = State().Attendance->iAttendanceCount;
    const std::int64_t gold = Held(ResourceType::Gold);
    const std::int32_t merchant = State().packman->NpcUID;

    Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(State().Attendance->iAttendanceCount, visits + 1);
    EXPECT_GT(State().alienInfo->DetectMonState, 0);
    EXPECT_EQ(Send(&Proxy::UpdateFriendPointReq, std::vector{friendID}, std::vector{friendID}), 0);
    EXPECT_EQ(Held(ResourceType::Gold), gold + 500);
    EXPECT_EQ(Send(&Proxy::DungeonSceneJoinReq), 0);
    EXPECT_GT(Held(ResourceType::TimeRewardRandomBox), 0);
    EXPECT_EQ(Send(&Proxy::GetPackmanInfoReq), 0);
    EXPECT_NE(State().packman->NpcUID, merchant);
}

TEST_F(Crossings, AHerosStageBelongsToTheDayOnWhichItWasBegun)
{
    constexpr std::int32_t Stage = 10011;
    ASSERT_EQ(Send(&Proxy::HeroDungeonStartReq, Stage, std::vector<Ref<BRPartyInfo>>()), 0);
    // The win counts for yesterday, when the stage was begun. Were it booked on the day of the
    // end, the second start would be refused as today's.
    Advance(TimeSpan::FromDays(1));
    ASSERT_EQ(Send(&Proxy::HeroDungeonEndReq, Stage, DungeonClear::Won, false, ""), 0);
    EXPECT_EQ(Send(&Proxy::HeroDungeonStartReq, Stage, std::vector<Ref<BRPartyInfo>>()), 0);
}

TEST_F(Crossings, AGuildBuffRaisesTheIdleYieldForAsLongAsItRan)
{
    constexpr std::int32_t GoldBuff = 2, FirstLevel = 51;
    // The first request empties what has gathered so far, and the scene request at the end makes
    // the servers reckon the two hours up, so that both measurements cover the same span.
    const auto goldOfTwoHours = [&] {
        EXPECT_EQ(Send(&Proxy::GetDungeonAutoPlayRewardReq), 0);
        servers.Run([] { Server::Advance(TimeSpan::FromHours(2)); });
        EXPECT_EQ(Send(&Proxy::DungeonSceneJoinReq), 0);
        return Held(ResourceType::TimeRewardGold);
    };
    const auto plain = goldOfTwoHours();
    OnServer([] {
        // Lasts for one of the two hours, and so has run out when the yield is reckoned. The gold
        // must still exceed the plain sum, which shows that the past hour counts rather than the
        // state at the end.
        OwnGuild()->vecBuff.push_back(
            Ref<BRGuildBuff>::Of({.BuffUID = FirstLevel, .PassiveID = GoldBuff, .DurationTime = Now().AddHours(1)}));
    });
    EXPECT_GT(goldOfTwoHours(), plain);
}

TEST_F(Crossings, ARecallBringsNoAwakeningsPresentTwice)
{
    constexpr std::int32_t Hero = 59;
    OnServer([] {
        // Two tickets, so that the second recall can't fail for want of one.
        Grant(ResourceType::HeroRecallTicket, Hero, 2);
        Grant(ResourceType::UnitPieces, Hero, 5000);
        Grant(ResourceType::Gold, -1, 100'000'000);
    });
    const std::int64_t uid = BMUserInfo::GetUnitInfoFromID(Hero)->UID;
    ASSERT_EQ(Send(&Proxy::UnitRecallReq, uid, Hero), 0);
    EXPECT_NE(Send(&Proxy::UnitRecallReq, uid, Hero), 0) << "there is nothing left to give back";
    // Read after the recall, so that what the recall itself gave back is left out. The three
    // awakenings that follow may add neither fame nor diamonds, since their presents were given
    // before.
    const auto fame = Held(ResourceType::FamePoint), diamonds = Held(ResourceType::EventCash);
    for (const std::int32_t node : {1, 2, 3})
        EXPECT_EQ(Send(&Proxy::UnitAwakenReq, uid, node), 0);
    // Three entries after three steps also show that the recall had taken the former ones away.
    EXPECT_EQ(BMUserInfo::GetUnitInfo(uid)->vecAwakenInfo.size(), 3u);
    EXPECT_EQ(Held(ResourceType::FamePoint), fame);
    EXPECT_EQ(Held(ResourceType::EventCash), diamonds);
}

TEST_F(Crossings, TheWorldArenaMeetsTheSevenThatWereChecked)
{
    constexpr std::int32_t Practice = 0;
    // An empty list changes no slot, so the team stored for the mode is the one that enters.
    const std::vector<Ref<BRPartyInfo>> unchanged;
    ASSERT_EQ(Send(&Proxy::StartMatchWorldArenaReq, unchanged, Practice), 0);
    auto emptied = PartyOf(PartyType::WorldArena);
    // Each slot is cloned before it is changed, so that the party which the refs came from keeps
    // its heroes.
    for (auto& slot : emptied)
        (slot = slot.Clone())->UnitUID = -1;
    EXPECT_EQ(Send(&Proxy::ChangePartyReq, ToInt(PartyType::WorldArena), emptied), NotAllowed);
    // Takes the parties away behind the check's back. The room below must still seat seven heroes,
    // and can do so only from what was kept when the search began.
    OnServer([] { State().UserUnitPartyInfo = {}; });

    bob.game.StartMatchWorldArenaReq(unchanged, Practice);
    ASSERT_EQ(bob.Flush(), 0);
    servers.Run([&] {
        // The room is found by way of Bob's match, but it's the player's seat that is looked at.
        const auto room = FindArenaRoom(Shared<WorldArenaMatch>(bob.accountID)->roomIndex, ownID);
        ASSERT_TRUE(room);
        EXPECT_THAT(room->SeatOf(ownID).team->vecUnitInfo, SizeIs(7));
    });
}

TEST_F(Crossings, FriendRequestsNeverOutgrowALogin)
{
    std::vector<std::int32_t> strangers;
    servers.Run([&] {
        // Four more than the limit of 30, so that it is passed even by an account without any
        // requests.
        for (int i = 0; i < 34; ++i)
            strangers.push_back(CreateAccount(PlayerKind::New));
    });
    // Lends Bob's connection to whichever account is to ask, by changing the id that the server
    // has noted for it. Later calls with Bob's id give it back to him.
    const auto ask = [&](std::int32_t from, std::int32_t whom) {
        bob.atGame->accountID = from;
        bob.game.ApplicationFriendReq(whom);
        return bob.Flush();
    };
    // Reads the list in the servers, as most of these accounts have no client of their own.
    const auto count = [&](std::int32_t accountID, Relation relation) {
        std::size_t requests = 0;
        servers.Run([&] { As(accountID, [&] { requests = BMUserInfo::GetFriendList(relation).size(); }); });
        return requests;
    };
    const std::size_t waiting = count(ownID, Relation::Assept);
    // Requests succeed until 30 are waiting. With 2 there at first, for example, number 27 is the
    // last to pass (27 + 2 = 29) and number 28 is refused.
    for (std::size_t i = 0; i < strangers.size(); ++i)
        EXPECT_EQ(ask(strangers[i], ownID) == 0, i + waiting < 30) << i;
    EXPECT_EQ(count(ownID, Relation::Assept), 30u);

    // Who asks ever more people gives up his oldest requests.
    for (const std::int32_t whom : strangers)
        EXPECT_EQ(ask(bob.accountID, whom), 0);
    EXPECT_EQ(count(bob.accountID, Relation::Application), 30u);
    // A request stands in two lists. When Bob's oldest is given up, it must vanish from the
    // stranger's list as well, while the latest one remains in both.
    EXPECT_EQ(count(strangers.front(), Relation::Assept), 0u);
    EXPECT_EQ(count(strangers.back(), Relation::Assept), 1u);

    // An account that has more of them is relieved at its login.
    OnServer([&] {
        // Adds them directly to the account, past the limit that the request keeps.
        for (const std::int32_t stranger : strangers)
            BMUserInfo::AddFriend(Ref<BRFriendInfo>::Of({.AccountID = stranger, .Type = ToInt(Relation::Assept)}));
    });
    SignIn(PlayerKind::Veteran);
    EXPECT_EQ(BMUserInfo::GetFriendList(Relation::Assept).size(), 30u);
    ExpectStoreMatchesAccount();
}

TEST_F(Crossings, NobodyCanDrownTheOthersVoices)
{
    for (auto* proxy : {&*Session().proxy, &bob.game})
        proxy->NewChangeChatChannelReq(5);
    bob.Flush();
    const auto say = [&] {
        bob.game.NewChatReq(Ref<BRChatInfo>::Of({.ChannelID = 5, .ChatMsg = "la"}));
        return bob.Flush();
    };
    // Five lines may follow each other at once; the sixth is refused until some time has passed.
    for (int line = 0; line < 5; ++line)
        EXPECT_EQ(say(), 0);
    EXPECT_EQ(say(), TooOften);
    Pass(10);
    EXPECT_EQ(say(), 0);

    // Bob needs a boss of his own before he can call others to it.
    AsBob([&] { RaiseBoss(*FittingAlienDungeons().front(), AccountID(), Now()); });
    const auto call = [&] {
        bob.game.AlienDungeonSharingReq();
        return bob.Flush();
    };
    EXPECT_EQ(call(), 0);
    EXPECT_EQ(call(), TooOften);
    Advance(TimeSpan::FromMinutes(1));
    EXPECT_EQ(call(), 0);
}

TEST_F(Crossings, AStartWhoseReplyWasLostIsPaidOnce)
{
    constexpr std::int32_t Stage = 45001;
    const std::int32_t party = ToInt(PartyType::EventDungeon);
    // Read on the server, so that it shows what was really paid and not what the client was told.
    const auto tickets = [this] {
        std::int64_t held = 0;
        OnServer([&] { held = Holding(ResourceType::EventDungeonTicket)->Value1; });
        return held;
    };
    const auto start = [&] { return Send(&Proxy::EventDungeonStartReq, Stage, PartyOf(PartyType::EventDungeon), 0, party); };
    const std::int64_t before = tickets();
    // With n tickets at first, the repeated start leaves n - 1, since it counts as the same one.
    // After the end a start is a new one and leaves n - 2. Two minutes later even an unfinished
    // start is no longer taken for a repetition, which leaves n - 3.
    EXPECT_EQ(start(), 0);
    EXPECT_EQ(start(), 0);
    EXPECT_EQ(tickets(), before - 1);
    EXPECT_EQ(Send(&Proxy::EventDungeonEndReq, Stage, std::vector<Ref<BRPairInt2>>()), 0);
    EXPECT_EQ(start(), 0);
    EXPECT_EQ(tickets(), before - 2);
    Advance(TimeSpan::FromMinutes(2));
    EXPECT_EQ(start(), 0);
    EXPECT_EQ(tickets(), before - 3);
}

TEST_F(Crossings, ADefenceCannotBeWithdrawnFromTheSeason)
{
    // Answers the party with each slot set to the same unit id, which here belongs to nobody.
    const auto without = [](PartyType type, std::int64_t replacement) {
        auto slots = PartyOf(type);
        for (auto& slot : slots)
            (slot = slot.Clone())->UnitUID = replacement;
        return slots;
    };
    for (const auto type : {PartyType::ArenaDefense, PartyType::TagArenaDefense1, PartyType::GuildWarsDefense1})
        EXPECT_EQ(Send(&Proxy::ChangePartyReq, ToInt(type), without(type, -1)), NotAllowed);
    // Neither the usual mark for an empty slot nor another negative id may pass through the
    // request made for this party alone.
    for (const std::int64_t nobody : {-1, -2})
        EXPECT_EQ(Send(&Proxy::ChangeArenaDefensePartyReq, without(PartyType::ArenaDefense, nobody)), NotAllowed);

    // Whoever has none all the same is passed over.
    servers.Run([] {
        // Leaves a defence only to the neighbours whose id is divisible by three. The offer must
        // still find four opponents among those.
        for (const std::int32_t id : NeighbourIDs())
            if (id % 3 != 0)
                As(id, [] { State().UserUnitPartyInfo = {}; });
    });
    OnServer([] {
        StandingIn(ArenaKind::Arena)->MatchUpdateEnable = 1;
        EXPECT_THAT(RenewOffer(ArenaKind::Arena, 0), SizeIs(4));
    });
}

TEST_F(Crossings, WhatWasReachedInAnEventComesByMailWhenItEnds)
{
    // Both numbers are taken before the event ends, so that the mails can be counted and the
    // relay's missions shown to be neither lost nor doubled.
    const auto relay = BMUserInfo::GetMission(MissionType::RelayMissionEvent).size();
    const auto mails = State().PostInfo.size();
    Advance(TimeSpan::FromDays(28));
    EXPECT_GE(State().PostInfo.size(), mails + 4) << "two lines of passes, the fiesta and the relay";
    EXPECT_EQ(BMUserInfo::GetMission(MissionType::RelayMissionEvent).size(), relay);
    const auto after = State().PostInfo.size();
    // A further look at the same day must not send the rewards again.
    Refresh();
    EXPECT_EQ(State().PostInfo.size(), after);
    ExpectStoreMatchesAccount();
}

TEST_F(Crossings, ANewcomersEventsLastForAWeek)
{
    constexpr std::int64_t Pass = 501801, SecondHalf = 500502;
    // Finds the run of an event that an account sees at `time` if it began at `since`.
    const auto runAt = [](std::int64_t uid, DateTime time, DateTime since) {
        return FindBy(EventsAt(time, since), &BREventInfo::UID, uid);
    };
    OnServer([&] {
        // A newcomer of this evening has only three hours left of the run that all others are in,
        // the case in which a run of his own matters most.
        const DateTime end = RepeatingEvent().RunAt(Now())->tmEnd, lastEvening = end.AddHours(-3);
        EXPECT_EQ(runAt(Pass, lastEvening, lastEvening.AddDays(-20))->tmEnd, end) << "for all others";
        // Half a day is already nine hours past the common end, yet the newcomer's run goes on
        // unbroken, and it lasts until the end of the next common one.
        for (const double days : {0.0, 0.5, 6.0, 8.0, 13.0}) {
            const DateTime time = lastEvening.AddDays(days);
            EXPECT_EQ(runAt(Pass, time, lastEvening)->tmStart, lastEvening.Date()) << "one run, from the first day on";
            EXPECT_EQ(runAt(Pass, time, lastEvening)->tmEnd, end.AddDays(28));
            // Up to the sixth day the run has begun. On the eighth the one that is found starts
            // later than `time`, so the first is over.
            EXPECT_EQ(runAt(SecondHalf, time, lastEvening)->tmStart <= time, days < 7) << days;
        }
    });
}

TEST_F(Crossings, TwoOfTheArenasOpponentsCanBeBeaten)
{
    SignIn(PlayerKind::New);
    OnServer([] {
        for (const std::int32_t hero : {1, 3, 7})
            Grant({ResourceType::Unit, hero, -1, 5});
        // Levels are set directly and only then made into teams, so that the strength compared
        // below is that of three equally trained heroes.
        for (const auto& hero : BMUserInfo::GetUnitList())
            hero->Level = 7;
        for (const auto party : {PartyType::Dungeon, PartyType::ArenaDefense})
            SetTeam(ToInt(party), BMUserInfo::GetUnitList());
    });
    // A second visit to the server, so that the card's strength is read after the changes above
    // are complete.
    OnServer([] {
        VisitArena(ArenaKind::Arena);
        EXPECT_TRUE(EnterSeason(ArenaKind::Arena));
        const std::int32_t power = OwnCard()->power;
        // At equal power the defender wins more often.
        const auto canBeBeaten = [power](const auto& other) { return 1.03 * BMUnit::GetTotalPower(other->vecUnitInfo) <= power; };
        // The second offer is checked too, since the first may be made up differently from those
        // that follow.
        for (const char* offer : {"the first", "the next"}) {
            const auto opponents = RenewOffer(ArenaKind::Arena, 0);
            EXPECT_THAT(opponents, SizeIs(4));
            EXPECT_GE(std::ranges::count_if(opponents, canBeBeaten), 2) << offer << ", for " << power;
            // Without this the next RenewOffer need not draw anybody new.
            StandingIn(ArenaKind::Arena)->MatchUpdateEnable = 1; // he has fought
        }
    });
}

TEST_F(Crossings, NoNameHidesWhatItIs)
{
    // Signs that can't be seen or that alter their surroundings: spaces without width or break, a
    // change of direction, control characters, a variation selector and an accent that joins the
    // letter before it. They stand in the middle of the name, where trimming its ends would not
    // remove them.
    for (const char* mark : {"\u200B", "\u202E", "\n", "\u00A0", "\x01", "\uFE0F", "\u0301"})
        EXPECT_EQ(Send(&Proxy::NickNameChangeReq, "Ber" + std::string(mark) + "tram"), NameNotAllowed);
    // The accented letter as a single character is allowed, unlike the separate accent above.
    EXPECT_EQ(Send(&Proxy::NickNameChangeReq, std::string("Bertram\u00E9")), 0);
}

TEST_F(Crossings, OnlyTheVeryFirstSummonGoesToSomebodyNew)
{
    SignIn(PlayerKind::New);
    OnServer([] { Grant(ResourceType::EventCash, -1, 100'000); });
    const std::size_t heroes = BMUserInfo::GetUnitList().size();
    ASSERT_EQ(Send(&Proxy::DimensionGachaInstantSummonReq, 1, 10, -1), 0);
    // If each of the ten went to a hero not yet owned, there would be ten more. Fewer means that
    // at least one brought somebody he had already.
    EXPECT_LT(BMUserInfo::GetUnitList().size(), heroes + 10);
}

TEST_F(Crossings, AHeroWearsNoArtifactTwice)
{
    constexpr std::int32_t Hero = 7;
    std::array<std::int64_t, 2> twins{};
    OnServer([&] {
        // Two pieces of one and the same item with different uids, so that a comparison of uids
        // alone would not notice the pair.
        const auto item = BMUnit::GetItemListFromItemType(EItemType::ArtifactWeapon).front();
        for (auto& uid : twins)
            uid = NewArtifact(item->itemID)->UID;
    });
    const std::int64_t hero = BMUserInfo::GetUnitInfoFromID(Hero)->UID;
    const auto wear = [&](EItemType slot, std::int64_t artifact) {
        return Send(&Proxy::UnitEquipInfoChangeReq, std::vector{Ref<BRUnitEquipInfo>::Of({hero, ToInt(slot), artifact})});
    };
    EXPECT_EQ(wear(EItemType::ArtifactArmor, twins[0]), 0);
    // The twin is refused in another slot while the first is worn, but below it may take the first
    // one's place, since then only one remains.
    EXPECT_EQ(wear(EItemType::ArtifactWeapon, twins[1]), NotAllowed);
    EXPECT_EQ(wear(EItemType::ArtifactArmor, twins[1]), 0);
}

TEST_F(Crossings, NobodyHealsAnothersBossBeyondHisOwnBlows)
{
    OnServer([&] {
        const auto boss = RaiseBoss(*FittingAlienDungeons().front(), ownID, Now());
        const auto monster = boss->info->vecMonInfo.front();
        boss->Wound(ownID, *monster, 500);
        boss->Wound(bob.accountID, *monster, 100);
        // Healing takes back no more than the healer's own share. After 500 and 100 the boss lacks
        // 600; Bob's million returns just his 100, so 500 are still missing and his damage is 0.
        boss->Wound(bob.accountID, *monster, -1'000'000);
        EXPECT_EQ(monster->InitHP - monster->HP, 500);
        EXPECT_EQ(boss->PlayOf(bob.accountID)->Damage, 0);
    });
}

// Guilds

constexpr std::int32_t NotInGuild = -9310, GuildIsGone = -9311, ApplicationGone = -9308;

// The player is the master, and Bob a member.
class GuildCrossings : public Crossings {
protected:
    // Moves on in steps of under six hours, for two weeks at most, until the wanted phase is
    // there. The request at the end brings the client the war's state, which BeginDuel reads.
    void GoTo(GuildWarsSeasonType phase)
    {
        for (int steps = 0; steps < 60 && BMUserInfo::GetGuildWarsSeasonStatus() != phase; ++steps)
            Advance(TimeSpan::FromHours(5.9));
        ASSERT_EQ(BMUserInfo::GetGuildWarsSeasonStatus(), phase);
        ASSERT_EQ(Send(&Proxy::CheckGuildWarsInfoReq), 0);
    }

    // Against the first team of the opponents' first member, whose account is the answer.
    std::int32_t BeginDuel()
    {
        // Opens each opponent's first team beforehand, so that the duel can't be refused because
        // one has been fought already.
        OnServer([] {
            for (const auto& slot : WarOf(*OwnGuild())->opponent->vecGuildWarsPvpIndex)
                slot->DefenseParty1Attack = ToInt(GuildWarsIndexType::Attack_Possible);
        });
        const std::int32_t target = State().guildWars->GetMatchUserPvpIndexInfo(1)->AccountID;
        EXPECT_EQ(Send(&Proxy::JoinGuildWarsPvpReq, PartyOf(PartyType::GuildWarsAttackPvp), target, FirstTeam), 0);
        return target;
    }

    // Speaks for the last login, so a test signs in again before it asks.
    static bool HasDuelToResume() { return State().brPlayState->iModeID == ToInt(ContentsType::GuildWarsPvp); }

    // Only the master may do this, so the player has to be one at the time.
    void HandOverToBob() { EXPECT_EQ(Send(&Proxy::ChangeGuildMemberStateReq, bob.accountID, ToInt(GuildRank::GUILD_MASTER)), 0); }

    static constexpr std::int32_t FirstTeam = ToInt(PartyType::GuildWarsDefense1);

    // Into one of the neighbours' guilds.
    void ChangeGuild()
    {
        OnServer([] {
            // The former guild is held on to, because after the removal OwnGuild() would no longer
            // lead to it and its UID is needed to pick another.
            const auto former = OwnGuild();
            RemoveMember(former, AccountID());
            AddMember(FindFirst(All<BRGuild>(), [&](const BRGuild& other) { return other.UID != former->UID; }), AccountID(),
                      GuildRank::GUILD_MEMBER);
        });
    }
};

TEST_F(GuildCrossings, WhoChangesHisGuildIsPaidForTheFormerOnesWarAndRaid)
{
    GoTo(GuildWarsSeasonType::War);
    constexpr std::int32_t Stage = 42102;
    // A start and an end with 1000 damage give him a share in the former guild's raid, beside the
    // war that is going on.
    EXPECT_EQ(Send(&Proxy::GuildRaidStartReq, Stage, PartyOf(PartyType::GuildDungeon)), 0);
    GameServer::GuildRaidEndReq(Stage, {Ref<BRPairIntInt64>::Of({1, 1000})}, "", 0);
    ChangeGuild();
    const std::size_t mails = State().PostInfo.size();
    // Only the servers' clock moves here; the client learns of the week at its next login, which
    // is when the mails are expected.
    servers.Run([] { Server::Advance(TimeSpan::FromDays(7)); });
    SignIn(PlayerKind::Veteran);
    const auto titles = [] {
        // A multiset, so that a mail that came twice is noticed.
        std::multiset<std::string> all;
        for (const auto& [uid, mail] : State().PostInfo)
            all.insert(mail->post->Subjects);
        return all;
    };
    EXPECT_GE(State().PostInfo.size(), mails + 2);
    EXPECT_EQ(titles().count(fmt::format("StringID {}", "guildWars.mail"_text)), 1u);
    const auto paid = titles();
    // Asking for the war's state is another occasion for paying a season. It must neither mark a
    // reward as received nor add a mail.
    ASSERT_EQ(Send(&Proxy::CheckGuildWarsInfoReq), 0);
    EXPECT_FALSE(State().guildWars->receivedSeasonReward) << "the war was another guild's";
    EXPECT_EQ(titles(), paid);
}

TEST_F(GuildCrossings, ADuelWhoseLinkBrokeCanBeChosenAgain)
{
    GoTo(GuildWarsSeasonType::War);
    BeginDuel();
    // Asks the servers afresh before reading, so that the answer isn't what the client remembered
    // from the start of the duel.
    const auto stateSeen = [&] {
        const std::int64_t opponent = State().guildWars->matchGuild->UID;
        Send(&Proxy::GetGuildWarsPvpIndexReq, static_cast<std::int32_t>(opponent), 1);
        return State().guildWars->GetMatchUserPvpIndexInfo(1)->DefenseParty1Attack;
    };
    EXPECT_EQ(stateSeen(), ToInt(GuildWarsIndexType::Attack_Possible));
    OnServer([] {
        // The stored mark still says that the team is under attack; only the one who began that
        // duel sees it as open.
        EXPECT_EQ(WarOf(*OwnGuild())->opponent->vecGuildWarsPvpIndex.front()->DefenseParty1Attack,
                  ToInt(GuildWarsIndexType::Attack_Proceeding))
            << "to all others";
    });
}

TEST_F(GuildCrossings, WhoIsShownOutNeitherPaysNorFightsForTheGuildAnyMore)
{
    GoTo(GuildWarsSeasonType::War);
    const std::int32_t target = BeginDuel();
    // Somebody else has to be master before the player can be shown out.
    HandOverToBob();
    bob.game.ChangeGuildMemberStateReq(ownID, ToInt(GuildRank::GUILD_LEAVE));
    ASSERT_EQ(bob.Flush(), 0);

    // Held before the refused donation, to show that a refusal costs nothing.
    const auto food = Held(ResourceType::LvUpMet);
    EXPECT_EQ(Send(&Proxy::GuildDonationReq), NotInGuild);
    EXPECT_EQ(Held(ResourceType::LvUpMet), food);
    EXPECT_EQ(Send(&Proxy::PlayGuildWarsPvpRewardReq, target, 1), NotInGuild);
    EXPECT_EQ(Send(&Proxy::JoinGuildWarsPveReq, PartyOf(PartyType::GuildWarsAttackPve)), NotInGuild);
    SignIn(PlayerKind::Veteran);
    EXPECT_FALSE(HasDuelToResume());

    // The team that he attacked is open to the others again.
    Advance(TimeSpan::FromMinutes(31));
    // Looked up through Bob, because the player no longer has a guild whose war could be read.
    AsBob([] {
        const auto slot = WarOf(*OwnGuild())->opponent->vecGuildWarsPvpIndex.front();
        EXPECT_NE(slot->DefenseParty1Attack, ToInt(GuildWarsIndexType::Attack_Proceeding));
    });
}

TEST_F(GuildCrossings, ADuelForTheFormerGuildIsNotResumedInTheNext)
{
    GoTo(GuildWarsSeasonType::War);
    BeginDuel();
    SignIn(PlayerKind::Veteran);
    // Without a change of guild the duel does come back. This has to hold first, or the last check
    // would prove nothing.
    EXPECT_TRUE(HasDuelToResume());
    ChangeGuild();
    SignIn(PlayerKind::Veteran);
    EXPECT_FALSE(HasDuelToResume());
}

TEST_F(GuildCrossings, AGuildThatIsDissolvedTakesItsWarAndItsInvitationsWithIt)
{
    GoTo(GuildWarsSeasonType::War);
    const std::int32_t target = BeginDuel();
    // Noted now, as the guild can't be asked for it once it is gone.
    const std::int64_t uid = State().GuildInfo->UID;
    OnServer([this] {
        // Runs over a copy, since RemoveMember shortens the very list that is being walked.
        for (const auto& member : std::vector(OwnGuild()->vecMember))
            if (member->AccountID != ownID)
                RemoveMember(OwnGuild(), member->AccountID);
    });
    std::string name;
    AsBob([&] { name = State().NickName; });
    ASSERT_EQ(Send(&Proxy::InviteGuildMemberReq, name), 0);
    // He is the last one in it, so his withdrawal dissolves the guild.
    ASSERT_EQ(Send(&Proxy::WithdrawGuildReq), 0);

    EXPECT_EQ(Send(&Proxy::PlayGuildWarsPvpRewardReq, target, 1), NotInGuild);
    // By invitation, directly and by application: each way in must name the guild as gone, even
    // though Bob's invitation was sent before.
    for (const auto join : {&Proxy::DirectJoinInviteGuildReq, &Proxy::DirectJoinGuildReq, &Proxy::JoinGuildReq}) {
        (bob.game.*join)(uid);
        EXPECT_EQ(bob.Flush(), GuildIsGone);
    }
    servers.Run([] { Server::Advance(TimeSpan::FromDays(7)); });
    SignIn(PlayerKind::Veteran);
    EXPECT_FALSE(HasDuelToResume());
    ExpectStoreMatchesAccount();
    servers.Run([] { EXPECT_FALSE(GuildOf(CreateAccount(PlayerKind::Veteran))) << "further veterans would have joined it"; });
}

TEST_F(GuildCrossings, ANewVeteranTakesNoBossFromThosePlayersWhoFightIt)
{
    Advance(TimeSpan::FromDays(7));
    OnServer([this] {
        const auto guild = OwnGuild();
        const auto season = RaidSeasonOf(*guild);
        const auto raid = RaidOf(*guild, GuildRaidDifficultyType::Easy);
        // A single point of damage makes this a boss that players fight. The new veteran's arrival
        // may then neither replace it nor bring it down.
        Strike(*guild, *season, ownID, raid, 1, Now());
        CreateAccount(PlayerKind::Veteran);
        EXPECT_EQ(RaidOf(*guild, GuildRaidDifficultyType::Easy), raid);
        EXPECT_GT(raid->NowMonsterHP, 0);
    });
}

TEST_F(GuildCrossings, ABossThatIsReopenedTakesNobodysReward)
{
    std::int32_t last = -1;
    OnServer([&] {
        const auto guild = OwnGuild();
        const auto season = RaidSeasonOf(*guild);
        // Fetched anew each time, because a defeated boss may have given way to the next, and a
        // kept ref would go on striking the old one.
        const auto boss = [&] { return RaidOf(*guild, GuildRaidDifficultyType::Easy); };
        // Each blow takes all that is left, so one is enough for each boss, and the loop ends at
        // one that stays cleared.
        while (boss()->ClearFlag != Cleared)
            Strike(*guild, *season, bob.accountID, boss(), boss()->NowMonsterHP, Now());
        last = boss()->DungeonID;
    });
    ASSERT_EQ(Send(&Proxy::ReopenGuildRaidReq, last), 0);
    OnServer([&] {
        // The boss is open again, but Bob's fights against it are kept, and the reward that he had
        // not yet fetched can still be had.
        EXPECT_NE(RaidOf(*OwnGuild(), GuildRaidDifficultyType::Easy)->ClearFlag, Cleared);
        EXPECT_TRUE(RaidSeasonOf(*OwnGuild())->FightsOf(bob.accountID, last)) << "by which the season is paid";
    });
    bob.game.GetGuildRaidRewardReq(last, false);
    EXPECT_EQ(bob.Flush(), 0);
}

TEST_F(GuildCrossings, OfTwoWhoDecideAtOnceTheFirstIsHeard)
{
    std::int32_t applicantID = -1;
    OnServer([&] {
        // Raises Bob so that both are allowed to decide, and the second refusal can only come from
        // the application being gone.
        MemberOf(*OwnGuild(), bob.accountID)->MemberState = ToInt(GuildRank::GUILD_SUBMASTER);
        // The list holds applicants beside members, so the first who is no member is one of them.
        applicantID = Require(FindFirst(OwnGuild()->vecMember, std::not_fn(IsMember)))->AccountID;
    });
    EXPECT_EQ(Send(&Proxy::ChooseJoinGuildMemberReq, applicantID, true), 0);
    bob.game.ChooseJoinGuildMemberReq(applicantID, false);
    EXPECT_EQ(bob.Flush(), ApplicationGone);

    GoTo(GuildWarsSeasonType::Apply);
    HandOverToBob();
    // The right to apply goes with the rank: the former master is refused as such, and the new one
    // succeeds at once.
    EXPECT_EQ(Send(&Proxy::GuildWarsApplicationReq), ToInt(BMError::Error_GuildWarsNotGuildMaster));
    bob.game.GuildWarsApplicationReq();
    EXPECT_EQ(bob.Flush(), 0);
}

// Rooms of the world arena

constexpr std::int32_t Won = 1;

class ArenaCrossings : public Crossings {
protected:
    // The player searches first, and so is host.
    ArenaCrossings()
    {
        // The members below are initialised before this body runs, so `before` and `bobBefore`
        // hold the points from before the search. EXPECT is used because ASSERT can't be in a
        // constructor.
        EXPECT_EQ(Search(), 0);
        EXPECT_EQ(bob.SearchRankedMatch(), 0);
        servers.AwaitReplies();
    }

    std::int32_t Search() { return Send(&Proxy::StartMatchWorldArenaReq, std::vector<Ref<BRPartyInfo>>(), Ranked); }

    void GoTo(ArenaStage stage)
    {
        // Sets the stage directly in the room, which spares the test the steps that would lead
        // there.
        servers.Run([&] { FindArenaRoom(room, ownID)->stage = stage; });
    }

    // Names Bob as the opponent and claims the win for the player; LetBobClaimVictory does the
    // reverse for the same room.
    std::int32_t ClaimVictory() { return Send(&Proxy::EndWorldArenaReq, Dungeon, bob.accountID, Won, 0, 0, room); }

    std::int32_t LetBobClaimVictory()
    {
        bob.game.EndWorldArenaReq(Dungeon, ownID, Won, 0, 0, room);
        return bob.Flush();
    }

    std::int32_t PointsOf(std::int32_t accountID)
    {
        std::int32_t points = 0;
        servers.Run([&] { As(accountID, [&] { points = StandingIn(ArenaKind::WorldArena)->iMatchPoint; }); });
        return points;
    }

    static constexpr std::int32_t Ranked = 1, Dungeon = 40003;
    // A reference, so that it shows the room which the constructor's search brings, although it is
    // bound earlier.
    const std::int64_t& room = State().worldArenaInfo->roomIndex;
    const std::int32_t before = PointsOf(ownID), bobBefore = PointsOf(bob.accountID);
};

TEST_F(ArenaCrossings, OfTwoWhoClaimTheVictoryTheHostIsHeard)
{
    GoTo(ArenaStage::Battle);
    // Bob's claim is refused while the host's is still to come. Afterwards the same claim gets 0,
    // but the points show that it has not changed the result.
    EXPECT_EQ(LetBobClaimVictory(), NotAllowed);
    EXPECT_EQ(ClaimVictory(), 0);
    EXPECT_EQ(LetBobClaimVictory(), 0) << "he is told how it has ended";
    EXPECT_GT(PointsOf(ownID), before);
    EXPECT_LT(PointsOf(bob.accountID), bobBefore);
}

TEST_F(ArenaCrossings, WhoSearchesAgainHasLostTheMatchThatHeLeft)
{
    GoTo(ArenaStage::Choosing);
    EXPECT_EQ(LetBobClaimVictory(), NotAllowed);
    EXPECT_EQ(Search(), 0);
    // What was refused a moment ago is now accepted: the player's new search has given up the
    // room, so Bob's claim stands although he isn't host.
    EXPECT_EQ(LetBobClaimVictory(), 0);
    EXPECT_LT(PointsOf(ownID), before);

    // Time enough for the new search to find him an opponent.
    Pass(11);
    servers.AwaitReplies();
    OnServer([] { EXPECT_FALSE(Own<WorldArenaMatch>()->isOver) << "a neighbour waits for him"; });
}

TEST_F(ArenaCrossings, WhoComesBackDoesNotWaitForOneWhoNeverOpensTheBattle)
{
    Ref<ArenaRoom> match;
    servers.Run([&] {
        match = FindArenaRoom(room, ownID);
        match->stage = ArenaStage::Battle;
        // Both seats count as joined, so that what happens next depends on the broken connection
        // alone.
        match->seats[0].hasJoined = match->seats[1].hasJoined = true;
    });
    // The new connection makes the player absent from the match until he names it again below.
    BRNetMatchServer::Instance().Connect();
    servers.AwaitReplies();
    MatchServer::CheckPlayStateReq(ownID, match->index);
    servers.AwaitReplies();
    bob.match.CheckPlayStateReq(bob.accountID, match->index);
    EXPECT_EQ(bob.Flush(), 0);
    // Bob has become host in the meantime and stays so at first, although the player is back.
    EXPECT_EQ(match->hostAccountID, bob.accountID);
    Pass(50);
    // Bob has never opened the battle, so after the wait the lead returns to the player, who is no
    // longer held to be away.
    EXPECT_EQ(match->hostAccountID, ownID);
    EXPECT_FALSE(match->SeatOf(ownID).isAway);
}

// Rooms of the world raid

class RoomCrossings : public RaidRoomTest {
protected:
    // Goes by GameServer and reads the refusal by the qualified GameTest::TakeRefusal, while Start
    // goes by MatchServer and reads the unqualified one.
    std::int32_t Invite()
    {
        GameServer::InviteFriendWorldRaidReq(bob.accountID, Room().RoomIndex, Group);
        servers.AwaitReplies();
        return GameTest::TakeRefusal();
    }

    std::int32_t Start()
    {
        // The party is built from the team that the room has given him, so a change of team must
        // have arrived before this is called.
        const auto party = BMUserInfo::MakeWorldRaidPartyInfo(State().worldRaidInfo->GetUnitTeam());
        MatchServer::WorldRaidWaitRoomStartReq(ownID, Room().RoomIndex, party.partyInfo, party.unitInfo,
                                               BMContents::GetWorldRaidDungeonID(Group, 2));
        servers.AwaitReplies();
        return TakeRefusal();
    }
};

TEST_F(RoomCrossings, AnInvitationOutlivesTheFriendshipButNotTheRoomsStart)
{
    bob.game.ApplicationFriendReq(ownID);
    ASSERT_EQ(bob.Flush(), 0);
    // Each has now asked the other, which makes them friends without a separate consent.
    GameServer::ApplicationFriendReq(bob.accountID);
    Create(WorldRaidOpenType::Private);
    EXPECT_EQ(Invite(), 0);
    bob.game.DelFriendReq(ownID);
    ASSERT_EQ(bob.Flush(), 0);
    // A new invitation needs the friendship, but the one sent before it ended still opens the
    // private room.
    EXPECT_NE(Invite(), 0);

    EXPECT_EQ(LetBobJoin(Room().RoomIndex), 0);
    bob.match.LeaveWorldRaidRoomReq(bob.accountID, Room().RoomIndex);
    ASSERT_EQ(bob.Flush(), 0);
    // A neighbour takes the seat that Bob left. Bob is then told that the room is full, not that
    // he may not enter, so his invitation still holds.
    servers.Run([this] { SeatNeighbour(RaidRoomOf(ownID), NeighbourIDs().front()); });
    EXPECT_EQ(LetBobJoin(Room().RoomIndex), RaidRoomIsFull);
    EXPECT_EQ(Start(), 0);
    // Once the raid has started, the same invitation leads nowhere.
    EXPECT_EQ(LetBobJoin(Room().RoomIndex), RaidRoomIsGone);
}

TEST_F(RoomCrossings, WhoLeavesAsHeIsRemovedOrAsTheRaidStartsIsNotMissed)
{
    Create();
    const std::int64_t room = Room().RoomIndex;
    LetBobJoin(room);
    // Bob is ready before he leaves, so his readiness must go with him, or the start below would
    // count on him.
    bob.match.WorldRaidWaitRoomReadyReq(bob.accountID, room, true, {}, {});
    EXPECT_EQ(bob.Flush(), 0);
    bob.match.LeaveWorldRaidRoomReq(bob.accountID, room);
    EXPECT_EQ(bob.Flush(), 0);
    EXPECT_NE(Start(), 0) << "nobody sets out alone";

    // Removing somebody who has just left is no error, since the host may not have heard of it
    // yet. The room still holds the host alone.
    MatchServer::WorldRaidUserKickReq(ownID, room, bob.accountID);
    servers.AwaitReplies();
    EXPECT_EQ(TakeRefusal(), 0);
    EXPECT_EQ(Room().vecUser.size(), 1u);
}

TEST_F(RoomCrossings, AReadyGuestWhoInheritsTheRoomStartsWithTheNextOne)
{
    bob.match.CreateWorldRaidRoomReq(bob.accountID, "", 0, 0, 0, Group, 0, 2, {}, 0, "", {}, {}, {}, 0);
    ASSERT_EQ(bob.Flush(), 0);
    // Any open room will do, as Bob's is the one meant to be found.
    JoinWorldRaidRoom(AnyWorldRaidRoom);
    servers.AwaitReplies();
    const std::int64_t room = Room().RoomIndex;
    const auto party = BMUserInfo::MakeWorldRaidPartyInfo(1);
    MatchServer::WorldRaidWaitRoomReadyReq(ownID, room, true, party.partyInfo, party.unitInfo);
    // Bob goes while the player is a ready guest, so the room passes to somebody who has already
    // chosen his team.
    bob.match.LeaveWorldRaidRoomReq(bob.accountID, room);
    ASSERT_EQ(bob.Flush(), 0);
    // The flush waited for Bob's replies; here the player's own client gets the news that he is
    // host now.
    servers.AwaitReplies();
    EXPECT_TRUE(IsHost());
    EXPECT_EQ(State().worldRaidInfo->GetUnitTeam(), 0) << "a neighbour would have more blocks than he";
    // A host has no need to be ready, but a request sent just before the change must be accepted
    // without a refusal.
    MatchServer::WorldRaidWaitRoomReadyReq(ownID, room, true, party.partyInfo, party.unitInfo);
    servers.AwaitReplies();
    EXPECT_EQ(TakeRefusal(), 0) << "as if he had not heard of it yet";

    EXPECT_EQ(LetBobJoin(room), 0);
    // The player's earlier readiness doesn't stand in for the new guest's; only after Bob's own
    // request does the start succeed.
    EXPECT_NE(Start(), 0) << "he isn't ready";
    bob.match.WorldRaidWaitRoomReadyReq(bob.accountID, room, true, {}, {});
    EXPECT_EQ(bob.Flush(), 0);
    EXPECT_EQ(Start(), 0);
}

} // namespace

} // namespace Server
