#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/hit_test.h"
#include "engine/ui/input/input.h"
#include "engine/ui/input/pointer.h"
#include "engine/ui/input/pointer_events.h"
#include "engine/ui/input/simulated_input.h"
#include "support/interface_test.h"

namespace {

using namespace SimulatedInput;
using testing::ElementsAre;

class InputTest : public InterfaceTest {
protected:
    static std::string NameAt(Vec2 point)
    {
        const auto hit = HitTest(point);
        return hit ? hit->name : "";
    }

    void Note(const Stream<PointerEvent>& stream, std::string word)
    {
        stream.Subscribe(&lifetime, [this, word] { notes.push_back(word); });
    }

    std::vector<std::string> TakeNotes() { return std::exchange(notes, {}); }

    std::vector<std::string> notes;
};

TEST_F(InputTest, TheTopmostGraphicThatCatchesTouchesIsHit)
{
    const auto screen = OnCanvas(R"({"name": "Ground", "at": "fill", "Image": {"color": "#0000", "catchesTouches": true},
        "+Window": {"at": "100x100", "RectClip": {}, "CanvasGroup": {},
            "+Wide": {"at": "400x40", "Image": {"catchesTouches": true}},
            "+Turned": {"at": "80x10", "rotation": 90, "Image": {"catchesTouches": true}},
            "+": [
                {"at": "fill", "Label": {"text": "no obstacle"}},
                {"at": "fill", "Image": {"enabled": false, "catchesTouches": true}},
                {"at": "fill", "scale": 0, "Image": {"catchesTouches": true}}]},
        "+Small": {"at": "bottom-left 10x10", "Button": {"touchMargin": 20}}})");
    const std::pair<Vec2, std::string_view> cases[] = {
        {{640, 390}, "Turned"}, {{670, 360}, "Wide"}, {{700, 360}, "Ground"}, {{25, 25}, "Small"}, {{-50, 100}, ""}};
    for (const auto& [point, name] : cases)
        EXPECT_EQ(NameAt(point), name);

    screen->Find("Window")->Get<CanvasGroup>()->SetBlocksTouches(false);
    EXPECT_EQ(NameAt({670, 360}), "Ground");

    const auto cover = OnCanvas(R"({"name": "Cover", "at": "fill", "Image": {"catchesTouches": true}})");
    EXPECT_EQ(NameAt({25, 25}), "Cover");
    EXPECT_FALSE(TapNamed("Small"));
    cover->Parent()->Get<Canvas>()->SetSortOrder(-1);
    EXPECT_TRUE(TapNamed("Ground/Small"));
}

TEST_F(InputTest, ATouchBecomesAPressOrADragWithItsDrop)
{
    const auto board = OnCanvas(R"({
        "+Slot": {"at": "200,0 100x100", "Image": {"catchesTouches": true}},
        "+Card": {"at": "100x100", "+": {"at": "fill", "Image": {"catchesTouches": true}}}})");
    const auto card = PointerEvents::Of(board->Find("Card"));
    const auto slot = PointerEvents::Of(board->Find("Slot"));
    Note(card->Downs(), "down");
    Note(card->Ups(), "up");
    Note(card->Presses(), "press");
    Note(slot->Presses(), "slot pressed");

    Drag({600, 360}, {680, 360});
    EXPECT_THAT(TakeNotes(), ElementsAre("down", "up", "press")) << "nothing takes drags, so a slide still presses";
    Drag({640, 360}, {840, 360});
    EXPECT_THAT(TakeNotes(), ElementsAre("down", "up"));

    Note(card->DragBegins(), "begin");
    Note(card->DragEnds(), "end");
    Note(slot->Enters(), "enter");
    Note(slot->Drops(), "drop");
    Note(slot->Exits(), "exit");
    const auto drags = Record(card->Drags());
    const auto drops = Record(slot->Drops());
    Drag({640, 360}, {654, 360});
    EXPECT_THAT(TakeNotes(), ElementsAre("down", "up", "press"));
    Drag({640, 360}, {670, 360});
    EXPECT_THAT(TakeNotes(), ElementsAre("down", "begin", "up", "end"));
    EXPECT_EQ(drags->back().delta, (Vec2{6, 0}));
    Drag({640, 360}, {840, 360});
    EXPECT_THAT(TakeNotes(), ElementsAre("down", "begin", "enter", "up", "drop", "end", "exit"));
    EXPECT_EQ(drops->front().dragged, card->Object());

    Down({640, 360});
    Move({840, 360});
    Input::Handle({.kind = WindowEvent::Kind::FocusLost});
    Up({840, 360});
    EXPECT_THAT(TakeNotes(), ElementsAre("down", "enter", "begin", "up", "end", "exit"));
}

