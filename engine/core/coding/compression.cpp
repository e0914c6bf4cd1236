/*
 * Packs and unpacks whole buffers with zlib and sums CRC-32. Inflate and Gunzip differ only in the
 * format they hand to Unpack. Unpack collects the data in chunks and holds it to the caller's
 * limit.
 */
#include "engine/core/coding/compression.h"

#include <new>
#define ZLIB_CONST
#include <zlib.h>

namespace {

constexpr int ZlibFormat = MAX_WBITS;
// For zlib, 16 more than the window size means a gzip header and trailer.
constexpr int GzipFormat = MAX_WBITS + 16;
constexpr std::size_t ChunkSize = 32 * 1024;

const Bytef* BytesOf(std::string_view data)
{
    return reinterpret_cast<const Bytef*>(data.data());
}

std::optional<std::string> Unpack(std::string_view packed, std::size_t limit, int format)
{
    z_stream stream{};
    stream.next_in = BytesOf(packed);
    stream.avail_in = static_cast<uInt>(packed.size());
    if (inflateInit2(&stream, format) != Z_OK)
        return std::nullopt;

    std::string data;
    int status = Z_OK;
    // With a limit of 100, a chunk that brings the total to 101 is dropped and ends the loop. Data
    // cut short ends it too, as inflate then reports an error for want of progress.
    while (status == Z_OK && stream.total_out <= limit) {
        char chunk[ChunkSize];
        stream.next_out = reinterpret_cast<Bytef*>(chunk);
        stream.avail_out = ChunkSize;
        status = inflate(&stream, Z_NO_FLUSH);
        if (stream.total_out <= limit)
            data.append(chunk, ChunkSize - stream.avail_out);
    }
    const bool whole = status == Z_STREAM_END && stream.total_out <= limit;
    inflateEnd(&stream);
    return whole ? std::optional(std::move(data)) : std::nullopt;
}

} // namespace

std::string Deflate(std::string_view data)
{
    // Holds the room on the way in and the packed length on the way out.
    auto size = compressBound(data.size());
    std::string packed(size, '\0');
    if (compress2(reinterpret_cast<Bytef*>(packed.data()), &size, BytesOf(data), data.size(), Z_BEST_SPEED) != Z_OK)
        throw std::bad_alloc();
    packed.resize(size);
    return packed;
}

std::optional<std::string> Inflate(std::string_view packed, std::size_t limit)
{
    return Unpack(packed, limit, ZlibFormat);
}
std::optional<std::string> Gunzip(std::string_view packed, std::size_t limit)
{
    return Unpack(packed, limit, GzipFormat);
}

std::uint32_t Crc32(std::string_view data, std::uint32_t before)
{
    // For a null pointer zlib answers with its starting value, which would lose the sum so far.
    return data.empty() ? before : static_cast<std::uint32_t>(crc32_z(before, BytesOf(data), data.size()));
}
