#pragma once

#include "engine/core/geometry.h"

#include <cstdint>
#include <string>

// The keys that the interface acts on. Letters arrive as text.
enum class Key : std::uint8_t { None, Escape, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, Paste };

// One thing that the player or the system did to the window.
struct WindowEvent {
    enum class Kind : std::uint8_t {
        PointerDown,
        PointerMove,
        PointerUp,
        Wheel,
        KeyDown,
        KeyUp,
        Text,
        Composition,
        Paused,
        Resumed,
        FocusLost,
        LowMemory,
        Quit,
    };

    // Touches count from 0. Every move of the mouse is one of the left button.
    static constexpr std::int32_t LeftButton = -1;
    static constexpr std::int32_t RightButton = -2;
    static constexpr std::int32_t MiddleButton = -3;

    Kind kind = Kind::PointerMove;
    std::int32_t pointer = LeftButton;
    Vec2 position{}; // screen pixels from the lower left
    Vec2 wheel{};    // notches, right and up
    Key key = Key::None;
    bool isRepeat = false; // of a key that is held
    std::string text{};    // what was typed, what is being composed (empty: no longer), or what Paste brings
};
