#pragma once

#include "engine/draw/painter.h"
#include "engine/platform/window.h"
#include "support/engine_test.h"

inline void PrintTo(const Rgba& color, std::ostream* out)
{
    *out << fmt::format("({}, {}, {}, {})", color.r, color.g, color.b, color.a);
}

MATCHER_P(IsNearColor, expected, "")
{
    constexpr int tolerance = 3;
    return std::max({std::abs(arg.r - expected.r), std::abs(arg.g - expected.g), std::abs(arg.b - expected.b)}) <= tolerance;
}

// The base of tests that look at pixels: an offscreen window of the reference size is open.
class DrawingTest : public EngineTest {
protected:
    static constexpr Rgba black{0, 0, 0, 255}, white{255, 255, 255, 255};
    static constexpr Rgba red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255};

    void SetUp() override { ASSERT_TRUE(Window::Open({.offscreen = true})); }
    ~DrawingTest() override { Window::Close(); }

    // Paints a frame on black and reads it back.
    void Paint(const std::function<void()>& paint)
    {
        Painter::Begin();
        paint();
        Painter::End();
        frame = Window::ReadFrame();
    }

    // From the lower left, as the painter counts.
    Rgba At(int x, int y) const { return frame.At(x, frame.height - 1 - y); }

    Pixels frame;
};
