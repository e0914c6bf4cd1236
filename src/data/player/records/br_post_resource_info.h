/*
 * Adds to a resource amount a flag that starts true; converting a plain amount copies its values
 * into a new record.
 */
#pragma once

#include "base/records/account/br_resource_info.h"
#include "engine/core/fields.h"

// An amount that arrives by mail.
struct BRPostResourceInfo : BRResourceInfo {
    bool bPost = true;

    BRPostResourceInfo() = default;
    explicit BRPostResourceInfo(const BRResourceInfo& amount) : BRResourceInfo(amount) {}

    FIELDS_OF(BRResourceInfo, bPost)
};
