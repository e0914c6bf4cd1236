#pragma once

#include "battle/steps/fwd.h"
#include "engine/flow/sequence.h"

// All that the rules wait for. These versions end at once; a scene overrides them. Motions and pauses are not asked for in a
// skipped battle; the others are, so the scene asks `skipBattle` each time. Whatever takes no time goes out on the streams of the
// battle and its units.
class BattleView {
public:
    // The map of the current wave: before the first units are shown, and first in a change of wave.
    virtual Sequence MapLoading();
    // These units enter the field. Those of a new wave join `unitScriptList` afterwards.
    virtual Sequence InitObjectUnits(UnitList units);
    // All stands; the first turn follows.
    virtual Sequence DungeonStartSequence();
    // The motion of one target group, until its last hit or its end without one. The rules then apply the part.
    virtual Sequence SyncUnitActionPart(Ref<PlaySkillActionPacket> action, Ref<PlayTargetSkillPartPacket> part);
    // The old wave has left, and the new one has not entered yet.
    virtual Sequence NextWaveAni(std::int32_t currentWave, bool isBoss);
    // A pause between two steps, in game time. The view may shorten it.
    virtual Sequence Rest(float seconds);
    // The same, but as long as it says.
    virtual Sequence Wait(float seconds);

    // The view of a battle that nobody watches.
    static BattleView& None();

protected:
    ~BattleView() = default;
};

// An error of the view is logged, and the battle goes on.
Sequence Guarded(Sequence shown);
