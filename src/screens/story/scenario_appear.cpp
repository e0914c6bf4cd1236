/*
 * Changes who stands on the stage. Cast looks up the figures in the current line-up, ActionInit
 * hides the action's object, and Steps lets the one group leave completely before the other
 * enters. The line-up works out the places; this action adds the slides from and to the sides and
 * decides when a figure is shown or hidden.
 */
#include "engine/ui/tweens.h"
#include "screens/story/scenario_unit_setting.h"
#include "screens/story/story_script.h"

// Figures leave, and then others enter.
class ScenarioAppear : public ScenarioBaseAction {
public:
    ENUM_IN_CLASS(AppearAction, Direct, Left, Right)

    AppearAction inActionType = AppearAction::Direct;
    AppearAction outActionType = AppearAction::Direct;
    float actionTime = 0.1f;
    FIELDS_OF(ScenarioBaseAction, inActionType, outActionType, actionTime)

    void Cast(const DataScenario& entry, Link<ScenarioUnitSetting> unit) override
    {
        // Without a line-up both lists stay empty, and so Steps never reaches for the missing
        // unit.
        inActor = unit ? unit->Named(entry.inactor) : ScenarioFigures();
        outActor = unit ? unit->Named(entry.outactor) : ScenarioFigures();
    }
    void ActionInit(Link<SceneObject>) override { Object()->Show(false); }

protected:
    Sequence Steps(Link<ScenarioUnitSetting> unit) override
    {
        Object()->Show(true);
        if (!outActor.empty())
            co_await Leave(unit);
        if (!inActor.empty())
            co_await Enter(unit);
        co_await Seconds(0.01);
    }

private:
    static constexpr double WalkSeconds = 0.2;

    // Whatever isn't Left counts as Right, so callers rule out Direct first.
    static Vec2 SideOf(AppearAction type) { return type == AppearAction::Left ? StorySides::Left : StorySides::Right; }
    // Only a slide takes as long as the action.
    double StepSeconds(AppearAction type) const
    {
        // At least as long as the line-up's own moves take. With an actionTime of 0.1 a slide
        // still gets 0.2 seconds, with 0.5 it gets 0.5, and Direct gets 0.2 in both cases.
        return type == AppearAction::Direct ? WalkSeconds : std::max<double>(WalkSeconds, actionTime);
    }

    Sequence Leave(Link<ScenarioUnitSetting> unit)
    {
        unit->InitUnitPosition(outActor);
        if (outActionType != AppearAction::Direct)
            for (const auto& figure : outActor) {
                // Read after InitUnitPosition, which sets listed figures down at once, so the
                // slide starts from the right place.
                const Vec2 place = figure->Object()->transform.AnchoredPosition();
                Tweens::MoveAnchored(figure->Object(), place + SideOf(outActionType), actionTime);
            }
        co_await Seconds(StepSeconds(outActionType));
        for (const auto& figure : outActor)
            figure->Object()->Show(false);
        // The leavers are hidden by now and no longer count, so those who remain close the gap.
        // When one of three goes, the other two move to the places for two.
        unit->InitUnitPosition({});
    }

    // The others make room first.
    Sequence Enter(Link<ScenarioUnitSetting> unit)
    {
        // Those who enter are counted although they are still hidden: they are put on their places
        // at once, while figures already on the stage slide aside.
        unit->InitUnitPosition(inActor);
        if (inActionType != AppearAction::Direct)
            for (const auto& figure : inActor) {
                // The place just given is the goal. The figure is set off to the side before it is
                // shown, or it would flash up at the goal first.
                const Vec2 place = figure->Object()->transform.AnchoredPosition();
                figure->Object()->transform.SetAnchoredPosition(place + SideOf(inActionType));
                figure->Object()->Show(true);
                Tweens::MoveAnchored(figure->Object(), place, actionTime);
            }
        co_await Seconds(StepSeconds(inActionType));
        // This is where Direct figures appear, once the others have made room. Those who slid in
        // are on already.
        for (const auto& figure : inActor)
            figure->Object()->Show(true);
    }

    ScenarioFigures inActor, outActor;
};
COMPONENT(ScenarioAppear)
