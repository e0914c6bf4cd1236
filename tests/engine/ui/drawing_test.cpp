/*
 * Draws small scenes and compares single pixels with the colours that the templates name. Look
 * draws and copies the frame, and Seen reads from that copy, so a change to the scene is visible
 * only after another Look. Points are given from the middle of the screen, with y upwards, and
 * what nothing covers is black. The last two tests look at no pixels: one checks which request for
 * a sprite wins, the other counts the work and the allocations of a list at rest.
 */
#include "support/drawing_test.h"
#include "engine/core/files.h"
#include "engine/flow/load.h"
#include "engine/scene/scene.h"
#include "engine/ui/camera.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/draw_order.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/still_picture.h"
#include "engine/ui/input/hit_test.h"
#include "engine/ui/input/simulated_input.h"
#include "engine/ui/layout/layout.h"
#include "support/interface_test.h"

#include <sanitizer/allocator_interface.h>

namespace {

class CanvasDrawing : public DrawingTest {
protected:
    static Link<SceneObject> OnCanvas(std::string_view node) { return InterfaceTest::OnCanvas(node); }

    // Counted from the middle of the screen.
    Rgba Seen(int x, int y) const { return At(640 + x, 360 + y); }

    void Look()
    {
        Ui::Draw();
        frame = Window::ReadFrame();
    }

    // Twice as wide as high: red on the left, green on the right.
    static Ref<Sprite> Halves()
    {
        Pixels pixels = Pixels::Filled(64, 32, red);
        for (int y = 0; y < 32; ++y)
            for (int x = 32; x < 64; ++x)
                pixels.At(x, y) = green;
        return Sprite::FromTexture(Texture::FromPixels(pixels));
    }
};

TEST_F(CanvasDrawing, APolygonReachesAsFarAsEachOfItsCorners)
{
    // Four corners lie on the axes, clockwise from the top, and distance 1 means 100 units: 100
    // up, 50 to the right, 20 down, and 7 is held to 1, so 100 to the left. That is why x 45 is
    // red and x 55 is black.
    OnCanvas(R"({"at": "200x200", "Polygon": {"color": "#FF0000", "distances": [1, 0.5, 0.2, 7, 0]}})");
    Look();
    for (const auto& [x, y] : {std::pair{0, 90}, {45, 0}, {0, -15}, {-90, 0}})
        EXPECT_THAT(Seen(x, y), IsNearColor(red)) << x << ", " << y;
    for (const auto& [x, y] : {std::pair{55, 0}, {0, -25}, {-105, 0}, {-60, 60}})
        EXPECT_THAT(Seen(x, y), IsNearColor(black)) << x << ", " << y;
}

TEST_F(CanvasDrawing, AStillPictureOutlastsItsOriginalWithClipsAndMasks)
{
    for (const char* cut : {R"("RectClip": {})", R"("Image": {}, "Mask": {"showGraphic": false})"}) {
        // The child is 600 wide and overflows its parent of 200 on all sides, so a picture that
        // lost the clip or the mask would show red well beyond it.
        const auto original = OnCanvas(fmt::format(R"({{"at": "100,0 200x200", {},
            "+": {{"at": "600x600", "Image": {{"color": "#FF0000"}}}}}})",
                                                   cut));
        const auto picture = StillPicture::Of(*original, original->Parent());
        // Gone before the first Look, so nothing can be drawn from the original.
        original->Destroy();
        picture->Object()->transform.SetLocalScale(0.5f);
        picture->SetAlpha(0.5f);
        Look();
        // At half scale the picture covers x 50 to 150 and y -50 to 50. Red at alpha 0.5 over
        // black gives 128.
        EXPECT_THAT(Seen(145, 45), IsNearColor(Rgba{128, 0, 0, 255})) << cut;
        EXPECT_THAT(Seen(155, 0), IsNearColor(black)) << cut;
        EXPECT_THAT(Seen(45, 0), IsNearColor(black)) << cut;
        picture->Object()->Destroy();
    }
}

