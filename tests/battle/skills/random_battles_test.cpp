/*
 * Plays seeded battles with random kits and checks them from outside. One test runs battles to
 * their end and inspects bounds and ids between steps. Another plays on a host, which records
 * packets and states, then replays the packets on a guest that must reach the same states. The
 * others compare courses: that of a seed with itself, with another seed's, or with the same seed's
 * after one change to the kits, to show that the changed value is read. The comparisons rest on
 * the seed fixing the whole battle, so the global generator is seeded before each battle is built.
 */
#include "battle/core/battle.h"
#include "battle/core/battle_setup.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/replay_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_passive.h"
#include "data/player/battles/battle_random.h"
#include "sample/server/plain_battle.h"
#include "support/random_kits.h"
#include "support/world_test.h"

namespace {

using Kit = RandomKits::Kit;
// After each step: the HP, SP and buffs of all units, and the teams' mana.
using Course = std::vector<std::vector<double>>;

// For a long run by hand: ALDERVANE_BATTLES=10000, and for another share of it ALDERVANE_FIRST_SEED.
std::int32_t Setting(const char* name, std::int32_t usual)
{
    // An unset variable and a text that ParseInt cannot read both end in the usual value, so a
    // mistyped setting changes nothing and is not reported.
    const char* text = std::getenv(name);
    return text ? ParseInt(text).value_or(usual) : usual;
}

std::vector<double> StateOf(const Battle& battle)
{
    std::vector<double> state;
    for (const auto& unit : battle.unitScriptList) {
        // The numbers stand in a row without separators. A buff gained or lost changes the length
        // of the list, so two states with different buffs differ even if HP and SP agree. Courses
        // are compared exactly, with no tolerance.
        state.insert(state.end(), {unit->calcHP, static_cast<double>(unit->currentSKP)});
        for (const auto& buff : unit->currentBuff)
            state.insert(state.end(), {static_cast<double>(buff->BuffType), static_cast<double>(buff->Turn)});
    }
    for (const auto& team : battle.teamInfo)
        state.push_back(team->currentMana.Value());
    return state;
}

// What is wrong with the battle between two steps; empty when nothing is.
std::string FaultOf(const Battle& battle)
{
    std::set<std::int32_t> ids;
    for (const auto& unit : battle.unitScriptList) {
        // The range is tested as a negated "inside", because NaN fails both comparisons and is
        // then reported too; "below 0 or above the maximum" would let it pass. The second half
        // asks that a dead unit has exactly 0 HP.
        if (!(unit->calcHP >= 0 && unit->calcHP <= unit->GetMaxHP()) || (unit->isCalcDie && unit->calcHP != 0))
            return fmt::format("{} has {} of {} HP", unit->LogName(), unit->calcHP, unit->GetMaxHP());
        // The computed values run ahead while a step is being played. Between steps the shown ones
        // must have caught up, so this check holds only where a step has closed or a turn begins.
        if (unit->currentHP != unit->calcHP || unit->isRealDie != unit->isCalcDie || unit->isViewDie != unit->isCalcDie)
            return unit->LogName() + " is not shown as it is computed";
        if (unit->currentSKP < 0 || unit->currentSKP > unit->maxSKP)
            return unit->LogName() + " has its SP out of bounds";
        // One set serves the whole battle, so an id may not come back on another unit, nor be
        // shared by a buff and a passive. insert answers false for an id it already holds, which
        // ends the all_of.
        const auto isNew = [&](std::int32_t id) { return ids.insert(id).second; };
        if (!std::ranges::all_of(unit->currentBuff, isNew, &UnitBuff::uidBuff) ||
            !std::ranges::all_of(unit->passives, isNew, &UnitPassive::uidPassive))
            return unit->LogName() + " repeats an id";
    }
    for (const auto& team : battle.teamInfo)
        if (team->currentMana.Value() < 0 || team->currentMana.Value() > team->maxMana.Value())
            return team->LogName() + " has its mana out of bounds";
    return {};
}

// By wave, team and place: HP, SP, buffs and passives.
using UnitStates = std::map<std::tuple<std::int32_t, UnitTeam, EUnitPosition>, std::vector<double>>;

std::vector<double> StateOf(const BasePlayUnit& unit)
{
    // Buffs and passives are copied and sorted by id before they are written out, so their order
    // within the unit does not count and the unit itself stays untouched.
    std::vector<double> state{unit.calcHP, double(unit.isCalcDie), double(unit.currentSKP)};
    auto buffs = unit.currentBuff;
    SortBy(buffs, [](const auto& buff) { return buff->uidBuff; });
    for (const auto& buff : buffs)
        state.insert(state.end(),
                     {double(buff->uidBuff), double(buff->Turn), double(buff->Count), double(buff->tickBuff), buff->sheild,
                      buff->maxSheild, buff->damageReflection, buff->effectValueMulCount, double(buff->addTurn)});
    auto passives = unit.passives;
    SortBy(passives, [](const auto& passive) { return passive->uidPassive; });
    for (const auto& passive : passives)
        state.insert(state.end(), {double(passive->uidPassive), double(passive->Count), double(passive->chainCount),
                                   double(passive->turnCount)});
    return state;
}

// Two battles hold different unit objects, so units are matched by wave, team and position. Should
// two units share all three, the later one in the list replaces the earlier.
template<class Units> UnitStates StatesOf(const Units& units)
{
    UnitStates states;
    for (const auto& unit : units)
        states[{unit->waveTurn, unit->team, unit->position}] = StateOf(*unit);
    return states;
}

// Empty when `some` of the states are as in `all`, but for what millionths cut off.
std::string DifferenceOf(const UnitStates& some, const UnitStates& all)
{
    // The allowance grows with the value: 0.001 near zero, and 0.001 + 0.02 = 0.021 for 10,000 HP.
    // Ids and counts are whole numbers and small enough in effect to need a true match.
    const auto isNear = [](double a, double b) { return std::abs(a - b) <= 1e-3 + 2e-6 * std::abs(a); };
    for (const auto& [unit, state] : some)
        if (const auto& other = all.at(unit); !std::ranges::equal(state, other, isNear))
            return fmt::format("wave {} {} {} is {}, not {}", std::get<0>(unit), std::get<1>(unit), std::get<2>(unit),
                               fmt::join(state, " "), fmt::join(other, " "));
    return {};
}

std::vector<EUnitPosition> MarksOf(const Battle& battle)
{
    // A team without a mark still takes its place as None, so the lists of two battles can be
    // compared team by team.
    std::vector<EUnitPosition> marks;
    for (const auto& team : battle.teamInfo)
        marks.push_back(team->selectUnit ? team->selectUnit->position : EUnitPosition::None);
    return marks;
}

// Of the client that computes: how each step leaves the units as computed, and as played when the next one is awaited.
struct Host : StepRoute {
    void Send(Battle& battle, const Ref<PlayGamePacket>& packet) override
    {
        // The state is taken before the packet goes on to StepRoute, when the units hold the
        // results of the computation. It stays in `computed` until the next computed step replaces
        // it.
        if (IsComputedStep(packet->GetPacketClassType()))
            computed = StatesOf(battle.unitList);
        // Choices of a target are kept out of the record that the guest replays. Each is filed
        // under the number of waits so far: one sent after three waits gets number 3, and the
        // guest queues it at its fourth wait, when its own count is 3.
        if (packet->GetPacketClassType() == PlayPacketClassType::ESelectTarget)
            choices.emplace_back(played.size(), packet);
        else
            record.push_back(*packet);
        StepRoute::Send(battle, packet);
    }

