/*
 * Tests a guild war through its phases of application, search, war and reward. GoTo moves the
 * clock until a phase is reached and fetches the war's data. From there a test either calls Send,
 * which makes a request and answers its refusal code, or goes through OpenTab and presses its way
 * along the screens. Tests that attack call ReopenDefences after GoTo(War), because neighbours may
 * have fought while the clock ran. Many end by checking that the client's store matches the
 * account.
 */
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/guild_wars_index_type.h"
#include "base/enums/modes/season_type.h"
#include "base/records/all.h"
#include "battle/units/base_play_unit.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/guild/guild_buffs.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_wars.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guild_war.h"
#include "screens/guild_wars/guild_wars_buff_scroll_view.h"
#include "screens/sign_in/interrupted_battle.h"
#include "support/teams_test.h"
#include "widgets/heroes/unit_profile_scroll_view.h"
#include "widgets/small/score_animation_ui.h"
#include "widgets/team/party_editor.h"

using BMUserInfo::State;
using enum BMError;
using enum GuildWarsIndexType;
using enum GuildWarsSeasonType;
using testing::Contains;
using testing::Each;

namespace {

// Outcomes as the request that ends a duel carries them.
constexpr std::int32_t Won = 1, Lost = 2;
// Kept as numbers, since requests and party slots hold the type that way. The same two values name
// the player's own defence teams and the team of a rival that is attacked.
constexpr std::int32_t FirstTeam = ToInt(PartyType::GuildWarsDefense1), SecondTeam = ToInt(PartyType::GuildWarsDefense2);

// The player is the master of a guild that is entered for the war of his first days.
class GuildWars : public TeamsTest {
protected:
    // Answers the refusal, or 0.
    template<class Request, class... A> std::int32_t Send(Request request, const A&... arguments)
    {
        request(arguments...);
        // The refusal can be read only once the reply has come in.
        Settle();
        return TakeRefusal();
    }

    void GoTo(GuildWarsSeasonType phase)
    {
        // Small steps keep the clock from leaping over a phase. Sixty of them make 354 hours, or
        // 14.75 days, so a phase that never comes fails the test instead of hanging it. When the
        // phase is already reached the clock doesn't move, so getting from one war to the next
        // takes a stop at another phase between.
        for (int steps = 0; steps < 60 && BMUserInfo::GetGuildWarsSeasonStatus() != phase; ++steps)
            Advance(TimeSpan::FromHours(5.9));
        ASSERT_EQ(BMUserInfo::GetGuildWarsSeasonStatus(), phase);
        // Time alone brings no news of the match, so the data of the new phase is fetched before a
        // test reads it.
        ASSERT_EQ(Send(GameServer::CheckGuildWarsInfoReq), 0);
    }

    // The result of a war before is shown first.
    void OpenTab()
    {
        Go(SceneType::EMenu);
        Press("GuildButton");
        Press("GuildWarsToggle");
        // Closed so that the presses that follow reach the tab. Tests that look for this popup
        // must press the two buttons themselves.
        BMPopupBox::ClosePopupBox("PopupboxGuildWarsResult"_popup);
        Settle();
    }

    // Refers into the player's state, which replies may renew. Call it again after each request
    // and copy what has to be compared later.
    static const BRGuildWarsMatch& Tally() { return *State().GuildInfo->GuildWarsMatch; }
    // Slots count from 1: Defender(1) is the one that the server-side blocks reach as the front of
    // vecGuildWarsPvpIndex.
    static Ref<BRGuildWarsPvpIndex> Defender(std::int32_t index) { return State().guildWars->GetMatchUserPvpIndexInfo(index); }

