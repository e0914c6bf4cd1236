/*
 * Pins down the byte form of the values that MessageMarshal writes and what reading does with odd,
 * short or impossible input. Received writes its arguments in order, closes the message and parses
 * the frame again, so reads start as on the receiving side; Encoded shows that body as hex.
 * Reading past the body gives zeros, while impossible lengths and counts throw MessageError.
 */
#include "net/transport/message.h"

#include "base/records/all.h"
#include "engine/core/device_clock.h"
#include "net/transport/message_marshal.h"
#include "support/hex.h"

#include <gtest/gtest.h>

using BasicType::HEADSIZE;
using BasicType::MAX_PACKET_SIZE;
using MessageMarshal::Read;

namespace {

template<class... T> Message Received(const T&... values)
{
    Message msg;
    (MessageMarshal::Write(msg, values), ...);
    msg.WriteEnd();
    return Message::FromFrame(msg.Frame());
}

template<class T> std::string Encoded(const T& value)
{
    return Hex(Received(value).Body());
}

} // namespace

TEST(Message, ValuesHaveTheirWireForm)
{
    EXPECT_EQ(Encoded(std::int32_t{-2}), "FE FF FF FF");
    EXPECT_EQ(Encoded(true), "01");
    EXPECT_EQ(Encoded(1.5f), "00 00 C0 3F");
    // Numbers are little-endian, and a string's length counts UTF-8 bytes: one for the letter and
    // three for the Korean syllable make 4.
    EXPECT_EQ(Encoded(std::string("a한")), "04 00 00 00 61 ED 95 9C");
    // Six 16-bit parts from year to second. The fraction is dropped, not rounded, so 58.9 seconds
    // stay 3A, which is 58.
    EXPECT_EQ(Encoded(DateTime(2024, 12, 31, 23, 59, 58).AddSeconds(0.9)), "E8 07 0C 00 1F 00 17 00 3B 00 3A 00");
    EXPECT_EQ(Encoded(std::vector<std::int32_t>{}), "00 00");
    EXPECT_EQ(Encoded(std::vector<std::int16_t>{1, -1}), "02 00 01 00 FF FF");
    EXPECT_EQ(Encoded(std::vector{Ref<BRPairInt2>::Of({1, 2}), Ref<BRPairInt2>::Of({3, 4})}),
              "02 00 01 00 00 00 02 00 00 00 03 00 00 00 04 00 00 00");
    // The fields take 4 and 8 bytes, 12 in all, although alignment usually makes the struct larger
    // in memory.
    EXPECT_EQ(Encoded(BRPairIntInt64{1, 2}), "01 00 00 00 02 00 00 00 00 00 00 00") << "padding must not travel";
}

TEST(Message, WhatIsNoDateReadsAsNow)
{
    const DateTime now(2030, 6, 1, 12, 0, 0);
    DeviceClock::Set(now);
    using Parts = std::array<std::int16_t, 6>;
    // The 7 behind the date shows that a refused date still uses up its twelve bytes, so the next
    // value is read from the right place.
    const auto read = [](Parts p) {
        Message msg = Received(p[0], p[1], p[2], p[3], p[4], p[5], std::int32_t{7});
        const auto date = Read<DateTime>(msg);
        EXPECT_EQ(Read<std::int32_t>(msg), 7);
        return date;
    };
    // Parts not given are zero. The 257s would turn into a valid 1 if month or day were narrowed
    // to a byte before the check.
    for (Parts wrong : {Parts{1, 1, 1},
                        {1898, 12, 31},
                        {10000, 1, 1},
                        {2023, 2, 29},
                        {2024, 4, 31},
                        {2024, 13, 1},
                        {2024, 257, 1},
                        {2024, 1, 257},
                        {2024, 1, 0},
                        {2024, 1, 1, 24},
                        {2024, 1, 1, 0, 60},
                        {2024, 1, 1, 0, 0, -1}})
        EXPECT_EQ(read(wrong), now) << testing::PrintToString(wrong);
    EXPECT_EQ(read({1899, 1, 1}), DateTime(1899, 1, 1, 0, 0, 0));
    EXPECT_EQ(read({2024, 2, 29, 23, 59, 59}), DateTime(2024, 2, 29, 23, 59, 59));
}

TEST(Message, OddAndMissingValuesReadHarmlessly)
{
    // The reads below do not match the writes one to one. A count of -1 gives an empty list, the
    // stray byte becomes U+FFFD, and the two bytes of the 9 are filled up with zeros to an int64.
    // After that nothing is left, so the string is empty and the record has its nested record with
    // zeros.
    Message msg = Received(std::uint8_t{2}, std::int16_t{-1}, std::string("a\xFF"), std::int16_t{9});
    EXPECT_EQ(Read<bool>(msg), true);
    EXPECT_TRUE(Read<std::vector<Ref<BRUnitInfo>>>(msg).empty());
    EXPECT_EQ(Read<std::string>(msg), "a\uFFFD");
    EXPECT_EQ(Read<std::int64_t>(msg), 9);
    EXPECT_EQ(Read<std::string>(msg), "");
    EXPECT_EQ(Read<Ref<BRGuild>>(msg)->GuildWarsMatch->Season, 0);
}

TEST(Message, LengthsThatCannotBeAreRefused)
{
    // The middle value is one byte more than the longest string a packet can hold.
    for (const std::int32_t length : {-1, MAX_PACKET_SIZE - HEADSIZE - 3, INT32_MAX}) {
        Message msg = Received(length);
        EXPECT_THROW(Read<std::string>(msg), MessageError) << length;
    }

    Message heroes = Received(std::int16_t{INT16_MAX});
    std::vector<Ref<BRUnitInfo>> list;
    EXPECT_THROW(Read(heroes, TypeOf<decltype(list)>::info, &list), MessageError);
    EXPECT_EQ(list.capacity(), 0u) << "the count is checked before anything is allocated";

    const std::string frame(Received(std::int32_t{1}).Frame());
    EXPECT_THROW(Message::FromFrame(frame.substr(0, HEADSIZE - 1)), MessageError);
    EXPECT_THROW(Message::FromFrame(frame + 'x'), MessageError);
}

TEST(Message, WritingStopsAtTheLimits)
{
    // Four bytes go to the string's own length, so this frame is exactly full. Reading beyond it
    // throws, unlike reading past a shorter body.
    const std::string longest(MAX_PACKET_SIZE - HEADSIZE - 4, 'x');
    Message full = Received(longest);
    EXPECT_EQ(full.Length(), MAX_PACKET_SIZE);
    EXPECT_EQ(Read<std::string>(full), longest);
    EXPECT_THROW(Read<bool>(full), MessageError);
    EXPECT_THROW(Received(longest, true), MessageError);

    // 32767 numbers take 131070 bytes, about half a packet, so with one more it is the 16-bit
    // count that refuses and not the size.
    EXPECT_NO_THROW(Received(std::vector<std::int32_t>(INT16_MAX)));
    EXPECT_THROW(Received(std::vector<std::int32_t>(INT16_MAX + 1)), MessageError);

    EXPECT_THROW(Received(BRGuild{}), MessageError) << "its GuildWarsMatch is none";
    EXPECT_THROW(Received(std::vector<Ref<BRPairInt2>>(1)), MessageError);
}