    void CheckMultySyncNot(Battle& battle, PlayPacketClassType awaited) override
    {
        played.emplace_back(StatesOf(battle.unitList), MarksOf(battle));
        // Nothing can be compared before the first computed step. Once a difference is found it is
        // kept, so the message tells of the first step that went astray and not of what followed
        // from it.
        if (!computed.empty() && difference.empty())
            difference = DifferenceOf(played.back().first, computed);
        StepRoute::CheckMultySyncNot(battle, awaited);
    }

    UnitStates computed;
    std::vector<std::pair<UnitStates, std::vector<EUnitPosition>>> played;
    std::vector<BRPlayGamePacket> record;
    std::vector<std::pair<std::size_t, Ref<PlayGamePacket>>>
        choices; // of targets, with the number of the step before which they came
    std::string difference;
};

// Of a client that hears it all.
struct Guest : ReplayRoute {
    // The guest keeps a reference to the host besides handing its record to ReplayRoute, so the
    // battle that owns the host has to outlive this route.
    explicit Guest(const Host& host) : ReplayRoute(host.record), host(host) {}

    void CheckMultySyncNot(Battle& battle, PlayPacketClassType awaited) override
    {
        // The guest may wait more often than the host did; waits beyond the host's list have
        // nothing to be compared with. If both the state and a mark differ at one step, the
        // message about the mark is the one that remains.
        if (step < host.played.size() && difference.empty()) {
            difference = DifferenceOf(StatesOf(battle.unitScriptList), host.played[step].first);
            if (MarksOf(battle) != host.played[step].second)
                difference = "a mark lies elsewhere";
        }
        // The choice is queued before ReplayRoute handles the same wait, so the guest has it at
        // the point in the battle where the host made it.
        for (const auto& [at, choice] : host.choices)
            if (at == step)
                battle.steps.nextSteps.push_back(choice);
        ++step;
        ReplayRoute::CheckMultySyncNot(battle, awaited);
    }

