/*
 * Plays parts of a battle on the field and checks what is seen: motions, hits, floating numbers,
 * words, buff icons, the camera, the speed of time and the music. A test usually writes table rows
 * as JSON, starts a part built by PartOf with Play, lets time pass in frames and then compares
 * positions, objects or numbers. The rows have to be set before the part is played. The fixture's
 * landings list holds the seconds at which a part was applied to the battle, and several tests
 * insist on exactly one entry. The figures start with 100,000 points.
 */
#include "account/auth.h"
#include "battle/skills/unit_skill_calc.h"
#include "battle/steps/apply_deltas.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/play_skill_action_packet.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "battle/view/buff_icon_helper.h"
#include "battle/view/buff_string_effect.h"
#include "battle/view/damaged_reaction.h"
#include "battle/view/field_space.h"
#include "battle/view/normal_damage_action.h"
#include "battle/view/skill_camera.h"
#include "battle/view/skill_cut_anchors.h"
#include "content/assets/asset.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/player/player_state.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/skills.h"
#include "data/rules/heroes/tables.h"
#include "engine/sound/mixer.h"
#include "engine/ui/camera.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "support/field_test.h"
#include "support/interface_test.h"

namespace {

using testing::DoubleNear;
using testing::ElementsAre;
using enum EUnitPosition;
using UnitTeam::Team1p, UnitTeam::Team2p;

// The common fields of a step that sets off damage effect 1 and also applies the part's result.
// They lack braces, so a test can add fields of its own.
constexpr std::string_view Strikes =
    R"("damageCreate": true, "damageID": 1, "damageUseTarget": true, "damageLastUseTarget": true, "damageViewEffectPerEnd": 1)";

// Holds a hero on the left and a foe on the right, with helpers that replace motion, damage and
// camera rows under the fixed ID 1.
class UnitFigureTest : public FieldTest {
protected:
    // Motion 1 with these steps, and damage effect 1 with these parts.
    static void SetMotion(std::string_view steps, std::string_view damage = "", std::string_view targetPart = "")
    {
        // The text of targetPart is put in front of another field, so it must be empty or end with
        // a comma.
        SetTable(UnitTables, "DamageEffectData",
                 fmt::format(R"({{"damage": [{{"damageEffectID": 1, "chiledEffect": [{}]}}]}})", damage));
        SetTable(UnitTables, "skillmotion",
                 fmt::format(R"({{"motionAllList": [{{"ID": 1, "motionTargetList": [{{{} "motionList": [{}]}}]}}]}})", targetPart,
                             steps));
    }

    // Builds one damage effect that strikes. The fields follow a comma, so at least one has to be
    // given.
    static std::string Hit(std::string_view fields)
    {
        return fmt::format(R"({{"assetBundle": "particle/skill", "prefeb": "ef_hit", "attackType": "Normal", {}}})", fields);
    }

    // A camera script of these parts, for the hero's skill on the foe.
    TweenSequence PlayCamera(std::string_view parts) const
    {
        SetTable(UnitTables, "skillmotioncamera",
                 fmt::format(R"({{"motionAllList": [{{"ID": 1, "motionList": [{}]}}]}})", parts));
        const TweenSequence script = BMScene::Sequence();
        // The script is returned so that a test can kill it before its end.
        StartSkillCamera(script, {hero, {foe}}, 1, /*moves=*/true);
        return script;
    }

    // The floating numbers that are seen.
    std::string Numbers() const
    {
        std::string digits;
        for (const auto& number : field->GetAllBelow<NormalDamageAction>())
            for (const auto& label : number->Object()->GetAllBelow<Label>(SceneObject::Search::ShownOnly))
                digits += label->Text();
        return digits;
    }

    Vec3 Eye() const { return camera->Object()->transform.WorldPosition(); }

