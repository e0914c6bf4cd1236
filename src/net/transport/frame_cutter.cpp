/*
 * Collects the bytes of a stream and cuts them at the length that heads each frame.
 */
#include "net/transport/frame_cutter.h"

void FrameCutter::Append(std::string_view bytes)
{
    // Bytes already handed out are erased only here, so cutting several frames from one piece does
    // not shift the buffer each time.
    buffer.erase(0, std::exchange(start, 0));
    buffer.append(bytes);
}

std::optional<Message> FrameCutter::Next()
{
    const std::string_view rest = std::string_view(buffer).substr(start);
    std::int32_t length = 0;
    if (rest.size() < sizeof length)
        return std::nullopt;

    std::memcpy(&length, rest.data(), sizeof length);
    // Checked before the cast, which would turn a negative length into a size that never arrives.
    if (length < BasicType::HEADSIZE || length > BasicType::MAX_PACKET_SIZE)
        throw MessageError(fmt::format("a frame cannot have {} bytes", length));
    const auto size = static_cast<std::size_t>(length);
    if (rest.size() < size)
        return std::nullopt;

    start += size;
    return Message::FromFrame(rest.substr(0, size));
}
