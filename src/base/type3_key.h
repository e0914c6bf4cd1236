#pragma once

#include "base/hash_parts.h"

#include <compare>
#include <cstdint>
#include <functional>

struct BRAccessoryInfo;
struct BRArtifactInfo;
struct BRPartyInfo;
struct BRResourceInfo;
struct BRSceneCard;
struct BRUnitInfo;
struct DungeonData;

// The key of every resource, and of every table that is looked up by two or three columns. An unused part is -1.
struct Type3Key {
    std::int32_t Type1 = -1;
    std::int32_t Type2 = -1;
    std::int32_t Type3 = -1;

    // Each part is a number or a member of an enumeration.
    template<class A, class B, class C = std::int32_t> static constexpr Type3Key GetKey(A a, B b, C c = -1)
    {
        return {static_cast<std::int32_t>(a), static_cast<std::int32_t>(b), static_cast<std::int32_t>(c)};
    }

    static Type3Key GetKey(const BRResourceInfo& resource);
    static Type3Key GetKey(const BRPartyInfo& slot);

    // What the player owns piece by piece is keyed like a resource: its type, its id, the low 32 bits of its uid.
    static Type3Key GetKey(const BRUnitInfo& hero);
    static Type3Key GetKey(const BRArtifactInfo& artifact);
    static Type3Key GetKey(const BRAccessoryInfo& accessory);
    static Type3Key GetKey(const BRSceneCard& card);

    // The group of a training tower, and the stage in it.
    static Type3Key GetTrainingTowerKey(const DungeonData& stage);

    auto operator<=>(const Type3Key&) const = default;
};

template<> struct std::hash<Type3Key> {
    std::size_t operator()(const Type3Key& key) const noexcept { return HashParts(key.Type1, key.Type2, key.Type3); }
};
