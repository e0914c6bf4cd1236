#pragma once

#include "framework/inspector/inspector.h"
#include "framework/inspector/sight.h"

namespace Inspector {

// Gathers the findings that no template has called intended.
class Report {
public:
    void Add(Fault fault, const SceneObject& object, std::string detail);
    // Between two objects; either of them may intend it.
    void AddPair(Fault fault, const SceneObject& upper, const SceneObject& lower);

    std::vector<Finding> findings;
};

// Lengths up to this one are no fault.
constexpr float Tolerance = 2;

void CheckTexts(std::span<const Seen> sight, Report& report);
void CheckControls(std::span<const Seen> sight, Report& report);

} // namespace Inspector
