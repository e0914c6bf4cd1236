/*
 * Plays a client against servers in the same process and checks, mostly through
 * ExpectStoreMatchesAccount, that the client's account agrees with what the server stores. A test
 * hands a lambda to Request, which parks it in script; the RuneSlotOpen handler takes it out, runs
 * it as the body of a real request and replies with the change set. Commit, refusal and reply thus
 * take the normal path without a screen or a special message. Since script is one shared slot, a
 * request has to be answered before the next is made. Changes made through OnServer skip the
 * reply, so the client learns of them later.
 */
#include "content/rows/content_rows.h"
#include "content/rows/resource_rows.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/player/social/mail.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/content_opening.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/resources.h"
#include "net/protocol/game/items.h"
#include "net/session/br_net_center_server.h"
#include "sample/server/core/events.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/items.h"
#include "server/notices.h"
#include "support/game_test.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::SizeIs;
using enum ResourceType;

namespace Server {

namespace {

// The body of the next request, shared by test and handler, which works because both live in one
// process.
std::function<void()> script;

// A record with no meaning in the game. The refusal test creates it in two accounts and then looks
// for leftovers.
struct Diary {
    std::int32_t pages = 0;

    FIELDS(pages)
};

} // namespace

// No screen sends this request, and its reply only applies its change set.
HANDLER(RuneSlotOpen, std::int64_t)
{
    // The slot is emptied before the body runs, so a body that throws is not run again by a later
    // request.
    if (script)
        std::exchange(script, nullptr)();
    Reply(Changes());
}

namespace {

using BMUserInfo::GetResourceValue;

class ServerFrame : public GameTest {
protected:
    // Answers the reply's code.
    std::int32_t Request(std::function<void()> handler)
    {
        // Has to be set before the request goes out. Callers capture locals by reference, which
        // holds because AwaitReplies comes before the return.
        script = std::move(handler);
        GameServer::RuneSlotOpenReq(0);
        servers.AwaitReplies();
        return TakeRefusal();
    }

