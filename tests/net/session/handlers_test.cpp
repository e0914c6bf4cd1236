/*
 * Plays the game server's part by sending single replies with hand-made records, and checks what
 * the player gets from them. A reply passes through the proxy to the session's handler, which
 * applies the granted changes to the player's data and then publishes events or opens popups. The
 * tests gather the events as words in a trace and ask for the popups by name; taking either starts
 * it afresh, so the order of these checks matters. Small helpers build the resources, change sets
 * and guilds that the replies carry.
 */
#include "net/session/reply_test.h"

#include "base/enums/modes/season_type.h"
#include "base/enums/scene_type.h"
#include "base/record_lists.h"
#include "base/records/all.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/br_local_data.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/offers/shop.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_post_resource_info.h"
#include "data/player/server_time.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/items.h"
#include "engine/draw/text/markup.h"
#include "framework/popup_args/arenas.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popup_args/guild_wars.h"
#include "framework/popup_args/rewards.h"
#include "framework/popup_args/yes_no.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/alien_dungeons.h"
#include "net/game_server/arenas.h"
#include "net/game_server/dungeons.h"
#include "net/game_server/guild_members.h"
#include "net/game_server/heroes.h"
#include "net/game_server/purchases.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/heroes.h"
#include "net/protocol/game/shops.h"
#include "net/protocol/game_server_s2c_proxy.h"
#include "net/session/alien_dungeon_result.h"
#include "net/session/arean_result.h"
#include "net/session/reply_publisher.h"
#include "net/session/request_guard.h"
#include "support/sent_calls.h"

using testing::ElementsAre, testing::HasSubstr;
using enum ResourceType;

namespace {

using Handlers = ReplyTest;
using Rewards = std::vector<Ref<BRResourceInfo>>;

template<class T> Ref<T> New()
{
    return Ref<T>::Make();
}

// The id matters for kinds that have one, such as the cards and heroes of the summon test. Plain
// amounts such as gold keep -1.
Ref<BRResourceInfo> Amount(ResourceType type, std::int64_t amount, std::int32_t id = -1)
{
    return Ref<BRResourceInfo>::Make(type, id, -1, amount);
}

// What is held is given as the new total and not as a gain: after a reply with Gold 5, one with
// Gold 9 means four more. Mailed rewards travel in a letter of their own and don't change the
// totals.
Ref<BRCheckServerInfo> Granting(Rewards held, Rewards mailed = {})
{
    const auto changes = New<BRCheckServerInfo>();
    changes->vecAddResourceInfo = held;
    if (!mailed.empty())
        changes->vecAddPost = {Ref<BRPostInfo>::Of({.UID = 1, .vecRewardInfo = mailed})};
    return changes;
}

// Writes rewards in their order, as in "Gold:30 LvUpMet:3(mail)". The mark comes from the record's
// type, which is how a handler's list tells mailed rewards from held ones.
std::string Text(const Rewards& rewards)
{
    Trace words;
    for (const auto& reward : rewards)
        words(
            fmt::format("{}:{}{}", ResourceType(reward->Type1), reward->Value1, reward.As<BRPostResourceInfo>() ? "(mail)" : ""));
    return words.Take();
}

Ref<BRGuildBase> GuildAtWar(std::int64_t uid, BRGuildWarsMatch tally = {})
{
    const auto guild = New<BRGuildBase>();
    guild->UID = uid;
    guild->GuildWarsMatch = Ref<BRGuildWarsMatch>::Of(tally);
    return guild;
}

} // namespace

