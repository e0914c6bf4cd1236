#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRCollectionInfo;
struct BRResourceInfo;

// The last login reply: resources and collection counters.
struct BRLogInAck06 {
    std::vector<Ref<BRResourceInfo>> vecResource;
    std::vector<Ref<BRCollectionInfo>> vecCollectionInfo;

    FIELDS(vecResource, vecCollectionInfo)
};
