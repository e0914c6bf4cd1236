#pragma once

#include "engine/scene/component.h"

struct DamageEffectPartData;

// How the figure on its object takes a hit: with a sound, a flash and a reel.
class DamagedReaction : public Component {
public:
    // `bAttackMe`: the unit has struck itself. A hidden figure takes none.
    void OnHit(const DamageEffectPartData& data, bool bAttackMe, bool isCritical);
    // Each time it has reeled to the end.
    Stream<> OnComplete() const { return completions; }

private:
    Subject<> completions;
};