TEST_F(CanvasDrawing, AWorldIsSeenAndTouchedThroughItsCameraInItsDrawOrder)
{
    // Size 3.6 shows 7.2 units on 720 pixels, so at scale 0.01 a canvas unit is one pixel. The
    // camera stands at x 1, which moves everything 100 pixels to the left: Near spans -150 to -50,
    // Far -100 to 0. Ground comes last in the tree but has no DrawOrder, and lies beneath both.
    const auto world = Build(R"({
        "+Eye": {"at": "1,0,-10", "Camera": {"orthographicSize": 3.6}},
        "+": {"scale": 0.01, "Canvas": {"sortOrder": -100, "camera": "Eye"},
            "+Near": {"at": "100x100", "Image": {"color": "#FF0000", "catchesTouches": true}, "DrawOrder": {}},
            "+Far": {"at": "50,0,100 100x100", "Image": {"color": "#00FF00", "catchesTouches": true}, "DrawOrder": {}},
            "+Ground": {"at": "900x900", "Image": {"color": "#0000FF", "catchesTouches": true}}}})");
    const auto expect = [&](int x, Rgba color, std::string_view name) {
        Look();
        EXPECT_THAT(Seen(x, 0), IsNearColor(color)) << name;
        // The touch must find the same object whose colour is seen, so drawing and hit testing are
        // held to one order.
        EXPECT_EQ(HitTest({640.0f + float(x), 360})->name, name);
    };
    // Near and Far overlap here. Their orders are equal, so the one closer to the camera wins.
    expect(-75, red, "Near");
    expect(-25, green, "Far");
    expect(25, blue, "Ground");

    // A higher order goes before distance, so Far now covers Near.
    world->FindBelow("Far")->Get<DrawOrder>()->order = 1;
    expect(-75, green, "Far");
    // Half the size doubles the picture: Near now spans -300 to -100, and -275 lies outside Far.
    world->GetBelow<Camera>()->orthographicSize = 1.8f;
    expect(-275, red, "Near");
    OnCanvas(R"({"name": "Panel", "at": "900x100", "Image": {"catchesTouches": true}})");
    // The panel on the screen's own canvas covers the world, whose canvas has the sort order -100.
    expect(-275, white, "Panel");
}

TEST_F(CanvasDrawing, ImagesFitAndFill)
{
    // The sprite is twice as wide as the image of 100x100. Contain shows it 100x50, at the top for
    // a focus of 1. Cover shows it 200x100, of which a focus of 1 leaves the green right half.
    // Round fills start at the top: 0.7 clockwise is 252 degrees, enough for the lower left at 225
    // but not for the point on the left edge.
    const struct {
        std::string_view fields;
        Rgba upperLeft, upperRight, lowerLeft, lowerRight, left;
    } cases[] = {
        {R"("fit": "Stretch")", red, green, red, green, red},
        {R"("fit": "Contain", "focus": [0.5, 1])", red, green, black, black, red},
        {R"("fit": "Cover", "focus": [1, 0.5])", green, green, green, green, green},
        {R"("fillAmount": 0.5, "fillDirection": "Left")", black, green, black, green, black},
        {R"("fillAmount": 0.5, "fillDirection": "Up")", black, black, red, green, black},
        {R"("fillAmount": 0.7, "fillDirection": "Clockwise")", black, green, red, green, black},
        {R"("fillAmount": 0.3, "fillDirection": "Anticlockwise")", red, black, black, black, red},
    };
    for (const auto& [fields, upperLeft, upperRight, lowerLeft, lowerRight, left] : cases) {
        SCOPED_TRACE(fields);
        const auto object = OnCanvas(R"({"at": "100x100", "Image": {)" + std::string(fields) + "}}");
        object->Get<Image>()->SetSprite(Halves());
        Look();
        // The sixth point lies just outside the image and is black in every case, so nothing may
        // spill over, not even with Cover.
        EXPECT_THAT((std::array{Seen(-30, 30), Seen(30, 30), Seen(-30, -30), Seen(30, -30), Seen(-45, 5), Seen(-55, 5)}),
                    testing::ElementsAre(upperLeft, upperRight, lowerLeft, lowerRight, left, black));
        object->Destroy();
    }
}

