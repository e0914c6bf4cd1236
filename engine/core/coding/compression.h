#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Whole buffers in the zlib format, at the fastest level.
std::string Deflate(std::string_view data);
// None for data that is broken, cut short, or larger than the limit once unpacked.
std::optional<std::string> Inflate(std::string_view packed, std::size_t limit);
// The same for the gzip format.
std::optional<std::string> Gunzip(std::string_view packed, std::size_t limit);

// CRC-32 as zip files have it; a sum goes on from that of the data before.
std::uint32_t Crc32(std::string_view data, std::uint32_t before = 0);
