/*
 * Supplies a view that takes no time: the default methods answer a sequence that ends at once, so
 * the rules run on without a scene. Guarded keeps an error in showing from ending the battle.
 */
#include "battle/core/battle_view.h"

namespace {

Sequence AtOnce()
{
    co_return;
}

} // namespace

Sequence BattleView::MapLoading()
{
    return AtOnce();
}

Sequence BattleView::InitObjectUnits(UnitList)
{
    return AtOnce();
}

Sequence BattleView::DungeonStartSequence()
{
    return AtOnce();
}

Sequence BattleView::SyncUnitActionPart(Ref<PlaySkillActionPacket>, Ref<PlayTargetSkillPartPacket>)
{
    return AtOnce();
}

Sequence BattleView::NextWaveAni(std::int32_t, bool)
{
    return AtOnce();
}

Sequence BattleView::Rest(float)
{
    return AtOnce();
}

Sequence BattleView::Wait(float)
{
    return AtOnce();
}

BattleView& BattleView::None()
{
    static struct Unwatched final : BattleView {
    } none;
    return none;
}

Sequence Guarded(Sequence shown)
{
    try {
        // Awaited inside the try, so errors thrown while the sequence runs are caught as well.
        co_await std::move(shown);
    } catch (...) {
        LogError("showing a battle");
    }
}