    const Host& host;
    std::size_t step = 0;
    std::string difference;
};

// Play runs one battle and is the base of the other helpers: CourseOf records a battle through it,
// and ExpectAllMatter sets edited battles against such a course. AddPart and AddAnswer are the
// edits; they take the kit as const but change the skills and passives it refers to.
class RandomBattles : public WorldTest {
protected:
    // Plays until the battle ends or `afterStep` answers false. True when it has ended.
    static bool Play(std::int32_t seed, std::int32_t turns, RandomKits::Edit edit,
                     const std::function<bool(const Battle&)>& afterStep)
    {
        // The seed goes both into the global generator and into the kits. Without the first, a
        // battle would depend on the draws left over from the one before.
        BMUserInfo::initPlayRand(seed);
        Battle battle(std::make_unique<RandomKits>(seed, turns, std::move(edit)));
        bool goesOn = true;
        // After the first false, afterStep is not called again, even if more steps close before
        // the loop below looks at goesOn. A later call could overwrite the message that the caller
        // has stored.
        battle.OnStepClosed.Merge(battle.OnNextTurn).Subscribe(&battle, [&] { goesOn = goesOn && afterStep(battle); });
        InitScene(battle);
        RM_PlayGameInfoLoading(battle);
        SkipRestOfBattle(battle);
        while (goesOn && PlayQueuedSteps(battle)) {
        }
        // A battle stopped by afterStep usually has not ended, so callers read false both for a
        // stop and for a battle that ran out of steps early.
        return battle.hasEnded;
    }

    static Course CourseOf(std::int32_t seed)
    {
        Course course;
        // The comma makes the callback store the state and then answer true, so a course covers
        // the battle for as long as it has steps to play.
        Play(seed, ProbeTurns, nullptr, [&](const Battle& battle) { return course.push_back(StateOf(battle)), true; });
        return course;
    }

    // Each value but the idle ones must change the course of some battle when `edit` puts it into a team's kits.
    template<class E, class F> void ExpectAllMatter(F edit, std::initializer_list<E> idle = {})
    {
        // Holds the values not yet seen to matter. Each seed costs one usual battle and one for
        // each value still open: with ten open, eleven battles. Values drop out as soon as they
        // change something, so later seeds are cheaper.
        auto open = EnumValues<E>();
        std::erase_if(open, [&](E value) { return std::ranges::count(idle, value) > 0; });
        for (std::int32_t seed = 0; seed < ProbeSeeds && !open.empty(); ++seed) {
            const Course usual = CourseOf(seed);
            std::erase_if(open, [&](E value) {
                std::size_t step = 0;
                bool isSame = true;
                // The edited battle is followed step by step and stopped at the first state that
                // differs. One that outlasts the usual course counts as changed; one that only
                // ends sooner, with the same states until then, counts as the same.
                Play(
                    seed, ProbeTurns, [&](const Kit& kit) { edit(kit, value); },
                    [&](const Battle& battle) { return isSame = step < usual.size() && usual[step++] == StateOf(battle); });
                return !isSame;
            });
        }
        for (const E value : open)
            ADD_FAILURE() << EnumName(value) << " changes none of " << ProbeSeeds << " battles";
    }

    static void AddPart(const Kit& kit, const UnitSkillPartData& part)
    {
        // The part is added to every group of every skill in the kit, so it does not matter which
        // of them the battle happens to use.
        for (const auto& skill : kit.skills)
            for (const auto& group : skill->skill)
                group->effect.push_back(Ref<UnitSkillPartData>::Of(part));
    }

