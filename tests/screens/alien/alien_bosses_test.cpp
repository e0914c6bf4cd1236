/*
 * Plays alien boss battles from the dungeon list to the reward, with the sample server keeping the
 * HP that several players share. Find raises a boss for the player, OpenBoss picks its card and
 * remembers it in boss, and Fight goes on from there into the battle. HPLeft and Play look the
 * boss up by that memory, so they need OpenBoss or Fight first. Ordinary bosses are told of damage
 * during the battle, a world boss gets the sum at the end, and the tests delay, refuse or cut the
 * replies to both.
 */
#include "account/auth.h"
#include "base/records/arenas/br_room_user_info.h"
#include "battle/core/battle_end.h"
#include "battle/core/battle_mode.h"
#include "battle/core/control_step.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/units/base_play_unit.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/alien_dungeons.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/game/alien_bosses.h"
#include "screens/alien/alien_boss_scroll_view_item.h"
#include "server/notices.h"
#include "support/mode_test.h"

using BMUserInfo::GetResourceValue;
using testing::Contains;
using testing::Not;

namespace {

// StrongWraith and DeepOne are opened without being raised here, so the account must have them
// listed already. CinderWraith is raised by each test that meets it. Nightmare is raised for the
// finder's test but found in the list by the last one.
constexpr std::int32_t Nightmare = 35001, CinderWraith = 35002, StrongWraith = 35003, DeepOne = 35101;

class AlienBosses : public ModeTest {
protected:
    // The player has found it.
    void Find(std::int32_t dungeonID, const std::function<void(Server::AlienBoss&)>& change = nullptr)
    {
        // The lambda borrows the arguments by reference, so it has to have run before Find
        // returns.
        OnServer([&] {
            const auto found = Server::RaiseBoss(*BMContents::GetDungeonData(dungeonID), Server::AccountID(), Server::Now());
            // Joining comes before change, which may then edit the player's own record, as the
            // test of the last attempt does with JoinCount.
            found->Join(Server::AccountID());
            if (change)
                change(*found);
        });
    }

    // Goes by way of the menu whatever scene is open, so a test can call it again after a battle
    // or after raising another boss.
    void OpenList()
    {
        Go(SceneType::EMenu);
        Press("DungeonButton");
        Press("AilienBossBtn");
    }

    // The player's own, if he has one there.
    void OpenBoss(std::int32_t dungeonID)
    {
        OpenList();
        Link<AlienBossScrollViewItem> chosen;
        // The first card of the dungeon is taken, and a later one replaces it if it is the
        // player's own. With cards of a friend, the player and another friend, the second is
        // chosen and the third leaves it alone.
        for (const auto& card : Scene::Root().GetAllBelow<AlienBossScrollViewItem>(SceneObject::Search::ShownOnly))
            if (card->ngInfo->DungeonID == dungeonID && (!chosen || card->ngInfo->AccountID == BMUserInfo::State().AccountID))
                chosen = card;
        // This ends OpenBoss alone; the calling test goes on, with boss as it was before.
        ASSERT_TRUE(chosen);
        boss = chosen->ngInfo;
        chosen->Object()->Get<Button>()->Press();
        Settle();
    }

    // Returns once the start is pressed. The caller waits for the battle with PlayToControl,
    // PlayToResult or PlayUntil.
    void Fight(std::int32_t dungeonID, bool isAuto = true)
    {
        OpenBoss(dungeonID);
        Press("StartBtn");
        if (isAuto)
            Press("AutoOff");
        Press("GameStartBtn");
    }

    // The HP as the player's side last heard it, which can lag behind the server. A boss is known
    // by its UID together with the account that owns it.
    std::int64_t HPLeft() const { return BMUserInfo::GetAlienDungeonMonsterCurrentHPAll(boss->UID, boss->AccountID); }
    Ref<BRAlienDungeonPlayInfo> Play() const { return BMUserInfo::GetAlienPlayDungeonInfo(boss->UID, boss->AccountID); }
    // The boss stands alone in the enemy's first front position, and the tests read its HP and
    // passives there.
    static Link<BasePlayUnit> Monster() { return BattleScene()->battle->GetUnit(UnitTeam::Team2p, EUnitPosition::EFront_1); }

