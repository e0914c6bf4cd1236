/*
 * Applies changes that another client computed to a running battle and checks that late, repeated
 * or misdirected ones do no double work. Deltas are built by hand with ids that give their order,
 * then applied singly or as a packet. The last test sends a whole battle as a snapshot to a newly
 * built one and compares the descriptions of both.
 */
#include "battle/core/battle_setup.h"
#include "battle/steps/apply_deltas.h"
#include "battle/steps/step_payloads.h"
#include "battle/units/unit_buff.h"
#include "support/battle_test.h"

class ApplyDeltas : public BattleTest {
protected:
    ApplyDeltas() { Begin(); }

    Ref<MultiPlayUnitChangeInfo> Damage(double hpLeft, std::int32_t id)
    {
        const auto delta = MultiPlayUnitChangeInfo::Of(Hero(Place::EFront_1));
        delta->isChangeHP = ChangetHPType::Damage;
        // The fraction is cut from each delta before it is summed: three of them show 900 in
        // total, not 902.
        delta->changeHP = -300.9;
        delta->currentHP = hpLeft;
        delta->isDie = hpLeft == 0;
        delta->unitCalcChangeID = id;
        return delta;
    }
};

TEST_F(ApplyDeltas, AnOlderChangeOfHPIsOnlyShownAndAnErasedBuffStaysAway)
{
    BasePlayUnit& knight = Hero(Place::EFront_1);
    int deaths = 0;
    knight.OnDie.Subscribe(&lifetime, [&] { ++deaths; });
    const auto newer = Damage(0, 109);
    // The newer delta erases buff 500 before the older one brings it. The buff must not return,
    // while 501, which nobody has erased, is still added.
    newer->removeBuff = {500};
    const auto older = Damage(700, 107);
    older->changeBuff = {{.uidBuff = 500, .BuffType = UnitBuffType::Poison}, {.uidBuff = 501, .BuffType = UnitBuffType::Burn}};
    older->isChangeSP = true;
    older->changeSKP = 99;

    // No unit stands at this place, so the delta is skipped and those behind it in the packet are
    // still applied.
    const auto nobody = Ref<MultiPlayUnitChangeInfo>::Of({UnitTeam::Team4p, Place::EBack_5});
    // The older delta says 700 HP and alive, and comes twice. Its damage is shown both times, but
    // the knight stays dead with 0 HP, dies once and gets Burn once.
    EffectSyncUnitActionPart(*battle, {.unitTagetPacket = {nobody, newer, older, older}});
    EXPECT_EQ(std::tuple(knight.currentHP, knight.calcHP, knight.IsDie(), deaths), std::tuple(0, 0, true, 1));
    EXPECT_EQ(knight.GetSkillNeedUnitState(SkillNeedUnitState::ViewTotalDamage), 900);
    EXPECT_EQ(knight.currentSKP, 5);
    ASSERT_EQ(knight.currentBuff.size(), 1u);
    EXPECT_EQ(knight.currentBuff[0]->BuffType, UnitBuffType::Burn);
}

TEST_F(ApplyDeltas, AClientThatMayTakeOverKeepsItsNextIdBeyondAllItHasSeen)
{
    // With another account as room manager this client only listens, yet having seen id 107 it
    // must go on from 108, or its first own change would pass for an old one.
    battle->RoomManager = 99;
    SyncChangeUnit(*battle, Damage(700, 107));
    EXPECT_EQ(battle->unitCalcChangeID, 108);
}

TEST_F(ApplyDeltas, ASecondSnapshotDoublesNothing)
{
    ProvingGround::Dungeon().monsterList.resize(3);
    BMContents::Tables().monsterPattern.clear(); // they come only with the next turn
    Begin();
    MyTeam().AddPassive(*battle, {.effectGroup = {Ref<PassiveEffectInfo>::Of({PassiveEffectType::StatAdd_AP, 1, 50})}}, -1,
                        false);
    PlayTurn();
    const auto snapshot = PlayGamePacket::Of(PlayPacketClassType::EStartSyncAllInfo, StartSyncAllInfo::Of(*battle));
    const auto expected = Describe(*battle);

    // This battle also has a foreign room manager, so it does not build its units itself; the list
    // stays empty until the snapshot fills it.
    battle = std::make_unique<Battle>(std::make_unique<BattleMode>());
    battle->RoomManager = 99;
    InitScene(*battle);
    RM_PlayGameInfoLoading(*battle);
    EXPECT_TRUE(battle->unitList.empty());
    // The same snapshot is played twice. A second helping of the team's passive would give 100
    // instead of 50, and more than two passives on the hero.
    battle->steps.nextSteps = {snapshot, snapshot};
    PlayWithoutFrames(*battle);

    EXPECT_EQ(Describe(*battle), expected);
    EXPECT_EQ(Hero(Place::EFront_1).passives.size(), 2u);
    EXPECT_EQ(MyTeam().GetPassivePer(&Hero(Place::EFront_1), PassiveEffectType::StatAdd_AP, UnitPassiveCheckTime::Passive_All),
              50);
    EXPECT_TRUE(battle->board.SetActiveChain(WaitBar()[0])); // it has come back into the control step
}