    Link<UnitFigure> hero = Put(1, Team1p, EFront_1);
    Link<UnitFigure> foe = Put(1001, Team2p, EBack_2);
};

TEST_F(UnitFigureTest, EveryMotionOfTheSampleLandsOnceAndLeavesTheFieldAsItWas)
{
    const FigureList heroes{hero, Put(2, Team1p, EBack_1)};
    const FigureList foes{foe, Put(1003, Team2p, EFront_1)};
    const Vec3 eye = Eye();
    TakeWarnings();
    // The number of objects is taken before the first motion, so anything a motion leaves behind
    // shows up in its own round.
    const auto objects = field->Children().size();
    for (std::int32_t id = 1; id < 100; ++id) {
        if (!BMUnit::GetMotionInfo(id))
            continue;
        SCOPED_TRACE(id);
        // Each skin needs a variant of the motion, found at the id plus 100 times the skin's
        // index: motion 5 with index 2 is 205.
        for (const auto& [itemID, skin] : BMUnit::heroTables->unitSkinInfo)
            EXPECT_TRUE(BMUnit::GetMotionInfo(id + 100 * skin->unitSkinIndex)) << itemID;
        // Odd ids are played by heroes and even ones by foes, and both figures of a side take
        // turns: 1 goes to the first hero, 3 to the second, 2 to the second foe and 4 to the
        // first.
        const auto attacker = id % 2 ? heroes[id / 2 % 2] : foes[id / 2 % 2];
        landings.clear();
        Play(attacker, PartOf(id, id % 2 ? foes : heroes, -10));
        while (landings.empty())
            Frame::Step(0.1);
        // The next unit acts three quarters of a second after the last hit.
        for (const Micros next = Clock::GameTime() + ToMicros(0.75); Clock::GameTime() < next;)
            Frame::Step(0.05);
        // By the time the next unit acts, the attacker must be home, the camera back in place and
        // time at its normal speed.
        EXPECT_THAT(attacker->Position(), IsNearPoint(attacker->BasePosition()));
        EXPECT_THAT(Eye(), IsNearPoint(eye));
        EXPECT_EQ(Clock::TimeScale(), 1);
        // Effects may outlast the motion a little, so the objects are counted a second later.
        Frame::Step(1);
        EXPECT_EQ(attacker->CurrentAnimation(), EUnitAnimation::PlayWait);
        EXPECT_EQ(camera->orthographicSize, BMContents::GetBaseCameraOthZoom());
        EXPECT_EQ(field->Children().size(), objects);
        EXPECT_THAT(TakeWarnings(), testing::IsEmpty());
    }
}

TEST_F(UnitFigureTest, APartLandsOnceWhateverItsRowsSay)
{
    // The last strike ends the motion after half a second, so the cases can place a hit within
    // that time or beyond it.
    const std::string strikes = fmt::format(R"({{{}, "nextMotionTime": 0.5}})", Strikes);
    // The expected seconds follow from the rows. Start, ready and end times add up, as in 0.1 +
    // 0.1 + 0.1 = 0.3. Of several hits the one built last decides, even if another lands later.
    // Where no hit can be made the part lands at once, and where no step applies it, it lands when
    // the motion is over.
    const struct {
        std::string_view what;
        std::string steps, damage;
        std::string_view targetPart;
        double seconds;
    } cases[] = {
        {"a hit within the motion", strikes, Hit(R"("startTime": 0.1, "readyTime": 0.1, "endTime": 0.1)"), "", 0.3},
        {"a hit after its end", strikes, Hit(R"("startTime": 2)"), "", 2},
        {"the hit built last", strikes, Hit(R"("startTime": 0.4)") + "," + Hit(R"("startTime": 0.2)"), "", 0.2},
        {"two last hits", strikes + "," + strikes, Hit(R"("startTime": 0.1)"), "", 0.1},
        {"an effect without hits", strikes, R"({"assetBundle": "particle/skill", "prefeb": "ef_dust"})", "", 0},
        {"a hit without a template", strikes, R"({"attackType": "Normal", "startTime": 0.3})", "", 0},
        {"a hit on a missing target", strikes, Hit(R"("targetIndex": 3, "startTime": 0.3)"), "", 0},
        {"a step that applies it", R"({"nextMotionTime": 0.2}, {"damageLastUseTarget": true})", "", "", 0.2},
        {"no step that applies it", R"({"nextMotionTime": 0.5})", "", "", 0.55},
        {"a missing target of the motion", strikes, Hit(R"("startTime": 0.3)"), R"("TargetType": 1,)", 0.05},
        {"a failed condition, which costs no time",
         R"({"UsePlayCondi": "UseWide", "PlayCondiDist": 9, "nextMotionTime": 3},)" + strikes, Hit(R"("startTime": 0.1)"), "",
         0.15},
    };
    for (const auto& [what, steps, damage, targetPart, seconds] : cases) {
        SetMotion(steps, damage, targetPart);
        // The points carry over from case to case, so each loss is measured from here.
        const double before = UnitOf(foe).currentHP;
        Play(hero, PartOf(1, {foe}, -10));
        // The 2.5 seconds exceed the latest landing at 2, which leaves time for a second landing
        // to show itself.
        for (int frame = 0; frame < 25; ++frame)
            Frame::Step(0.1);
        // The list is emptied in the same move, ready for the next case. A frame lasts 0.1
        // seconds, so a landing may be that much off.
        EXPECT_THAT(std::exchange(landings, {}), ElementsAre(DoubleNear(seconds, 0.101))) << what;
        EXPECT_EQ(UnitOf(foe).currentHP, before - 10) << what;
    }
    // Motion 77 isn't in the rows set here, so the part is applied without waiting.
    Play(hero, PartOf(77, {foe}, -10));
    EXPECT_THAT(landings, ElementsAre(0));
}

TEST_F(UnitFigureTest, WhoeverIsStillOnHisWayHomeCastsAndIsStruckThere)
{
    constexpr std::int32_t Leap = 8, Cast = 12, Blow = 1, NoMotion = -1;
    // Stops at the very moment of the hit, while the attacker is still away from his place or on
    // his way back.
    const auto playToItsHit = [this](Link<UnitFigure> attacker, std::int32_t motion, Link<UnitFigure> target) {
        landings.clear();
        Play(attacker, PartOf(motion, {target}, -1));
        while (landings.empty())
            Frame::Step(0.02);
    };
    playToItsHit(foe, Blow, hero);
    // Where the foe stands when he strikes a hero who is at home. The riposte has to reach the
    // same place, although the hero has just leapt.
    const Vec3 reach = foe->Position();
    for (const bool isRiposte : {false, true}) {
        // Both figures need to be home again before the leap.
        Pass(2);
        playToItsHit(hero, Leap, foe);
        playToItsHit(hero, NoMotion, foe);
        EXPECT_EQ(landings.back(), 0) << "it shows nothing that could be cut off";
        // The next action cuts the way home short. In one round the hero casts on himself, in the
        // other the foe strikes him, and both times he must already stand at his base.
        isRiposte ? playToItsHit(foe, Blow, hero) : playToItsHit(hero, Cast, hero);
        EXPECT_THAT(hero->Position(), IsNearPoint(hero->BasePosition()));
        EXPECT_THAT(foe->Position(), IsNearPoint(isRiposte ? reach : foe->BasePosition()));
    }
}

TEST_F(UnitFigureTest, HitsBeforeTheLastShowAGrowingShareAndChangeNothing)
{
    // The share grows from 0.2 to 1 over the four hits: 0.4, 0.6, 0.8 and 1.
    SetMotion(fmt::format(R"({{{}, "damageViewEffectPerStart": 0.2, "nextMotionTime": 1}})", Strikes),
              Hit(R"("LoopCounts": 4, "LoopInterval": 0.2)"));
    // The 5 already on the counter is added to the shown damage. The first hit gives 1001 * 0.4 +
    // 5 = 405.4, shown as 405, and the last gives 1006.
    UnitOf(foe).AddSkillNeedUnitState(SkillNeedUnitState::ViewTotalDamage, 5);
    Play(hero, PartOf(1, {foe}, -1001));
    Pass(0.1);
    for (const auto* shown : {"405", "605", "805"}) {
        EXPECT_EQ(Numbers(), shown);
        // The points change with the last hit, not with the ones before it.
        EXPECT_EQ(UnitOf(foe).currentHP, 100'000);
        Pass(0.2);
    }
    EXPECT_EQ(Numbers(), "1006");
    Pass(1.2);
    EXPECT_EQ(Numbers(), "");
}

TEST_F(UnitFigureTest, WhatBurnsAndIsHealedAsATurnEndsShowsWhatItComesTo)
{
    // Both changes are applied without a motion and end up in one number: 100 lost and 30 regained
    // show as 70.
    for (const double change : {-100.0, 30.0})
        EffectSyncUnitActionPart(battle, *PartOf(0, {foe}, change));
    EXPECT_EQ(Numbers(), "70");
}

TEST_F(UnitFigureTest, ABlowThatAlsoHealsItsUserDoesNotStrikeHim)
{
    SetMotion(fmt::format(R"({{{}, "nextMotionTime": 0.5}})", Strikes), Hit(R"("rateTime": 1)"));
    const auto objects = field->Children().size();
    Play(hero, PartOf(1, {foe, hero}, -10));
    Pass(0.1);
    // The part names two units but creates one effect, on the foe. The hero's change is still
    // applied to his points.
    EXPECT_EQ(field->Children().size(), objects + 1);
    EXPECT_EQ(UnitOf(hero).currentHP, 99'990);

    const auto ally = Put(2, Team1p, EBack_1);
    for (const double change : {50.0, -10.0}) {
        // The effect and the number of the last blow have to be gone before the objects are
        // counted again.
        Pass(2);
        const auto before = field->Children().size();
        const auto part = PartOf(1, {ally}, change);
        // The hero is added with his present state, so the part lists him without changing him.
        // Whether the ally is healed or hurt, the effect must appear once.
        part->unitTagetPacket.push_back(MultiPlayUnitChangeInfo::Of(UnitOf(hero)));
        Play(hero, part);
        Pass(0.1);
        EXPECT_EQ(field->Children().size(), before + 1) << change;
    }
}

TEST_F(UnitFigureTest, EitherFigureMayBeDestroyedInMidMotion)
{
    for (const std::int32_t motion : {5, 9, 22}) {
        for (const double moment : {0.0, 0.3, 0.7, 1.3}) {
            for (const bool isAttacker : {true, false}) {
                landings.clear();
                Play(hero, PartOf(motion, {foe}, -10));
                Frame::Step(moment);
                // A reference to the fixture's own link, so that the new figure further down takes
                // the place of the lost one for the next round.
                Link<UnitFigure>& lost = isAttacker ? hero : foe;
                // The unit outlives its figure and is fetched first, since the figure can't be
                // asked any more once it is destroyed.
                const auto unit = lost->Unit();
                lost->Object()->Destroy();
                for (int frame = 0; frame < 12; ++frame)
                    Frame::Step(0.5);
                // The result must reach the battle once, whoever is missing, or the battle would
                // wait for it or count it twice.
                EXPECT_EQ(landings.size(), 1u) << motion << " at " << moment;
                EXPECT_EQ(Clock::TimeScale(), 1);
                lost = UnitFigure::Create(unit, field);
                RunToEnd(lost->SetUnitObject(nullptr, nullptr, true));
            }
        }
    }
    // After 24 rounds nothing else may be left on the field.
    EXPECT_EQ(field->Children().size(), 4u) << "two figures and their numbers";
}

TEST_F(UnitFigureTest, MovementsAreMirroredForTheRightSide)
{
    const Vec3 left = hero->BasePosition(), right = foe->BasePosition(), centre = BMContents::GetCenterPosition();
    const struct {
        // The offset of 0.25 is turned round for the foe, except for a blink, which puts both
        // sides at the same spot by the centre. A dash or jump to the target stops one unit short
        // of it, a jump ends on the ground without the height of 0.5, and the way back leads home
        // whatever destination is named.
        std::string_view movement, destination;
        Vec3 ofHero, ofFoe;
    } cases[] = {
        {"Dash", "Taget", right + Vec3{-1 + 0.25f, 0.5f, 0}, left + Vec3{1 - 0.25f, 0.5f, 0}},
        {"Jump", "TargetBase", right + Vec3{-1 + 0.25f, 0, 0}, left + Vec3{1 - 0.25f, 0, 0}},
        {"Dash", "Attacker", left + Vec3{0.25f, 0.5f, 0}, right + Vec3{-0.25f, 0.5f, 0}},
        {"Blink", "TargetBase", centre + Vec3{0.25f, 0.5f, 0}, centre + Vec3{0.25f, 0.5f, 0}},
        {"Back", "Center", left, right},
    };
    for (const auto& [movement, destination, ofHero, ofFoe] : cases) {
        SetMotion(
            fmt::format(R"({{"motionType": "{}", "motionTargetType": "{}", "targetPos": [0.25, 0.5, 0], "endMotionTime": 0.1,
                                   "damageLastUseTarget": true}})",
                        movement, destination));
        for (const auto& [attacker, target, place] : {std::tuple(hero, foe, ofHero), {foe, hero, ofFoe}}) {
            Play(attacker, PartOf(1, {target}, -1));
            Pass(0.2);
            EXPECT_THAT(attacker->Position(), IsNearPoint(place)) << movement << " to " << destination;
            // The next play must start from the base again.
            attacker->SetBasePosition();
        }
    }
}

