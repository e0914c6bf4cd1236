#pragma once

#include "engine/flow/stream.h"

// Stops game time for as long as anyone holds it, but not beyond the scene. The speed is left alone, and counts again afterwards.
class BattlePause {
public:
    BattlePause() = default;
    BattlePause(const BattlePause&) = delete;
    ~BattlePause() { Release(); }

    void Hold();
    void Release();

private:
    bool isHeld = false;
    Slot leaving;
};
