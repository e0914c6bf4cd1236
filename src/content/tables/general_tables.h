#pragma once

#include "engine/flow/sequence.h"

// The manager of the general tables. Its lookups stand in src/data/rules, by topic.
namespace BMResource {

// Reads all of them anew.
Sequence LoadResourceInfo();

} // namespace BMResource