    // Four heroes from the owned ones, beginning with that one.
    static std::vector<Ref<BRPartyInfo>> Team(PartyType party, std::size_t first)
    {
        // The order decides who stands where: the hero at first takes EFront_1, the one at first +
        // 3 takes EBack_2.
        constexpr std::array Places{EUnitPosition::EFront_1, EUnitPosition::EFront_2, EUnitPosition::EBack_1,
                                    EUnitPosition::EBack_2};
        const auto heroes = BMUserInfo::GetUnitList();
        std::vector<Ref<BRPartyInfo>> slots;
        for (std::size_t i = 0; i < Places.size(); ++i)
            slots.push_back(Ref<BRPartyInfo>::Of({ToInt(party), ToInt(Places[i]), heroes.at(first + i)->UID}));
        return slots;
    }
    // Steps of four give teams that share no hero: 0 takes heroes 0 to 3, 4 takes 4 to 7 and 8
    // takes 8 to 11. With fewer than twelve heroes the last would throw in at().
    static std::vector<Ref<BRPartyInfo>> Attackers(std::size_t first) { return Team(PartyType::GuildWarsAttackPvp, first); }

    // That nobody has touched yet, whatever the neighbours have done.
    void ReopenDefences()
    {
        OnServer([] {
            // Needs a guild that has been matched, as the opponent is used without a check. Both
            // teams of every slot are opened.
            for (const auto& slot : Server::WarOf(*Server::OwnGuild())->opponent->vecGuildWarsPvpIndex)
                slot->DefenseParty1Attack = slot->DefenseParty2Attack = ToInt(Attack_Possible);
        });
    }
};

TEST_F(GuildWars, AWarRunsFromItsApplicationToItsRewards)
{
    ASSERT_EQ(Send(GameServer::CheckGuildWarsInfoReq), 0);
    EXPECT_TRUE(BMUserInfo::IsGuildWarsApplied()) << "a veteran's guild is entered";
    // The guild is already entered for the first war, so the test waits for the next application
    // phase, where it can begin without a match.
    GoTo(GuildWarsSeasonType::Wait);
    GoTo(Apply);
    EXPECT_FALSE(State().guildWars->IsMatched());
    EXPECT_EQ(Send(GameServer::GuildWarsApplicationReq), 0);
    EXPECT_TRUE(BMUserInfo::IsGuildWarsApplied());
    EXPECT_EQ(Send(GameServer::GuildWarsCancelReq), 0);
    EXPECT_FALSE(BMUserInfo::IsGuildWarsApplied());
    EXPECT_EQ(Send(GameServer::GuildWarsApplicationReq), 0);
    EXPECT_TRUE(BMUserInfo::IsGuildWarsApplied());
    // The same buff twice is refused by the server's general rule, while a list of the wrong
    // length has an error of its own.
    EXPECT_EQ(Send(GameServer::ChangeGuildWarsBuffReq, std::vector{1, 1}), Server::NotAllowed);
    EXPECT_EQ(Send(GameServer::ChangeGuildWarsBuffReq, std::vector{1}), ToInt(Error_GuildWarsBuffMustBeSelectTwo));
    EXPECT_EQ(Send(GameServer::ChangeGuildWarsBuffReq, std::vector{2, 3}), 0);
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPveReq, Team(PartyType::GuildWarsAttackPve, 0)),
              ToInt(Error_GuildWarsCurrentIsNotWarSeason));

    GoTo(Search);
    EXPECT_TRUE(State().guildWars->IsMatched());
    // The choice made during the application must have been carried into the match.
    EXPECT_EQ(Tally().vecBuffInfo, (std::vector{2, 3}));
    EXPECT_EQ(Send(GameServer::GuildWarsCancelReq), Server::NotAllowed) << "too late";

    GoTo(War);
    const std::int32_t size = Tally().PvpGroupCount;
    EXPECT_EQ(size, 7);
    EXPECT_EQ(CountOf(State().GuildInfo->vecGuildWarsPvpIndex), size);
    EXPECT_TRUE(AnyOf(State().GuildInfo->vecGuildWarsPvpIndex,
                      [](const BRGuildWarsPvpIndex& slot) { return slot.AccountID == State().AccountID; }));
    // Refused above outside the war; the same team is let in now that the phase is right.
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPveReq, Team(PartyType::GuildWarsAttackPve, 0)), 0);
    EXPECT_EQ(Send(GameServer::PlayGuildWarsPveRewardReq, 5'000'000), 0);
    EXPECT_EQ(State().guildWarsPlay->PveDamage, 5'000'000);
    // The boss may be fought once in a war, even though this member still has his duels.
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPveReq, Team(PartyType::GuildWarsAttackPve, 0)), ToInt(Error_GuildwarsPvePlayed));

    Advance(TimeSpan::FromDays(7));
    // Counted after the war has ended but before the check, because the check is what sends the
    // reward. Exactly one mail may be added.
    const std::size_t mails = State().PostInfo.size();
    ASSERT_EQ(Send(GameServer::CheckGuildWarsInfoReq), 0);
    EXPECT_TRUE(State().guildWars->receivedSeasonReward);
    EXPECT_FALSE(State().guildWars->getPostRewardList.empty());
    EXPECT_EQ(State().PostInfo.size(), mails + 1);
    EXPECT_FALSE(BMUserInfo::IsGuildWarsApplied());
    ASSERT_EQ(Send(GameServer::CheckGuildWarsInfoReq), 0);
    EXPECT_TRUE(State().guildWars->receivedSeasonReward) << "it waits until it has been shown";
    EXPECT_FALSE(State().guildWars->getPostRewardList.empty());
    // The reply opens the result. Only the check after it may clear the flag; the check before had
    // to leave it, or a player who was interrupted would never see his reward.
    ASSERT_EQ(Send(GameServer::GetGuildWarsTotalRankInfoReq), 0);
    EXPECT_TRUE(IsOpen("PopupboxGuildWarsResult"_popup));
    ASSERT_EQ(Send(GameServer::CheckGuildWarsInfoReq), 0);
    EXPECT_FALSE(State().guildWars->receivedSeasonReward) << "paid twice";
    ExpectStoreMatchesAccount();
}

