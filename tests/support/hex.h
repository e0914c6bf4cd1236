/*
 * Formats bytes through unsigned char, since a negative char would not print as two digits.
 */
#pragma once

#include <fmt/ranges.h>
#include <span>
#include <string>
#include <vector>

// Bytes as "01 FE 00".
inline std::string Hex(std::span<const char> bytes)
{
    return fmt::format("{:02X}", fmt::join(std::vector<unsigned char>(bytes.begin(), bytes.end()), " "));
}