    // The result of the lookup is used unchecked, so the account must own the hero.
    static std::int64_t UidOf(std::int32_t heroID) { return BMUserInfo::GetUnitInfoFromID(heroID)->UID; }
};

TEST_F(ServerFrame, TheVeteranHasEveryContentOpenAndTheNewPlayerATeam)
{
    // A content whose rule has OpenType 0 must stay closed even for the veteran; the others must
    // be open.
    for (const auto& [content, rule] : BMContents::Tables().dicContentOpenType)
        EXPECT_EQ(BMContents::CheckContentOpen(content), rule->OpenType != 0) << content;
    EXPECT_FALSE(BMUserInfo::CheckMaxResource(TotalDungeonTicket));
    EXPECT_TRUE(BMUserInfo::CheckMaxResource(ArenaTicket));
    EXPECT_EQ(BMUserInfo::GetBRSeasonValue(SeasonType::Weekly)->tmStartDate, DateTime(2026, 6, 8));
    ExpectStoreMatchesAccount();

    SignIn(PlayerKind::New);
    EXPECT_THAT(State().NickName, HasSubstr("Hero#"));
    EXPECT_TRUE(State().IsJoin);
    EXPECT_EQ(BMUserInfo::GetUserRank(), 1);
    EXPECT_THAT(State().UserUnitPartyInfo, SizeIs(4));
    ExpectStoreMatchesAccount();

    servers.Run([] {
        // A set drops duplicates, so its size of 30 also proves that no two neighbours share a
        // name.
        std::set<std::string> names;
        for (const std::int32_t id : NeighbourIDs()) {
            names.insert(Find<Card>(id)->NickName);
            EXPECT_THAT(Find<Card>(id)->team, SizeIs(4));
            // Bounds how far a card's power may lie above the sum of its team: 4 points for a team
            // of four.
            EXPECT_LE(Find<Card>(id)->power - SumOf(Find<Card>(id)->team, &BRUnitInfo::TotalPower), 4) << "as others see it";
        }
        EXPECT_THAT(names, SizeIs(30));
        // Neighbours are listed from weak to strong; the last must have more than double the power
        // of the first.
        EXPECT_LT(2 * Find<Card>(NeighbourIDs().front())->power, Find<Card>(NeighbourIDs().back())->power);
    });
}

TEST_F(ServerFrame, EveryResourceOfTheWorldCanBeGrantedAndOutlastsARestart)
{
    ASSERT_EQ(Request([] {
                  // Room comes first: artifacts beyond the limit would go out by mail and not into
                  // the inventory.
                  Grant(Artifact_Inven_Max, -1, 500);
                  // Heroes are granted only with a Type2 below 1000, other resources with whatever
                  // Type2 their row has. The amount of 2 also covers getting the same thing again.
                  for (const auto& row : BMResource::GetResourceInfoList())
                      if (row->ResourceID != ToInt(Unit) || row->Type2 < 1000)
                          Grant(row->ResourceID, row->Type2, 2);
              }),
              0);
    ExpectStoreMatchesAccount();
    EXPECT_THAT(State().UserUnitInfo, SizeIs(24));
    EXPECT_GE(GetResourceValue(UnitPieces, 1), 22) << "a known hero comes as pieces";
    EXPECT_EQ(GetResourceValue(UnitPiecePack, 1) + GetResourceValue(CashBoxReward, 1), 0) << "opened";
    EXPECT_THAT(State().Commanders.Get(3)->vecSkillInfo, SizeIs(2));
    EXPECT_THAT(State().UserArtifact.back().second->vecEffectInfo, SizeIs(3));

    // Noted before the restart, because client and store could agree afterwards and yet have lost
    // the same things.
    const std::int64_t gold = GetResourceValue(Gold);
    const std::size_t artifacts = State().UserArtifact.size();
    RestartBoth();
    EXPECT_EQ(GetResourceValue(Gold), gold);
    EXPECT_THAT(State().UserArtifact, SizeIs(artifacts));
    ExpectStoreMatchesAccount();
}

TEST_F(ServerFrame, AFullMailBoxJoinsMailsBeforeItLosesGifts)
{
    ASSERT_EQ(Request([] {
                  // Far more mails than are to be kept one by one. Joined mails may be fewer, but
                  // their gifts must still add up to 200 * 7 = 1400 gold.
                  for (int i = 0; i < 200; ++i)
                      SendMail(1, 2, {Ref<BRResourceInfo>::Make(Gold, -1, -1, 7)});
              }),
              0);
    std::int64_t gold = 0;
    for (const auto& mail : BMUserInfo::GetPostList(PostType::PostType_All))
        if (mail->post->Subjects == "StringID 1")
            for (const auto& gift : mail->post->vecRewardInfo)
                gold += gift->Value1;
    EXPECT_EQ(gold, 200 * 7);
    ExpectStoreMatchesAccount();
}

TEST_F(ServerFrame, FreeDiamondsGoFirstExperienceRaisesTheRankAndOverflowComesByMail)
{
    const std::int64_t free = GetResourceValue(EventCash), paid = GetResourceValue(Cash);
    const std::int32_t rank = BMUserInfo::GetUserRank();
    ASSERT_EQ(Request([&] {
                  // One more than the free diamonds: with 10 free ones, 11 are paid as 10 from
                  // EventCash and 1 from Cash.
                  Pay(TotalCash, -1, free + 1);
                  // Exactly what is missing to the end of the current rank, so the rank rises by
                  // one.
                  Grant(CharEXP, -1, BMUserInfo::GetCurrentRankMaxExp() - State().Exp);
                  // Leaves room for one artifact. Of the three granted next, one fits and two go
                  // into a mail, the 2 expected below.
                  Holding(Artifact_Inven_Max)->Value1 = CountOf(State().UserArtifact) + 1;
                  Grant(Artifact, 30103, 3);
              }),
              0);

    EXPECT_EQ(GetResourceValue(EventCash), 0);
    EXPECT_EQ(GetResourceValue(Cash), paid - 1);
    EXPECT_EQ(BMUserInfo::GetCollectionValue(CollectionType::ResourceUseValue, ToInt(TotalCash)), free + 1);
    EXPECT_EQ(BMUserInfo::GetUserRank(), rank + 1);
    // The value expected is the new rank itself, not how often it rose in this test.
    EXPECT_EQ(BMUserInfo::GetCollectionValue(CollectionType::RankupCount), rank + 1);
    EXPECT_EQ(State().PostInfo.back().second->post->vecRewardInfo.at(0)->Value1, 2);
    ExpectStoreMatchesAccount();
}

TEST_F(ServerFrame, ARequestThatIsRefusedOrFailsKeepsAndTellsNothing)
{
    const std::int64_t uid = UidOf(1);
    // Pairs of an expected code and the step that ends the request. They cover too high and
    // negative prices, things not owned, the same hero named twice, an unmet condition, an unknown
    // account and an invalid artifact.
    const std::pair<std::int32_t, std::function<void()>> ends[] = {
        {TooPoor, [] { Pay(TotalCash, -1, GetResourceValue(TotalCash) + 1); }},
        {NotAllowed, [] { Pay(Gold, -1, -1); }},
        {NotOwned, [] { OwnHero(1); }},
        {NotAllowed, [&] { OwnEach({uid, uid}, OwnHero); }},
        {1060, [] { Require(BMError::Error_NotOpenDungeon); }},
        {NotAllowed, [] { As(7, [] {}); }},
        {NotAllowed, [] { NewArtifact(-5); }},
    };
    for (const auto& [code, end] : ends) {
        // Before the end comes, the body changes a hero, creates records in its own and a
        // neighbour's account and sends a notice, so that each kind of effect has to be undone.
        EXPECT_EQ(Request([&] {
                      ++OwnHero(uid)->Level;
                      ++Own<Diary>()->pages;
                      As(NeighbourIDs().front(), [] { Own<Diary>(); });
                      Tell(AccountID()).UserKickNot("", {}, {});
                      end();
                  }),
                  code);
    }
    // Just one of the seven endings may be logged as a failure of the server; the rest are
    // ordinary refusals.
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("the server fails at RuneSlotOpenReq")));
    EXPECT_FALSE(BRNetCenterServer::userKick());
    ExpectStoreMatchesAccount();
    OnServer([] { EXPECT_THAT(All<Diary>(), IsEmpty()); });
}

