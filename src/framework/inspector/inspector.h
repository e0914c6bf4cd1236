#pragma once

#include "engine/scene/intended.h"

// Looks at whatever stands on the screen, without drawing it, and tells what a player would find wrong. Let motions end first.
// A template says what is meant to be so with "Intended", and that a link stays none with null.
namespace Inspector {

struct Finding {
    Fault fault;
    std::string path; // of the object; empty for a missing text that code has asked for since the last look
    std::string detail;

    std::string ToString() const;
};

std::vector<Finding> Look();

} // namespace Inspector
