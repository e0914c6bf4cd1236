/*
 * Checks the painter by drawing and then reading pixels back from the screen, with y counted from
 * below. Calls between Begin and End, which Paint wraps in the drawing tests, are gathered into
 * batches, and LastFrame tells how many there were. Other tests follow state that outlives a
 * frame: textures decoded late, freed or replaced, kept blurs, and frames left out because nothing
 * changed. Expected colours are exact where edges must be sharp and near where blending rounds.
 */
#include "engine/core/files.h"
#include "engine/draw/renderer.h"
#include "support/drawing_test.h"

namespace {

constexpr Rect WholeScreen{0, 0, 1280, 720};

void Fill(const Rect& rect, const Color& color, const Material* material = nullptr)
{
    // Without a sprite the rectangle is filled with the plain colour.
    Painter::DrawSprite({}, rect, nullptr, color, material);
}

class PainterTest : public DrawingTest {
protected:
    // Blue, with a red top rim and a green left rim of 4 pixels.
    static Ref<Sprite> Framed()
    {
        Pixels pixels = Pixels::Filled(16, 16, blue);
        for (int along = 0; along < 16; ++along) {
            for (int inwards = 0; inwards < 4; ++inwards) {
                // Where the rims cross, the later write wins, which splits the corner along its
                // diagonal between red and green.
                pixels.At(inwards, along) = green;
                pixels.At(along, inwards) = red;
            }
        }
        auto sprite = Sprite::FromTexture(Texture::FromPixels(pixels));
        // The borders of 6 take in the rim of 4 and 2 pixels of blue, so stretching the middle
        // leaves the rims as they are.
        sprite->slice = {6, 6, 6, 6};
        return sprite;
    }
};

using Batching = EngineTest;

TEST_F(Batching, MergesNeighboursOfOneStateAndDropsWhatIsNotSeen)
{
    const Material gray{.shader = Shader::Gray};
    // A separate object with equal values: materials are compared by content, not by address.
    const Material alsoGray = gray;
    Painter::Begin();
    Fill({0, 0, 10, 10}, Color::White());
    Fill({20, 0, 10, 10}, Color::Black());
    Fill({0, 0, 10, 10}, Color::White(), &gray);
    // This one lies left of the screen, and the next two are fully transparent and without a valid
    // width. None of them may add triangles or split a batch.
    Fill({-50, 0, 10, 10}, Color::White());
    Fill({0, 0, 10, 10}, Color::Clear());
    Fill({0, 0, NAN, 10}, Color::White());
    Fill({20, 0, 10, 10}, Color::White(), &alsoGray);
    Painter::End();
    EXPECT_EQ(Painter::LastFrame().batches, 2);
    // Four rectangles remain, two for each material, with two triangles each.
    EXPECT_EQ(Painter::LastFrame().triangles, 8);
}

TEST_F(PainterTest, JoiningAnEarlierBatchNeverChangesWhatIsOnTop)
{
    const auto paper = Texture::FromPixels(Pixels::Filled(1, 1, white));
    const auto mark = [&](const Rect& rect) { Painter::DrawTexture({}, rect, paper, {0, 0, 1, 1}, {0, 1, 0, 1}); };
    Paint([&] {
        for (const float x : {0.0f, 20.0f, 40.0f}) {
            Fill({x, 0, 10, 10}, {1, 0, 0, 1});
            mark({x, 0, 5, 5});
        }
        // Blue has the state of the red batch but covers a green mark drawn after it. Joining that
        // batch would put it beneath the mark, so it opens a third. The red squares may join, as
        // they touch no earlier mark.
        Fill({20, 0, 2, 2}, {0, 0, 1, 1});
    });
    EXPECT_THAT((std::array{At(48, 8), At(42, 2), At(23, 3), At(21, 1)}), testing::ElementsAre(red, green, green, blue));
    EXPECT_EQ(Painter::LastFrame().batches, 3);
}

TEST_F(PainterTest, SlicesKeepTheirSizeAndAFillCutsWithoutStretching)
{
    const auto sprite = Framed();
    const auto dense = sprite.Clone();
    dense->density = 2;
    Paint([&] {
        // The shift of 0.3 must not blur or move the edges: the rims are still exactly 4 pixels.
        Painter::DrawSprite({.origin = {0.3f, 0.3f}}, {0, 0, 200, 100}, sprite.Get(), Color::White());
        // At density 2 the rim of 4 pixels takes up 2 on the screen.
        Painter::DrawSprite({}, {300, 0, 200, 100}, dense.Get(), Color::White());
        // 0.025 of 200 is 5 pixels: 4 of the green rim and 1 of blue. Squeezing the picture into
        // them would show other colours.
        Painter::DrawSprite({}, {600, 0, 200, 100}, sprite.Get(), Color::White(), nullptr, {0, 0, 0.025f, 1});
    });
    EXPECT_THAT((std::array{At(100, 100), At(100, 96), At(100, 95), At(3, 50), At(4, 50)}),
                testing::ElementsAre(black, red, blue, green, blue));
    EXPECT_THAT((std::array{At(301, 50), At(302, 50)}), testing::ElementsAre(green, blue));
    EXPECT_THAT((std::array{At(603, 50), At(604, 50), At(605, 50)}), testing::ElementsAre(green, blue, black));
}

TEST_F(PainterTest, FlatPartsAreDrawnOnceInTheirColourUnlessAMaterialNeedsThePicture)
{
    // White is not the picture's colour, so that it shows which way a part was drawn.
    const auto sprite = Framed();
    // One bit for each of the nine parts, from the bottom row up and left to right. Bits 2 and 4
    // are set: the bottom right corner and the middle.
    sprite->flatParts = 0b000'010'100;
    sprite->flatColor = Color::White();
    const Material plain;
    Paint([&] {
        Painter::DrawSprite({}, {0, 0, 200, 100}, sprite.Get(), {1, 1, 1, 0.5f});
        Painter::DrawSprite({}, {300, 0, 200, 100}, sprite.Get(), Color::White(), &plain);
    });
    // White at half strength over black gives 128. A part drawn twice would be brighter, about
    // 191.
    EXPECT_THAT(At(100, 50), IsNearColor(Rgba{128, 128, 128}));
    EXPECT_THAT(At(198, 2), IsNearColor(Rgba{128, 128, 128}));
    // The top right corner is not marked flat and shows the picture's red.
    EXPECT_THAT(At(198, 98), IsNearColor(Rgba{128, 0, 0}));
    // Even a material with default values keeps the flat colour from being used.
    EXPECT_EQ(At(400, 50), blue);
}

TEST_F(PainterTest, MaterialsColourWhatIsDrawn)
{
    // The cut starts 8 pixels left of the picture, so the left half of the mask is empty and the
    // right half white.
    Pixels rightHalf = Pixels::Filled(16, 16, white).Cut({-8, 0, 16, 16});
    const auto mask = Sprite::FromTexture(Texture::FromPixels(rightHalf));
    // rim is read 2 pixels inside the red square and middle near its centre, right of the mask's
    // edge at x = 100. Grey weighs red with 0.299: 255 * 0.299 gives 76. Additive adds red to the
    // blue below, and half strength mixes the two.
    const struct {
        const char* what;
        Material material;
        Rgba rim, middle;
    } cases[] = {
        {"grey", {.shader = Shader::Gray}, {76, 76, 76}, {76, 76, 76}},
        {"additive", {.additive = true}, {255, 0, 255}, {255, 0, 255}},
        {"weak", {.colorStrength = 0.5f}, {128, 0, 128}, {128, 0, 128}},
        {"fill", {.shader = Shader::Fill, .fillColor = {0, 1, 0, 1}, .fillPhase = 0.5f}, {128, 128, 0}, {128, 128, 0}},
        {"gold", {.shader = Shader::Gold}, red, red},
        {"outline", {.shader = Shader::Outline, .outlineColor = {0, 1, 0, 1}, .outlineWidth = 4}, green, red},
        {"mask", {.shader = Shader::Mask, .mask = mask}, blue, red},
    };
    for (const auto& [what, material, rim, middle] : cases) {
        Paint([&] {
            Fill({0, 0, 200, 200}, {0, 0, 1, 1});
            Fill({50, 50, 100, 100}, {1, 0, 0, 1}, &material);
        });
        EXPECT_THAT(At(52, 100), IsNearColor(rim)) << what;
        EXPECT_THAT(At(120, 100), IsNearColor(middle)) << what;
    }
}

TEST_F(PainterTest, ClipsAndMasksNestAndLeaveNothingBehind)
{
    // What is drawn between BeginMask and EndMask gives the shape. Drawing stays limited to it
    // until PopMask.
    const auto masked = [](const Rect& shape) {
        Painter::BeginMask();
        Fill(shape, Color::White());
        Painter::EndMask();
    };
    Paint([&] {
        Painter::PushClip({0, 0, 1280, 50});
        masked({100, 0, 200, 100});
        masked({200, 0, 200, 100});
        // Masks nest by overlap: 100 to 300 and 200 to 400 leave x from 200 to 300, and the clip
        // leaves y below 50.
        Fill(WholeScreen, {1, 0, 0, 1});
        Painter::PopMask();
        // With the inner mask gone, 100 to 300 holds again, and this clip narrows it to 100 to
        // 120.
        Painter::PushClip({0, 0, 120, 720});
        Fill(WholeScreen, {0, 1, 0, 1});
        Painter::PopClip();
        Painter::PopMask();
        Painter::PopClip();
        masked({500, 0, 100, 100});
        // No clip is left, so the mask is filled up to y = 100; the check at (550, 70) would be
        // black if the first clip still held.
        Fill(WholeScreen, {0, 0, 1, 1});
        Painter::PopMask();
    });
    EXPECT_THAT((std::array{At(50, 10), At(110, 10), At(150, 10), At(250, 10), At(350, 10), At(550, 70)}),
                testing::ElementsAre(black, green, black, red, black, blue));
    EXPECT_THAT((std::array{At(110, 70), At(250, 70)}), testing::Each(black));
}

TEST_F(PainterTest, BlurShowsWhatLiesBelowAndLeavesWhatLiesAboveSharp)
{
    const Material blur{.shader = Shader::Blur, .size = 9};
    const auto paintWith = [&](const Rect& blurred, int times) {
        Paint([&] {
            Fill({0, 0, 640, 400}, Color::White());
            for (int count = 0; count < times; ++count)
                Fill(blurred, Color::White(), &blur);
            // Drawn after the blur, so its edge between x = 799 and 800 has to stay sharp.
            Fill({800, 0, 10, 10}, {1, 0, 0, 1});
        });
    };

    paintWith(WholeScreen, 1);
    EXPECT_THAT((std::array{At(100, 100), At(100, 600), At(800, 5), At(799, 5)}), testing::ElementsAre(white, black, red, black));
    // x = 640 is the edge of the white area, where blurring leaves about half the brightness.
    EXPECT_NEAR(At(640, 100).r, 125, 10);
    const int once = At(655, 100).r;
    paintWith(WholeScreen, 2);
    // The second blur works on the result of the first and carries light further past the edge.
    EXPECT_GT(At(655, 100).r, once + 5);

    paintWith({0, 0, 1280, 200}, 1);
    EXPECT_NEAR(At(640, 100).r, 125, 10);
    // Above y = 200 nothing is blurred, and the edge stays hard.
    EXPECT_THAT((std::array{At(639, 300), At(640, 300)}), testing::ElementsAre(white, black));
}

TEST_F(PainterTest, OnlyAFrameThatDiffersIsDrawn)
{
    const auto texture = Texture::FromPixels(Pixels::Filled(2, 2, red));
    const auto isDrawn = [&](float x) {
        Paint([&] { Painter::DrawTexture({}, {x, 0, 10, 10}, texture, {0, 0, 1, 1}, Color::White()); });
        return Renderer::TakeNewFrame();
    };
    EXPECT_TRUE(isDrawn(0));
    EXPECT_FALSE(isDrawn(0));
    EXPECT_TRUE(isDrawn(1));
    // The draw calls stay the same and just the pixels differ, so a comparison of calls alone
    // would miss the change.
    texture->Replace(Pixels::Filled(2, 2, blue));
    EXPECT_TRUE(isDrawn(1));
    EXPECT_EQ(At(5, 5), blue);
    // Once the screen is forgotten, even an equal frame has to be drawn again.
    Renderer::ForgetScreen();
    EXPECT_TRUE(isDrawn(1));
}

TEST_F(PainterTest, WhatShowsThroughAPictureOverTheWholeScreenIsStillDrawn)
{
    // Covering the whole screen does not hide what is below, as alpha is 128. The colour beneath
    // comes through with 255 - 128 = 127; were it skipped, 0 would be left.
    const auto veil = Ref<Texture>::Make(Pixels::Filled(4, 4, {0, 0, 0, 128}));
    for (const Color& below : {Color{1, 0, 0, 1}, Color{0, 0, 1, 1}}) {
        Paint([&] {
            Fill({0, 0, 640, 400}, below);
            Painter::DrawTexture({}, WholeScreen, veil, {0, 0, 1, 1}, Color::White());
        });
        EXPECT_NEAR(below.r > 0 ? At(5, 5).r : At(5, 5).b, 127, 3);
    }
}

TEST_F(PainterTest, AKeptBlurCatchesUpWithAChangeBelowIt)
{
    const Material blur{.shader = Shader::Blur, .size = 9};
    for (const Color& below : {Color{1, 0, 0, 1}, Color{0, 0, 1, 1}}) {
        // Several equal frames allow a blurred picture to be kept. After the switch from red to
        // blue it must not go on showing the old colour.
        for (int frames = 0; frames < 4; ++frames)
            Paint([&] {
                Fill(WholeScreen, below);
                Fill(WholeScreen, Color::White(), &blur);
            });
        EXPECT_THAT(At(100, 100), IsNearColor(below.r > 0 ? red : blue));
    }
}

TEST_F(PainterTest, APictureThatIsNotAwaitedAppearsOnceItIsDecodedAlsoAfterItWasFreed)
{
    const std::string file = Files::DataFolder() + "/picture.png";
    ASSERT_TRUE(Pixels::Filled(512, 512, {255, 0, 0, 128}).WritePng(file));
    Texture::SetAwaited(false);
    // The size is given up front, so it is known before decoding. The loader can run again after
    // the picture was freed, so the file has to stay in place.
    const auto texture =
        Ref<Texture>::Make("picture", [=] { return Pixels::Decode(*Files::Read(file)); }, PixelRect{0, 0, 512, 512});
    // The second round draws at x = 25 and reads x = 30, which was black in the first, so a
    // leftover frame cannot pass.
    for (const int x : {5, 25}) {
        ASSERT_TRUE(PassUntil([&] { return !texture->IsLate(); }));
        EXPECT_FALSE(Texture::AnyIsLate());
        Paint([&] { Painter::DrawTexture({}, {float(x), 0, 10, 10}, texture, {0, 0, 1, 1}, Color::White()); });
        EXPECT_THAT(At(x + 5, 5), IsNearColor(Rgba{128, 0, 0, 255}));

        // After some scenes without it, it is read anew.
        for (int scenes = 0; scenes < 5; ++scenes)
            Texture::FreeUndrawn();
    }
}

TEST_F(PainterTest, TexturesWrapTakeChangesAndOutliveTheWindow)
{
    const auto texture = Texture::FromPixels({2, 1, {red, green}});
    texture->SetWraps(true);
    // The picture is shown twice over 4 pixels, starting at its middle. Pixel centres fall on
    // 0.75, 1.25 and 1.75, which wrap to green, red and green.
    const auto paint = [&] { Painter::DrawTexture({}, {0, 0, 4, 4}, texture, {0.5f, 0, 2, 1}, Color::White()); };
    Paint(paint);
    EXPECT_THAT((std::array{At(0, 0), At(1, 0), At(2, 0)}), testing::ElementsAre(green, red, green));

    texture->Replace({2, 1, {blue, green}});
    Paint(paint);
    EXPECT_EQ(At(1, 0), blue);

    // A new window is opened while the texture lives on; its replaced content has to appear there
    // too.
    ASSERT_TRUE(Window::Open({.width = 64, .height = 64, .offscreen = true}));
    std::vector<Vec2> sizes;
    Window::Changes().Subscribe(&lifetime, [&](Vec2 size) { sizes.push_back(size); });
    Window::SetSize(200, 100);
    Paint([&] {
        paint();
        Fill({190, 90, 10, 10}, Color::White());
    });
    // Exactly one change is reported, for SetSize, as the subscription comes after Open.
    EXPECT_THAT(sizes, testing::ElementsAre(Vec2{200, 100}));
    EXPECT_THAT((std::array{At(1, 0), At(199, 99)}), testing::ElementsAre(blue, white));
}

TEST_F(PainterTest, AShapeIsFilledInPartByPartAndDrawnInAnyColour)
{
    // A shape holds coverage without colour, and the colour is given when drawing. While empty it
    // shows nothing.
    const auto shape = Ref<Texture>::Make(Coverage::Empty(3, 2));
    const auto paint = [&] {
        Fill({0, 0, 3, 2}, {0, 0, 1, 1});
        Painter::DrawTexture({}, {0, 0, 3, 2}, shape, {0, 0, 1, 1}, Color{1, 0, 0, 1});
    };
    Paint(paint);
    EXPECT_EQ(At(1, 0), blue);

    // Rows of the shape count from the top, so row 1 of 2 is y = 0 on the screen. The part covers
    // x = 1 fully and x = 2 by half.
    shape->Write(1, 1, {2, 1, {255, 128}});
    Paint(paint);
    EXPECT_THAT((std::array{At(0, 0), At(1, 0), At(1, 1)}), testing::ElementsAre(blue, red, blue));
    EXPECT_THAT(At(2, 0), IsNearColor(Rgba{128, 0, 127, 255}));
    // Two columns from x = 2 would end at 4 in a shape 3 wide, so the write is refused.
    EXPECT_THROW(shape->Write(2, 1, {2, 1, {255, 255}}), std::out_of_range);
}

} // namespace
