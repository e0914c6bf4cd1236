#pragma once

#include "base/records/account/br_resource_info.h"

#include <fmt/format.h>

// Resources in a form that a test can compare and a failure can show: "16_4_-1 x30, 0_-1_-1 x500".
inline std::string ResourceText(const std::vector<Ref<BRResourceInfo>>& resources)
{
    std::string text;
    for (const auto& resource : resources)
        text += fmt::format("{}{}_{}_{} x{}", text.empty() ? "" : ", ", resource->Type1, resource->Type2, resource->Type3,
                            resource->Value1);
    return text;
}