    Ref<BRAlienDungeonInfo> boss; // as the list showed it
};

TEST_F(AlienBosses, AFriendsBossKeepsItsWoundsAndIsShownAgainAfterTheBattle)
{
    const auto tickets = GetResourceValue(ResourceType::TotalDungeonTicket);
    Fight(StrongWraith);
    const auto hpBefore = HPLeft();
    PlayToResult();
    // More than one request shows that the damage is reported as the battle goes on and not just
    // at its end.
    EXPECT_GT(TakeCountOf("AlienDungeonAttackReq"), 1);
    EXPECT_GT(HPLeft(), 0);
    // For a boss that goes from 10000 to 7000 HP, the player's record must show 3000 damage.
    EXPECT_EQ(Play()->Damage, hpBefore - HPLeft());
    EXPECT_EQ(GetResourceValue(ResourceType::TotalDungeonTicket), tickets - 2);

    PressBack();
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonList);
    // Leaving the result must open the boss's popup again without a press, with one of the five
    // attempts used.
    EXPECT_TRUE(IsOpen("PopupboxAlienBossStageInfo"_popup));
    EXPECT_THAT(ShownTexts(), Contains("Attempts left: 4/5"));
    ExpectStoreMatchesAccount();
}

TEST_F(AlienBosses, TheFinderWhoFellsHisBossClaimsTheFirstRankOnce)
{
    Find(Nightmare);
    Fight(Nightmare);
    PlayToResult();
    // A reward for felling the boss needs it at zero, so the test ends here if the heroes were too
    // weak.
    ASSERT_EQ(HPLeft(), 0);
    PressBack();
    Settle();

    const auto diamonds = GetResourceValue(ResourceType::TotalCash);
    // Find made the player the sole participant, hence first of one.
    EXPECT_THAT(ShownTexts(), Contains("Your place: 1 of 1"));
    Press("RewardBtn");
    EXPECT_EQ(GetResourceValue(ResourceType::TotalCash), diamonds + 60);
    // The second claim is sent directly, past the popup, so that the server has to refuse it.
    GameServer::AlienDungeonRewardReq(boss->AccountID, boss->UID);
    Settle();
    EXPECT_EQ(TakeRefusal(), Server::NotAllowed);
    ExpectStoreMatchesAccount();
}

TEST_F(AlienBosses, TheBossShowsWhatOthersHaveDoneAndRagesOnItsTurns)
{
    // Without auto play the battle waits at the player's turn, while the test calls the battle
    // mode itself.
    Fight(StrongWraith, /*isAuto=*/false);
    PlayToControl();
    Battle& battle = *BattleScene()->battle;
    // The boss gains passives at turns 10, 12 and 15 and not at the turns between. The first entry
    // spells out std::pair to fix the element type, which the braced ones then take.
    for (const auto& [turn, grows] : {std::pair(9, false), {10, true}, {11, false}, {12, true}, {14, false}, {15, true}}) {
        const auto passives = Monster()->passives.size();
        NextTrunSync sync;
        battle.currentTurn = turn;
        EXPECT_TRUE(battle.mode->RM_NextTurnBegin(battle, sync));
        EXPECT_EQ(Monster()->passives.size() > passives, grows) << "turn " << turn;
    }

    // This hit of 100 is refused and must not be counted later.
    RefuseNext("AlienDungeonAttackReq");
    battle.mode->OnChangeHP(battle, *Monster(), -100);
    Settle();
    // The owner's hit leaves the boss 500 HP on the server, while the battle still shows more. The
    // next hit of 100 brings the answer 400, and the battle must take over that number rather than
    // subtract from its own.
    OnServer([this, hp = HPLeft()] { Server::KnownBoss(boss->AccountID, boss->UID)->Wound(boss->AccountID, hp - 500); });
    battle.mode->OnChangeHP(battle, *Monster(), -100);
    Settle();
    EXPECT_EQ(Monster()->currentHP, 400);
}

TEST_F(AlienBosses, AWorldBossHearsOnlyTheSumAndOnceThoughTheReplyIsLost)
{
    // The world boss is not there at the start of the test; moving the clock brings its hours.
    Advance(TimeSpan::FromHours(6.5));
    Fight(DeepOne);
    const auto hpBefore = HPLeft();
    PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentTurn == 3; });
    EXPECT_EQ(TakeCountOf("AlienDungeonAttackReq"), 0);
    // Holds back the reply to the end of the battle, so that it can be lost below.
    servers.DelayReplies(1000);
    ::GiveUp(*BattleScene()->battle);
    std::ptrdiff_t ends = 0;
    // TakeCountOf starts over after each reading, so the counts are added up until the request for
    // the end has gone out.
    PlayUntil([&] { return (ends += TakeCountOf("AlienDungeonEndReq")) > 0; });
    std::int64_t dealt = 0;
    // Each hero's damage is cut to a whole number before it is added: 10.7 and 10.7 make 20, not
    // 21. It is read while the battle still exists.
    for (const auto& hero : BattleScene()->battle->GetTeamUnits(UnitTeam::Team1p))
        dealt += Truncate(hero->dealmeta.attack);
    // The link is cut while the reply is still held, so the reply is lost. Replies are made prompt
    // again after that, for the new login.
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToResult();
    EXPECT_GT(dealt, 0);
    // The end has to be reported again after the cut; counting it twice would take the damage off
    // twice.
    EXPECT_EQ(HPLeft(), hpBefore - dealt);

    Advance(TimeSpan::FromHours(2));
    const auto diamonds = GetResourceValue(ResourceType::TotalCash);
    OpenBoss(DeepOne);
    // The boss is gone by now, yet the damage done to it still earns a reward.
    EXPECT_THAT(ShownTexts(), Contains("Escaped"));
    Press("RewardBtn");
    EXPECT_GT(GetResourceValue(ResourceType::TotalCash), diamonds);
    ExpectStoreMatchesAccount();
}

