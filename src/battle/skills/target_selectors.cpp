/*
 * Turns a selector type into the list of units that a skill effect goes to. A row of the table
 * names a side, which filters the candidates into a pool, and a way of picking, which takes up to
 * a count of units out of that pool by order, by chance or both. GetTarget joins the two in a
 * Pick, together with the ordered target of the use, which is preferred when it belongs to the
 * pool. The candidates are never changed, as the filters and picks work on copies. The number of
 * random draws depends on the pool's size and the count.
 */
#include "battle/skills/target_selectors.h"

#include "base/list_sort.h"
#include "battle/skills/unit_skill_calc.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/chance.h"
#include "battle/units/family_row.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_stats.h"

namespace {

using enum UnitSkillTargetType;
using Comparer = int (*)(BasePlayUnit&, BasePlayUnit&);

// Larger than any list, so a size never reaches it. The picks also test for it by name: with All,
// nobody is preferred and nothing is drawn.
constexpr std::size_t All = std::numeric_limits<std::size_t>::max();
constexpr auto OnlyOne = SkillNeedUnitState::EnermyOnlyOne;
// Positions 20 to 29 all divide to row 2, so a row is found without a table.
constexpr std::int32_t PositionsPerRow = 10;

// Sides: the pool out of which a selector picks, in the order of the candidates

template<class F> UnitList Those(UnitList units, F fits)
{
    // Works on its own copy and keeps the order of those who stay, which GetTargetFirst relies on.
    std::erase_if(units, [&](const auto& unit) { return !fits(*unit); });
    return units;
}

UnitList GetAllyList(const SkillUse& use, const UnitList& candidates)
{
    return Those(candidates, [&](const auto& unit) { return unit.IsAllyOf(*use.skillUnit); });
}

UnitList GetTrueEnermyList(const SkillUse& use, const UnitList& candidates)
{
    return Those(candidates, [&](const auto& unit) { return !unit.IsAllyOf(*use.skillUnit); });
}

// A confused unit takes its own side for the enemy.
UnitList GetEnermyList(const SkillUse& use, const UnitList& candidates)
{
    // The selectors that build on this turn with the confusion, including the one for slower
    // enemies. LowDPEnermy uses GetTrueEnermyList and does not.
    return (ContainsBuff(*use.skillUnit, UnitBuffType::Confusion) ? GetAllyList : GetTrueEnermyList)(use, candidates);
}

UnitList GetSlowerEnermyList(const SkillUse& use, const UnitList& candidates)
{
    // Read once for the whole side. At a speed of 100, an enemy with 99 is in and one with 100 is
    // out.
    const float speed = GetSpeed(*use.skillUnit);
    return Those(GetEnermyList(use, candidates), [&](const auto& unit) { return GetSpeed(unit) < speed; });
}

UnitList GetOtherAllyList(const SkillUse& use, const UnitList& candidates)
{
    return Those(GetAllyList(use, candidates), [&](const auto& unit) { return &unit != use.skillUnit.Get(); });
}

UnitList GetFallenAllyList(const SkillUse& use, const UnitList& candidates)
{
    // Finds someone only if the candidates include the fallen. The other filters don't look at
    // death, so the caller's list decides whether dead units can be picked there.
    return Those(GetAllyList(use, candidates), [](const auto& unit) { return unit.IsDie(); });
}

UnitList GetUserList(const SkillUse& use, const UnitList& candidates)
{
    // Unlike the AttackUnit selector, this finds the user only when it is among the candidates.
    return Those(candidates, [&](const auto& unit) { return &unit == use.skillUnit.Get(); });
}

// Dead or alive, and a candidate or not.
template<auto Who> UnitList GetUnitOfUse(const SkillUse& use, const UnitList&)
{
    return use.*Who ? UnitList{use.*Who} : UnitList{};
}

UnitList GetOpposedDefender(const SkillUse& use, const UnitList&)
{
    // The defender is tested for null before it is asked for its side. Confusion plays no part: an
    // ally of the user gives an empty list.
    return use.deffenceUnit && !use.deffenceUnit->IsAllyOf(*use.skillUnit) ? UnitList{use.deffenceUnit} : UnitList{};
}

// Orders

template<auto Key> int Ascending(BasePlayUnit& x, BasePlayUnit& y)
{
    // Invoke lets the key be a field, a method or a free function, so one template serves all the
    // orders below. Equal keys give 0 and leave the tie to ListSort.
    const auto left = std::invoke(Key, x);
    const auto right = std::invoke(Key, y);
    return left < right ? -1 : left > right ? 1 : 0;
}

template<auto Key> int Descending(BasePlayUnit& x, BasePlayUnit& y)
{
    return -Ascending<Key>(x, y);
}

float AttackOf(BasePlayUnit& unit)
{
    return GetAttackAP(unit);
}

constexpr Comparer positionOrderSortComparer = Ascending<&BasePlayUnit::position>;
constexpr Comparer positionDescSortComparer = Descending<&BasePlayUnit::position>;
// Goes by the filled share, not the amount: 300 of 1000 HP comes before 200 of 400.
// HPDescSortComparer goes by the amount itself.
constexpr Comparer HPOderSortComparer = Ascending<&BasePlayUnit::GetFillAmountHP>;
constexpr Comparer HPDescSortComparer = Descending<&BasePlayUnit::calcHP>;
constexpr Comparer MaxHPOrderSortComparer = Ascending<&BasePlayUnit::GetMaxHP>;
constexpr Comparer MaxHPDescSortComparer = Descending<&BasePlayUnit::GetMaxHP>;
constexpr Comparer DPOrderSortComparer = Ascending<GetArmor>;
constexpr Comparer DPDescSortComparer = Descending<GetArmor>;
constexpr Comparer APDescSortComparer = Descending<AttackOf>;
constexpr Comparer BuffDescSortComparer = Descending<GetBuffStateCount>;
constexpr Comparer DebuffDescSortComparer = Descending<GetDebuffStateCount>;

// Ways of picking. The preferred target comes first wherever it stands, except when all are taken.

struct Pick {
    // Shrinks while picking: the preferred target, the other rows and those drawn leave it, so
    // nobody is taken twice.
    UnitList pool;
    // Null in rows whose pick doesn't sort. Sort calls it unchecked, so a row with a sorting pick
    // must set it.
    Comparer comparer;
    // An upper limit that includes the preferred target. A smaller pool gives fewer targets.
    std::size_t count;
    Link<BasePlayUnit> preferred;