TEST_F(Handlers, AnAwaitedRequestEndsOnceAndOnlyByItsOwnReplyOrFailure)
{
    const auto sent = SentCalls::Of(session);
    RequestGuard guard;
    Owner screen;
    const auto levelUp = [&] {
        guard.Send(
            &screen, [&] { GameServer::UnitLevelUpReq(1); }, GameServer::OnUnitLevelUpAck(), trace.Noting("answered"),
            trace.Noting("failed"));
    };

    levelUp();
    // The guard is busy with the first request, so this one is dropped and only one message goes
    // out.
    levelUp();
    EXPECT_EQ(sent->messages.size(), 1u);
    // Neither another request's failure nor one from the match server's session may end the wait.
    game.UnitTierUpAck(5, Granting({}));
    ReplyPublisher::Publish(matchSession.OnRequestFailed, {});
    game.UnitLevelUpAck(0, Granting({}));
    // The repeated reply finds nobody waiting any more, hence a single "answered".
    game.UnitLevelUpAck(0, Granting({}));
    EXPECT_EQ(trace.Take(), "answered");

    levelUp();
    game.UnitLevelUpAck(5, Granting({Amount(Gold, 9)}));
    EXPECT_EQ(trace.Take(), "failed") << "though its stream carries the code";
    // A refused reply must not apply the changes that it carries.
    EXPECT_EQ(BMUserInfo::GetResourceValue(Gold), 0);

    levelUp();
    // The screen that asked is gone before its reply comes. Nothing is called on it, yet the reply
    // still frees the guard.
    screen.EndAll();
    game.UnitLevelUpAck(0, Granting({}));
    EXPECT_EQ(trace.Take(), "");
    EXPECT_FALSE(guard.IsBusy());
}

TEST_F(Handlers, TheComputersMatchesCountForThePlacementWhileThatLasts)
{
    using enum WorldArenaInfo::WorldArenaPlayMode;
    auto& arena = *BMUserInfo::State().worldArenaInfo;
    for (const bool isPlacement : {true, false}) {
        // The mode follows the player's own standing. The opponent's record is the same in both
        // rounds, so it can't be what decides.
        arena.userArenaInfo = Ref<BRArenaInfo>::Of({.isTestExam = isPlacement});
        game.StartAIMatchWorldArenaNot(Ref<BRArenaMatchUser>::Of({.brArenaInfo = New<BRArenaInfo>()}), Granting({}));
        EXPECT_EQ(arena.playMode, isPlacement ? EPlacement : EAI);
    }
}

TEST_F(Handlers, OnlyANewDayAsksForTheRefills)
{
    // The first day that is heard of isn't a new one, nor is its repetition; only the change from
    // 7 to 8 is. It comes last because nothing in the loop takes the flag back.
    for (const auto [day, isNew] : {std::pair(7, false), {7, false}, {8, true}}) {
        const auto changes = Granting({});
        changes->vecSeasonValue = {Ref<BRSeasonValue>::Of({ToInt(SeasonType::Daily), day})};
        game.CheckServerInfoAck(0, BMUserInfo::GetTime(), changes);
        EXPECT_EQ(session.checkRefreshResourceReq, isNew);
    }
}

TEST_F(Handlers, ABattlesRewardsLackWhatTheStarsGaveAndEndWithItsMail)
{
    Note(GameServer::OnDungeonEnd, Text);
    game.DungeonEndAck(0, New<BRDungeonAutoPlayInfo>(), Granting({Amount(Gold, 50), Amount(Cash, 10)}, {Amount(LvUpMet, 3)}),
                       {Amount(Cash, 10), Amount(Gold, 20)}, {});
    // The star rewards are subtracted kind by kind: 50 gold less 20 leaves 30, and 10 cash less 10
    // leaves nothing to list. The mailed reward follows at the end, while the player's total stays
    // at 50.
    EXPECT_EQ(trace.Take(), "Gold:30 LvUpMet:3(mail)");
    EXPECT_EQ(Text(BRLocalData::Instance().dungeonGetStarReward), "Cash:10 Gold:20");
    EXPECT_EQ(BMUserInfo::GetResourceValue(Gold), 50);
    EXPECT_EQ(Popups(), "");
}

