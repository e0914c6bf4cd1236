/*
 * Checks the unit figure used in previews: its skill previews finish, it wanders within a range
 * and can be dragged, and its showcase copes with missing looks. The fixture seeds the random
 * sequence, creates one hero and loads his figure before a test begins, since the tests read his
 * position and animation from it.
 */
#include "battle/preview/dungeon_search_unit.h"

#include "battle/preview/dungeon_search_unit_movement.h"
#include "battle/preview/random_unit_select.h"
#include "data/player/battles/battle_random.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "engine/ui/camera.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/input/simulated_input.h"
#include "engine/ui/screen.h"
#include "support/field_test.h"

namespace {

class SearchUnit : public FieldTest {
protected:
    SearchUnit()
    {
        BMUserInfo::initPlayRand(1);
        hero = DungeonSearchUnit::Create(BRUnitInfoAndItem::CreateUnitInfo(-1, 1, 1, 1, 0, 1), UnitTeam::Team1p,
                                         EUnitPosition::EFront_1, TeamType::Ally, field);
        RunAlways(hero->Figure().SetUnitObject(nullptr, nullptr, false));
        Pass(0.5);
    }

    Vec2 OnScreen() const { return camera->WorldToScreen(hero->Object()->transform.WorldPosition()).XY(); }

    Link<DungeonSearchUnit> hero;
};

TEST_F(SearchUnit, APreviewEndsAlsoForAnEmptySlot)
{
    int ends = 0;
    for (const SkillSlot slot : {SkillSlot::None, SkillSlot::Chain1}) {
        // Only an end without an error is counted, and each slot has 4 seconds for it, so a
        // preview that hangs or throws leaves the sum below 2.
        RunWith(&*hero, hero->PlaySkill(slot, {hero}), [&](std::exception_ptr error) { ends += !error; });
        Pass(4);
    }
    EXPECT_EQ(ends, 2);
}

TEST_F(SearchUnit, ItWandersInItsRangeFacingItsWayAndFollowsAFinger)
{
    const auto movement = hero->Object()->Add<DungeonSearchUnitMovement>();
    movement->SetPosition({900, 200});
    movement->SetMoveRange({200, 300}, {100, 200});
    // He starts at x 900 and gets up to 60 steps of 1.5 seconds to come down to 300. The first
    // step is taken whatever his position reads.
    for (int step = 0; step < 60 && (step == 0 || OnScreen().x > 300); ++step)
        Pass(1.5);
    // 250 give or take 51 is the range from 200 to 300 with one pixel to spare.
    EXPECT_NEAR(OnScreen().x, 250, 51);
    EXPECT_TRUE(hero->Figure().GetFlipX());

    const Vec2 grip = Screen::Bounds(hero->Object()->Find("SearchUnit")->transform).Center();
    SimulatedInput::Drag(grip, {700, 300});
    Pass(0.05);
    EXPECT_NEAR(OnScreen().x, 700, 1);
}

TEST_F(SearchUnit, AShowcaseTakesOnlyTheLooksThatAreSetAndEndsWithoutAny)
{
    const auto body = hero->Object()->GetBelow<SkeletonGraphic>()->Object();
    const auto look = body->Copy(body->Parent());
    hero->Object()->Add<RandomUnitSelect>()->aniArray = {nullptr, look->Get<SkeletonGraphic>(), nullptr};
    std::set<EUnitAnimation> played;
    // Sampling every 0.1 seconds for 10 seconds catches animations that have already passed by the
    // end.
    for (int step = 0; step < 100; ++step) {
        Pass(0.1);
        played.insert(hero->Figure().CurrentAnimation());
    }
    EXPECT_TRUE(look->IsOn() && !body->IsOn());
    EXPECT_THAT(played, testing::IsSupersetOf({EUnitAnimation::Entry, EUnitAnimation::PlayWait, EUnitAnimation::Attack3}));
    // Now no entry of aniArray has a look left, and the showcase has to stop without failing.
    look->Destroy();
    Pass(10);
}

} // namespace
