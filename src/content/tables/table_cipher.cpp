/*
 * Turns texts and bytes into AES cipher text and back, and wraps the result as the stored form of
 * a table. The pairs of functions differ in where key and vector come from: the key text itself, a
 * PBKDF1 derivation over it, or a PBKDF2 derivation over a password. Each decryption must repeat
 * the derivation and the text encoding of its counterpart exactly. EncryptTable and DecryptTable
 * build on the pair that uses the key text directly.
 */
#include "content/tables/table_cipher.h"

#include "engine/core/coding/base64.h"
#include "engine/core/coding/cipher.h"
#include "engine/core/text.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

#include <stdexcept>

namespace {

constexpr std::string_view Marker = "vorun:";
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
// Both derivations cut keys of 32 bytes, so the functions named 128 work with a key of this size
// too.
constexpr std::size_t KeySize = 32;
constexpr std::size_t BlockSize = 16;
constexpr int DerivationRounds = 65535;
constexpr int TextDerivationRounds = 100;

const std::string ZeroVector(BlockSize, '\0');

// The AES key and the initialization vector that belongs to it, as raw bytes.
struct KeyAndVector {
    std::string key;
    std::string vector;
};

// PBKDF2 with HMAC-SHA1; the salt is the SHA-256 of the password's length in decimal.
KeyAndVector Derive(std::string_view password)
{
    // The length counts UTF-16 units, not bytes: "é" counts as 1 although UTF-8 stores it in two
    // bytes. Counting bytes would change the salt, and with it the key, for such passwords.
    const std::string length = std::to_string(Utf16Length(password));
    unsigned char salt[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(length.data()), length.size(), salt);

    // Key and vector come from one run of 48 bytes: the first 32 are the key, the last 16 the
    // vector.
    std::string bytes(KeySize + BlockSize, '\0');
    if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), salt, sizeof salt, DerivationRounds,
                                static_cast<int>(bytes.size()), reinterpret_cast<unsigned char*>(bytes.data())))
        throw std::runtime_error("no key could be derived from the password");
    return {bytes.substr(0, KeySize), bytes.substr(KeySize)};
}

std::string Sha1(const std::string& data)
{
    std::string digest(SHA_DIGEST_LENGTH, '\0');
    SHA1(reinterpret_cast<const unsigned char*>(data.data()), data.size(), reinterpret_cast<unsigned char*>(digest.data()));
    return digest;
}

// PBKDF1 with SHA-1; the salt is the password's length in decimal. It gives only one digest, so for more its last round is
// repeated with "1", "2" ... in front.
KeyAndVector DeriveForText(std::string_view password)
{
    std::string base = std::string(password) + std::to_string(Utf16Length(password));
    // Starts at 1 because the hundredth round is the hashing in the next statement; 99 are done
    // here.
    for (int round = 1; round < TextDerivationRounds; ++round)
        base = Sha1(base);
    // Three digests of 20 bytes give 60, of which 48 are used. The vector begins at byte 32,
    // within the second digest.
    const std::string bytes = Sha1(base) + Sha1("1" + base) + Sha1("2" + base);
    return {bytes.substr(0, KeySize), bytes.substr(KeySize, BlockSize)};
}

// Puts the low byte first whatever the machine's own order: the unit 0x0041 becomes the bytes 41
// 00.
std::string ToLittleEndian(std::u16string_view units)
{
    std::string bytes;
    for (const char16_t unit : units)
        bytes += {char(unit & 0xFF), char(unit >> 8)};
    return bytes;
}

std::u16string FromLittleEndian(std::string_view bytes)
{
    std::u16string units;
    // Stops before a single byte left at the end, which is dropped. The casts to unsigned keep a
    // byte of 0x80 or more from spilling its sign into the other half.
    for (std::size_t at = 0; at + 1 < bytes.size(); at += 2)
        units += char16_t(std::uint8_t(bytes[at]) | std::uint8_t(bytes[at + 1]) << 8);
    return units;
}

} // namespace

std::string AESENC::AES::AESEncrypt128(std::string_view input, std::string_view key)
{
    const auto derived = DeriveForText(key);
    return ToBase64(AesEncrypt(ToLittleEndian(ToUtf16(input)), derived.key, derived.vector).value_or(""));
}

std::string AESENC::AES::AESDecrypt128(std::string_view input, std::string_view key)
{
    const auto derived = DeriveForText(key);
    const auto bytes = FromBase64(input);
    // Undoes the encryption from the outside in: Base64, AES, UTF-16, and then back to UTF-8.
    return bytes ? ToUtf8(FromLittleEndian(AesDecrypt(*bytes, derived.key, derived.vector).value_or(""))) : "";
}

std::string AESENC::AES::AESEncrypt256(std::string_view input, std::string_view key)
{
    return ToBase64(AesEncrypt(input, key, ZeroVector).value_or(""));
}

std::string AESENC::AES::AESDecrypt256(std::string_view input, std::string_view key)
{
    const auto bytes = FromBase64(input);
    return bytes ? AesDecrypt(*bytes, key, ZeroVector).value_or("") : "";
}

std::string AESENC::AESEncrypt::AESEncrypt256(std::string_view data, std::string_view password)
{
    const auto [key, vector] = Derive(password);
    // An empty result makes value() throw std::bad_optional_access, while decryption below throws
    // a std::runtime_error.
    return AesEncrypt(data, key, vector).value();
}

std::string AESENC::AESEncrypt::AESDecrypt256(std::string_view data, std::string_view password)
{
    const auto [key, vector] = Derive(password);
    auto plain = AesDecrypt(data, key, vector);
    if (!plain)
        throw std::runtime_error("the data was not encrypted with this password");
    return *std::move(plain);
}

std::string EncryptTable(std::string_view json, std::string_view key)
{
    return std::string(Marker) + AESENC::AES::AESEncrypt256(json, key);
}

std::string DecryptTable(std::string_view stored, std::string_view key)
{
    // The byte-order mark must go first. Otherwise the cut of six characters would take its three
    // bytes and leave half the marker in front of the Base64.
    if (stored.starts_with(ByteOrderMark))
        stored.remove_prefix(ByteOrderMark.size());
    if (stored.size() <= Marker.size())
        return std::string(stored);
    return AESENC::AES::AESDecrypt256(stored.substr(Marker.size()), key);
}