TEST_F(Handlers, TicketsThatAnAdventureGivesBackAreNoReward)
{
    std::int64_t held = 0;
    // Each row has the tickets gained, the tickets given back and the reward to show. Five gained
    // with three returned shows two; none gained with three returned shows nothing instead of a
    // negative amount.
    for (const auto [gained, returned, shown] : {std::tuple(3, 3, ""), {5, 3, "TotalDungeonTicket:2"}, {0, 3, ""}}) {
        // The reply carries totals, so the gains are added up over the rounds: 3, then 8, then 8
        // again.
        game.DungeonAdventureRewardAck(0, 1, Granting({Amount(TotalDungeonTicket, held += gained)}), {}, 4,
                                       {Amount(Gold, 1), Amount(TotalDungeonTicket, returned)});
        ASSERT_EQ(Popups(), "PopupboxBackGroundRepeatResult");
        EXPECT_EQ(Text(Shown<PBBackGroundRepeatResult>()->repeatReward), shown);
        EXPECT_EQ(Shown<PBBackGroundRepeatResult>()->returnTicketCount, returned);
        EXPECT_EQ(Shown<PBBackGroundRepeatResult>()->dungeonID, 1);
        EXPECT_EQ(BMUserInfo::GetResourceValue(TotalDungeonTicket), held);
    }
}

TEST_F(Handlers, AClearedAlienDungeonKeepsItsKnownRecordWithDeadMonsters)
{
    Note(GameServer::OnAlienDungeonAttackAck, [](const auto& dungeon) { return dungeon->vecMonInfo.at(0)->HP; });
    const auto cleared = Ref<BRAlienDungeonInfo>::Of({.UID = 4, .ClearFlag = 1});
    // The dungeon isn't known yet and the reply brings no monsters, so nothing is published.
    game.AlienDungeonAttackAck(0, cleared);
    game.AlienDungeonAttackAck(
        0, Ref<BRAlienDungeonInfo>::Of({.UID = 4, .ClearFlag = 0, .vecMonInfo = {Ref<BRAlienMonInfo>::Of({.HP = 9})}}));
    // The reply still has no monsters, but the record from the reply before it has. That one is
    // published with its monster's health at 0 instead of 9.
    game.AlienDungeonAttackAck(0, cleared);
    EXPECT_EQ(trace.Take(), "9 0");

    Note(GameServer::OnAlienDungeonEndAck, [](const auto& result) { return result->brAlienDungeonInfo->UID; });
    // No record is known under this number, and the end of the battle must be announced all the
    // same.
    cleared->UID = 5;
    game.AlienDungeonEndAck(0, cleared, New<BRAlienDungeonPlayInfo>(), Granting({}));
    EXPECT_EQ(trace.Take(), "5") << "the battle ends though its dungeon is unknown";
}

TEST_F(Handlers, TagsInAFriendsNameAreShownAsTyped)
{
    game.AlienDungeonOpenFriendNot(Ref<BRAlienDungeonInfo>::Of({.NickName = "<size=99>Ana"}));
    // A size tag that took effect would change how the rest of the popup looks, so it has to
    // arrive escaped.
    EXPECT_THAT(Popups(), HasSubstr(Markup::Escape("<size=99>Ana")));
}

