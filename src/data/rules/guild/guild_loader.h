#pragma once

#include "engine/flow/sequence.h"

namespace BMGuild {

// Loads the guild tables, in place of those that were loaded before.
Sequence LoadGuildInfo();

} // namespace BMGuild
