#pragma once

#include "base/enums/rewards/resource_type.h"
#include "base/type3_key.h"
#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

// An amount of something: every holding, cost and reward. The three types are its key.
struct BRResourceInfo {
    std::int32_t Type1 = -1; // a ResourceType
    std::int32_t Type2 = -1; // the id within that type, or -1
    std::int32_t Type3 = -1; // a sub id, or -1
    std::int64_t Value1 = 0; // the amount
    std::int32_t Value2 = 0; // this and Value3 mean what the type makes of them
    std::int32_t Value3 = 0;
    DateTime RegDate;

    FIELDS(Type1, Type2, Type3, Value1, Value2, Value3, RegDate)

    BRResourceInfo() = default;
    BRResourceInfo(std::int32_t type1, std::int32_t type2, std::int32_t type3, std::int64_t value1 = 0, std::int32_t value2 = 0,
                   std::int32_t value3 = 0, DateTime regDate = {});
    BRResourceInfo(ResourceType type1, std::int32_t type2, std::int32_t type3, std::int64_t value1 = 0, std::int32_t value2 = 0,
                   std::int32_t value3 = 0, DateTime regDate = {});
    // Reward lists tell amounts from mail and from stars by their class.
    virtual ~BRResourceInfo() = default;

    Type3Key GetType3Key() const { return {Type1, Type2, Type3}; }
    bool CompareKey(std::int32_t type1, std::int32_t type2, std::int32_t type3) const;
    bool CompareKey(const BRResourceInfo& other) const;

    // Values stop at the limits of their types. The first two do nothing for another key.
    BRResourceInfo& AddValue(const BRResourceInfo& other);
    BRResourceInfo& SubValue(const BRResourceInfo& other);
    BRResourceInfo& MultiplyValue(std::int32_t factor);

    // A copy of this record with the other's values minus its own, whatever the keys.
    Ref<BRResourceInfo> GetDifferenceValue(const BRResourceInfo& other) const;

    std::string ToString() const;
};