    // The unit's own passive fires one effect, once in a turn.
    static void AddAnswer(const Kit& kit, PassiveActiveInfo trigger, UnitSkillTargetType target, UnitSkillPartType effect)
    {
        const auto part = Ref<UnitSkillPartData>::Of({.type = effect, .EffectPer = 0.1f});
        const auto skill =
            Ref<UnitSkillData>::Of({.skillType = UnitSkillType::PassiveSkill,
                                    .skill = {Ref<UnitSkillTargetData>::Of({.targetType = target, .effect = {part}})}});
        kit.own.isDieActive = true;
        // Both groups of the passive are assigned and not extended, so what the kit had there is
        // gone. A caller that wants further effects has to append them after this call, as
        // EveryTriggerCanHold does.
        kit.own.activeGroup = {Ref<PassiveActiveInfo>::Of(trigger),
                               Ref<PassiveActiveInfo>::Of({PassiveActiveType::ConditionMaxTurnCountEffect, 0, 1})};
        kit.own.effectGroup = {RandomKits::Fires(skill, AnswerID)};
    }

    static constexpr std::int32_t ProbeSeeds = 600; // it stops when all have mattered
    static constexpr std::int32_t ProbeTurns = 4;
    static constexpr std::int32_t AnswerID = 799'999;
};

TEST_F(RandomBattles, EachStaysWithinBoundsAndEnds)
{
    // A first seed of 1000 and a count of 500 play the seeds 1000 to 1499, so shares given to
    // several processes do not overlap if each starts where the last one stops.
    const std::int32_t first = Setting("ALDERVANE_FIRST_SEED", 0);
    const std::int32_t count = Setting("ALDERVANE_BATTLES", 36);
    for (std::int32_t seed = first; seed < first + count; ++seed) {
        std::string fault;
        // Fails in two ways: with a message when a check between steps failed, and with an empty
        // one when the battle came to a halt without ending.
        EXPECT_TRUE(Play(seed, 20, nullptr, [&](const Battle& battle) { return (fault = FaultOf(battle)).empty(); }))
            << "seed " << seed << ": " << fault;
        EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << "seed " << seed;
        // Warnings are accepted in a random battle; they are taken here so that they do not pile
        // up for whatever looks at them next.
        TakeWarnings();
    }
}

TEST_F(RandomBattles, PlayingAStepLeavesTheUnitsAsComputedHereAndOnAnotherClient)
{
    // Host and guest are set up by the same code from the same seed and kits, so only the route
    // tells them apart.
    const auto play = [](std::int32_t seed, std::unique_ptr<StepRoute> route) {
        BMUserInfo::initPlayRand(seed);
        auto battle = std::make_unique<Battle>(std::make_unique<KitsWithSP>(seed, 12), std::move(route));
        // The mark moves through the living foes by turn: with three foes, turn 4 picks index 1.
        // Only the room manager chooses here; the guest is given its choices by its route.
        battle->OnNextTurn.Subscribe(battle.get(), [battle = battle.get()] {
            if (const auto foes = battle->GetLiveUnit(TeamType::Enermy); !foes.empty() && battle->IsRoomManager())
                SelectTarget(*battle, *foes[std::size_t(battle->currentTurn) % foes.size()]);
        });
        InitScene(*battle);
        SkipRestOfBattle(*battle);
        RM_PlayGameInfoLoading(*battle);
        PlayWithoutFrames(*battle);
        return battle;
    };
    const std::int32_t first = Setting("ALDERVANE_FIRST_SEED", 0);
    const std::int32_t count = Setting("ALDERVANE_BATTLES", 24);
    for (std::int32_t seed = first; seed < first + count; ++seed) {
        const auto computing = play(seed, std::make_unique<Host>());
        const Host& host = static_cast<const Host&>(*computing->route);
        // The host has to agree with itself first, since its played states are the measure for the
        // guest. ASSERT ends the test at the first seed that fails.
        ASSERT_EQ(host.difference, "") << "seed " << seed;

        const auto hearing = play(seed, std::make_unique<Guest>(host));
        const Guest& guest = static_cast<const Guest&>(*hearing->route);
        ASSERT_EQ(guest.difference, "") << "seed " << seed;
        // A guest that stopped early would have found no difference either, so it must have waited
        // at least as often as the host.
        ASSERT_GE(guest.step, host.played.size()) << "seed " << seed;
        TakeWarnings();
    }
}

TEST_F(RandomBattles, NothingOfOneBattleIsLeftForTheNext)
{
    // Seed 2 is played between the two runs of seed 1, so anything it left behind would show in
    // the last line. That its course differs proves that the comparison can tell battles apart.
    const Course course = CourseOf(1);
    EXPECT_NE(CourseOf(2), course);
    EXPECT_EQ(CourseOf(1), course);
}

TEST_F(RandomBattles, EveryEffectMatters)
{
    using enum UnitSkillPartType;
    // The same numbers serve each type, with a turn and a count so that effects which last have
    // some life. The two idle types are expected to change nothing and are not played.
    ExpectAllMatter(
        [](const Kit& kit, UnitSkillPartType type) {
            AddPart(kit, {.type = type, .turn = 2, .count = 1, .EffectPer = 1, .EffectPer2 = 0.5f});
        },
        {Roletype1AddDamage, Roletype4AddDamage});
}

TEST_F(RandomBattles, EveryConditionOfAnEffectCanHold)
{
    const UnitSkillPartData hit{.atkConditionValue = 1,
                                .atkConditionFloatValue = 0.5f,
                                .defConditionValue = 1,
                                .defConditionFloatValue = 0.5f,
                                .EffectPer = 1};
    // Each call overwrites the condition in the lambda's own copy of the hit. The second lambda
    // starts from a fresh copy, so conditions on the attacker and on the defender are tried apart.
    ExpectAllMatter<UnitSkillConditionType>([part = hit](const Kit& kit, auto condition) mutable {
        part.conditionType = condition;
        AddPart(kit, part);
    });
    ExpectAllMatter<UnitSkillDefConditionType>([part = hit](const Kit& kit, auto condition) mutable {
        part.conditionDefType = condition;
        AddPart(kit, part);
    });
}

TEST_F(RandomBattles, EverySelectorFindsSomeone)
{
    ExpectAllMatter<UnitSkillTargetType>([](const Kit& kit, auto target) {
        AddAnswer(kit, {PassiveActiveType::TimeAttackEnd_Active}, target, UnitSkillPartType::Resurrection);
    });
}

TEST_F(RandomBattles, EveryTriggerCanHold)
{
    using enum PassiveActiveType;
    const auto edit = [](const Kit& kit, PassiveActiveType type) {
        // The first unit has the first id, and a unit's own count of turns is one ahead.
        const std::int32_t value = type == ConditionAllyMe_Active ? RandomKits::FirstID : type == ConditionUnitTurnLT ? 2 : 1;
        AddAnswer(kit, {type, 0.5f, value}, UnitSkillTargetType::EnermyAll, UnitSkillPartType::AddDamageAPPer);
        // Two plain effects hang on the same trigger as the fired skill, so a trigger can show
        // itself through any of the three.
        for (const auto effect : {PassiveEffectType::StatAdd_AP_Ratio, PassiveEffectType::Effect_Elimental})
            kit.own.effectGroup.push_back(Ref<PassiveEffectInfo>::Of({effect, 1, 1}));
    };
    // Nothing raises the first, and only raids count the second.
    ExpectAllMatter(edit, {TimeDamageSetHP_Passive, ConditionLiveCountMT});
}

TEST_F(RandomBattles, EveryValueOfAPassiveIsRead)
{
    using enum PassiveEffectType;
    const auto edit = [](const Kit& kit, PassiveEffectType type) {
        // Speed and mana are given as 9 points, the other values as a ratio of 0.6. Nine as a
        // ratio, or 0.6 as points, would be out of scale.
        const bool isInPoints = type == StatAdd_SPEED || type == StatDel_SPEED || type == Effect_NotDuplication_AddMana;
        kit.ofTeam.effectGroup = kit.own.effectGroup = {Ref<PassiveEffectInfo>::Of({type, 1, isInPoints ? 9 : 0.6f})};
    };
    // No rule makes extra hits or pincer attacks.
    ExpectAllMatter(edit,
                    {None, ActiveSkill, SPAddPer, StatAdd_ExtraHit, StatDel_ExtraHit, StatAdd_PincerAttack, StatDel_PincerAttack,
                     StatAdd_BlockExtraHit, StatDel_BlockExtraHit, StatAdd_BlockPincerAttack, StatDel_BlockPincerAttack});
}

} // namespace
