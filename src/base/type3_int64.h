/*
 * A key of three 64-bit parts that can be compared and hashed, for use in ordered and in hashed
 * containers.
 */
#pragma once

#include "base/hash_parts.h"

#include <compare>
#include <cstdint>
#include <functional>

struct BRCollectionInfo;

// The key of the collection counters. An unused part is -1.
struct Type3int64 {
    std::int64_t Type1 = -1;
    std::int64_t Type2 = -1;
    std::int64_t Type3 = -1;

    // GetKey(7) gives {7, -1, -1}, equal to a key built from all three parts.
    static constexpr Type3int64 GetKey(std::int64_t a, std::int64_t b = -1, std::int64_t c = -1) { return {a, b, c}; }
    static Type3int64 GetKey(const BRCollectionInfo& counter);

    auto operator<=>(const Type3int64&) const = default;
};

template<> struct std::hash<Type3int64> {
    std::size_t operator()(const Type3int64& key) const noexcept { return HashParts(key.Type1, key.Type2, key.Type3); }
};
