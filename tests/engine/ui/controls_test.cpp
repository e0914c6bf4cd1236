/*
 * Drives the controls with simulated taps, keys and typing and compares what they report. Record
 * gathers what a stream delivers from the moment of the call. The lists recorded from OnValue
 * therefore begin with the value at that time, while those from presses, choices and submits begin
 * empty. The tests depend on this: a change that should stay quiet shows up as one element too
 * many.
 */
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/input/input.h"
#include "engine/ui/input/simulated_input.h"
#include "support/interface_test.h"

class PressTally : public Component {
public:
    int sum = 0;
    void Add(int amount) { sum += amount; }
    FIELDS_OF(Component)
    METHODS(Add)
};
COMPONENT(PressTally)

namespace {

using namespace SimulatedInput;
using testing::ElementsAre;
using ControlsTest = InterfaceTest;

// The middle of the 1280 by 720 screen, where OnCanvas puts objects whose template names no other
// place.
constexpr Vec2 Center{640, 360};

TEST_F(ControlsTest, ADropdownUnfoldsOverItsNeighboursAndStaysOnTheScreen)
{
    // The dropdown stands inside a clip 100 high, and a button built after it covers the rest of
    // the screen. The menu has to get out of the clip and lie above that button for its options to
    // be tapped.
    const auto clip = OnCanvas(R"({"at": "bottom 300x100", "RectClip": {}, "+Sort": "Dropdown"})");
    Build(R"({"at": "bottom 0,100 1280x620", "Button": {}})")->SetParent(clip->Parent());
    const auto dropdown = clip->GetBelow<Dropdown>();
    dropdown->SetOptions({"Name", "Level", "Last seen"});
    const auto values = Record(dropdown->OnValue());
    const auto choices = Record(dropdown->OnChoice());

    // Only three options exist, so 7 becomes the last index, 2.
    dropdown->SetIndex(7);
    EXPECT_TRUE(TapNamed("Sort") && TapNamed("Option1"));
    EXPECT_EQ(dropdown->Object()->Find("Label")->Get<Label>()->Text(), "Level");
    // Picking what is already chosen reports neither a value nor a choice.
    EXPECT_TRUE(TapNamed("Sort") && TapNamed("Option1"));
    EXPECT_TRUE(TapNamed("Sort") && dropdown->IsOpen());
    Tap(Vec2{10, 700});
    EXPECT_FALSE(dropdown->IsOpen());
    dropdown->SetOptions({});
    // The last 0 comes from emptying the options. Choices holds a single entry, because SetIndex
    // and SetOptions do not count as a player's choice.
    EXPECT_THAT(*values, ElementsAre(0, 2, 1, 0));
    EXPECT_THAT(*choices, ElementsAre(1));

    dropdown->SetOptions(std::vector<std::string>(40, "Many"));
    dropdown->SetIndex(39);
    dropdown->Open();
    // Forty options do not fit, so the menu must end below the upper edge and still have the
    // chosen last entry within reach of a tap.
    EXPECT_LT(BoundsOf(clip->FindBelow("Menu")).Max().y, 720);
    EXPECT_TRUE(TapNamed("Option39"));
}

TEST_F(ControlsTest, LimitAndSoundBelongToTheButton)
{
    const auto object = OnCanvas(R"({"at": "100x50", "PressTally": {},
        "Button": {"onPress": [{"target": ".", "method": "Add", "argument": 10}]}})");
    const auto button = object->Get<Button>();
    int sounds = 0;
    Button::SetPressSound([&] { ++sounds; });
    // Game time stands still from here on, so the limit between presses has to run on real time.
    Clock::SetTimeScale(0);
    const auto first = Record(button->OnPress());
    const auto every = Record(button->EveryPress());
    Tap(Center);
    const auto second = Record(button->OnPress());
    Pass(0.28);
    Tap(Center);
    Pass(0.02);
    button->Press();
    // One of the three presses falls to the limit: OnPress and the sound get two, EveryPress and
    // the calls in the template all three, 3 * 10 = 30. second was recorded after the first press
    // and so has one less.
    EXPECT_EQ(first->size(), 2u);
    EXPECT_EQ(second->size(), 1u);
    EXPECT_EQ(every->size(), 3u);
    EXPECT_EQ(sounds, 2);
    EXPECT_EQ(object->Get<PressTally>()->sum, 30);