    // The start of the targets: the preferred one if the pool has it, which then leaves the pool.
    UnitList TakePreferred() { return count != All && std::erase(pool, preferred) > 0 ? UnitList{preferred} : UnitList{}; }

    void Sort()
    {
        ListSort(pool, [this](const auto& x, const auto& y) { return comparer(*x, *y); });
    }

    // Leaves those who stand in the row of the first.
    void KeepFirstRow()
    {
        // An empty pool has no first unit to take the row from.
        if (pool.empty())
            return;
        // The first unit sets the row, so the pool must be sorted before. If the highest attack
        // stands at position 21, units at 11 drop out, even those stronger than the next one at
        // 22.
        const std::int32_t row = ToInt(pool[0]->position) / PositionsPerRow;
        pool = Those(pool, [&](const auto& unit) { return ToInt(unit.position) / PositionsPerRow == row; });
    }

    UnitList FillInOrder(UnitList targets) const
    {
        for (const auto& unit : pool)
            if (targets.size() < count)
                targets.push_back(unit);
        return targets;
    }

    // The last one left is taken without a draw.
    UnitList FillByChance(UnitList targets)
    {
        // Gives the pool in its order. The targets passed in can be dropped, since TakePreferred
        // returns none when count is All.
        if (count == All)
            return pool;
        while (!pool.empty() && targets.size() < count) {
            // Two out of a pool of five cost two draws, but two out of two cost only one.
            const auto picked = pool[pool.size() == 1 ? 0 : DrawIndex(pool)];
            targets.push_back(picked);
            std::erase(pool, picked);
        }
        return targets;
    }
};

UnitList GetTargetFirst(Pick pick)
{
    return pick.FillInOrder({});
}

// A preferred target uses up one place: with a count of 2, only one more is drawn.
UnitList GetTargetRand(Pick pick)
{
    return pick.FillByChance(pick.TakePreferred());
}

UnitList GetTargetSort(Pick pick)
{
    pick.Sort();
    return pick.FillInOrder(pick.TakePreferred());
}

UnitList GetTargetSortPosition(Pick pick)
{
    pick.Sort();
    // Taken before the rows are cut, so an ordered target counts even from another row. The others
    // then come from the row of the best one left.
    const UnitList targets = pick.TakePreferred();
    pick.KeepFirstRow();
    return pick.FillInOrder(targets);
}

// With an order by position, the sort brings the front-most or back-most row to the start, and
// chance decides only within it. With All, the whole row is taken without a draw.
UnitList GetTargetSortRand(Pick pick)
{
    pick.Sort();
    const UnitList targets = pick.TakePreferred();
    pick.KeepFirstRow();
    return pick.FillByChance(targets);
}

// One of the front-most row, and of the others one of the back-most.
UnitList GetTargetOfEachRow(Pick pick)
{
    // Sets its own orders and a count of one for each round, so the row's comparer and count are
    // not used.
    UnitList targets;
    for (const Comparer comparer : {positionOrderSortComparer, positionDescSortComparer})
        for (const auto& unit : GetTargetSortRand({pick.pool, comparer, 1, pick.preferred})) {
            targets.push_back(unit);
            // Keeps the second round from finding the same unit. If all stand in one row, two
            // different units of it are taken; a pool of one gives one target. A preferred target
            // falls to the first round, wherever it stands.
            std::erase(pick.pool, unit);
        }
    return targets;
}

// Describes a selector as data, so a new one often needs only a row. The defaults suit picks that
// take a single unit without sorting.
struct SelectorRow {
    UnitSkillTargetType type;
    UnitList (*side)(const SkillUse&, const UnitList&);
    UnitList (*pick)(Pick);
    Comparer comparer = nullptr;
    std::size_t count = 1;
    std::optional<SkillNeedUnitState> counter; // of the user; it grows whether a target is found or not
};

// The weakest are sought across the whole side by GetTargetSort, but the strongest and the most
// buffed through GetTargetSortPosition, which keeps to the row of the first. BuffEnermy2 can thus
// pass over a unit with more buffs that stands elsewhere. Whole sides name GetTargetRand, which
// draws nothing for All.
constexpr SelectorRow Rows[] = {
    // By chance
    {EnermyRandom1, GetEnermyList, GetTargetRand, nullptr, 1, OnlyOne},
    {EnermyRandom2, GetEnermyList, GetTargetRand, nullptr, 2},
    {EnermyRandom3, GetEnermyList, GetTargetRand, nullptr, 3},
    {AllyRandom1, GetAllyList, GetTargetRand, nullptr, 1},
    {AllyRandom2, GetAllyList, GetTargetRand, nullptr, 2},
    {AllyRandom3, GetAllyList, GetTargetRand, nullptr, 3},

    // Whole sides
    {EnermyAll, GetEnermyList, GetTargetRand, nullptr, All, SkillNeedUnitState::EnermyAllTarget},
    {LowSpeedEnermyAll, GetSlowerEnermyList, GetTargetRand, nullptr, All},
    {AllyAll, GetAllyList, GetTargetRand, nullptr, All},
    {AllyAllNotMe, GetOtherAllyList, GetTargetRand, nullptr, All},

    // From the front
    {Enermy1, GetEnermyList, GetTargetSort, positionOrderSortComparer, 1, OnlyOne},
    {Enermy2, GetEnermyList, GetTargetSort, positionOrderSortComparer, 2},
    {Enermy3, GetEnermyList, GetTargetSort, positionOrderSortComparer, 3},
    {Ally1, GetAllyList, GetTargetSort, positionOrderSortComparer, 1},
    {Ally2, GetAllyList, GetTargetSort, positionOrderSortComparer, 2},
    {Ally3, GetAllyList, GetTargetSort, positionOrderSortComparer, 3},

    // Of the front-most or the back-most row
    {EnermyFirst1Random, GetEnermyList, GetTargetSortRand, positionOrderSortComparer, 1, OnlyOne},
    {EnermyLast1Random, GetEnermyList, GetTargetSortRand, positionDescSortComparer, 1, OnlyOne},
    {EnermyLast2Random, GetEnermyList, GetTargetSortRand, positionDescSortComparer, 2},
    {EnermyFirstAll, GetEnermyList, GetTargetSortRand, positionOrderSortComparer, All},
    {EnermyLastAll, GetEnermyList, GetTargetSortRand, positionDescSortComparer, All},
    {EnermyFirst1Last1Random, GetEnermyList, GetTargetOfEachRow},
    {AllyFirst1Random, GetAllyList, GetTargetSortRand, positionOrderSortComparer, 1},
    {AllyLast1Random, GetAllyList, GetTargetSortRand, positionDescSortComparer, 1},
    {AllyLast2Random, GetAllyList, GetTargetSortRand, positionDescSortComparer, 2},
    {AllyFirstAll, GetAllyList, GetTargetSortRand, positionOrderSortComparer, All},
    {AllyLastAll, GetAllyList, GetTargetSortRand, positionDescSortComparer, All},
    {AllyFirst1Last1Random, GetAllyList, GetTargetOfEachRow},

    // The weakest
    {LowHPEnermy, GetEnermyList, GetTargetSort, HPOderSortComparer, 1, OnlyOne},
    {LowMaxHPEnermy, GetEnermyList, GetTargetSort, MaxHPOrderSortComparer, 1},
    {LowDPEnermy, GetTrueEnermyList, GetTargetSort, DPOrderSortComparer, 1, OnlyOne},
    {LowHPAlly, GetAllyList, GetTargetSort, HPOderSortComparer, 1},
    {LowHPAlly2, GetAllyList, GetTargetSort, HPOderSortComparer, 2},
    {LowMaxHPAlly, GetAllyList, GetTargetSort, MaxHPOrderSortComparer, 1},

    // The strongest
    {HighHPEnermy, GetEnermyList, GetTargetSortPosition, HPDescSortComparer, 1, OnlyOne},
    {HighMaxHPEnermy, GetEnermyList, GetTargetSortPosition, MaxHPDescSortComparer, 1, OnlyOne},
    {HighDPEnermy, GetEnermyList, GetTargetSortPosition, DPDescSortComparer, 1, OnlyOne},
    {HighAPEnermy, GetEnermyList, GetTargetSortPosition, APDescSortComparer, 1, OnlyOne},
    {HighAPAlly, GetAllyList, GetTargetSortPosition, APDescSortComparer, 1},

    // With the most buffs or debuffs
    {BuffEnermy1, GetEnermyList, GetTargetSortPosition, BuffDescSortComparer, 1, OnlyOne},
    {BuffEnermy2, GetEnermyList, GetTargetSortPosition, BuffDescSortComparer, 2},
    {BuffEnermy3, GetEnermyList, GetTargetSortPosition, BuffDescSortComparer, 3},
    {DeBuffEnermy1, GetEnermyList, GetTargetSortPosition, DebuffDescSortComparer, 1, OnlyOne},
    {DeBuffEnermy2, GetEnermyList, GetTargetSortPosition, DebuffDescSortComparer, 2},
    {DeBuffEnermy3, GetEnermyList, GetTargetSortPosition, DebuffDescSortComparer, 3},
    {BuffAlly1, GetAllyList, GetTargetSortPosition, BuffDescSortComparer, 1},
    {BuffAlly2, GetAllyList, GetTargetSortPosition, BuffDescSortComparer, 2},
    {BuffAlly3, GetAllyList, GetTargetSortPosition, BuffDescSortComparer, 3},
    {DeBuffAlly1, GetAllyList, GetTargetSortPosition, DebuffDescSortComparer, 1},
    {DeBuffAlly2, GetAllyList, GetTargetSortPosition, DebuffDescSortComparer, 2},
    {DeBuffAlly3, GetAllyList, GetTargetSortPosition, DebuffDescSortComparer, 3},

    // The fallen
    {Ally1Die, GetFallenAllyList, GetTargetFirst},
    {AllyDieAll, GetFallenAllyList, GetTargetRand, nullptr, All},

    // Those who take part
    {TargetMe, GetUserList, GetTargetFirst},
    {AttackUnit, GetUnitOfUse<&SkillUse::attackUnit>, GetTargetFirst},
    {DeffecnceUnit, GetUnitOfUse<&SkillUse::deffenceUnit>, GetTargetFirst},
    {DeffecnceEnermyUnit, GetOpposedDefender, GetTargetFirst},
};

} // namespace

// True when the table has a row for the type. It raises no counter, unlike GetTarget, so it can be
// asked at any time.
bool HasSelector(UnitSkillTargetType type)
{
    return FindRow(Rows, type);
}

UnitList GetTarget(UnitSkillTargetType type, const SkillUse& use, const UnitList& candidates)
{
    const SelectorRow* row = FindRow(Rows, type);
    // An unknown type gives no targets and leaves the user's counters alone.
    if (!row)
        return {};
    if (row->counter)
        use.skillUnit->AddSkillNeedUnitState(*row->counter);
    // The ordered target matters only if the side has let it into the pool: an order against an
    // enemy changes nothing for a selector of allies.
    return row->pick({row->side(use, candidates), row->comparer, row->count, use.attackOrder});
}
