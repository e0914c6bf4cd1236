/*
 * Sends bodies through EncodeBody and DecodeBody in four contexts and compares the bytes. WithBody
 * builds a plain message; Encoded codes it and parses the frame again, so decoding starts from
 * what a receiver would hold. Where a context asks for both steps, the keys go on before the
 * compression and come off after it. The last test covers the string forms of ZipHelper.
 */
#include "net/transport/body_transform.h"

#include "net/transport/crypto.h"
#include "net/transport/message.h"
#include "net/transport/zip_helper.h"
#include "support/hex.h"

#include <gtest/gtest.h>
#include <random>

namespace {

const Crypto crypto({0x04030201, 0x14131211, 0x24232221});

Message WithBody(RmiContext context, std::string_view body)
{
    Message msg;
    msg.SetRmiContextValue(context);
    msg.ReplaceBody(body);
    return msg;
}

Message Encoded(RmiContext context, std::string_view body)
{
    Message msg = WithBody(context, body);
    EncodeBody(msg, crypto);
    return Message::FromFrame(msg.Frame());
}

std::string BodyOf(const Message& msg)
{
    return std::string(msg.Frame().substr(BasicType::HEADSIZE));
}

// The generator keeps its default seed, so each run gets the same bytes, and they hardly compress.
std::string Noise(std::size_t size)
{
    std::mt19937 random;
    std::string noise(size, '\0');
    std::ranges::generate(noise, [&] { return static_cast<char>(random()); });
    return noise;
}

} // namespace

TEST(BodyTransform, KeysTakeTurnsBeforeCompressionAndTheTailStays)
{
    // Eighteen zeros are four whole words and two bytes over. XOR with zero shows the keys
    // themselves, in the order first, second, third, first, and leaves the odd two bytes at 00.
    const std::string zeros(18, '\0');
    const std::string scrambled = "01 02 03 04 11 12 13 14 21 22 23 24 01 02 03 04 00 00";
    EXPECT_EQ(Hex(Encoded(RmiContext::FastEncryp, zeros).Body()), scrambled);

    Message both = Encoded(RmiContext::FastEncrypCompress, zeros);
    EXPECT_EQ(Hex(both.Body().first(6)), "12 00 00 00 78 01") << "the plain size, then zlib at its fastest";
    ZipHelper::UncompressToMessage(both);
    EXPECT_EQ(Hex(both.Body()), scrambled);

    EXPECT_THROW(Crypto().XOREncrypt(both.Body()), MessageError);
    // An empty body gets no size in front of it, so the frame stays a bare head.
    EXPECT_EQ(Encoded(RmiContext::ReliableCompress, "").Length(), BasicType::HEADSIZE);
}

TEST(BodyTransform, EveryContextRestoresTheBodyWithZerosBehindIt)
{
    using enum RmiContext;
    for (const RmiContext context : {Reliable, FastEncryp, ReliableCompress, FastEncrypCompress}) {
        for (const std::string& body : {std::string(), std::string("abc"), Noise(1001), std::string(200000, 'x')}) {
            Message msg = Encoded(context, body);
            DecodeBody(msg, crypto);
            EXPECT_EQ(BodyOf(msg), body);
            msg.Advance(body.size());
            EXPECT_EQ(msg.Read<std::int64_t>(), 0);
        }
    }
}

TEST(BodyTransform, ABrokenCompressedBodyIsRefused)
{
    const std::string whole = BodyOf(Encoded(RmiContext::ReliableCompress, std::string(100, 'x')));
    std::vector<std::string> broken;
    // Starts at one byte, because an empty body is valid and decodes to an empty one.
    for (std::size_t size = 1; size < whole.size(); ++size)
        broken.push_back(whole.substr(0, size));
    for (const std::int32_t stated : {-1, 0, 99, 101, INT32_MAX})
        broken.push_back(std::string(reinterpret_cast<const char*>(&stated), sizeof stated) + whole.substr(sizeof stated));

    for (const std::string& body : broken) {
        Message msg = WithBody(RmiContext::ReliableCompress, body);
        EXPECT_THROW(DecodeBody(msg, crypto), MessageError) << Hex(body);
    }
    // Plain, this body just fills a frame; the four size bytes and zlib's own overhead push it
    // over the limit, so the encoding already throws.
    EXPECT_THROW(Encoded(RmiContext::ReliableCompress, Noise(BasicType::MAX_PACKET_SIZE - BasicType::HEADSIZE)), MessageError);
}

TEST(ZipHelper, CompressedStringsAreEmptyOnlyOnFailure)
{
    for (const std::string& text : {std::string(), std::string("한글"), std::string(2'000'000, 'x')}) {
        const std::string compressed = ZipHelper::CompressToString(text);
        EXPECT_NE(compressed, "");
        EXPECT_EQ(ZipHelper::UncompressToString(compressed), text);
    }
    EXPECT_EQ(ZipHelper::CompressToString(Noise(BasicType::MAX_PACKET_SIZE)), "");
    EXPECT_ANY_THROW(ZipHelper::UncompressToString("not base64!"));
    EXPECT_ANY_THROW(ZipHelper::UncompressToString("YWJjZA=="));
}
