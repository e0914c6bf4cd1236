#pragma once

#include <cstdint>
#include <string_view>

// A text has a number, or a name such as "shop.soldOut". The number of a named text follows from its name alone, here and in
// the pack builder (tools/packs/text_ids.py), which refuses two names of one number.
constexpr std::int32_t FirstNamedText = 1 << 30;

constexpr std::int32_t TextId(std::string_view name)
{
    std::uint32_t hash = 2166136261; // FNV-1a
    for (const char letter : name)
        hash = (hash ^ std::uint8_t(letter)) * 16777619;
    return FirstNamedText + std::int32_t(hash % FirstNamedText);
}

// The pack builder checks that a text of this name exists.
consteval std::int32_t operator""_text(const char* name, std::size_t length)
{
    return TextId({name, length});
}
