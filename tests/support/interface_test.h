#pragma once

#include "engine/ui/screen.h"
#include "engine/ui/ui.h"
#include "support/engine_test.h"

inline void PrintTo(const Vec2& point, std::ostream* out)
{
    *out << ToJson(point);
}
inline void PrintTo(const Vec3& point, std::ostream* out)
{
    *out << ToJson(point);
}
inline void PrintTo(const Rect& rect, std::ostream* out)
{
    *out << ToJson(rect);
}

MATCHER_P(IsNearPoint, expected, "")
{
    return (arg - expected).Length() < 0.01f;
}

MATCHER_P(IsNearRect, expected, "")
{
    return (arg.Min() - expected.Min()).Length() < 0.01f && (arg.Max() - expected.Max()).Length() < 0.01f;
}

// The base of tests of the interface layer, which is installed in the frame.
class InterfaceTest : public EngineTest {
public:
    // Makes a template's node the only child of a new canvas.
    static Link<SceneObject> OnCanvas(std::string_view node)
    {
        return Build(fmt::format(R"({{"Canvas": {{}}, "+": {}}})", node))->Children().front();
    }

protected:
    InterfaceTest() { Ui::Install(); }

    // In screen pixels.
    static Rect BoundsOf(Link<SceneObject> object) { return Screen::Bounds(object->transform); }

    // All that the stream gives from now on.
    template<class T> Ref<std::vector<T>> Record(const Stream<T>& stream)
    {
        const auto values = Ref<std::vector<T>>::Make();
        stream.Subscribe(&lifetime, [values](const T& value) { values->push_back(value); });
        return values;
    }
};
