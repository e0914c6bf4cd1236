#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ref.h"

#include <cstdint>
#include <string>
#include <vector>

struct Type;

// The field table of a type that some call takes as an argument. It is defined in one generated source for all of
// them, so that whoever sends or receives needs only the names of the records.
template<class T> const Type& ArgumentType();
