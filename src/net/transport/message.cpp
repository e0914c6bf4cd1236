/*
 * Keeps a frame in a growing buffer, with one position for both reading and writing. A writer adds
 * values and then calls Seal; a reader starts with FromFrame, which leaves the position at the
 * start of the body. Both step through Advance, which turns to Grow at the end of the buffer.
 */
#include "net/transport/message.h"

#include "engine/core/text.h"

using namespace BasicType;

// Most requests fit without growing, and the largest message takes three steps.
constexpr std::size_t FirstBufferSize = 128;
// 128 bytes become 2048, then 32768, then 262144, where the limit cuts off 524288.
constexpr std::size_t GrowthFactor = 16;

Message::Message() : buffer(FirstBufferSize, '\0')
{
    // Even an empty message has a valid length, 13, so Frame and Body work at once.
    WriteEnd();
}

Message Message::FromFrame(std::string_view frame)
{
    if (frame.size() < HEADSIZE || frame.size() > MAX_PACKET_SIZE)
        throw MessageError(fmt::format("a frame cannot have {} bytes", frame.size()));
    Message message;
    message.buffer = frame;
    // Body and Frame trust the header's length, so it must equal the number of bytes held.
    if (message.Length() != std::ssize(frame))
        throw MessageError(fmt::format("a frame of {} bytes gives its length as {}", frame.size(), message.Length()));
    return message;
}

void Message::Seal(std::int32_t id, RmiContext context)
{
    SetID(id);
    SetRmiContextValue(context);
    // The position becomes the length, so all values must be written before: a single int32 gives
    // 17.
    WriteEnd();
}

std::span<char> Message::Body()
{
    return {buffer.data() + HEADSIZE, static_cast<std::size_t>(Length() - HEADSIZE)};
}

void Message::ReplaceBody(std::string_view body)
{
    if (body.size() > MAX_PACKET_SIZE - HEADSIZE)
        throw MessageError(fmt::format("a body of {} bytes does not fit into message {}", body.size(), ID()));
    buffer.replace(HEADSIZE, std::string::npos, body);
    SetHeader(HEAD_POS_PACKET_SIZE, static_cast<std::int32_t>(buffer.size()));
    position = HEADSIZE;
}

void Message::Write(std::string_view text)
{
    Write(static_cast<std::int32_t>(text.size()));
    // Advance may reallocate the buffer, so the text must not be a view into this same message.
    text.copy(Advance(text.size()), text.size());
}

std::string Message::ReadString()
{
    const auto count = Read<std::int32_t>();
    if (count < 0)
        throw MessageError(fmt::format("a text in message {} gives its length as {}", ID(), count));
    const auto size = static_cast<std::size_t>(count);
    // A count that passes the message limit throws here, before any byte is read.
    const std::string_view text(Advance(size), size);
    const bool isAscii = std::ranges::all_of(text, [](unsigned char byte) { return byte < 0x80; });
    // The detour over UTF-16 replaces invalid bytes; plain ASCII has none and skips it.
    return isAscii ? std::string(text) : ToUtf8(ToUtf16(text));
}

std::string Message::ConvertTo() const
{
    return buffer.substr(HEADSIZE, position - HEADSIZE);
}

void Message::ConvertFrom(std::string_view text)
{
    if (text.size() > MAX_PACKET_SIZE - HEADSIZE)
        throw MessageError(fmt::format("a text of {} bytes does not fit into a message", text.size()));
    // Replaces only as many bytes as the text has: five over an old eight leave the last three.
    // Length stays as it was.
    buffer.replace(HEADSIZE, text.size(), text);
}

void Message::Grow(std::size_t count)
{
    // This also keeps position + count within MAX_PACKET_SIZE, as clamp needs its lower bound not
    // to exceed the upper.
    if (count > Remaining())
        throw MessageError(fmt::format("{} bytes at {} pass the end of a message", count, position));
    // A large value can outgrow the factor: 3000 bytes at position 13 make 3013, not 2048. The
    // added bytes are zeros.
    buffer.resize(std::clamp<std::size_t>(buffer.size() * GrowthFactor, position + count, MAX_PACKET_SIZE));
}