    Pass(1);
    // The right button must not press: every grows only by the tap that follows, from 3 to 4.
    Down(Center, WindowEvent::RightButton);
    Up(Center, WindowEvent::RightButton);
    // A silent press makes no sound, so sounds stays at 2. The handler destroys the button in the
    // middle of its own press.
    button->OnSilentPress().Subscribe(&lifetime, [object] { object->Destroy(); });
    Tap(Center);
    EXPECT_EQ(every->size(), 4u);
    EXPECT_EQ(sounds, 2);
    EXPECT_FALSE(object);
}

TEST_F(ControlsTest, AButtonThatIsNotUsableLooksSoAndSwallowsPresses)
{
    const auto panel = OnCanvas(R"({"at": "fill", "Button": {},
        "+": {"CanvasGroup": {},
            "+Buy": {"at": "100x50", "Image": {},
                "Button": {"disabledLook": [{"color": "#000"}], "pressedLook": [{"color": "#00F"}]}}}})");
    const auto button = panel->FindBelow("Buy")->Get<Button>();
    const auto group = panel->GetBelow<CanvasGroup>();
    const auto face = button->Target();
    // Merged with the panel behind it, so that a tap falling through the unusable button would be
    // noticed too.
    const auto presses = Record(button->EveryPress().Merge(panel->Get<Button>()->EveryPress()));

    group->SetUsable(false);
    face->SetColor({1, 0, 0, 0.5f});
    // A look replaces the colour, but the alpha of 0.5 still comes from the face.
    EXPECT_EQ(face->ShownColor(), (Color{0, 0, 0, 0.5f}));
    Tap(Center);
    button->Press();
    EXPECT_TRUE(presses->empty());

    group->SetUsable(true);
    Down(Center);
    EXPECT_EQ(face->ShownColor(), (Color{0, 0, 1, 0.5f}));
    // Hiding the button ends the press: the release does not count, and the usual look is back
    // when it is shown again.
    button->Object()->Show(false);
    Up(Center);
    button->Object()->Show(true);
    EXPECT_EQ(face->ShownColor(), (Color{1, 0, 0, 0.5f}));
    EXPECT_TRUE(presses->empty());
}

TEST_F(ControlsTest, TogglesOfAGroupTellTheOffBeforeTheOn)
{
    const auto tabs = OnCanvas(R"({"ToggleGroup": {}, "RowLayout": {},
        "+A": {"at": "50x50", "Toggle": {"isOn": true, "group": "..", "shownWhenOn": ["Page"]}, "+Page": {"active": false}},
        "+B": {"at": "50x50", "Toggle": {}}})");
    const auto group = tabs->Get<ToggleGroup>();
    const auto a = tabs->Find("A")->Get<Toggle>();
    const auto b = tabs->Find("B")->Get<Toggle>();
    b->SetGroup(group);
    EXPECT_TRUE(tabs->Find("A/Page")->IsShown());
    const auto named = [](char name) { return [name](bool on) { return fmt::format("{}{}", name, on ? '+' : '-'); }; };
    const auto values = Record(a->OnValue().Select(named('a')).Merge(b->OnValue().Select(named('b'))));
    const auto presses = Record(b->OnPress());

    TapNamed("B");
    // b is on already and may not be switched off by a tap. Its value does not change, yet the
    // press is reported as true.
    TapNamed("B");
    EXPECT_FALSE(tabs->Find("A/Page")->IsShown());
    b->SetOn(true);
    // Code may switch off the last toggle even while allowSwitchOff is false, which leaves the
    // group without a choice.
    b->SetOn(false);
    EXPECT_FALSE(group->Chosen());
    group->allowSwitchOff = true;
    TapNamed("B");
    TapNamed("B");
    EXPECT_THAT(*values, ElementsAre("a+", "b-", "a-", "b+", "b-", "b+", "b-"));
    EXPECT_THAT(*presses, ElementsAre(true, true, true, false));

    // A locked tab sends the player back.
    b->OnValue().Where([](bool on) { return on; }).Subscribe(&lifetime, [a] { a->SetOn(true); });
    // Subscribed after the handler that switches back to a while b is still telling of its change.
    // The last value to arrive here must be the off and not the outdated on.
    const auto later = Record(b->OnValue());
    TapNamed("B");
    EXPECT_EQ(group->Chosen(), a);
    EXPECT_FALSE(later->back());
}

TEST_F(ControlsTest, AToggleKeepsQuietDuringASceneChange)
{
    OpenPack("scenes", {{"next.scene", "{}"}});
    const auto toggle = OnCanvas(R"({"active": false, "Toggle": {"isOn": true}})")->Get<Toggle>();
    const auto values = Record(toggle->OnValue());
    // No frame follows, so the change is still under way for the rest of the test.
    Scene::LoadScene("scenes", "Next");
    toggle->SetOn(false);
    EXPECT_THAT(*values, ElementsAre(true));
    // The quiet change did happen: a new subscriber starts with false.
    EXPECT_THAT(*Record(toggle->OnValue()), ElementsAre(false));
}

