#pragma once

#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "support/sample_player.h"
#include "support/shown_texts.h"
#include "support/trace.h"
#include "support/world_test.h"

// The base of tests that press through the sample's popups and widgets, as the sample player.
class PopupTest : public WorldTest {
protected:
    PopupTest()
    {
        SampleWorld::AddPlayer();
        BMPopupBox::StartGame();
    }

    // Waits afterwards until the button takes the next press.
    static void Tap(std::string_view name)
    {
        EXPECT_TRUE(SimulatedInput::TapNamed(name)) << name;
        Pass(0.32);
    }

    // The types of the popups that are queued. They are withdrawn, so that they need no template.
    static std::string Asked();

    Trace trace;
};
