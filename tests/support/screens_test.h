#pragma once

#include "base/enums/scene_type.h"
#include "framework/popups/bm_popup_box.h"
#include "support/patch_test.h"
#include "support/trace.h"

// The base of tests of the scene and popup managers: the game runs on a few made-up screens and popups, and stands in the menu.
// Each screen has a back key. The packs "scenes/inventory" and "scenes/commander" are fetched only when they are needed.
class ScreensTest : public PatchTest {
protected:
    ScreensTest();

    // Lets the running change come to its end.
    static void Arrive();
    static void Go(SceneType scene, bool stack = true);

    // Each waits until key and buttons take the next press.
    static void PressBack();
    static void Tap(std::string_view name);

    // Asks for a question whose answer goes into the trace, as "<name>:yes", "<name>:no" or "<name>:dismissed".
    std::int32_t Ask(const std::string& name, EPopupboxType type = "PopupboxYesNo"_popup, bool overlay = true,
                     PopupboxStackOrder order = PopupboxStackOrder::DEFAULT);

    // What is shown on the popups' canvas, from the bottom up: "blur", "dim", and the names of the questions.
    static std::string Stack();

    Trace trace;
};
