#pragma once

#include "engine/core/enum.h"

#include <string>

// The services of a phone's platform have one header each in this folder, and each platform defines their functions. All
// keep these rules: every question gets exactly one answer, on the main thread and in a later frame; calls made before
// a service has started are kept, and carried out in order once it has.

// Closed: by the player.
ENUM(ServiceOutcome, Success, Refusal, Closed)

struct ServiceAnswer {
    ServiceOutcome outcome = ServiceOutcome::Refusal;
    std::string reason; // the service's own words; empty on success

    bool Succeeded() const { return outcome == ServiceOutcome::Success; }
};
