#pragma once

#include "battle/core/battle.h"
#include "battle/view/unit_figure.h"
#include "support/world_test.h"

class Camera;

// The base of tests of figures: a field with its camera, and a battle whose units and parts the test makes by hand.
class FieldTest : public WorldTest {
protected:
    FieldTest();

    // A loaded figure of a new unit with full HP.
    Link<UnitFigure> Put(std::int32_t unitID, UnitTeam team, EUnitPosition position);
    BasePlayUnit& UnitOf(Link<UnitFigure> figure) { return *battle.GetUnit(figure->Who().team, figure->Who().position); }

    // A part that changes the HP of each target by that much.
    Ref<PlayTargetSkillPartPacket> PartOf(std::int32_t motionID, const FigureList& targets, double changeHP);
    // Shows a part and then applies it, as the rules do.
    void Play(Link<UnitFigure> attacker, Ref<PlayTargetSkillPartPacket> part);

    Battle battle;
    Link<SceneObject> field;
    Link<Camera> camera;
    std::vector<double> landings; // the seconds from Play until each part was applied
};
