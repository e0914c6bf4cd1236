#pragma once

#include "engine/flow/sequence.h"

#include <span>

// One loader of data tables.
struct TableStep {
    Sequence (*load)();
    bool isLogged = true;
};

// All that the start-up runs, in their order: each may rely on the tables of those before it.
std::span<const TableStep> TableSteps();