TEST_F(ServerFrame, WhatWasFetchedComesFirstAndHeroesCopiesFollowTheirEquipment)
{
    const std::int64_t wearer = UidOf(1), fetched = UidOf(5);
    std::int64_t artifact = 0;
    Request([&] {
        artifact = NewArtifact(30103)->UID;
        OwnHero(wearer)->vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({wearer, ToInt(EItemType::ArtifactWeapon), artifact}));
    });
    // Raises the artifact and merely fetches another hero. Both heroes must be in the change set:
    // the fetched one first, though nothing in him changed, and the wearer because he carries a
    // copy of the artifact.
    Request([&] {
        ++OwnArtifact(artifact)->EnchantLevel;
        OwnHero(fetched);
        const auto changes = Changes();
        ASSERT_THAT(changes->vecChangeUnitInfo, SizeIs(2));
        EXPECT_EQ(changes->vecChangeUnitInfo[0]->UID, fetched);
        EXPECT_THAT(changes->vecAddResourceInfo, IsEmpty());
    });
    EXPECT_EQ(BMUserInfo::GetUnitInfo(wearer)->vecArtifactInfo.at(0)->EnchantLevel, 1);
    // The test writes only the hero's equipment entry; the artifact's link back to its wearer has
    // to be derived from it.
    EXPECT_EQ(State().UserArtifact.Get(artifact)->EquipUnitUID, wearer);

    Request([&] { State().UserArtifact.Remove(artifact); });
    EXPECT_THAT(BMUserInfo::GetUnitInfo(wearer)->vecArtifactInfo, IsEmpty());
    ExpectStoreMatchesAccount();
}