TEST_F(UnitFigureTest, AHomingEffectFollowsItsTargetAndAGrabMovesNoBoss)
{
    const auto boss = Put(1011, Team2p, EFront_1);
    // The rock reaches its target after 0.1 seconds and lives on for 2, so at 1.5 it must have
    // followed the foe to where the grab has pulled him.
    SetMotion(
        fmt::format(R"({{{}, "nextMotionTime": 1}})", Strikes),
        R"({"assetBundle": "particle/skill", "prefeb": "ef_rock", "movementType": "TraceTarget", "endTargetType": "Deffencer",
                  "endTime": 0.1, "rateTime": 2},
                 {"assetBundle": "particle/skill", "prefeb": "ef_hit", "attackType": "Grab", "targetIndex": -1, "readyTime": 0.3,
                  "grapDiffPosition": [1, 0, 0]})");
    Play(hero, PartOf(1, {foe, boss}, -1));
    Pass(1.5);
    EXPECT_THAT(foe->Position(), IsNearPoint(hero->Position() + Vec3{1, 0, 0}));
    // The boss is a target of the same part, yet the grab leaves it where it stands.
    EXPECT_THAT(boss->Position(), IsNearPoint(boss->BasePosition()));
    EXPECT_THAT(FieldSpace::PlaceOf(*field->Find("ef_rock")), IsNearPoint(foe->Position()));
}