TEST_F(ControlsTest, ASliderFollowsThePointerWithinItsRange)
{
    const auto object = OnCanvas(R"({"at": "200x40", "Image": {},
        "Slider": {"minValue": 1, "maxValue": 11, "wholeNumbers": true, "fill": ".", "knob": "Knob"},
        "+Knob": {"at": "20x20"}})");
    const auto slider = object->Get<Slider>();
    const auto values = Record(slider->OnValue());
    // The slider spans x 540 to 740, so each of its ten steps is 20 wide. (603 - 540) / 20 = 3.15
    // gives 1 + 3 = 4, and the knob settles at 540 + 60 = 600.
    Down({603, 360});
    EXPECT_THAT(CenterOf(object->Find("Knob")), IsNearPoint(Vec2{600, 360}));
    EXPECT_FLOAT_EQ(object->Get<Image>()->FillAmount(), 0.3f);
    Up({1200, 0});
    // 11 fits into 1 to 20, so nothing is reported. The next range cuts it to 5, and NAN falls
    // back to the minimum of 1.
    slider->SetRange(1, 20);
    slider->SetRange(1, 5);
    slider->SetValue(NAN);
    slider->SetUsable(false);
    Tap(Center);
    EXPECT_THAT(*values, ElementsAre(1, 4, 11, 5, 1));
}

class InputFieldTest : public InterfaceTest {
protected:
    // Must stand before field and label, which are initialised from it.
    Link<SceneObject> object = OnCanvas(R"({"at": "300x60",
        "InputField": {"label": "Text", "placeholder": "Hint", "characterLimit": 8},
        "+Hint": {},
        "+Text": {"at": "fill", "Label": {"align": "Left"}}})");
    Link<InputField> field = object->Get<InputField>();
    Link<Label> label = object->GetBelow<Label>();
};

TEST_F(InputFieldTest, EditsWholeCharactersUpToTheLimit)
{
    // No field has the focus yet, so this text goes nowhere.
    SimulatedInput::Type("lost");
    Tap(Center);
    const auto values = Record(field->OnValue());
    SimulatedInput::Type("<b>가");
    EXPECT_EQ(label->CharacterCount(), 4) << "markup is off";
    EXPECT_FALSE(object->Find("Hint")->IsShown());
    PressKey(Key::Left);
    // The caret stands before 가. Line breaks are dropped, and an emoji counts as two towards the
    // limit of 8: 4 + 1 + 2 = 7 leaves no room for the second one.
    Input::Handle({.kind = WindowEvent::Kind::KeyDown, .key = Key::Paste, .text = "x\r\n😀😀"});
    PressKey(Key::Delete);
    PressKey(Key::Backspace);
    // The field begins at x 490, so this tap sets the caret before the first character. Backspace
    // then has nothing to delete.
    Tap(Vec2{491, 360});
    PressKey(Key::Backspace);
    SimulatedInput::Type("é");
    // 7 + 2 is above 8, and the emoji is left out whole instead of being cut in half.
    field->SetText("1234567😀");
    field->Clear();
    EXPECT_THAT(*values, ElementsAre("", "<b>가", "<b>x😀가", "<b>x😀", "<b>x", "é<b>x", "1234567", ""));
    EXPECT_TRUE(object->Find("Hint")->IsShown());
}

TEST_F(InputFieldTest, ComposedTextIsShownAtOnceAndCountsWhenSettled)
{
    const auto submits = Record(field->OnSubmit());
    field->Focus();
    Compose("ㅎ");
    Compose("한");
    // Enter belongs to the composition while one is open, so nothing is submitted: submits holds
    // only the later "한글".
    PressKey(Key::Enter);
    EXPECT_EQ(label->Text(), "한");
    EXPECT_EQ(field->Text(), "");
    SimulatedInput::Type("한");
    Compose("글");
    // Leaving the field settles the open composition and adds it to the text.
    Tap(Vec2{10, 10});
    EXPECT_FALSE(InputField::Focused());
    EXPECT_EQ(field->Text(), "한글") << "a tap on a send button must not lose the last syllable";

    field->Focus();
    PressKey(Key::Enter);
    EXPECT_THAT(*submits, ElementsAre("한글"));

    field->Focus();
    PressKey(Key::Escape);
    Frames();
    EXPECT_FALSE(InputField::Focused());
    // The Escape that left the field must not count as the back key as well.
    EXPECT_FALSE(Input::IsBackHeld());
}

} // namespace
