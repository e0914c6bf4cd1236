#pragma once

#include "base/enums/heroes/voice_type.h"
#include "battle/units/fwd.h"
#include "engine/scene/template.h"

class UnitFigure;
class UnitInfoUI;

// What is seen of the units of a battle: a figure for each, with its bar or boss display, and the place where it is touched.
class FieldUnits : public Owner {
public:
    struct Places {
        Link<SceneObject> field, bossDisplays, skillCuts;
    };

    // Follows the battle from now on: waves that leave, targets, voices, the turns until a boss's skill.
    void Init(Link<Battle> shown, Places where);
    // A new figure. One that is no boss gets a copy of that bar.
    Sequence InitObjectUnit(Link<BasePlayUnit> unit, Ref<Template> barTemplate);
    // It walks to its place.
    void Enter(Link<BasePlayUnit> unit) const;
    void Remove(Link<BasePlayUnit> unit);

    // None for a unit that isn't shown.
    Link<UnitInfoUI> BarOf(Link<const BasePlayUnit> unit) const;
    // After a change that no step has brought.
    void RefreshBars() const;
    void Speak(Link<const BasePlayUnit> unit, VoiceType voice, bool soundDelayLock) const;

private:
    Sequence CreateBossDisplay(Link<BasePlayUnit> unit);
    void CreateBar(Link<BasePlayUnit> unit, const Template& barTemplate);
    Sequence CreateTouchTarget(Link<BasePlayUnit> unit);
    void Touched(Link<BasePlayUnit> unit);
    void ChangeWave(const UnitList& leaving);

    Link<Battle> battle;
    Places places;
    std::vector<std::pair<Link<const BasePlayUnit>, Link<UnitInfoUI>>> bars;
};
