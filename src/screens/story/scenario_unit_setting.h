#pragma once

#include "screens/story/scenario_base_action.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

using ScenarioFigures = std::vector<Link<UnitDetailSkeletonHelper>>;

// The line-up of a scene: the figures that enter, speak and leave. Those that are seen share the places on the stage.
class ScenarioUnitSetting : public ScenarioBaseAction {
public:
    ScenarioFigures unitList; // from left to right
    FIELDS_OF(ScenarioBaseAction, unitList)

    // By the names of their objects; a name that nobody has is left out.
    ScenarioFigures Named(const std::vector<std::string>& names) const;

    // Gives a place to everyone who is seen or in the list. Who is in the list stands there at once, the others walk.
    void InitUnitPosition(const ScenarioFigures& list);
    // These speak, and the others listen in the dark behind them.
    void SetOtherActorDark(const ScenarioFigures& speakers, UnitDetailSpineAniType animation, bool voice);

    void ActionInit(Link<SceneObject> rootBox) override;
    // The next line-up takes it away.
    void EndAction() override {}

protected:
    Sequence Steps(Link<ScenarioUnitSetting> unit) override;
};