TEST_F(UnitFigureTest, AtDoubleSpeedOrWhenFixedTheCameraStandsStillButTimeSlows)
{
    // The camera script is tied to the motion by CameraID, in the part of the row that precedes
    // the steps.
    SetMotion(R"({"nextMotionTime": 1, "damageLastUseTarget": true})", "", R"("CameraID": 1,)");
    SetTable(UnitTables, "skillmotioncamera", R"({"motionAllList": [{"ID": 1, "motionList": [
        {"FocusCamera": "AttakerTrace", "durationTime": 0.2, "cameraOffset": [1, 0.3, 0]},
        {"effectType": "Slow", "durationTime": 0.6, "timescale": 0.5, "CameraEase": 1}]}]})");
    Play(foe, PartOf(1, {hero}, -1));
    Pass(2);
    // The foe stands on the right, so the offset of 1 counts to the left. The later plays are
    // compared with this same aim, and a camera that moved for the hero would miss it.
    const Vec3 aim{foe->Position().x - 1, 1.5f, -7.5f};
    EXPECT_THAT(Eye(), IsNearPoint(aim));

    // The setting isn't saved, and it is taken back below so that the double speed is tested by
    // itself.
    BMAuth::SetCameraFixAction(true, /*save=*/false);
    Play(hero, PartOf(1, {foe}, -1));
    Pass(2);
    EXPECT_THAT(Eye(), IsNearPoint(aim));
    BMAuth::SetCameraFixAction(false, /*save=*/false);

    battle.content = ContentsType::WorldArena; // always at double speed
    BMUnit::SetCurrentGameSpeed(2);
    Play(hero, PartOf(1, {foe}, -1));
    Pass(0.1);
    // A tenth of a second into the script time runs slower than 2 but still faster than 1, and
    // after its end the full 2 must be back.
    EXPECT_THAT(Clock::TimeScale(), testing::AllOf(testing::Gt(1), testing::Lt(2)));
    Pass(1);
    EXPECT_THAT(Eye(), IsNearPoint(aim));
    EXPECT_EQ(Clock::TimeScale(), 2);
}