TEST_F(GuildWars, AMemberHasTwoAttacksAndEachHeroOne)
{
    GoTo(War);
    ReopenDefences();
    // Copied now, because the checks below compare the points after the duel with those before it.
    const std::int32_t points = Tally().PvpTotalPoint, target = Defender(1)->AccountID, other = Defender(2)->AccountID;

    EXPECT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(0), target, FirstTeam), 0);
    EXPECT_EQ(CountOf(State().guildWars->GetMatchUserPartyUnitInfo()), 0) << "no team is chosen yet";
    // The units of a target depend on which of its two teams is chosen, so the count goes from 0
    // to 4 here without a request.
    State().guildWars->matchPartyType = FirstTeam;
    EXPECT_EQ(CountOf(State().guildWars->GetMatchUserPartyUnitInfo()), 4);
    EXPECT_EQ(Defender(1)->DefenseParty1Attack, ToInt(Attack_Proceeding));
    EXPECT_EQ(Send(GameServer::PlayGuildWarsPvpRewardReq, other, Won), Server::NotAllowed) << "another's end";
    EXPECT_EQ(Send(GameServer::PlayGuildWarsPvpRewardReq, target, Won), 0);
    // The same end sent twice must be accepted and yet count once: one play below, and one point
    // more rather than two.
    EXPECT_EQ(Send(GameServer::PlayGuildWarsPvpRewardReq, target, Won), 0) << "the reply may have been lost";
    EXPECT_EQ(State().guildWarsPlay->PvpPlayCount, 1);
    ASSERT_EQ(Send(GameServer::CheckGuildWarsInfoReq), 0);
    EXPECT_EQ(Tally().PvpTotalPoint, points + 1);
    EXPECT_EQ(Defender(1)->DefenseParty1AttackNickName, State().NickName);

    // Fresh heroes, so the refusal can come only from the team that was beaten already.
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(4), target, FirstTeam), ToInt(Error_GuildWarsPvpCleared));
    // Now the team is untouched and the heroes are the used ones, which is the other reason to
    // refuse.
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(0), target, SecondTeam), ToInt(Error_GuildWarsAlreadyUsedUnit));
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(4), target, SecondTeam), 0);
    EXPECT_EQ(Send(GameServer::PlayGuildWarsPvpRewardReq, target, Lost), 0);
    // Unused heroes against a target not fought before: only the count of two attacks is left to
    // refuse this one.
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(8), other, FirstTeam), ToInt(Error_GuildWarsPvpPlayCountOver));
    // Two attacks with four heroes each. The lost one uses them up as well.
    EXPECT_EQ(State().guildWarsUnit.size(), 8);
    Refresh();
    ExpectStoreMatchesAccount();
}