TEST_F(AlienBosses, ABattleGoesOnOverACutLinkAndARestartOfTheServers)
{
    Fight(StrongWraith);
    PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentTurn == 2; });
    // The link fails in turn 2 and the servers restart in turn 3, so the battle must get over both
    // before it reports its end once.
    servers.CutLinks();
    PlayUntil([] { return BattleScene()->battle->currentTurn == 3; });
    servers.Stop();
    servers.Start();
    PlayToResult();
    EXPECT_EQ(TakeRefusal(), 0);
    EXPECT_EQ(TakeCountOf("AlienDungeonEndReq"), 1);
    ExpectStoreMatchesAccount();
}

TEST_F(AlienBosses, GivingUpUsesAnAttemptAndTheLastOneClosesTheDoor)
{
    // Four of five attempts are used, so the coming battle is the last one.
    Find(CinderWraith, [](Server::AlienBoss& found) { found.PlayOf(Server::AccountID())->JoinCount = 4; });
    Fight(CinderWraith, /*isAuto=*/false);
    GiveUp();
    PlayToResult();
    EXPECT_EQ(TakeCountOf("AlienDungeonEndReq"), 1);
    PressBack();
    Settle();
    // Giving up at once did no damage, and without damage there is no rank.
    EXPECT_THAT(ShownTexts(), Contains("No place yet"));
    Press("StartBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonList);
}

TEST_F(AlienBosses, HitsThatLandAfterGivingUpAskForNothing)
{
    Fight(StrongWraith);
    // Waits for a running step in an ally's turn, so that hits are still on their way when the
    // player gives up. Scene and battle are checked for null because the wait begins while they
    // load.
    PlayUntil([] {
        const Battle* battle = BattleScene() ? BattleScene()->battle.get() : nullptr;
        return battle && battle->steps.current.IsRunning() && battle->currentUnitTurn && battle->currentUnitTurn->IsAlly();
    });
    ::GiveUp(*BattleScene()->battle);
    PlayToResult();
    // A hit reported after the end and turned down by the server would show up here.
    EXPECT_EQ(TakeRefusal(), 0);
}

TEST_F(AlienBosses, AWoundedBossEntersWithTheHPThatItHasAtTheStartAndLosesThemOnly)
{
    OpenBoss(StrongWraith);
    Press("StartBtn");
    // The owner hurts the boss while the player stands on the ready screen. HPLeft still gives the
    // older number below, but the battle must start with 500 less.
    OnServer([this] { Server::KnownBoss(boss->AccountID, boss->UID)->Wound(boss->AccountID, 500); });
    const auto hpBefore = HPLeft();
    Press("GameStartBtn");
    PlayToControl();
    EXPECT_EQ(Monster()->currentHP, hpBefore - 500);

    // Delayed replies arrive when later hits have already landed, so they carry an HP that is out
    // of date by then.
    servers.DelayReplies(0.3);
    double shown = Monster()->currentHP;
    // The shown HP may stay or fall at each change of the display, but an old reply must not raise
    // it again.
    Monster()->OnChangeHud.Subscribe(&lifetime, [&] {
        EXPECT_LE(Monster()->currentHP, shown);
        shown = Monster()->currentHP;
    });
    SkipRestOfBattle(*BattleScene()->battle);
    PlayUntil([] { return BattleScene()->battle->currentTurn > 3; });
    servers.DelayReplies(0);
}

TEST_F(AlienBosses, ABossThatFleesBeforeTheStartCostsNothing)
{
    OpenBoss(StrongWraith);
    Press("StartBtn");
    Press("BtnDebuff");
    EXPECT_THAT(ShownTexts(), Contains("Elementalists deal less damage"));
    Advance(TimeSpan::FromHours(3));
    // Read after the clock has moved, so the comparison covers the refused start and not the three
    // hours before it.
    const auto tickets = GetResourceValue(ResourceType::TotalDungeonTicket);
    Press("GameStartBtn");
    EXPECT_THAT(ShownTexts(), Contains(testing::HasSubstr("already fallen or fled")));
    EXPECT_EQ(GetResourceValue(ResourceType::TotalDungeonTicket), tickets);
    PressBack();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonList);
    ExpectStoreMatchesAccount();
}

