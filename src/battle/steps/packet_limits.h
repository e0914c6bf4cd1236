#pragma once

#include "engine/core/fields.h"

// Which values a step packet of another client may hold. Whatever passes can be counted on and allocated without harm.
bool IsPossibleEnumerator(const Type& enumeration, std::int32_t value);
// Looks at the record's own fields, and not at those of the records in it.
bool IsPossibleRecord(const Type& type, const void* record);