TEST_F(GuildWars, TwoMembersDoNotMeetAtOneTeam)
{
    GoTo(War);
    ReopenDefences();
    const std::int32_t target = Defender(1)->AccountID;
    OnServer([] {
        const auto slot = Server::WarOf(*Server::OwnGuild())->opponent->vecGuildWarsPvpIndex.front();
        // State and time are set together, because a claim on a team lapses with its age.
        slot->DefenseParty1Attack = ToInt(Attack_Proceeding);
        slot->DefenseParty1AttackTime = Server::Now();
    });
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(0), target, FirstTeam), ToInt(Error_GuildWarsPvpProceeding));
    // A claim made 31 minutes ago no longer bars the team, so a fighter who vanished can't block
    // it for the rest of the war.
    Advance(TimeSpan::FromMinutes(31));
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(0), target, FirstTeam), 0) << "the other has never reported back";
}

TEST_F(GuildWars, TheMasterEntersTheGuildAndChoosesItsBuffs)
{
    GoTo(Apply);
    OpenTab();
    // Clears the requests made so far, so that the count below concerns the application alone.
    TakeRequests();
    Press("ApplyBtn");
    EXPECT_EQ(TakeCountOf("ChangeGuildWarsBuffReq"), 0) << "two are chosen already";
    PlayUntil([] { return !IsOpen("PopupboxPush"_popup); });
    EXPECT_TRUE(BMUserInfo::IsGuildWarsApplied());

    const auto buffs = Tally().vecBuffInfo;
    Press("BuffSelectBtn");
    const auto list = Scene::Root().GetBelow<GuildWarsBuffScrollView>();
    const auto touch = [&](std::int32_t buffID) {
        // Buff IDs begin at 1 and items at 0, so buff 4 is item 3.
        list->item.at(static_cast<std::size_t>(buffID) - 1)->button->Press();
        Settle();
    };
    // Holds the reply back until the popup is open and then lets it arrive there. Pass(3) outlasts
    // the delay of 2. The popup must stay open, as the player hasn't chosen yet.
    servers.DelayReplies(2);
    GameServer::ChangeGuildWarsBuffReq(buffs); // the game's own choice for a guild that has none
    Pass(3);
    Settle();
    servers.DelayReplies(0);
    ASSERT_TRUE(IsOpen("PopupboxGuildWarsBuffSelect"_popup));
    // A buff outside the present choice: with 2 and 3 chosen it is 1, with 1 and 2 chosen it is 4.
    const std::int32_t unchosen = std::ranges::count(buffs, 1) > 0 ? 4 : 1;
    // With two chosen a third touch must change nothing. One has to be given up first, and the
    // button must not accept the single one that remains.
    touch(unchosen);
    EXPECT_EQ(list->GetSelectedBuffList(), buffs) << "a third";
    touch(buffs.front());
    Press("SelectBtn");
    EXPECT_TRUE(IsOpen("PopupboxGuildWarsBuffSelect"_popup)) << "with one chosen";
    touch(unchosen);
    Press("SelectBtn");
    EXPECT_FALSE(IsOpen("PopupboxGuildWarsBuffSelect"_popup));
    EXPECT_EQ(std::ranges::count(Tally().vecBuffInfo, unchosen), 1);
    // Compares with the guild as the server holds it, so a change made only on the screen would
    // fail.
    OnServer([&] { EXPECT_EQ(Server::OwnGuild()->GuildWarsMatch->vecBuffInfo, Tally().vecBuffInfo); });
    ExpectStoreMatchesAccount();
}

TEST_F(GuildWars, WhoComesBackDuringTheNextWarStillSeesTheLastOnesResult)
{
    GoTo(War);
    // Without this stop the second GoTo(War) would return at once, still in the first war.
    GoTo(Apply);
    ASSERT_EQ(Send(GameServer::GuildWarsApplicationReq), 0);
    GoTo(War);
    Go(SceneType::EMenu);
    // Pressed by hand, since OpenTab would close the very result that is looked for.
    Press("GuildButton");
    Press("GuildWarsToggle");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildWarsEntrance);
    EXPECT_TRUE(IsOpen("PopupboxGuildWarsResult"_popup));
}

