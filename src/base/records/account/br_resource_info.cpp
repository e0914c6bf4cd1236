/*
 * Does arithmetic on amounts that are identified by three types. Adding and subtracting first
 * compare the keys and touch nothing when they differ, so a caller gets no sign of a mismatch. The
 * methods that change values return the record itself, which allows chained calls, and RegDate
 * stays as it was.
 */
#include "base/records/account/br_resource_info.h"

#include "engine/core/numbers.h"

BRResourceInfo::BRResourceInfo(std::int32_t type1, std::int32_t type2, std::int32_t type3, std::int64_t value1,
                               std::int32_t value2, std::int32_t value3, DateTime regDate)
    : Type1(type1), Type2(type2), Type3(type3), Value1(value1), Value2(value2), Value3(value3), RegDate(regDate)
{
}

BRResourceInfo::BRResourceInfo(ResourceType type1, std::int32_t type2, std::int32_t type3, std::int64_t value1,
                               std::int32_t value2, std::int32_t value3, DateTime regDate)
    : BRResourceInfo(ToInt(type1), type2, type3, value1, value2, value3, regDate)
{
}

bool BRResourceInfo::CompareKey(std::int32_t type1, std::int32_t type2, std::int32_t type3) const
{
    return GetType3Key() == Type3Key{type1, type2, type3};
}

bool BRResourceInfo::CompareKey(const BRResourceInfo& other) const
{
    return GetType3Key() == other.GetType3Key();
}

BRResourceInfo& BRResourceInfo::AddValue(const BRResourceInfo& other)
{
    if (!CompareKey(other))
        return *this;
    Value1 = SaturatingAdd(Value1, other.Value1);
    // The sum is made in 64 bits and then cut to 32, so 2147483647 + 1 stays at 2147483647 instead
    // of overflowing.
    Value2 = Saturate32(std::int64_t{Value2} + other.Value2);
    Value3 = Saturate32(std::int64_t{Value3} + other.Value3);
    return *this;
}

// Zero is no lower limit: 3 minus 5 leaves -2, so check beforehand that the amount is enough.
BRResourceInfo& BRResourceInfo::SubValue(const BRResourceInfo& other)
{
    if (!CompareKey(other))
        return *this;
    Value1 = SaturatingSubtract(Value1, other.Value1);
    Value2 = Saturate32(std::int64_t{Value2} - other.Value2);
    Value3 = Saturate32(std::int64_t{Value3} - other.Value3);
    return *this;
}

BRResourceInfo& BRResourceInfo::MultiplyValue(std::int32_t factor)
{
    Value1 = SaturatingMultiply(Value1, factor);
    Value2 = Saturate32(std::int64_t{Value2} * factor);
    Value3 = Saturate32(std::int64_t{Value3} * factor);
    return *this;
}

Ref<BRResourceInfo> BRResourceInfo::GetDifferenceValue(const BRResourceInfo& other) const
{
    // The copy takes this record's key, so the key test in SubValue passes. With 30 here and 100
    // in the other, the result is 70.
    const auto difference = Ref<BRResourceInfo>::Make(Type1, Type2, Type3, other.Value1, other.Value2, other.Value3, RegDate);
    difference->SubValue(*this);
    return difference;
}

std::string BRResourceInfo::ToString() const
{
    return fmt::format("Type1({}), Type2({}), Type3({}), Value1({}), Value2({}), Value3({})", Type1, Type2, Type3, Value1, Value2,
                       Value3);
}
