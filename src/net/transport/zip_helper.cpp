#include "net/transport/zip_helper.h"

#include "engine/core/coding/base64.h"
#include "engine/core/coding/compression.h"
#include "net/transport/message.h"

using namespace BasicType;

// Far above any battle record, and low enough that a hostile text cannot use up a phone's memory.
constexpr std::size_t LongestText = 64 << 20;

void ZipHelper::CompressToMessage(Message& msg)
{
    const std::string_view body = msg.Frame().substr(HEADSIZE);
    if (body.empty())
        return;
    const auto size = static_cast<std::int32_t>(body.size());
    msg.ReplaceBody(std::string(reinterpret_cast<const char*>(&size), sizeof size) + Deflate(body));
}

void ZipHelper::UncompressToMessage(Message& msg)
{
    const std::string_view body = msg.Frame().substr(HEADSIZE);
    if (body.empty())
        return;
    std::int32_t size = -1;
    if (body.size() >= sizeof size)
        std::memcpy(&size, body.data(), sizeof size);
    if (size < 0 || size > MAX_PACKET_SIZE - HEADSIZE)
        throw MessageError(fmt::format("compressed message {} states no size that it could have", msg.ID()));

    const auto plain = Inflate(body.substr(sizeof size), static_cast<std::size_t>(size));
    if (!plain || std::ssize(*plain) != size)
        throw MessageError(fmt::format("compressed message {} does not give the {} bytes that it states", msg.ID(), size));
    msg.ReplaceBody(*plain);
}

std::string ZipHelper::CompressToString(std::string_view src)
{
    const std::string packed = Deflate(src);
    return packed.size() > MAX_PACKET_SIZE ? std::string() : ToBase64(packed);
}

std::string ZipHelper::UncompressToString(std::string_view src)
{
    const auto packed = FromBase64(src);
    auto text = packed ? Inflate(*packed, LongestText) : std::nullopt;
    if (!text)
        throw std::runtime_error("a compressed text is broken");
    return std::move(*text);
}