TEST_F(GuildWars, WhoAppliesTooLateSeesWhatGoesOnNow)
{
    GoTo(Apply);
    OpenTab();
    // Moves the server's clock while the open tab still offers the application, so the press comes
    // too late.
    servers.Run([] { Server::Advance(TimeSpan::FromDays(7)); });
    Press("ApplyBtn");
    EXPECT_EQ(TakeRefusal(), Server::NotAllowed);
    Press("Confirm");
    EXPECT_THAT(ShownTexts(), Contains("Others are at war"));
}

TEST_F(GuildWars, AttacksGoToWhomThePopupShows)
{
    GoTo(War);
    ReopenDefences();
    OpenTab();
    ASSERT_EQ(BMScene::CurrentScene(), SceneType::EGuildWarsEntrance);
    Press("Other3");
    ASSERT_TRUE(IsOpen("PopupboxGuildWarsPvpInfo"_popup));
    EXPECT_EQ(Named("Team1")->Find("AttackBtn")->Get<Image>()->GetColor(), Color::Named("amber"));
    EXPECT_EQ(Named("Team2")->Find("AttackBtn")->Get<Image>()->GetColor(), Color::Named("slate"));
    // The popup shows slot 3. The attack must go by what is shown and put the index back from 5 to
    // 3.
    State().guildWars->selectIndex = 5; // another slot that was fetched meanwhile
    Press("Team2/AttackBtn");
    EXPECT_EQ(State().guildWars->selectIndex, 3);
    EXPECT_EQ(State().guildWars->matchPartyType, SecondTeam);
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildWarsAttackTeamSetting);

    PressBack();
    // Both attacks are marked as used, so the button has to answer with a popup instead of leading
    // to the team screen.
    State().guildWarsPlay->PvpPlayCount = 2;
    Press("Other3");
    Press("Team1/AttackBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup)) << "no attack is left";
}

TEST_F(GuildWars, ATargetThatWasChosenOutlastsWordOfTheWar)
{
    GoTo(War);
    ReopenDefences();
    OpenTab();
    Press("Other3");
    Session().LogInAnew();
    Pass(3);
    Settle();
    // The reply is held back so that it arrives after the target was chosen, when the team screen
    // is open. Pass(4) outlasts the delay of 3. If the renewed data dropped the target, the battle
    // could not start.
    servers.DelayReplies(3);
    GameServer::CheckGuildWarsInfoReq();
    Press("Team1/AttackBtn");
    Pass(4);
    Press("GameStartBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildWarsPvpPlay);
}

TEST_F(GuildWars, AMemberPlaysAWholeWar)
{
    GoTo(Apply);
    OpenTab();
    Press("DefenseTeamBtn");
    // Both sets are kept from before the drag; moving the second team up must exchange them.
    const auto first = HeroesOf(FirstTeam), second = HeroesOf(SecondTeam);
    DragUp("Team2", 200);
    Press("ConfirmBtn");
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildMain);
    EXPECT_EQ(HeroesOf(FirstTeam), second);
    EXPECT_EQ(HeroesOf(SecondTeam), first);
    Press("ApplyBtn");
    ExpectStoreMatchesAccount();

    // In the search phase the tab must show how long it is until the war starts.
    GoTo(Search);
    OpenTab();
    EXPECT_FALSE(Named("StartsIn")->GetAllBelow<Label>(SceneObject::Search::ShownOnly).empty());

    GoTo(War);
    ReopenDefences();
    OpenTab();
    Press("Other3");
    Press("Team2/AttackBtn");
    Press("AutoOff");
    Press("GameStartBtn");
    PlayToControl();
    // Each side fights with the buffs of its own guild: allies carry the passives of the tally's
    // choice, the others those of the opposing guild.
    for (const auto& unit : BattleScene()->battle->unitScriptList)
        for (const std::int32_t buff : unit->IsAlly() ? Tally().vecBuffInfo : State().guildWars->GetGuildBuff())
            EXPECT_THAT(unit->bonusPassive, Contains(BMGuild::GetGuildWarsBuffPassiveID(buff)));
    // The battle must field as many foes as the chosen team of the target holds.
    const auto foes = State().guildWars->GetMatchUserPartyUnitInfo();
    EXPECT_EQ(CountOf(BattleScene()->battle->GetTeamUnits(UnitTeam::Team2p)), CountOf(foes));
    PlayToResult();
    EXPECT_EQ(State().guildWarsPlay->PvpPlayCount, 1);
    PressBack();
    PlayUntil([] { return BMScene::CurrentScene() == SceneType::EGuildWarsEntrance; });
    Settle();

    Press("PvePointUIBtn");
    Press("StartBtn");
    Press("AutoOff");
    Press("GameStartBtn");
    PlayToResult();
    const std::int64_t damage = State().guildWarsPlay->PveDamage;
    EXPECT_GT(damage, 0);
    // The score that the result counts up to must be the damage that was recorded.
    EXPECT_EQ(BattleScene()->Object()->GetBelow<ScoreAnimationUI>()->targetScore, damage);
    PressBack();
    PlayUntil([] { return BMScene::CurrentScene() == SceneType::EGuildWarsEntrance; });
    // At least his own damage, since the total belongs to the guild and neighbours may have added
    // theirs.
    EXPECT_GE(Tally().PveTotalDamage, damage);
    Refresh();
    ExpectStoreMatchesAccount();

    Advance(TimeSpan::FromDays(7));
    PlayToPopup("PopupboxConfirm"_popup);
    Press("Confirm");
    // Counted before the tab is opened, as opening it brings the reward mail.
    const std::size_t mails = State().PostInfo.size();
    Press("GuildButton");
    Press("GuildWarsToggle");
    EXPECT_TRUE(IsOpen("PopupboxGuildWarsResult"_popup));
    EXPECT_EQ(State().PostInfo.size(), mails + 1);
    ExpectStoreMatchesAccount();
}

