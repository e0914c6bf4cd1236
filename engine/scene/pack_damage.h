#pragma once

#include "engine/flow/stream.h"

#include <string>

// The name of a pack, whenever one of its entries proves damaged.
Stream<std::string> OnPackDamaged();
