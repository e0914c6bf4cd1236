/*
 * Plays the event dungeon through its screens and checks what the account keeps afterwards: the
 * monsters' wounds, the tickets, the gold and the clear count. Tests open the team screen, press
 * the buttons a player would, run on to the result, and compare the account with the store. The
 * last test needs no scene and checks the sums of the damage tally alone.
 */
#include "battle/modes/damage_tally.h"
#include "battle/scene/hud/dungeon_loading_ui.h"
#include "battle/steps/apply_deltas.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_buff.h"
#include "battle/view/unit_figure.h"
#include "content/rows/battle/skill_effect_rows.h"
#include "data/player/battles/dungeons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scene_args/stage.h"
#include "sample/server/core/handler.h"
#include "support/mode_test.h"

using BMUserInfo::GetEventDungeonMonsterCurrentHPAll;
using BMUserInfo::GetEventDungeonMonsterTotalHPAll;

namespace {

constexpr std::int32_t Easy = 45001, Hard = 45003;

class EventDungeon : public ModeTest {
protected:
    void OpenTeam(std::int32_t dungeonID)
    {
        // Going by way of the menu gives the same path to the team screen from whatever scene the
        // test is in.
        Go(SceneType::EMenu);
        Go(Ref<SAStage>::Make(SceneType::EEventDungeonTeamSetting, ContentsType::EventDungeon, dungeonID));
    }