TEST_F(GuildWars, AWarMayEndDuringABattle)
{
    GoTo(War);
    OpenTab();
    Press("PvePointUIBtn");
    Press("StartBtn");
    Press("AutoOff");
    Press("GameStartBtn");
    PlayToControl();
    // The war ends with the fight still running. It may be played to its result; only the way back
    // leads to the hub instead of the entrance.
    Advance(TimeSpan::FromDays(7));
    PlayToResult();
    PressBack();
    PlayToPopup("PopupboxConfirm"_popup);
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
    Press("GuildButton");
    Press("GuildWarsToggle");
    EXPECT_TRUE(IsOpen("PopupboxGuildWarsResult"_popup));
    ExpectStoreMatchesAccount();
}

TEST_F(GuildWars, ADuelThatWasBrokenOffIsFoughtAgain)
{
    GoTo(War);
    ReopenDefences();
    OpenTab();
    Press("Other1");
    Press("Team1/AttackBtn");
    Press("AutoOff");
    Press("GameStartBtn");
    PlayToControl();
    RestartBoth();
    // A duel counts as an attack when it ends, so breaking it off leaves the count at 0.
    EXPECT_EQ(State().guildWarsPlay->PvpPlayCount, 0);

    Owner signIn;
    const auto open = [](SceneType scene) { BMScene::LoadScene(scene); };
    // Follows the replies before Resume is started, so that none of them can arrive unheard.
    InterruptedBattle::FollowReplies(&signIn, open);
    RunWith(&signIn, InterruptedBattle::Resume(open));
    PlayUntil([] { return BMScene::CurrentScene() == SceneType::EGuildWarsPvpPlay; });
    signIn.EndAll(); // its scene has gone
    PlayToResult();
    EXPECT_EQ(State().guildWarsPlay->PvpPlayCount, 1);
    PressBack();
    // A resumed duel was entered from the sign-in, so it leads to the hub and not to the war's
    // entrance.
    PlayUntil([] { return BMScene::CurrentScene() == SceneType::EMenu; });
}