TEST_F(InputTest, AHandlerMayDestroyItsObjectOrCancelThePointer)
{
    const auto card = PointerEvents::Of(OnCanvas(R"({"at": "100x100", "Image": {"catchesTouches": true}})"));
    Note(card->Drags(), "drag");
    Note(card->DragEnds(), "end");
    Note(card->Presses(), "press");
    card->DragBegins().First().Subscribe(&lifetime, [] { Input::CancelPointers(); });
    Drag({640, 360}, {680, 360});
    EXPECT_THAT(TakeNotes(), ElementsAre("end"));

    card->Ups().Subscribe(&lifetime, [card] { card->Object()->Parent()->Destroy(); });
    Tap(Vec2{640, 360});
    EXPECT_THAT(TakeNotes(), ElementsAre());
}

TEST_F(InputTest, OnlyWhatHasComeUnderAFingerThatGoesOnTappingIsPressedAstray)
{
    const auto board = OnCanvas(R"({
        "+Less": {"at": "-40,0 70x70", "Button": {}}, "+More": {"at": "40,0 70x70", "Button": {}},
        "+Buy": {"at": "40,0 70x70", "active": false, "Button": {}}})");
    for (const char* name : {"Less", "More", "Buy"})
        board->Find(name)->Get<Button>()->EveryPress().Subscribe(
            &lifetime, [this, name] { notes.push_back(Pointer::IsStray() ? std::string(name) + " astray" : name); });
    constexpr Vec2 Between{640, 360}, OnLess{630, 360}, OnMore{650, 360};
    for (const Vec2 point : {Between, OnMore, OnLess})
        Tap(point);
    EXPECT_THAT(TakeNotes(), ElementsAre("More", "Less")) << "he has missed, and tries again";

    board->Find("Buy")->Show(true);
    for (const Vec2 point : {OnMore, OnLess})
        Tap(point);
    EXPECT_THAT(TakeNotes(), ElementsAre("Buy astray", "Less"));
    Pass(0.6);
    Tap(OnMore);
    EXPECT_THAT(TakeNotes(), ElementsAre("Buy"));
}

TEST_F(InputTest, AReleaseIsReadableForOneFrame)
{
    Input::Feed({.kind = WindowEvent::Kind::PointerDown, .position = {5, 6}});
    Frames();
    Input::Feed({.kind = WindowEvent::Kind::PointerUp, .position = {7, 8}});
    Frames();
    EXPECT_TRUE(Input::WentUpThisFrame());
    EXPECT_EQ(Input::PointerPosition(), (Vec2{7, 8}));
    Frames();
    EXPECT_FALSE(Input::WentUpThisFrame());
}

TEST_F(InputTest, TheBackKeyRepeatsInRealTimeCountedFromItsStroke)
{
    Clock::SetTimeScale(0);
    const auto presses = Record(Input::BackPresses());
    PressKey(Key::Escape);
    Frames();
    EXPECT_TRUE(Input::IsBackHeld());
    Frames();
    EXPECT_FALSE(Input::IsBackHeld());
    PressKey(Key::Escape);
    Pass(0.3);
    EXPECT_EQ(presses->size(), 1u) << "the second stroke came too soon";

    Input::Handle({.kind = WindowEvent::Kind::KeyDown, .key = Key::Escape});
    Frames();
    const auto late = Record(Input::BackPresses(1));
    Input::Handle({.kind = WindowEvent::Kind::KeyDown, .key = Key::Escape, .isRepeat = true});
    Pass(0.7);
    EXPECT_EQ(presses->size(), 4u);
    EXPECT_EQ(late->size(), 0u);
}

} // namespace