TEST_F(CanvasDrawing, OrderFadingClipsAndMasksActOnSubtrees)
{
    // The blue square comes first in the tree and is seen only because its canvas has the higher
    // sort order. The mask is a square of 60 stood on its corner, which reaches 42 to each side,
    // and its child is turned back to lie level.
    OnCanvas(R"({
        "+": [
            {"at": "-200,0 50x50", "Canvas": {"sortOrder": 1}, "Image": {"color": "#00F"}},
            {"at": "-200,0 100x100", "Image": {"color": "#F00"}},
            {"at": "50x50", "CanvasGroup": {"alpha": 0.5}, "RectClip": {}, "+": {"at": "100x100", "Image": {}}},
            {"at": "200,0 60x60", "rotation": 45, "Image": {}, "Mask": {"showGraphic": false},
                "+": {"at": "200x20", "rotation": -45, "Image": {"color": "#0F0"}}}]})");
    Look();
    EXPECT_EQ(Seen(-200, 0), blue);
    EXPECT_EQ(Seen(-240, 0), red);
    EXPECT_THAT(Seen(0, 0), IsNearColor(Rgba{128, 128, 128, 255}));
    EXPECT_EQ(Seen(40, 0), black);
    // An upright square of 60 would end at 230, so green at 235 shows that the mask is cut along
    // its rotated shape.
    EXPECT_EQ(Seen(235, 0), green);
    EXPECT_EQ(Seen(250, 0), black);
    // Inside the mask but outside the child's strip, so the mask's own white image must not show.
    EXPECT_EQ(Seen(200, 20), black);
}

TEST_F(CanvasDrawing, ANewSceneAppearsWithPicturesThatWereFreedMeanwhile)
{
    Ui::Install();
    const std::string file = Files::DataFolder() + "/dot.png";
    ASSERT_TRUE(Pixels::Filled(1024, 1024, red).WritePng(file));
    OpenPack("pack", {{"dot.png", *Files::Read(file)},
                      {"n.scene", R"({"Canvas": {}, "+": {"at": "99x99", "Image": {"sprite": "pack:dot"}}})"}});
    // Holds the sprite across both rounds, so the second scene meets an asset that is still there
    // although FreeUndrawn has run in between.
    const auto kept = TakeAsset<Sprite>("pack:dot");
    Texture::SetAwaited(false);
    for (int time = 0; time < 2; ++time) {
        Scene::LoadScene("pack", "n");
        ASSERT_TRUE(PassUntil([] { return !Scene::IsChanging(); }));
        // Read without a draw of the test's own: as soon as the change is over, the screen must
        // already show the dot.
        frame = Window::ReadFrame();
        EXPECT_EQ(Seen(0, 0), red);
        for (int scenes = 0; scenes < 3; ++scenes)
            Texture::FreeUndrawn();
    }
    // The setting is static and would otherwise carry over into later tests.
    Texture::SetAwaited(true);
}

TEST_F(CanvasDrawing, APressedButtonSinksAndDarkensEvenWhileTheGameStands)
{
    OnCanvas(R"({"at": "100x40", "Button": {"pressDepth": 4}, "+": {"at": "fill", "Image": {}}})");
    // Sinking and darkening have to run on real time, since game time does not move.
    Clock::SetTimeScale(0);
    SimulatedInput::Down({640, 360});
    Pass(0.1);
    Look();
    // The button reaches from -20 to 20. Sunk by 4 it spans -24 to 16, which bares y 18 and covers
    // y -22 with a darkened white.
    EXPECT_EQ(Seen(0, 18), black);
    EXPECT_THAT(Seen(0, -22), IsNearColor(Rgba{224, 224, 224, 255}));
    SimulatedInput::Up({640, 360});
    Pass(0.2);
    Look();
    EXPECT_EQ(Seen(0, 18), white);
}