TEST_F(GuildWars, ADuelForAFormerGuildDoesNotHinderTheNext)
{
    GoTo(War);
    ReopenDefences();
    const std::int32_t rival = Defender(1)->AccountID;
    ASSERT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(0), rival, FirstTeam), 0);
    // Moves the player into the rival's guild while his duel is still open. AddMember comes
    // second, as he must have left one guild before he joins another.
    OnServer([rival] {
        Server::RemoveMember(Server::OwnGuild(), Server::AccountID());
        Server::AddMember(Server::GuildOf(rival), Server::AccountID(), Server::GuildRank::GUILD_MEMBER);
    });
    // Both replies are needed before Defender(1) is read again: the guild is a new one and so is
    // its opponent.
    ASSERT_EQ(Send(GameServer::GetGuildInfoReq), 0);
    ASSERT_EQ(Send(GameServer::CheckGuildWarsInfoReq), 0);
    ReopenDefences();
    // The same heroes are sent once more. Neither they nor the open duel may be held against him
    // in the new guild.
    EXPECT_EQ(Send(GameServer::JoinGuildWarsPvpReq, Attackers(0), Defender(1)->AccountID, FirstTeam), 0);
    EXPECT_EQ(State().guildWarsPlay->PvpPlayCount, 0);
}

TEST_F(GuildWars, TheSecondAttackerOfATeamIsSentHome)
{
    GoTo(War);
    ReopenDefences();
    OpenTab();
    Press("Other1");
    Press("Team1/AttackBtn");
    // Another member takes the team while this player is still on the team screen, so the refusal
    // comes only when he starts.
    OnServer([] {
        const auto slot = Server::WarOf(*Server::OwnGuild())->opponent->vecGuildWarsPvpIndex.front();
        slot->DefenseParty1Attack = ToInt(Attack_Proceeding);
        slot->DefenseParty1AttackTime = Server::Now();
    });
    Press("GameStartBtn");
    EXPECT_EQ(TakeRefusal(), ToInt(Error_GuildWarsPvpProceeding));
    PlayToPopup("PopupboxConfirm"_popup);
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
    EXPECT_EQ(State().guildWarsPlay->PvpPlayCount, 0);
}

TEST_F(GuildWars, AHeroWhoHasFoughtStaysAtHome)
{
    GoTo(War);
    ReopenDefences();
    const auto used = HeroesOf(PartyType::GuildWarsAttackPvp);
    // The empty list leaves the choice to the server, which takes the saved attack team; the
    // blocked heroes below must be exactly that team.
    ASSERT_EQ(Send(GameServer::JoinGuildWarsPvpReq, std::vector<Ref<BRPartyInfo>>(), Defender(2)->AccountID, FirstTeam), 0);
    ASSERT_EQ(Send(GameServer::PlayGuildWarsPvpRewardReq, Defender(2)->AccountID, Lost), 0);

    OpenTab();
    Press("Other1");
    Press("Team1/AttackBtn");
    const auto list = Scene::Root().GetBelow<UnitProfileScrollView>();
    // Here -1 marks an empty place.
    EXPECT_THAT(list->uidList, Each(-1)) << "the last team is not offered again";
    EXPECT_EQ(std::set(list->blockList.begin(), list->blockList.end()), used);
    // Goes past the list and asks the editor directly for a used hero. The team must stay empty
    // and the player must be told why.
    Scene::Root().GetBelow<PartyEditor>()->OnClickChangeUnit(*used.begin());
    EXPECT_THAT(list->uidList, Each(-1));
    Settle();
    EXPECT_THAT(ShownTexts(), Contains("This hero has already fought in this war."));
    Press("Confirm");

    PressBack();
    Press("PvePointUIBtn");
    Press("StartBtn");
    EXPECT_TRUE(Scene::Root().GetBelow<UnitProfileScrollView>()->blockList.empty()) << "everyone may fight the boss";
}