TEST_F(Handlers, ANewTierIsShownBeforeTheArenaOpens)
{
    GameServer::OnCheckArenaInfoAck().Subscribe(&lifetime, trace.Noting("open"));
    Note(GameServer::OnCheckArenaInfoErrorAck);
    const auto standing = New<BRArenaInfo>();
    std::vector<Ref<BRArenaMatchUser>> opponents;
    // Deliberately out of order, for the check further down that the stored opponents are sorted
    // by group.
    for (const std::int32_t group : {3, -1, 2})
        opponents.push_back(Ref<BRArenaMatchUser>::Of({.brArenaInfo = standing, .UserMatchGroup = group}));
    const auto enter = [&](std::int32_t tier) {
        // The same record is altered and sent again, so the rise can only be noticed if the
        // earlier tier was kept apart from it.
        standing->iGrade = tier;
        game.CheckArenaInfoAck(0, New<BRRankingInfo>(), standing, opponents, Granting({}));
        return trace.Take();
    };

    EXPECT_EQ(enter(1), "open 0") << "no standing was known";
    EXPECT_EQ(enter(1), "open 0");
    // Neither event comes while the popup about the new tier is open. Its completion below opens
    // the arena.
    EXPECT_EQ(enter(2), "");
    ASSERT_EQ(Popups(), "PopupboxPVPTierUp");
    EXPECT_EQ(Shown<PBPvpTierUp>()->prevTier, 1);
    Shown<PBPvpTierUp>()->completeSubject.Publish(0);
    EXPECT_EQ(trace.Take(), "open");
    EXPECT_TRUE(std::ranges::is_sorted(player.userArenaMatchUser, {}, [](const auto& user) { return user->UserMatchGroup; }));

    BMScene::LoadScene(SceneType::EAuth);
    EXPECT_EQ(enter(3), "open 0") << "the sign-in shows no tier";
}

TEST_F(Handlers, ARankingOpensWithItsLastPageAndBeginsAnewWithTheFirst)
{
    game.AreanRankInfoAck(2, 1, {New<BRRanker>()});
    // The first page comes a second time and must replace what was gathered, not add to it.
    game.AreanRankInfoAck(2, 1, {New<BRRanker>()});
    // The tag arena's ranking is gathered separately, so this page must not show up in the other
    // list.
    game.TagArenaRankInfoAck(2, 1, {New<BRRanker>()});
    EXPECT_EQ(Popups(), "");
    game.AreanRankInfoAck(2, 2, {New<BRRanker>(), New<BRRanker>()});
    ASSERT_EQ(Popups(), "PopupboxPvPRank");
    // One ranker from the repeated first page and two from the last. A page that was added twice
    // or mixed in from the tag arena would give four or more.
    EXPECT_EQ(Shown<PBPvPRank>()->arenaBattleLog.size(), 3u);

    // A new ranking is begun and the scene changes before its last page arrives, so the popup must
    // not open over the sign-in.
    game.AreanRankInfoAck(2, 1, {New<BRRanker>()});
    BMScene::LoadScene(SceneType::EAuth);
    game.AreanRankInfoAck(2, 2, {New<BRRanker>()});
    EXPECT_EQ(Popups(), "") << "the screen that asked is gone";
}

TEST_F(Handlers, AShortageOffersWhatIsMissingWhereThatIsForSale)
{
    const auto opponent = Ref<BRArenaMatchUser>::Of({.brArenaInfo = New<BRArenaInfo>()});
    Note(GameServer::OnJoinArenaAck);
    // Nothing is for sale yet, so the shortage can only be stated.
    game.JoinArenaAck(-160, opponent, {});
    EXPECT_THAT(Popups(), HasSubstr("no ticket"));

    // With these goods in the shop, the same refusal turns into an offer to buy. The code is
    // published in both cases.
    const auto tickets = New<BRScriptShopInfo>();
    tickets->GoodsUID = 3001;
    tickets->BuyCount = -1;
    player.ShopScriptInfo = BMUserInfo::MakeShopTable({tickets}, {});
    game.JoinArenaAck(-160, opponent, {});
    EXPECT_EQ(Popups(), "PopupboxYesNo");
    EXPECT_EQ(trace.Take(), "-160 -160");

    const auto sent = SentCalls::Of(session);
    game.AccessoryGachaAck(-610, Granting({}), {});
    ASSERT_EQ(Popups(), "PopupboxYesNo");
    // Accepting the offer first asks the server for the limited shop.
    Shown<PBYesNo>()->subjectYes.Publish(0);
    EXPECT_EQ(sent->messages.at(0).ID(), GameServerC2S::Common::Rmi_GetLimitedShopInfoReq);
}

