#pragma once

#include "base/enums/scene_type.h"
#include "engine/core/geometry.h"

// What the running game tells a test that plays it from outside.
struct Sight {
    // Points to touch, as the window's own pixels from the top left: one to press, two to drag between. None if there is nothing.
    std::vector<Vec2> touch;
    SceneType scene = SceneType::EAuth;
    bool isFreeInHub = false;
    bool isOffHub = false;   // the back key leads towards it
    bool isFighting = false; // a battle waits for the player's move
    std::string player;      // the account with its heroes and what it has finished
    std::string options;
    std::int32_t errors = 0; // lines in the log

    FIELDS(touch, scene, isFreeInHub, isOffHub, isFighting, player, options, errors)

    // The test sets it to the address of its content server. Standard input is then a socket, on which it asks.
    static constexpr const char* ContentVariable = "ALDERVANE_TEST_CONTENT";
    static constexpr std::size_t LongestMessage = 1 << 16;
};
