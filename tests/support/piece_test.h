#pragma once

#include "base/records/account/br_resource_info.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "support/game_test.h"

// For tests of the popups in which the player picks artifacts, cards or items from lists.
class PieceTest : public GameTest {
protected:
    using GameTest::GameTest;

    void Open(EPopupboxType type, const Ref<PopupBoxArg>& arg)
    {
        BMPopupBox::ShowPopupBoxAs(type, arg);
        Settle();
    }

    // The first component of that class that is on show.
    template<class T> static Link<T> Shown() { return Scene::Root().GetBelow<T>(SceneObject::Search::ShownOnly); }

    // A card of a list, also one that is scrolled out of sight.
    template<class Card> void Touch(Link<Card> card)
    {
        ASSERT_TRUE(card) << "it is not in the list";
        card->Object()->template Get<Button>()->Press();
        Settle();
    }

    // Expects a message, and dismisses it.
    void ExpectMessage(std::source_location place = std::source_location::current())
    {
        ASSERT_TRUE(IsOpen("PopupboxConfirm"_popup)) << "line " << place.line();
        PressBack();
    }
};