TEST_F(Handlers, ASummonIsGradedByItsRarestHeroOrAFineCard)
{
    const auto heroes = BMUnit::GetUnitInfoList();
    // The result is unpacked in the order of least, then greatest.
    const auto [commonest, rarest] = std::ranges::minmax(heroes, {}, [](const auto& hero) { return hero->Rareness; });
    const auto card = [](std::int32_t grade) {
        std::int32_t id = 50001;
        // Walks upwards from the first id to a card of the wanted grade. The loop has no other
        // end, so the item data must contain such a card.
        while (BMUnit::GetItemInfo(id)->itemGrade != grade)
            ++id;
        return Amount(SceneCard, 1, id);
    };
    Note(GameServer::OnSelectGachaInstantSummonAck);
    const Rewards draws[] = {{},
                             {card(4), Amount(Unit, 1, -9)},
                             {card(5)},
                             {Amount(Unit, 1, rarest->UnitID), Amount(Unit, 1, commonest->UnitID)},
                             {Amount(Gold, 1), card(5), Amount(Cash, 1), Amount(UnitPieces, 1, rarest->UnitID)}};
    for (const Rewards& drawn : draws)
        game.SelectGachaInstantSummonAck(0, drawn);
    // An empty draw gives 0, and so does a card of grade 4 with a hero that doesn't exist. A card
    // of grade 5 gives 1. With a hero or the pieces of one, the highest rareness counts, whatever
    // else was drawn.
    EXPECT_EQ(trace.Take(), fmt::format("0 0 1 {0} {0}", rarest->Rareness));
    // Only the last draw is kept for display: pieces and cards move to the front, and the others
    // follow in the order they were drawn.
    EXPECT_EQ(Text(BRLocalData::Instance().gachaRewardPopupDisplay), "UnitPieces:1 SceneCard:1 Gold:1 Cash:1");
}

TEST_F(Handlers, APurchaseAnnouncesItsGoodsThenItsRewardsThenItsCode)
{
    Note(GameServer::OnBuyShopGoodsAck);
    Note(GameServer::OnOnBuyShopGoodsRewardCallback, Text);
    Note(GameServer::OnOnBuyShopGoodsErrorCallback);
    const auto changes = Granting({Amount(Gold, 5)}, {Amount(Cash, 1)});
    // The changed goods are set before the added ones, yet the added one, 11, is announced first.
    // The order comes from the handler and not from the reply.
    changes->vecChangeShopGoods = {Ref<BRShopGoods>::Of({12})};
    changes->vecAddShopGoods = {Ref<BRShopGoods>::Of({11})};
    game.BuyShopGoodsAck(0, changes);
    EXPECT_EQ(trace.Take(), "11 12 Gold:5 0");
    EXPECT_EQ(Popups(), "PopupboxGetReward Your purchase was sent to your mailbox.");
    // The same mailed gift is worded as a summon when it comes from a gacha.
    game.BuyDimensionGachaAck(0, Granting({}, {Amount(Cash, 1)}));
    EXPECT_THAT(Popups(), HasSubstr("What you summoned was sent to your mailbox."));

    // The event leaves the ticket out, while the popup lists both resources with the ticket first.
    game.BuyShopGoodsAck(0, Granting({Amount(RelationPoint, 5), Amount(HardDungeonTicket, 3)}));
    EXPECT_EQ(trace.Take(), "RelationPoint:5 0");
    EXPECT_EQ(Popups(), "PopupboxGetReward");
    EXPECT_EQ(Text(Shown<PBGetReward>()->resourceList), "HardDungeonTicket:3 RelationPoint:5");

    BMScene::LoadScene(SceneType::EAuth);
    game.BuyBillingItemAck(0, "order", Granting({Amount(Gold, 9)}));
    EXPECT_EQ(trace.Take(), "0") << "the sign-in leaves the rewards to the menu";
    // The reply gives a total of 9, and 5 were held from the first purchase, so a gain of 4 is put
    // aside.
    EXPECT_EQ(Text(BRLocalData::Instance().SaveBillingData.at(0).second.Values()), "Gold:4");
}

