/*
 * Runs the scene and popup managers on screens and popups written as short JSON templates. The
 * constructor serves them in packs, patches, starts the popups and goes to the menu, in that
 * order, because patching takes what has been served and the menu comes out of a pack. Go,
 * PressBack and Tap then drive the game and let time pass. Ask notes answers in the fixture's
 * trace, while Stack reads the shown objects into a trace of its own.
 */
#include "support/screens_test.h"

#include "app/game.h"
#include "base/enums/e_popupbox_type.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"

// The component that each served screen carries. It claims the back key on start, and its
// registration below lets the JSON refer to it by name.
class TestScreen : public BaseScene {
public:
    FIELDS_OF(BaseScene)

protected:
    void Start() override { SetBackPressKey(); }
};
COMPONENT(TestScreen)

namespace {

constexpr double PressPause = 0.32;

constexpr const char* screen = R"({"Canvas": {}, "TestScreen": {}})";

// The fields of PopupboxYesNo name the children by path, so a renamed child must be renamed there
// too. Desc has a second reader: Stack finds the questions by that name.
constexpr const char* question = R"({"template": "Panel",
    "PopupboxYesNo": {"OkBtn": "Yes", "CancelBtn": "No", "textOkBtn": "Yes/Label", "textCancelBtn": "No/Label",
        "textDesc": "Desc"},
    "+Desc": "Text",
    "+No": {"template": "Button", "at": "-120,-100"},
    "+Yes": {"template": "Button", "at": "120,-100"}})";

constexpr const char* message = R"({"template": "Panel", "PopupboxConfirm": {"ConfirmBtn": "Confirm", "textDesc": "Desc"},
    "+Desc": "Text",
    "+Confirm": "Button"})";

} // namespace

ScreensTest::ScreensTest()
{
    Game::Install();
    // The last argument but the entries tells when a pack is fetched. Those marked DEFAULT are
    // left until a scene needs them.
    ServePack("spritepacker/common", "LEVEL0");
    ServePack("spritepacker/multilanguege", "LEVEL0");
    ServePack("scenes/menuscene", "LEVEL0", {{"menusceneprefab.scene", screen}, {"friendpvpplayscene.scene", screen}});
    ServePack("scenes/unit", "LEVEL0", {{"unitlistsceneprefab.scene", screen}, {"unitdetailprefab.scene", screen}});
    ServePack("scenes/pvp", "LEVEL0", {{"tagpvpplay.scene", screen}});
    ServePack("scenes/inventory", "DEFAULT", {{"inventoryprefab.scene", screen}});
    ServePack("scenes/commander", "DEFAULT", {{"commanderprefab.scene", screen}});
    ServePack("tutorial/tutorial7", "LEVEL0", {{"tutorialsceneprefab7_0.scene", screen}});

    Entries popups{{"popupboxconfirm.prefab", message}};
    // The file's name is the type's name in lower case, so PopupBoxCloseGame is looked for as
    // "popupboxclosegame.prefab". All five share one template, which lets Ask show a question as
    // any of them.
    for (const auto type : {"PopupboxYesNo"_popup, "PopupBoxCloseGame"_popup, "PopupboxNetWait"_popup, "PopupboxScenario"_popup,
                            "PopupboxBuyShopItem"_popup})
        popups.emplace_back(ToLower(EnumName(type)) + ".prefab", question);
    ServePack("popupbox", "LEVEL0", popups);

    // A constructor can't hold a fatal assertion, so a failed patch is noted and the set-up goes
    // on.
    EXPECT_EQ(Patch(), "complete");
    BMPopupBox::StartGame();
    Go(SceneType::EMenu);
}

void ScreensTest::Arrive()
{
    // A failure here leaves only Arrive. Go and the test that called it run on.
    ASSERT_TRUE(PassUntil([] { return !BMScene::isMoveScene(); }));
    Frames(2);
}

void ScreensTest::Go(SceneType scene, bool stack)
{
    BMScene::LoadScene(scene, {.stack = stack});
    Arrive();
}

void ScreensTest::PressBack()
{
    SimulatedInput::PressKey(Key::Escape);
    Pass(PressPause);
}

void ScreensTest::Tap(std::string_view name)
{
    EXPECT_TRUE(SimulatedInput::TapNamed(name)) << name;
    Pass(PressPause);
}

// Subscribes to both answers before the popup is shown, so that none is missed. The second subject
// also tells how the question was declined: for the name "a", the No button notes "a:no", and any
// other way "a:dismissed".
std::int32_t ScreensTest::Ask(const std::string& name, EPopupboxType type, bool overlay, PopupboxStackOrder order)
{
    const auto asked = Ref<PBYesNo>::Make();
    asked->strDesc = name;
    asked->subjectYes.Subscribe(&lifetime, trace.Noting(name + ":yes"));
    asked->subjectNo.Subscribe(
        &lifetime, [this, name](std::int32_t how) { trace(name + (how == PBYesNo::NoButton ? ":no" : ":dismissed")); });
    return BMPopupBox::ShowPopupBoxAs(type, asked, {.hasOverlay = overlay, .order = order});
}

// Walks the shown objects in tree order and joins the words with spaces. An overlay whose name
// ends in "Blur" below the question "a" gives "blur a"; other overlays count as "dim".
std::string ScreensTest::Stack()
{
    Trace layers;
    for (const SceneObject* object : Scene::Root().Tree(SceneObject::Search::ShownOnly)) {
        if (object->name.starts_with("PopupBackgroundOverlay"))
            layers(object->name.ends_with("Blur") ? "blur" : "dim");
        else if (object->name == "Desc")
            layers(object->Get<Label>()->Text());
    }
    return layers.Take();
}
