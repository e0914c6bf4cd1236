#pragma once

#include "engine/flow/sequence.h"

namespace BMContents {

// Loads all tables of dungeons and other contents, in place of those that were loaded before.
Sequence LoadDungeonInfo();

} // namespace BMContents
