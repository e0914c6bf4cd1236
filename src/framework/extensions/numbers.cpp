/*
 * Writes amounts with comma groups, so 1234567 gives 1,234,567; a resource is written by its
 * Value1.
 */
#include "framework/extensions/numbers.h"

#include "base/records/account/br_resource_info.h"
#include "engine/core/format.h"

std::string BromExtentions::ValueToString(std::int64_t value)
{
    return FormatNumber(value, "#,##0");
}

std::string BromExtentions::ValueToString(const Ref<const BRResourceInfo>& resource)
{
    return ValueToString(resource ? resource->Value1 : 0);
}
