#pragma once

#include "engine/core/ref.h"

// Rows as lookups hand them out: shared with the table, and not to be changed.
template<class Row> using Rows = std::vector<Ref<const Row>>;