TEST_F(GuildWars, WhoWakesUpInTheWarSeesHowItStands)
{
    GoTo(War);
    OpenTab();
    // Looks the label up at each call, because the scene may be built anew after signing in.
    const auto attacksLeft = [] { return Named("PvpCountObj")->FindBelow("Number")->Get<Label>()->Text(); };
    EXPECT_EQ(attacksLeft(), "2");
    OnServer([] {
        // Comes before the count is set, so that the renewal can't overwrite it.
        Server::RenewWarPlays();
        State().guildWarsPlay->PvpPlayCount = 1; // on another device
        Server::OwnGuild()->GuildWarsMatch->PvpTotalPoint = 77;
        Server::OwnGuild()->GuildWarsMatch->PveTotalDamage = 0; // which would add stars
    });
    const auto signInAnew = [this] {
        Session().LogInAnew();
        Pass(3);
        Settle();
    };
    signInAnew();
    EXPECT_EQ(attacksLeft(), "1");
    EXPECT_THAT(ShownTexts(), Contains("77"));

    // Only the server's clock is moved, so the client learns of the war's end by signing in.
    servers.Run([] { Server::Advance(TimeSpan::FromDays(7)); });
    signInAnew();
    PlayToPopup("PopupboxConfirm"_popup);
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
}

TEST_F(GuildWars, DefendersAreSavedOnceBothTeamsHaveSome)
{
    GoTo(Apply);
    OnServer([] {
        // Takes away both defence teams on the server; the restart then makes the client load an
        // account that has none.
        State().UserUnitPartyInfo.RemoveIf(
            [](const auto&, const auto& slot) { return slot->SlotType == FirstTeam || slot->SlotType == SecondTeam; });
    });
    RestartBoth();
    GoTo(Apply);
    Go(SceneType::EMenu);
    Go(SceneType::EGuildWarsDefenseTeamSetting);
    EXPECT_FALSE(IsShown("BackSceneBtn"));
    // With no defenders saved there is no way back, neither by a button nor by the back key.
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildWarsDefenseTeamSetting);

    const auto heroes = BMUserInfo::GetUnitList();
    const auto editor = Scene::Root().GetBelow<PartyEditor>();
    editor->OnClickChangeUnit(heroes.at(0)->UID);
    // Clears the earlier requests, so that the count shows whether this press sent one.
    TakeRequests();
    Press("ConfirmBtn");
    EXPECT_EQ(TakeCountOf("GuildWarsDefensePartyChangeReq"), 0) << "the second team is empty";
    Press("Confirm");

    Press("Team2SelectToggle");
    editor->OnClickChangeUnit(heroes.at(1)->UID);
    // The teams are complete now, but saving them fails. The way back must open all the same, and
    // a second try must succeed.
    RefuseNext("GuildWarsDefensePartyChangeReq");
    Press("ConfirmBtn");
    Press("Confirm");
    EXPECT_TRUE(IsShown("BackSceneBtn")) << "nobody is locked in";
    Press("ConfirmBtn");
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
    EXPECT_EQ(HeroesOf(SecondTeam), std::set{heroes.at(1)->UID});
    ExpectStoreMatchesAccount();
}

TEST_F(GuildWars, AWarThatEndsLeadsBackToTheHub)
{
    GoTo(War);
    OpenTab();
    Press("PvePointUIBtn");
    // The war ends while the player looks at the boss, without a battle that could delay the
    // message.
    Advance(TimeSpan::FromDays(7));
    PlayToPopup("PopupboxConfirm"_popup);
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);

    Press("GuildButton");
    Press("GuildWarsToggle");
    EXPECT_TRUE(IsOpen("PopupboxGuildWarsResult"_popup));
    Press("Collect");
    Press("RankBtn");
    EXPECT_TRUE(IsOpen("PopupboxGuildWarsRecord"_popup));
    for (const auto* tab : {"TotalRecordsBtn", "RankBtn", "RewardBtn"})
        Press(fmt::format("Tabs/{}", tab));
    PressBack();
    ExpectStoreMatchesAccount();
}

TEST_F(GuildWars, ATabThatIsOpenAsApplicationsCloseAnnouncesNoOthers)
{
    GoTo(Apply);
    OpenTab();
    // Sets the client's clock one second past the end it knows, while the server has sent nothing
    // new. In that gap the tab must not claim that the guild is left out.
    BMUserInfo::SetCurrentTime(BMUserInfo::GetSeasonEnd(SeasonType::GuildWars)->AddSeconds(1));
    Settle();
    EXPECT_THAT(ShownTexts(), testing::Not(Contains("The weapons rest")));
}

} // namespace
