/*
 * Drives a battle frame by frame until something a test waits for has come about, and builds the
 * longer ways to a result or a surrender from that one loop.
 */
#pragma once

#include "battle/scene/play_base_scene.h"
#include "framework/popups/bm_popup_box.h"
#include "support/game_test.h"

// The base of tests that play a mode's battles through the real session.
class ModeTest : public GameTest {
protected:
    using GameTest::GameTest;

    static Link<PlayBaseScene> BattleScene() { return Scene::Root().GetBelow<PlayBaseScene>(); }

    void PlayUntil(const std::function<bool()>& condition)
    {
        // Gives up after 6000 frames of 0.1 s, which is 600 s of game time; a condition that
        // already holds costs no frame.
        for (int frame = 0; frame < 6000 && !condition(); ++frame) {
            Frame::Step(0.1);
            servers.AwaitReplies();
        }
        ASSERT_TRUE(condition());
    }

    void PlayToControl()
    {
        PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->isControlOpen; });
    }

    void PlayToPopup(EPopupboxType popup)
    {
        PlayUntil([popup] { return IsOpen(popup); });
        Settle();
    }

    void PlayToResult()
    {
        PlayToPopup("PopupboxDungeonResult"_popup);
        Pass(3); // a new rank has been announced
        Settle();
    }

    void GiveUp()
    {
        PlayToControl();
        Press("pauseBtn");
        PlayToPopup("PopupboxYesNo"_popup);
        Press("Yes");
    }

    // Takes the whole list, so requests of other names are gone for a later count.
    std::ptrdiff_t TakeCountOf(const std::string& request) { return std::ranges::count(TakeRequests(), request); }
};
