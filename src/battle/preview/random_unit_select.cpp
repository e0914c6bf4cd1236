/*
 * Runs an endless show on the figure of the DungeonSearchUnit beside it: pick a look, enter, wait,
 * then attack. Start finds the unit and starts the sequence, which goes on until the unit or the
 * last look is gone.
 */
#include "battle/preview/random_unit_select.h"

#include "battle/preview/dungeon_search_unit.h"
#include "engine/core/device_clock.h"
#include "engine/ui/graphics/skeleton_graphic.h"

#include <random>

COMPONENT(RandomUnitSelect)

namespace {

constexpr double SecondsToAttack = 3;

} // namespace

void RandomUnitSelect::Start()
{
    target = Object()->Get<DungeonSearchUnit>();
    Run(Showcase());
}

// It ends when no look is left.
Sequence RandomUnitSelect::Showcase()
{
    std::minstd_rand random(std::uint32_t(DeviceClock::UtcNow().Ticks()));
    while (target) {
        // Looks can vanish during the waits, so the list is cleaned every round. The draw below
        // needs at least one entry, as size() - 1 would wrap around for an empty list.
        std::erase(aniArray, nullptr);
        if (aniArray.empty())
            co_return;
        const Link<UnitFigure> figure = &target->Figure();
        figure->SetSkeleton(aniArray[std::uniform_int_distribution<std::size_t>(0, aniArray.size() - 1)(random)]);
        figure->PlayUnitAnimation(EUnitAnimation::Entry, {.onComplete = [figure] { figure->WaitAni(); }});
        // Counted from the start of the entrance, not from its end.
        co_await Seconds(SecondsToAttack);
        // An attack that reports no length is passed over without a wait; the others play out
        // before the next begins.
        for (const auto attack : {EUnitAnimation::Attack1, EUnitAnimation::Attack2, EUnitAnimation::Attack3})
            if (const float length = figure->PlayUnitAnimation(attack); length > 0)
                co_await Seconds(length);
    }
}
