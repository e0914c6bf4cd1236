#pragma once

#include "base/hash_parts.h"

#include <compare>
#include <cstdint>
#include <functional>

struct BRAlienDungeonInfo;
struct BRAlienDungeonPlayInfo;

// A key that begins with a uid: of equipment slots and of alien dungeons. An unused part is -1.
struct Type3Int64Key {
    std::int64_t Type1 = -1;
    std::int32_t Type2 = -1;
    std::int32_t Type3 = -1;

    static constexpr Type3Int64Key GetKey(std::int64_t a, std::int32_t b, std::int32_t c = -1) { return {a, b, c}; }

    // A dungeon and the player's record of playing it have the same key.
    static Type3Int64Key GetKey(const BRAlienDungeonInfo& dungeon);
    static Type3Int64Key GetKey(const BRAlienDungeonPlayInfo& play);

    auto operator<=>(const Type3Int64Key&) const = default;
};

template<> struct std::hash<Type3Int64Key> {
    std::size_t operator()(const Type3Int64Key& key) const noexcept { return HashParts(key.Type1, key.Type2, key.Type3); }
};
