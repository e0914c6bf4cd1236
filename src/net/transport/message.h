#pragma once

#include "net/transport/basic_type.h"
#include "net/transport/rmi_context.h"

#include <bit>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

static_assert(std::endian::native == std::endian::little, "numbers go to the wire as they lie in memory");

// A message that cannot be written, read or restored.
struct MessageError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One frame: a header, and a body of values without tags. It acts as MAX_PACKET_SIZE bytes that begin as zeros, so
// values that a short message lacks read as zero; only what is used is allocated. Passing the end throws MessageError.
class Message {
public:
    Message();

    // A received frame, to be read from the start of its body. Throws unless its header tells its length.
    static Message FromFrame(std::string_view frame);

    // A finished message of the connection's own, with these numbers as its body.
    template<class... T> static Message System(std::int32_t id, T... numbers)
    {
        Message message;
        (message.Write(numbers), ...);
        message.Seal(id, RmiContext::Reliable);
        return message;
    }

    // The header. Length is not kept up while values are written: WriteEnd sets it.
    std::int32_t Length() const { return Header<std::int32_t>(BasicType::HEAD_POS_PACKET_SIZE); }
    std::int32_t ID() const { return Header<std::int32_t>(BasicType::HEAD_POS_PACKET_ID); }
    std::int32_t SequenceNum() const { return Header<std::int32_t>(BasicType::HEAD_POS_SEQUENCE_NUM); }
    RmiContext RmiContextValue() const { return RmiContext{Header<std::uint8_t>(BasicType::HEAD_POS_RMICONTEXT)}; }
    void SetID(std::int32_t id) { SetHeader(BasicType::HEAD_POS_PACKET_ID, id); }
    void SetSequenceNum(std::int32_t number) { SetHeader(BasicType::HEAD_POS_SEQUENCE_NUM, number); }
    void SetRmiContextValue(RmiContext value) { SetHeader(BasicType::HEAD_POS_RMICONTEXT, static_cast<std::uint8_t>(value)); }
    void WriteEnd() { SetHeader(BasicType::HEAD_POS_PACKET_SIZE, Position()); }
    bool IsSystemMessage() const { return ID() < 0; }

    // Ends the writing: stamps id, context and length.
    void Seal(std::int32_t id, RmiContext context);

    // The bytes up to Length, with and without the header.
    std::string_view Frame() const { return {buffer.data(), static_cast<std::size_t>(Length())}; }
    std::span<char> Body();

    // Puts other bytes in place of the body, sets Length and goes back to the body's start.
    void ReplaceBody(std::string_view body);

    // Where the next value is read or written, counted from the start of the header.
    std::int32_t Position() const { return static_cast<std::int32_t>(position); }
    std::size_t Remaining() const { return BasicType::MAX_PACKET_SIZE - position; }

    // Steps over the next bytes and hands them out, to be read or written before the next call.
    char* Advance(std::size_t count)
    {
        if (count > buffer.size() - position)
            Grow(count);
        char* bytes = buffer.data() + position;
        position += count;
        return bytes;
    }

    template<class T> requires std::is_arithmetic_v<T>
    void Write(T value)
    {
        std::memcpy(Advance(sizeof value), &value, sizeof value);
    }

    template<class T> requires std::is_arithmetic_v<T>
    T Read()
    {
        if constexpr (std::is_same_v<T, bool>) {
            return *Advance(1) != 0;
        } else {
            T value;
            std::memcpy(&value, Advance(sizeof value), sizeof value);
            return value;
        }
    }

    // A text is its number of UTF-8 bytes, as int32, and those bytes. What is no UTF-8 reads as U+FFFD.
    void Write(std::string_view text);
    std::string ReadString();

    // The body as plain text: what lies before the position, and the other way round without moving it.
    std::string ConvertTo() const;
    void ConvertFrom(std::string_view text);

private:
    template<class T> T Header(std::int32_t offset) const
    {
        T value;
        std::memcpy(&value, buffer.data() + offset, sizeof value);
        return value;
    }

    template<class T> void SetHeader(std::int32_t offset, T value) { std::memcpy(buffer.data() + offset, &value, sizeof value); }

    void Grow(std::size_t count);

    std::string buffer;
    std::size_t position = BasicType::HEADSIZE;
};