TEST_F(CanvasDrawing, ALongInputSlidesToKeepItsCaretInSight)
{
    const auto field =
        OnCanvas(R"({"at": "100x40", "Label": {"align": "Left"}, "InputField": {"label": "."}})")->Get<InputField>();
    field->Focus();
    // The space at the end keeps the last W away from the right edge, so the white at x 49 is the
    // caret.
    SimulatedInput::Type("WWWWWWWWWWWWWWWWWWWWWWWWWWWWWW ");
    Look();
    EXPECT_THAT(Seen(49, 10), IsNearColor(white));
    // The field ends at x 50, and the text that slides past must be cut off there.
    for (int x = 51; x < 80; ++x)
        EXPECT_EQ(Seen(x, 0), black);
}

using Graphics = InterfaceTest;

TEST_F(Graphics, TheLastRequestForASpriteWins)
{
    const auto image = OnCanvas(R"({"Image": {}})")->Get<Image>();
    const auto first = Ref<Sprite>::Make(), second = Ref<Sprite>::Make();
    const Load<Ref<Sprite>> slow, quick, overruled;
    image->SetSpriteWhenLoaded(slow);
    image->SetSpriteWhenLoaded(quick);
    // The answers arrive in the wrong order. The late one of the older request must not replace
    // the newer sprite.
    quick.Deliver(second);
    slow.Deliver(first);
    // A load that delivers no sprite leaves the present one in place.
    image->SetSpriteWhenLoaded(Load<Ref<Sprite>>::Of(nullptr));
    EXPECT_EQ(image->GetSprite(), second);

    image->SetSpriteWhenLoaded(overruled);
    // A sprite set directly also overrules a request that is still open.
    image->SetSprite(first);
    overruled.Deliver(second);
    EXPECT_EQ(image->GetSprite(), first);
}

// One counter for each thread, so allocations made by other threads do not disturb the count.
thread_local int allocations = 0;

TEST_F(Graphics, AStillListDoesNoWorkAndSkipsRowsOutOfSight)
{
    const auto list = OnCanvas(R"({"at": "300x200", "ScrollArea": {"content": "Rows"},
        "+Rows": {"at": "fill-top", "ColumnLayout": {"stretch": true}, "Fitter": {"height": true},
            "+": {"at": "0x50", "Image": {}, "Toggle": {},
                "+": {"at": "fill", "Label": {"text": "A <b>row</b> whose text is too long for one line"}}}}})");
    const auto rows = list->Find("Rows");
    // With the original that makes 201 rows of 50, of which a view 200 high shows only a handful.
    for (int i = 0; i < 200; ++i)
        rows->Children().front()->Copy(rows);
    const auto drawnFrames = [] {
        for (int i = 0; i < 3; ++i) {
            Frames();
            Ui::Draw();
        }
    };
    const auto textWorkAtFirst = TextBlock::WorkCount();
    drawnFrames();
    // Far fewer than the 201 labels: rows out of sight must cost no text work. These frames also
    // let the layout settle before the count below.
    EXPECT_LT(TextBlock::WorkCount() - textWorkAtFirst, 20);

    const auto work = std::pair(Layout::WorkCount(), TextBlock::WorkCount());
    // The sanitizer takes plain function pointers, so the lambdas capture nothing and count in a
    // variable outside the test.
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; },
                                              [](const volatile void*) {});
    allocations = 0;
    drawnFrames();
    // Copied before the first expectation, whose own allocations would be counted as well.
    const int counted = allocations;
    EXPECT_EQ(counted, 0);
    EXPECT_EQ(std::pair(Layout::WorkCount(), TextBlock::WorkCount()), work);
}

} // namespace