    static std::int64_t Tickets() { return BMUserInfo::GetResourceValue(ResourceType::EventDungeonTicket); }
};

TEST_F(EventDungeon, WoundsLastOverARestartButNotIntoTheNextEvent)
{
    OpenTeam(Hard);
    Press("AutoOff");
    Press("GameStartBtn");
    PlayToResult();
    // The battle must end with the monsters hurt but not all dead; otherwise the later comparisons
    // would prove nothing.
    const auto left = GetEventDungeonMonsterCurrentHPAll(Hard);
    EXPECT_GT(left, 0);
    EXPECT_LT(left, GetEventDungeonMonsterTotalHPAll(Hard));
    EXPECT_TRUE(BMUserInfo::State().openFiestaEventPopupbox);
    ExpectStoreMatchesAccount();

    RestartBoth();
    OpenTeam(Hard);
    Press("AutoOn");
    Press("GameStartBtn");
    // Giving up at once leaves no time for new damage, so the HP on the field is still what was
    // loaded.
    GiveUp();
    PlayToResult();
    // Summed as a double, because a unit's current HP can have a fraction.
    double shown = 0;
    for (const auto& monster : BattleScene()->battle->GetTeamUnits(UnitTeam::Team2p))
        shown += monster->currentHP;
    EXPECT_EQ(shown, left);
    EXPECT_EQ(GetEventDungeonMonsterCurrentHPAll(Hard), left);

    Press("RetryBtn");
    // The time passes between the two presses, so the start is made from a screen opened before
    // the jump, and must still meet monsters with full HP.
    Advance(TimeSpan::FromDays(28));
    Press("GameStartBtn");
    EXPECT_EQ(GetEventDungeonMonsterCurrentHPAll(Hard), GetEventDungeonMonsterTotalHPAll(Hard));
    ExpectStoreMatchesAccount();
}

TEST_F(EventDungeon, AHealedMonsterIsStillWoundedAndOneKilledThroughItsShieldIsGone)
{
    OpenTeam(Hard);
    Press("AutoOff");
    Press("GameStartBtn");
    PlayToControl();
    Battle& battle = *BattleScene()->battle;
    const auto monsters = battle.GetTeamUnits(UnitTeam::Team2p);
    // One monster is healed and another killed, so the test needs two.
    ASSERT_GE(monsters.size(), 2u);
    const auto monster = monsters[0];
    // HP changes are gathered in this packet part and reach the battle through SyncChangeUnit.
    const auto delta = MultiPlayUnitChangeInfo::Of(*monster);
    SkillActions actions;
    AddHPCalc(*monster, {.amount = -100, .skillUnit = battle.GetTeamUnits(UnitTeam::Team1p).front()}, *delta, actions);
    // The heal is far larger than the hit of 100, and still the stored HP must end below its
    // initial value.
    AddHPCalc(*monster, {.amount = 5000, .skillUnit = monster}, *delta, actions);
    SyncChangeUnit(battle, delta);

    const auto fallen = monsters[1];
    const auto death = MultiPlayUnitChangeInfo::Of(*fallen);
    // The immunity and the kill go into the same change, so the death has to hold although the
    // shield was given just before it.
    InitBuff(UnitBuffType::CountDamageImmune, {.turn = 2, .count = 1}, *fallen, fallen, 1, *death, actions);
    KillOutright(*fallen, {.skillUnit = battle.GetTeamUnits(UnitTeam::Team1p).front()}, *death, actions);
    SyncChangeUnit(battle, death);

    GiveUp();
    PlayToResult();
    const auto left = [](const BasePlayUnit& unit) {
        // Stored monsters are looked up by position, not by their place in the list.
        const auto stored = BMUserInfo::GetEventDungeonMonsterInfo(Hard, ToInt(unit.position));
        return std::pair(stored->HP, stored->InitHP);
    };
    EXPECT_LT(left(*monster).first, left(*monster).second);
    EXPECT_EQ(left(*fallen).first, 0);

    Press("RetryBtn");
    Press("GameStartBtn");
    // Stops while the loading screen is still up: the fallen monster must be hidden by then, not
    // removed later in view of the player.
    PlayUntil([] { return bool(Scene::Root().GetBelow<DungeonLoadingUI>()); });
    EXPECT_FALSE(UnitFigure::Of(BattleScene()->battle->GetTeamUnits(UnitTeam::Team2p)[1])->Object()->IsShown());
}

TEST_F(EventDungeon, ASeriesWinsAgainstFreshMonstersUntilTheTicketsAreGone)
{
    const auto gold = BMUserInfo::GetResourceValue(ResourceType::Gold);
    OpenTeam(Easy);
    for (const auto* button : {"RepeatBtn", "PlusBtn", "PlusBtn", "PlusBtn", "OkBtn"})
        Press(button);
    PlayToPopup("PopupboxDungeonRepeatResult"_popup);
    // Counts the requests of the whole series, one end for each of the three battles.
    EXPECT_EQ(TakeCountOf("EventDungeonEndReq"), 3);
    EXPECT_EQ(Tickets(), 0);
    // At least 10,000 gold for each win, so 30,000 more than before.
    EXPECT_GE(BMUserInfo::GetResourceValue(ResourceType::Gold), gold + 3 * 10'000);

    PressBack();
    Press("RetryBtn");
    Press("GameStartBtn");
    EXPECT_TRUE(IsOpen("PopupboxYesNo"_popup)) << "tickets are on sale";
    // The question takes the place of the request: nothing is sent while the popup is open.
    EXPECT_EQ(TakeCountOf("EventDungeonStartReq"), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(EventDungeon, AnEndWhoseReplyIsLostIsPaidOnce)
{
    OpenTeam(Easy);
    Press("AutoOff");
    Press("GameStartBtn");
    // The scene and its battle appear only after some frames, so both are checked before the flag
    // is read.
    PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->checkGameEnd; });
    // Must be set before the end is sent, so that its reply is still on the way when the links are
    // cut.
    servers.DelayReplies(1000);
    std::ptrdiff_t ends = 0;
    // Taking a count also clears it, hence the running sum.
    PlayUntil([&] { return (ends += TakeCountOf("EventDungeonEndReq")) > 0; });
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToResult();
    // The end had been sent before the cut, so sending it again must not count a second clear.
    EXPECT_EQ(BMUserInfo::GetCollectionValue(CollectionType::DungeonClearCount, Easy), 1);
    ExpectStoreMatchesAccount();
}

TEST(DamageTally, KeepsFractionsAndStopsAtTheLimit)
{
    DamageTally tally;
    tally.Add(EUnitPosition::EBack_1, 50.6);
    tally.Add(EUnitPosition::EFront_1, 5e9);
    // 50.6 and 49.6 make 100.2, reported as 100. Rounding each hit first would give 101, and
    // cutting each would give 99.
    tally.Add(EUnitPosition::EBack_1, 49.6);
    EXPECT_EQ(ToJson(*tally.Report().at(0)), ToJson(BRPairIntInt64{10, 100}));
    // A single entry holds more than 32 bits, while the total stops at 2,147,483,647.
    EXPECT_EQ(tally.Report().at(1)->second, 5'000'000'000);
    EXPECT_EQ(tally.Total(), std::numeric_limits<std::int32_t>::max());
}

} // namespace
