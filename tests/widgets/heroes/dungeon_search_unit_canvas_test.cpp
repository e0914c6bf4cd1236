/*
 * Checks the canvas that loads a unit's figure and plays its animations. Loading is asynchronous,
 * so Load lets time pass and requires the callback before a test goes on.
 */
#include "widgets/heroes/dungeon_search_unit_canvas.h"

#include "engine/ui/graphics/skeleton_graphic.h"
#include "support/interface_test.h"
#include "support/world_test.h"

namespace {

class SearchUnitCanvas : public WorldTest {
protected:
    void Load(std::int32_t unitID)
    {
        bool isDone = false;
        canvas->InstantiateUnitSDPrefabAsync(unitID, {}, [&] { isDone = true; });
        Pass(0.5);
        ASSERT_TRUE(isDone);
    }

    Link<DungeonSearchUnitCanvas> canvas =
        InterfaceTest::OnCanvas(R"({"SkeletonGraphic": {}, "DungeonSearchUnitCanvas": {}})")->Get<DungeonSearchUnitCanvas>();
};

TEST_F(SearchUnitCanvas, EachFigureThatIsLoadedDiesOnce)
{
    // The second unit goes into the same canvas, so loading must reset the memory that the last
    // figure has died; a repeated Die returns a length of 0.
    for (const std::int32_t unitID : {1, 2}) {
        Load(unitID);
        EXPECT_GT(canvas->PlayUnitAnimation(EUnitAnimation::Die), 0) << unitID;
        EXPECT_EQ(canvas->PlayUnitAnimation(EUnitAnimation::Die), 0) << unitID;
    }
}

TEST_F(SearchUnitCanvas, AMissingAnimationCompletesAndEndsAtOnceWithOrWithoutAFigure)
{
    std::string calls;
    const PlayOptions options{.onComplete = [&] { calls += "complete "; }, .onEnd = [&] { calls += "end "; }};
    // Played before a figure exists. Callers waiting for the callbacks would hang if they did not
    // come, complete first and then end.
    canvas->PlayUnitAnimation(EUnitAnimation::Dash, options);
    Load(1);
    canvas->PlaySkillAnimation("Somersault", options);
    EXPECT_EQ(calls, "complete end complete end ");
}

} // namespace
