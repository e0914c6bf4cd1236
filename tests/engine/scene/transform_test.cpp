/*
 * Checks where rectangles, placements in space and cameras put things. Bounds are in pixels
 * counted from the lower left corner of the screen, which starts out as 1280 by 720, so one canvas
 * unit is one pixel until the test that resizes the window. Most expected numbers follow from the
 * template's keys by simple sums.
 */
#include "engine/platform/window.h"
#include "engine/ui/camera.h"
#include "support/interface_test.h"

namespace {

using TransformTest = InterfaceTest;

TEST_F(TransformTest, KeysPlaceTheRectangleAndCopiesKeepIt)
{
    // Margins run left, top, right, bottom: [1, 2, 3, 4] leaves 1280 - 1 - 3 = 1276 by 720 - 2 - 4
    // = 714, starting at (1, 4). In the last case 100x20 at scale 2 is 200x40, and a quarter turn
    // about (0, 360) stands it upright from x -20 to 20 and y 360 to 560.
    const std::pair<std::string_view, Rect> cases[] = {
        {R"("at": "100x40")", {590, 340, 100, 40}},
        {R"("at": "top-left 24,-24 64x64")", {24, 632, 64, 64}},
        {R"("anchor": [1, 0], "pivot": "center", "at": "20x20")", {1270, -10, 20, 20}},
        {R"("at": "fill", "margins": [1, 2, 3, 4])", {1, 4, 1276, 714}},
        {R"("at": "fill", "pivot": [0, 1], "margins": 10)", {10, 10, 1260, 700}},
        {R"("at": "fill-top 0x88", "margins": 24)", {24, 632, 1232, 88}},
        {R"("anchor": [0.25, 0, 0.75, 0.5])", {320, 0, 640, 360}},
        {R"("at": "left 100x20", "rotation": 90, "scale": 2)", {-20, 360, 40, 200}},
    };
    for (const auto& [keys, expected] : cases) {
        const auto object = OnCanvas(fmt::format("{{{}}}", keys));
        EXPECT_THAT(BoundsOf(object), IsNearRect(expected)) << keys;
        EXPECT_THAT(BoundsOf(object->Copy(object->Parent())), IsNearRect(expected)) << keys;
    }
}

TEST_F(TransformTest, KeysOnTopOfATemplateChangeOnlyWhatTheyName)
{
    OpenPack("parts", {{"box.prefab", R"({"at": "top-left 10,-10 200x60"})"}});
    // Only the size is named, so corner and offset stay: 720 - 10 - 50 = 660. Below, the height
    // and the offset from the top stay instead.
    EXPECT_THAT(BoundsOf(OnCanvas(R"({"template": "parts:Box", "at": "50x50"})")), IsNearRect(Rect{10, 660, 50, 50}));
    EXPECT_THAT(BoundsOf(OnCanvas(R"({"template": "parts:Box", "at": "fill-top"})")), IsNearRect(Rect{0, 650, 1280, 60}));

    const auto broken = OnCanvas(R"({"at": "5,0 middle", "margins": [1, 2, 3]})");
    EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("middle"), testing::HasSubstr("margins")));
    EXPECT_EQ(broken->transform.AnchoredPosition(), (Vec2{5, 0}));
}

TEST_F(TransformTest, ChangesReachAllThatHangsBelow)
{
    const auto panel = OnCanvas(R"({"at": "200x100", "+Half": {"anchor": [0, 0, 0.5, 1], "+Dot": {"at": "top-right 10x10"}}})");
    const auto dot = panel->FindBelow("Dot");
    // The panel spans x 540 to 740 and y 310 to 410. Half ends at 640, and the dot sits in its
    // upper right corner.
    EXPECT_THAT(BoundsOf(dot), IsNearRect(Rect{630, 400, 10, 10}));
    panel->transform.SetSize({400, 200});
    EXPECT_THAT(BoundsOf(dot), IsNearRect(Rect{630, 450, 10, 10}));
    // The position stays and the rectangle moves: the panel now begins at (640, 360), so Half ends
    // at 840.
    panel->transform.SetPivot({0, 0});
    EXPECT_THAT(BoundsOf(dot), IsNearRect(Rect{830, 550, 10, 10}));
    EXPECT_THAT(dot->transform.WorldCorners()[1], IsNearPoint(Vec3{830, 560, 0}));

    // A wider screen gives the canvas more units, at the scale of its height.
    Window::SetSize(3000, 1440);
    Frames();
    EXPECT_EQ(panel->Parent()->transform.Size(), (Vec2{1500, 720}));
    // The scale is 1440 / 720 = 2. The dot's corner lies at (940, 550) in units, which is (1880,
    // 1100) in pixels.
    EXPECT_THAT(BoundsOf(dot), IsNearRect(Rect{1880, 1100, 20, 20}));
}

TEST_F(TransformTest, ReparentingKeepsTheLocalOrTheWorldPlacement)
{
    const auto holder = Build(R"({"at": "1,2,3", "rotation": [20, 50, 70], "scale": 2})");
    const auto object = Build(R"({"at": "4,5,6", "rotation": [10, 200, 30], "scale": 3})");
    object->SetParent(holder, SceneObject::Keeping::WorldPlacement);
    EXPECT_THAT(object->transform.WorldPosition(), IsNearPoint(Vec3{4, 5, 6}));
    EXPECT_THAT(object->transform.WorldRotation(), IsNearPoint(Vec3{10, 200, 30}));
    EXPECT_THAT(object->transform.LocalScale(), IsNearPoint(Vec3{1.5f, 1.5f, 1.5f}));

    const Vec3 local = object->transform.LocalPosition();
    // Without a second argument the local placement is kept, so the former local position becomes
    // the world position.
    object->SetParent(nullptr);
    EXPECT_THAT(object->transform.WorldPosition(), IsNearPoint(local));

    // Nothing can be placed below a parent without scale, and nothing may be spoilt by trying.
    holder->transform.SetLocalScale(0);
    object->SetParent(holder, SceneObject::Keeping::WorldPlacement);
    EXPECT_THAT(object->transform.LocalPosition(), IsNearPoint(local));
    EXPECT_THAT(object->transform.LocalScale(), IsNearPoint(Vec3{1.5f, 1.5f, 1.5f}));
}

TEST_F(TransformTest, CamerasLookAlongZAndTiltDownAboutX)
{
    EXPECT_FALSE(Camera::Main());
    const auto eye = Build(R"({"at": "0,0,-10", "tag": "MainCamera", "Camera": {"orthographicSize": 2}})");
    const auto camera = Camera::Main();
    // Size 2 is half the visible height, so a unit is 720 / 4 = 180 pixels: 640 + 180 = 820 and
    // 360 + 2 * 180 = 720. The third number is the distance along the view.
    EXPECT_THAT(camera->WorldToScreen({1, 2, 0}), IsNearPoint(Vec3{820, 720, 10}));

    eye->transform.LookAt({0, -10, 0});
    EXPECT_THAT(eye->transform.WorldRotation(), IsNearPoint(Vec3{45, 0, 0}));
    EXPECT_THAT(camera->WorldToScreen({0, -10, 0}), IsNearPoint(Vec3{640, 360, std::sqrt(200.0f)}));
    EXPECT_THAT(camera->ScreenToWorld(camera->WorldToScreen({3, 1, 2})), IsNearPoint(Vec3{3, 1, 2}));
}

} // namespace