TEST_F(UnitFigureTest, APieceFallsAndRisesWithItsUnit)
{
    // The loss equals the foe's whole 100,000 points, so the hit kills.
    Play(hero, PartOf(5, {foe}, -100'000));
    Pass(1);
    // Asking for the waiting animation must not raise a figure that is dying.
    foe->WaitAni();
    EXPECT_EQ(foe->CurrentAnimation(), EUnitAnimation::Die);
    Pass(1);
    // Once the fall is over the piece is hidden, and the heal below has to show it again.
    EXPECT_FALSE(foe->Object()->IsShown());

    Play(hero, PartOf(4, {foe}, 50));
    Pass(2);
    EXPECT_TRUE(foe->Object()->IsShown());
    EXPECT_EQ(foe->CurrentAnimation(), EUnitAnimation::PlayWait);
}

TEST_F(UnitFigureTest, ARaidsEnemyIsMarkedByEachTeamAndRisesASecondLate)
{
    battle.content = ContentsType::WorldRaid;
    const auto enemy = Put(1012, Team2p, EFront_1);
    // Only the mark of the team that aims may light up, so the other team's mark is checked as
    // well.
    enemy->SetTargetingEnable(Team2p, true);
    EXPECT_FALSE(enemy->Object()->Find("ef_ui_targeting_1p")->IsShown());
    EXPECT_TRUE(enemy->Object()->Find("ef_ui_targeting_2p")->IsShown());
    // Publishing the event by hand stands for the turn, and the figure answers with its effect.
    UnitOf(enemy).OnLiveTurn.Publish(enemy->Unit());
    EXPECT_TRUE(enemy->Object()->Find("ef_raidboss_drain_energy"));

    EffectSyncUnitActionPart(battle, *PartOf(0, {enemy}, -100'000));
    Pass(0.2);
    EffectSyncUnitActionPart(battle, *PartOf(0, {enemy}, 50));
    // The enemy is still hidden 0.9 seconds after the heal and shown at 1.1, which places its
    // return at about one second.
    Pass(0.9);
    EXPECT_FALSE(enemy->Object()->IsShown());
    Pass(0.2);
    EXPECT_TRUE(enemy->Object()->IsShown());
    EXPECT_TRUE(enemy->Object()->Find("ef_raidboss_b_summon_mob"));
}

TEST_F(UnitFigureTest, EveryBuffHasAnIconWithItsTurnsOrItsCount)
{
    const auto icon = BMAsset::LoadAsObservable("common", "BuffIcon").Value()->Instantiate(field)->Get<BuffIconHelper>();
    const auto number = icon->Object()->GetBelow<Label>();
    for (const UnitBuffType type : EnumValues<UnitBuffType>()) {
        const auto buff = UnitBuff::CreateBuff(type);
        buff->TargetUnit = &UnitOf(hero);
        // Turn and Count differ so that the label tells which of them it shows: a stun gives 2 and
        // a phoenix gives 3.
        buff->Turn = 2;
        buff->Count = buff->tickBuff = 3;
        UnitOf(hero).currentBuff = {buff};
        icon->SetBuff(buff);
        // The effect on the figure is tried for each type too, though the icon alone is checked.
        hero->SetBuffEffect(type);
        EXPECT_TRUE(icon->IsShown()) << EnumName(type);
        if (type == UnitBuffType::Sturn || type == UnitBuffType::CountPhoenix)
            EXPECT_EQ(number->Text(), type == UnitBuffType::Sturn ? "2" : "3");
        if (buff->State() == BuffStateType::Absolute)
            EXPECT_FALSE(number->Object()->IsOn()) << "it never runs out";
    }
    UnitOf(hero).currentBuff.clear();
    // The buff is no longer held by the unit, so the update has to let go of it.
    icon->UpdateBuff();
    EXPECT_FALSE(icon->buff);
}

TEST_F(UnitFigureTest, WordsStackOnceEachAndTakeTheRowsThatHaveComeFree)
{
    // Heights are given in tenths, in the order in which the words hang below the field. Rounding
    // hides the small errors of the floats.
    const auto heights = [&] {
        std::vector<float> all;
        for (const auto& word : field->GetAllBelow<BuffStringEffect>())
            all.push_back(std::round(FieldSpace::PlaceOf(*word->Object()).y * 10));
        return all;
    };
    // Three notices of the same buff make a single word. The poison arrives later and takes the
    // row above, at 1.6 instead of 1.5.
    for (int i = 0; i < 3; ++i)
        UnitOf(hero).OnNotice.Publish({.buffType = UnitBuffType::Burn});
    Pass(2);
    UnitOf(hero).OnNotice.Publish({.buffType = UnitBuffType::Poison});
    EXPECT_THAT(heights(), ElementsAre(15, 16));
    // The burn's word has faded after 2.9 seconds while the poison's is still there, so the new
    // burn gets the lower row again.
    Pass(0.9);
    UnitOf(hero).OnNotice.Publish({.buffType = UnitBuffType::Burn});
    EXPECT_THAT(heights(), ElementsAre(16, 15));

    // They follow it from row to row and into the air.
    hero->SetPosition({-3, 0.4f, 1});
    Pass(0.1);
    // The figure rose by 0.4, and both words rose with it: 1.6 to 2.0 and 1.5 to 1.9.
    EXPECT_THAT(heights(), ElementsAre(20, 19));
    for (const auto& word : field->GetAllBelow<BuffStringEffect>()) {
        const Vec3 place = FieldSpace::PlaceOf(*word->Object());
        EXPECT_FLOAT_EQ(place.x, -3);
        EXPECT_FLOAT_EQ(place.z, -1);
    }
}

TEST_F(UnitFigureTest, OnceTheRestIsSkippedNoNumberOrWordAppears)
{
    // One change is built beforehand and published directly, so neither a motion nor the battle's
    // points play a part.
    const auto struck = PartOf(1, {foe}, -10)->unitTagetPacket.front();
    // The skipped round comes first, because the words and numbers of the other would still be on
    // the field.
    for (const bool isSkipped : {true, false}) {
        battle.skipBattle = isSkipped;
        UnitOf(foe).AddSkillNeedUnitState(SkillNeedUnitState::ViewTotalDamage, 10);
        UnitOf(foe).OnChange.Publish(struck);
        UnitOf(foe).OnNotice.Publish({.buffType = UnitBuffType::Burn});
        Pass(0.1);
        EXPECT_EQ(Numbers().empty(), isSkipped);
        EXPECT_EQ(field->GetAllBelow<BuffStringEffect>().empty(), isSkipped);
    }
}

TEST_F(UnitFigureTest, WhatABattleItselfSaysOverAUnitIsNeverEmpty)
{
    using enum UnitBuffType;
    for (const auto type : {FailureOfEffect, DebuffImmune, HealImmune, LossOfSight, SealSoul, Silence, Sturn})
        UnitOf(hero).OnNotice.Publish({.buffType = type});
    const auto words = field->GetAllBelow<BuffStringEffect>();
    // Seven notices of different types need seven words, so none is merged with or hidden by
    // another.
    EXPECT_EQ(words.size(), 7);
    for (const auto& word : words)
        EXPECT_FALSE(word->Object()->Get<Label>()->Text().empty()) << word->Object()->Path();
}

TEST_F(UnitFigureTest, APreviewNeedsNoBattleAndChangesNothing)
{
    BasePlayUnit& user = UnitOf(hero);
    BasePlayUnit& target = UnitOf(foe);
    // Taking the battle away makes any use of it during the preview show up.
    user.battle = target.battle = nullptr;
    // The text records the order as well: the target must have finished reeling before the skill
    // reports its end.
    std::string events;
    foe->Reaction()->OnComplete().Subscribe(&lifetime, [&] { events += "reeled "; });
    hero->OnSkillObservable().Subscribe(&lifetime, [&] { events += "ended"; });
    hero->UnitActionPartNotIngame(SkillSlot::Chain1, user, {&user, &target});
    Pass(2);
    EXPECT_EQ(events, "reeled ended");
    EXPECT_EQ(target.currentHP, 100'000);
}

TEST_F(UnitFigureTest, TheCameraArrivesAtEachOfItsAims)
{
    // The hero stands on the left and the foe on the right, so an offset counts towards the other or away from it.
    hero->SetPosition({-1, 0.4f, 0});
    foe->SetPosition({3, 0.2f, 0});
    // The eye is 1.2 above a figure's feet, hence 0.4 + 1.2 = 1.6 for the hero and 1.4 for the
    // foe. Forward and backward differ only in the sign of x.
    const Vec2 forward{0.5f, 0.1f}, backward{-0.5f, 0.1f}, heroEye{-1, 1.6f}, foeEye{3, 1.4f};
    const Vec2 ours = BMContents::GetTeamCameraPosition(Team1p).XY(), theirs = BMContents::GetTeamCameraPosition(Team2p).XY();
    const Vec2 centre = BMContents::GetCenterPosition().XY(), foeHome = foe->BasePosition().XY() + Vec2{0, 1.2f};
    // The two single Base aims take x from where the figure stands now and the height from its
    // home. The last case uses the foe's home for both.
    const std::pair<std::string_view, Vec2> cases[] = {
        {"All", BMContents::GetBaseUnitCameraPosition().XY() + forward},
        {"Attaker", heroEye + forward},
        {"AttakerAlly", ours + backward},
        {"Deffencer", foeEye + backward},
        {"DeffencerAlly", theirs + forward},
        {"AttakerBase", Vec2{-1, hero->BasePosition().y + 1.2f} + forward},
        {"DeffencerBase", Vec2{3, foeHome.y} + backward},
        {"DeffencerTrace", foeEye + backward},
        {"MidllePosTraceWithAtkTarget", (heroEye + foeEye) / 2 + backward},
        {"MidllePosTraceWithAtkSelfBase", heroEye + backward},
        {"MidllePosTraceWithAtkNCenter", (heroEye + centre) / 2 + backward},
        {"MidllePosTraceWithAtkNAllyForm", (heroEye + ours) / 2 + backward},
        {"MidllePosTraceWithAtkNEnemyForm", (heroEye + theirs) / 2 + forward},
        {"MidllePosTraceWithDefNCenter", (foeEye + centre) / 2 + forward},
        {"MidllePosTraceWithDefNEnemyForm", (foeEye + theirs) / 2 + forward},
        {"MidllePosTraceWithAtkTargetBase", (heroEye + foeHome) / 2 + backward},
    };
    for (const auto& [focus, aim] : cases) {
        PlayCamera(fmt::format(R"({{"FocusCamera": "{}", "durationTime": 0.1, "cameraOffset": [0.5, 0.1, 0]}})", focus));
        Pass(0.2);
        // One focus in the list ends with TargetBase, and it brings the camera to a depth of 0
        // instead of -7.5.
        EXPECT_THAT(Eye(), IsNearPoint(Vec3{aim.x, aim.y, focus.ends_with("TargetBase") ? 0 : -7.5f})) << focus;
    }
}

TEST_F(UnitFigureTest, APunchLeavesTheCameraTurnedAsItWasAndAScriptCutShortGivesTimeAndMusicBack)
{
    const Vec3 turned = BMContents::GetBaseUnitCameraRotation() + Vec3{0, 0, 8};
    // The turn is over after 0.1 seconds and the shake starts at 0.2, so the shake must return to
    // the turned camera and not to the base rotation.
    PlayCamera(R"({"effectType": "Rotate", "durationTime": 0.1, "cameraOffset": [0, 0, 8]},
                  {"effectType": "Shake", "startRateTime": 0.2, "durationTime": 0.2, "cameraOffset": [3, 0, 0], "randomness": 1})");
    Pass(0.5);
    EXPECT_THAT(camera->Object()->transform.LocalRotation(), IsNearPoint(turned));
    // Here the shake runs from 0.1 to 0.2 within a turn of 0.3. The angle counts from the base
    // rotation, so the camera ends at -8 although it started at 8.
    PlayCamera(R"({"effectType": "Rotate", "durationTime": 0.3, "cameraOffset": [0, 0, -8]},
                  {"effectType": "Shake", "startRateTime": 0.1, "durationTime": 0.1, "cameraOffset": [3, 0, 0]})");
    Pass(0.5);
    EXPECT_THAT(camera->Object()->transform.LocalRotation(), IsNearPoint(BMContents::GetBaseUnitCameraRotation() - Vec3{0, 0, 8}))
        << "a shake within a turn doesn't stop it";

    BMSound::Instance()->InitSound();
    // The volume needs about a second to settle before it can serve as the level to return to.
    Pass(1.1);
    const float level = Mixer::Value("BackgroundVolume");
    // Both effects are set for 9 seconds, so they are certainly in force when the script is
    // killed.
    const TweenSequence script = PlayCamera(R"({"effectType": "BGM", "bgmVolume": 0.1, "bgmDownTime": 9},
                                               {"effectType": "Slow", "durationTime": 9, "timescale": 0.5})");
    Pass(1);
    EXPECT_LT(Mixer::Value("BackgroundVolume"), level);
    EXPECT_LT(Clock::TimeScale(), 1);
    script.Kill();
    // Music comes back gradually, so it gets a second as well.
    Pass(1.1);
    EXPECT_FLOAT_EQ(Mixer::Value("BackgroundVolume"), level);
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(UnitFigureTest, AFoesEffectIsMirroredAndKeepsItsPlaceUnderAnyParent)
{
    const auto backdrop = field->AddChild("Backdrop");
    backdrop->Add<SkillCutBGObject>();
    const auto front = field->AddChild("Front");
    // The parent is shifted by 70, so an effect that merely kept its local position would end up
    // beside its place.
    front->transform.SetLocalPosition({70, 0, 0});
    front->AddChild("Mark")->tag = "SkillObject";
    const struct {
        std::string_view fields;
        Link<SceneObject> parent;
        Vec3 scale;
    } cases[] = {
        {R"("bScaleXFlip": false)", field, {1, 1, 1}},
        {R"("bFlipWithYScale": true)", field, {-1, -1, 1}},
        {R"("Layer": 5)", front, {-1, 1, 1}},
        {R"("bFixPosition": true)", backdrop, {-1, 1, 1}},
    };
    // The starting offset of 1 is mirrored for the foe, and the place is converted to world
    // coordinates, in which the different parents can be compared.
    const Vec3 place = field->transform.ToWorld((foe->Position() + Vec3{-1, 0, 0}) * FieldSpace::UnitsPerWorldUnit);
    // A foe's effect has its x scale turned to -1. One field switches that off, and another turns
    // y as well.
    for (const auto& [fields, parent, scale] : cases) {
        SetMotion(fmt::format(R"({{{}}})", Strikes),
                  Hit(fmt::format(R"("startPosition": [1, 0, 0], "rateTime": 0.2, {})", fields)));
        Play(foe, PartOf(1, {hero}, -1));
        Pass(0.1);
        const auto effect = parent->Find("ef_hit");
        // Without the effect the lines below would follow an empty link, so the test stops here.
        ASSERT_TRUE(effect) << fields;
        EXPECT_THAT(effect->transform.WorldPosition(), IsNearPoint(place)) << fields;
        EXPECT_THAT(effect->transform.LocalScale(), IsNearPoint(scale)) << fields;
        Pass(0.2);
        // The effect lives 0.2 seconds, and the link must be empty once it has been destroyed.
        EXPECT_FALSE(effect) << fields;
    }
}

TEST_F(UnitFigureTest, APushMovesItsTargetBackAndAFlipComesBeforeOrAfterTheMove)
{
    // The attacker turns first and then dashes, and on the way back he moves first and then turns.
    // He is therefore turned from the start until the second move ends at 0.6 seconds.
    SetMotion(fmt::format(R"({{{}, "motionFlipType": "FlipNextMove", "motionType": "Dash", "endMotionTime": 0.3}},
                             {{"motionFlipType": "MoveNextFlip", "motionType": "Back", "endMotionTime": 0.3}})",
                          Strikes),
              R"({"assetBundle": "particle/skill", "prefeb": "ef_hit", "attackType": "Push", "readyTime": 0.1,
                  "grapDiffPosition": [1, 0, 0]})");
    for (const auto& [attacker, target, way] : {std::tuple(hero, foe, 1.0f), {foe, hero, -1.0f}}) {
        const bool facing = attacker->GetFlipX();
        Play(attacker, PartOf(1, {target}, -1));
        // Looks at 0.25, 0.5 and 0.75 seconds: during the dash, during the way back and after the
        // final turn.
        for (const bool isTurned : {true, true, false}) {
            Pass(0.25);
            EXPECT_EQ(attacker->GetFlipX() != facing, isTurned);
        }
        Vec3 pushed = target->BasePosition() + Vec3{way, 0, 0};
        // A foe pushed to the right stops 0.1 before the wall. For the hero, who is pushed left,
        // the limit changes nothing.
        pushed.x = std::min(pushed.x, BMContents::GetRightWallDist() - 0.1f);
        EXPECT_THAT(target->Position(), IsNearPoint(pushed)) << "no further than the wall";
    }
}

TEST_F(UnitFigureTest, AnEffectFliesToAPlaceOfTheFieldAndGoesASecondLater)
{
    hero->SetEffectToTarget("ef_raidboss_drain_energy", foe->Position(), 0.2f);
    Pass(0.3);
    // The effect hangs below the hero although it flies to the foe, so it is looked up there and
    // compared in world coordinates.
    const auto effect = hero->Object()->Find("ef_raidboss_drain_energy");
    EXPECT_THAT(effect->transform.WorldPosition(), IsNearPoint(foe->Object()->transform.WorldPosition()));
    // The flight of 0.2 and one more second are over after 1.3 in all, and the effect must be
    // gone.
    Pass(1);
    EXPECT_FALSE(effect);
}

} // namespace
