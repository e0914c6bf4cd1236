/*
 * Checks the arena popups one at a time, away from the arena screens: rankings, tier rewards,
 * tier-ups, battle logs and replay requests. A test opens a popup itself or sends the request
 * whose answer opens it, then reads the rows and texts on show. Requests are recorded on the way,
 * and taking them empties the record, so a test takes them once before the part it wants to count.
 * Delayed and refused replies show how the buttons behave while an answer is outstanding.
 */
#include "base/records/arenas/br_arena_battle_log.h"
#include "content/rows/arena_rows.h"
#include "data/player/modes/tag_arena_info.h"
#include "framework/actions/arena_doors.h"
#include "framework/popup_args/arenas.h"
#include "framework/popups/popup_box_base.h"
#include "net/protocol/game/arenas.h"
#include "net/protocol/game/missions.h"
#include "net/protocol/game/world_arena.h"
#include "sample/server/core/handler.h"
#include "sample/server/examples/examples.h"
#include "support/piece_test.h"
#include "widgets/rankings/ranker_line.h"
#include "widgets/rankings/tier_row.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;

namespace {

class ArenaLists : public PieceTest {
protected:
    ArenaLists() { Go(SceneType::EInventory); }

    // Reads the rows below the "Content" object of the popup on show, so a popup must be open when
    // it is called.
    template<class Row> static std::vector<Link<Row>> RowsOnShow()
    {
        return Shown<PopupBoxBase>()->Object()->FindBelow("Content")->GetAllBelow<Row>();
    }
};

TEST_F(ArenaLists, TheRankingsComeFromTheServerWithTheBestFirst)
{
    // Each popup is paired with the request that brings it up; the test opens none of them itself.
    const std::pair<EPopupboxType, std::function<void()>> rankings[] = {
        {"PopupboxPvPRank"_popup, [] { GameServer::AreanRankInfoReq(); }},
        {"PopupboxTagPvPRank"_popup, [] { GameServer::TagArenaRankInfoReq(); }},
        {"PopupboxWorldArenaRank"_popup, [] { GameServer::GetWorldArenaRankInfoReq(); }}};
    for (const auto& [popup, ask] : rankings) {
        SCOPED_TRACE(ToInt(popup));
        ask();
        Settle();
        Pass(3);
        ASSERT_TRUE(IsOpen(popup));
        const auto rows = RowsOnShow<RankerLine>();
        ASSERT_EQ(rows.size(), 31u);
        EXPECT_EQ(rows.front()->tierName->text()->Text(), "Legend");
        // World arena teams have five units, the other two arenas four.
        EXPECT_EQ(rows.front()->units.size(), popup == "PopupboxWorldArenaRank"_popup ? 5u : 4u);
        EXPECT_TRUE(rows[0]->box->IsOn() && !rows[1]->box->IsOn());
        Press("Close");
    }
}

TEST_F(ArenaLists, ATierNamesItsRankOrItsRangeAndLeadsToTheSeasonsRewards)
{
    Open("PopupboxTagArenaTierReward"_popup, PopupBoxArg::empty);
    const auto row = RowsOnShow<TierRow>().at(0);
    EXPECT_EQ(row->pvpRank->text()->Text(), "Legend");
    EXPECT_TRUE(row->reward[1]->Object()->IsOn() && !row->reward[2]->Object()->IsOn());

    // A bound of -1 counts as absent. Equal bounds of 1 name a single place, an upper bound alone
    // gives "Top 100", both bounds give a range, and no bounds leave the line blank.
    const std::tuple<std::int32_t, std::int32_t, std::string_view> cases[] = {
        {1, 1, "Top 1"}, {-1, 100, "Top 100"}, {11, 50, "Places 11–50"}, {-1, -1, ""}};
    for (const auto& [least, most, expected] : cases) {
        row->ShowTier(ArenaKind::TagArena, 0, {.Tier = 7, .RankMin = least, .RankMax = most});
        std::string shown;
        // The text may stand in either label, so only those switched on are joined. A stale label
        // left on would lengthen the result and fail the comparison.
        for (const auto& label : {row->pvpRankRank1, row->pvpRankRank})
            shown += label->Object()->IsOn() ? label->text()->Text() : "";
        EXPECT_EQ(shown, expected);
    }

    Press("RankRewardBtn");
    EXPECT_FALSE(IsOpen("PopupboxTagArenaTierReward"_popup));
    ASSERT_TRUE(IsOpen("PopupboxTagArenaRankReward"_popup));
    // The last row is the lowest league, which shows that the list runs from best to worst.
    EXPECT_EQ(RowsOnShow<TierRow>().back()->pvpRank->text()->Text(), "Wood");
}

TEST_F(ArenaLists, TheVeteranHasOneTierToClaim)
{
    EXPECT_EQ(UnclaimedTierAchievements(ArenaKind::Arena).size(), 1u);
    // The tier-up test below relies on this: its tag arena claims come from the count it raises on
    // the server.
    EXPECT_THAT(UnclaimedTierAchievements(ArenaKind::TagArena), IsEmpty());
    EXPECT_THAT(UnclaimedTierAchievements(ArenaKind::WorldArena), IsEmpty());
}

TEST_F(ArenaLists, ATierUpClaimsEachRewardOnceAndThenCompletes)
{
    // Raising the count to 7 puts several tier achievements within reach at once, so that claiming
    // more than one can be tested.
    Arrange([] { Server::CountUpTo(CollectionType::TagArenaTierUpCount, -1, 7); });
    Go(SceneType::EInventory);
    // A copy, which still names the achievements after the claims have emptied the live list.
    const auto unclaimed = UnclaimedTierAchievements(ArenaKind::TagArena);
    ASSERT_GE(unclaimed.size(), 2u);
    const auto tierUp = Ref<PBPvpTierUp>::Make("PopupboxTagPVPTierUp"_popup);
    tierUp->prevTier = 6;
    tierUp->grade = 7;
    std::int32_t completions = 0;
    Owner owner;
    tierUp->completeSubject.Subscribe(&owner, [&] { ++completions; });
    Open("PopupboxTagPVPTierUp"_popup, tierUp);
    Pass(2);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"New league", "Legend", "Claim"}));

    TakeRequests();
    // The delay keeps the claims outstanding while the button is pressed again and the back key is
    // tried. Neither may send a second claim or complete the popup early.
    servers.DelayReplies(0.9);
    Press("OkBtn");
    Press("OkBtn");
    PressBack();
    EXPECT_EQ(completions, 0) << "the lobby would claim them once more";
    servers.DelayReplies(0);
    Pass(1);
    Settle();
    // One request for each unclaimed achievement and no more, so the second press has added none.
    EXPECT_EQ(TakeRequests(), std::vector<std::string>(unclaimed.size(), "GetAchievementRewardReq"));
    EXPECT_THAT(UnclaimedTierAchievements(ArenaKind::TagArena), IsEmpty());
    BMPopupBox::ClosePopupBox("PopupboxGetReward"_popup);
    Settle();
    // Once the claims are through, the button reads "OK" instead of "Claim", and only then does
    // pressing it complete the popup. The back press after it must not count as a second
    // completion.
    EXPECT_THAT(ShownTexts(), Contains("OK"));
    Press("OkBtn");
    PressBack();
    EXPECT_EQ(completions, 1);

    // Who leaves by the back key has finished too.
    Open("PopupboxTagPVPTierUp"_popup, tierUp);
    // The same argument is used again with its subscription, so the counter goes from 1 to 2.
    PressBack();
    EXPECT_EQ(completions, 2);

    // Claiming an achievement a second time must be refused by the server and leave the account as
    // stored.
    GameServer::GetAchievementRewardReq(unclaimed.front());
    Settle();
    EXPECT_NE(TakeRefusal(), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(ArenaLists, ANewTierCanBeDismissedWhereNothingWaitsForTheArena)
{
    // With the stored grade one lower, the next answer from the server looks like a rise by one
    // tier and brings up the popup. Nobody subscribes to its completion here, so the button has to
    // close it unaided.
    --BMUserInfo::State().tagArenaMatchUserInfo->userArenaInfo->iGrade;
    ArenaDoors::Ask(ArenaKind::TagArena);
    Settle();
    ASSERT_TRUE(IsOpen("PopupboxTagPVPTierUp"_popup));
    Press("OkBtn");
    EXPECT_FALSE(IsOpen("PopupboxTagPVPTierUp"_popup));
}

TEST_F(ArenaLists, ALogIsReadFromThePlayersSide)
{
    struct Case {
        bool hasAttacked;
        std::int32_t winLose;
        std::vector<std::string> texts;
    };
    // The value of winLose is told from the attacker's side: 1 is a win for the attacker, while 0
    // and 2 appear here as wins for the defender. The same 1 therefore reads "Victory" for a
    // player who attacked and "Defeat" for one who defended.
    const Case cases[] = {{true, 1, {"Attack", "Defender", "Victory", "+20 points"}},
                          {true, 0, {"Attack", "Defender", "Defeat"}},
                          {false, 1, {"Defence", "Attacker", "Defeat", "-15 points"}},
                          {false, 2, {"Defence", "Attacker", "Victory"}}};
    const auto& player = BMUserInfo::State();
    for (const auto& [hasAttacked, winLose, texts] : cases) {
        const auto review = Ref<PBPvPReview>::Make();
        // The player counts as the attacker when the attacker's ID is his own. The points are the
        // difference of the two scores on his side: 1020 - 1000 gives +20 and 985 - 1000 gives
        // -15.
        review->arenaBattleLog = {
            Ref<BRArenaBattleLog>::Of({1, 1, winLose, hasAttacked ? player.AccountID : 1, "Attacker", 0, 1000, 1020, 9,
                                       player.ProfileID, 1, 2, "Defender", 0, 1000, 985, 9, player.ProfileID, 1})};
        Open("PopupboxPvPReview"_popup, review);
        EXPECT_THAT(ShownTexts(), IsSupersetOf(texts));
        EXPECT_FALSE(RowsOnShow<Button>().at(0)->Object()->IsOn()) << "it has no record to replay";
        PressBack();
    }
}

TEST_F(ArenaLists, ATagReplayIsAskedForOnceAndAgainAfterARefusal)
{
    Open("PopupboxTagArenaReview"_popup, Examples::Of("PopupboxTagArenaReview"_popup).front().argument());
    const auto replay = RowsOnShow<Button>().at(0);
    TakeRequests();
    // Two presses before the answer must send one request. After the refusal the button has to
    // work again, so the second attempt sends exactly one more.
    for (int attempt = 0; attempt < 2; ++attempt) {
        RefuseNext("TagArenaBattlePlayRecordInfoReq");
        replay->Press();
        replay->Press();
        Settle();
        EXPECT_THAT(TakeRequests(), ElementsAre("TagArenaBattlePlayRecordInfoReq"));
    }
}

} // namespace