TEST_F(Handlers, AGuildSearchThatFindsNothingIsNoFailureAndNoInvitationsAreNone)
{
    Note(session.OnRequestFailed, [](const FailedRequest& failed) { return *failed.error; });
    Note(GameServer::OnFindGuildInfoAck);
    // Both lists start with an entry, so that finding them empty later shows that the replies have
    // cleared them.
    player.FindGuild = player.InviteGuild = {GuildAtWar(3)};
    game.FindGuildInfoAck(-272, {});
    game.GetInviteGuildInfoAck(5, {});
    // The search publishes 0 in place of -272 and no failure. The refused list of invitations
    // publishes its failure with the code 5, but opens no popup.
    EXPECT_EQ(trace.Take(), "0 5");
    EXPECT_EQ(Popups(), "");
    EXPECT_EQ(player.FindGuild.size(), 0u);
    EXPECT_EQ(player.InviteGuild.size(), 0u);
}

TEST_F(Handlers, AWarAgainstTheMirrorSwapsTheTallyAndItsResultIsShownOnce)
{
    player.GuildInfo->UID = 8;
    const auto own =
        GuildAtWar(8, {.PvpTotalPoint = 1, .PveTotalDamage = 2, .MatchGuildPvpTotalPoint = 3, .MatchGuildPveTotalDamage = 4});
    // The opponent carries the player's own guild number with its sign reversed and has an empty
    // tally of its own. Its figures must therefore come from the player's guild with the sides
    // exchanged: 1, 2, 3, 4 become 3, 4, 1, 2.
    game.CheckGuildWarsInfoAck(0, own, GuildAtWar(-8), Granting({}, {Amount(Gold, 7)}), {}, New<BRGuildWarsPlay>(), true);
    const BRGuildWarsMatch& tally = *player.guildWars->matchGuild->GuildWarsMatch;
    EXPECT_THAT((std::vector<std::int64_t>{tally.PvpTotalPoint, tally.PveTotalDamage, tally.MatchGuildPvpTotalPoint,
                                           tally.MatchGuildPveTotalDamage}),
                ElementsAre(3, 4, 1, 2));

    // The first total ranking after the mailed reward opens the result with that reward. The
    // second finds the result already shown and opens the record instead.
    game.GetGuildWarsTotalRankInfoAck(0, New<BRGuildWarsMatch>(), {}, {});
    ASSERT_EQ(Popups(), "PopupboxGuildWarsResult");
    EXPECT_EQ(Text(Shown<PBGuildWarsResult>()->resourceList), "Gold:7");
    game.GetGuildWarsTotalRankInfoAck(0, New<BRGuildWarsMatch>(), {}, {});
    EXPECT_EQ(Popups(), "PopupboxGuildWarsRecord");

    // Both replies describe slot 1 of the same guild but name different accounts, and the later
    // one must win.
    for (const std::int32_t account : {21, 22})
        game.GetGuildWarsPvpIndexAck(0, Ref<BRGuildWarsPvpIndex>::Of({.GuildUID = -8, .Index = 1, .AccountID = account}), {}, {},
                                     {});
    Popups();
    EXPECT_EQ(Shown<PBGuildWarsPvpInfo>()->pvpIndex->AccountID, 22) << "a slot that has changed hands";
}

TEST_F(Handlers, AGuildIsToldWhenTooFewHaveAppliedForAnyWar)
{
    const auto guild = GuildAtWar(8);
    // The two counts stand on either side of the limit: four applicants bring the warning and five
    // don't.
    for (const std::int32_t applied : {4, 5}) {
        guild->GuildWarsJoinCount = applied;
        game.GuildWarsApplicationAck(0, guild);
        EXPECT_EQ(Popups().find("More members") != std::string::npos, applied == 4);
    }
}
