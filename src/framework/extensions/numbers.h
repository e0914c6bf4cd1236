#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

namespace BromExtentions {

// Grouped by thousands. No record is "0".
std::string ValueToString(std::int64_t value);
std::string ValueToString(const Ref<const BRResourceInfo>& resource);

constexpr bool IsNone(BMError error)
{
    return error == BMError::None;
}

} // namespace BromExtentions
