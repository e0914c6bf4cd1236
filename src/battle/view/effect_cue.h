#pragma once

#include "engine/scene/component.h"

class UnitFigure;

// A piece of a damage effect's template that depends on who attacks. It is told each time the effect shows up.
class EffectCue : public Component {
public:
    virtual void Cue(UnitFigure& attacker) = 0;
};