TEST_F(AlienBosses, OnlyTheOwnBossIsSharedAndNeighboursAnswer)
{
    OpenBoss(StrongWraith);
    // StrongWraith belongs to someone else, so sharing it is not offered.
    EXPECT_THAT(ShownTexts(), Not(Contains("Call for help")));
    Find(CinderWraith);
    OpenBoss(CinderWraith);
    const auto hpBefore = HPLeft();
    Press("Boss/Chat");
    // The player has not fought, so the HP lost comes from neighbours who answered the call.
    EXPECT_LT(HPLeft(), hpBefore);
}

TEST_F(AlienBosses, AStrangersAdvertLeadsToHisBossButNotOutOfABattle)
{
    const auto openAdvert = [this] {
        Press("OpenChat");
        SimulatedInput::TapNamed("SizeUpBtn"); // unless it is large already
        Pass(0.5);
        Press("ChatAdvert");
        Press("StartBtn");
    };
    Go(SceneType::EMenu);
    // Raises a stranger's boss, marks it as shared and sends the notice to this account, which
    // puts the advert into the chat.
    OnServer([] {
        const auto found =
            Server::RaiseBoss(*BMContents::GetDungeonData(CinderWraith), Server::NeighbourIDs().back(), Server::Now());
        found->isShared = true;
        Server::Tell(Server::AccountID()).AlienDungeonOpenTotalUserChatNot(found->info);
    });
    Settle();
    openAdvert();
    Press("GameStartBtn");
    PlayToControl();

    // The same path from inside a battle must end in a message, with the battle's scene still
    // open.
    openAdvert();
    EXPECT_THAT(ShownTexts(), Contains("Finish this battle first."));
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EAlienPlayScene);

    // Being listed in a raid room makes the player count as taking part in a raid.
    BMUserInfo::State().worldRaidInfo->AddRoomUserInfo(Ref<BRRoomUserInfo>::Of({.AccountID = BMUserInfo::State().AccountID}));
    Go(SceneType::EWorldRaidPartyMatchSetting);
    for (const char* button : {"ChannelChatBtn", "ChatAdvert", "StartBtn"})
        Press(button);
    EXPECT_THAT(ShownTexts(), Contains("Finish this raid first."));
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EWorldRaidPartyMatchSetting);
}

TEST_F(AlienBosses, ABossInABoxShowsItselfForAMomentAndJoinsTheList)
{
    OnServer([] { Server::State().alienInfo->DetectMonState = 1; });
    Refresh();
    Go(SceneType::EDungeonList);
    // A box holds a boss by chance, so up to 200 are opened until one appears; the assertion after
    // the loop catches a run without any.
    for (int box = 0; box < 200 && !IsOpen("PopupBoxAlienBossAppear"_popup); ++box) {
        OnServer([] { Server::State().alienInfo->DetectMonState = 1; });
        Pass(2); // the last box is gone
        // Popups of the last box are closed first, because the wait below ends as soon as one is
        // open.
        BMPopupBox::CloseAllPopupBox();
        Refresh();
        Pass(1);
        ASSERT_TRUE(SimulatedInput::TapNamed("bossdungeonRewardBox"));
        PlayUntil([] { return BMPopupBox::GetCountActivePopupbox() > 0; });
    }
    ASSERT_TRUE(IsOpen("PopupBoxAlienBossAppear"_popup));
    // The popup closes by itself, without a press.
    Pass(1.5);
    EXPECT_FALSE(IsOpen("PopupBoxAlienBossAppear"_popup));
    Press("AilienBossBtn");
    EXPECT_THAT(ShownTexts(), Contains("Call for help"));
}

TEST_F(AlienBosses, TheListAndItsCountFollowAClaimAndItAsksOnceInThreeSeconds)
{
    // This one is in the list from the start, already defeated and with its reward unclaimed.
    OpenBoss(Nightmare);
    Press("DetailRewardBtn");
    EXPECT_THAT(ShownTexts(), Contains("Place 10"));
    PressBack();
    Press("RewardBtn");
    PressBack();
    EXPECT_THAT(ShownTexts(), Not(Contains("Defeated")));
    // The claimed boss leaves the list, and the number on the menu button must follow without a
    // new visit.
    EXPECT_EQ(Named("AilienBossBtn")->FindBelow("Count")->GetBelow<Label>()->Text(), "2");

    TakeRequests();
    Press("RefreshBtn");
    // The second press comes within three seconds of the first, so it must send nothing.
    Press("RefreshBtn");
    EXPECT_EQ(TakeCountOf("AlienDungeonTotalInfoReq"), 1);
    Press("PushAlramOn");
    EXPECT_FALSE(BMAuth::State().AlienPush);
}

} // namespace