TEST_F(ServerFrame, ARefreshBringsWhatOthersDidAndALoginWhatABrokenLinkLost)
{
    const std::int64_t dust = GetResourceValue(LvUpMet);
    OnServer([] { Grant(LvUpMet, -1, 5); });
    // An unrelated request brings its own changes only, so the dust granted behind the client's
    // back still differs, with the client's value named first and the store's second.
    Request([] { Grant(Gold, -1, 1); });
    EXPECT_THAT(servers.StoreDifferences(), testing::Contains(testing::EndsWith(fmt::format(".Value1: {}, {}", dust, dust + 5))));
    Refresh();
    ExpectStoreMatchesAccount();

    // Holds the reply back, so that the link is cut after the server took the gold but before the
    // client hears of it.
    servers.DelayReplies(1);
    const std::int64_t gold = GetResourceValue(Gold);
    Request([] { Pay(Gold, -1, 7); });
    servers.CutLinks();
    Pass(8);
    EXPECT_EQ(GetResourceValue(Gold), gold - 7);
    ExpectStoreMatchesAccount();
}

TEST_F(ServerFrame, TicketsRefillByTheirTimeAndByTheDayUpToTheirMost)
{
    // Time spent with a full stock must not count towards the next ticket.
    Advance(TimeSpan::FromMinutes(50));
    Request([] {
        Pay(ArenaTicket, -1, 3);
        Pay(HeroDungeonTicket, -1, 2);
        Grant(TagArenaTicket, -1, 10);
    });
    const DateTime paidAt = BMUserInfo::GetTime();

    Advance(TimeSpan::FromMinutes(119));
    // Paying 3 of 5 leaves 2, and 119 minutes bring one more at one per hour. Had the earlier 50
    // minutes counted, 169 minutes would have brought two.
    EXPECT_EQ(GetResourceValue(ArenaTicket), 3) << "the wait began when the full stock was touched";
    EXPECT_EQ(BMUserInfo::GetResourceInfo(ArenaTicket)->RegDate, paidAt.AddHours(1));
    EXPECT_EQ(GetResourceValue(HeroDungeonTicket), 3);

    // Empties the list, so that the check below sees only requests made during the next wait.
    TakeRequests();
    Advance(TimeSpan::FromDays(400));
    EXPECT_THAT(TakeRequests(), testing::Contains("CheckRefreshResourceReq"));
    EXPECT_EQ(GetResourceValue(ArenaTicket), 5);
    EXPECT_EQ(GetResourceValue(HeroDungeonTicket), 5);
    // A stock above its limit is not cut back: the ten granted tickets are still there after 400
    // days.
    EXPECT_EQ(GetResourceValue(TagArenaTicket), 13);
    ExpectStoreMatchesAccount();
}

TEST(RepeatingEvent, RunsByItsDayInTheCycleAlsoAcrossItsEnd)
{
    RepeatingEvent event;
    event.firstDay = 26;
    event.days = 4;
    const DateTime cycle(2024, 1, 29);
    // The cycle has 28 days. On day 1 the run that began on day 26 of the previous cycle is still
    // on, and 26 - 28 gives -2.
    EXPECT_EQ(event.RunAt(cycle.AddDays(1))->tmStart, cycle.AddDays(-2));
    // That run ends after 4 days, at day 2. The end is exclusive, so day 2 already belongs to the
    // run that starts on day 26.
    EXPECT_EQ(event.RunAt(cycle.AddDays(2))->tmStart, cycle.AddDays(26));
    EXPECT_EQ(event.RunAt(cycle.AddDays(27))->tmEnd, cycle.AddDays(30));
}

} // namespace

} // namespace Server
