#include "content/tables/table_cipher.h"

#include "engine/core/coding/base64.h"
#include "engine/core/coding/cipher.h"
#include "engine/core/text.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

#include <stdexcept>

namespace {

constexpr std::string_view Marker = "vorun:";
constexpr std::size_t KeySize = 32;
constexpr std::size_t BlockSize = 16;
constexpr int DerivationRounds = 65535;

const std::string ZeroVector(BlockSize, '\0');

struct KeyAndVector {
    std::string key;
    std::string vector;
};

// PBKDF2 with HMAC-SHA1; the salt is the SHA-256 of the password's length in decimal.
KeyAndVector Derive(std::string_view password)
{
    const std::string length = std::to_string(Utf16Length(password));
    unsigned char salt[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(length.data()), length.size(), salt);

    std::string bytes(KeySize + BlockSize, '\0');
    if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), salt, sizeof salt, DerivationRounds,
                                static_cast<int>(bytes.size()), reinterpret_cast<unsigned char*>(bytes.data())))
        throw std::runtime_error("no key could be derived from the password");
    return {bytes.substr(0, KeySize), bytes.substr(KeySize)};
}

} // namespace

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
    if (stored.size() <= Marker.size())
        return std::string(stored);
    return AESENC::AES::AESDecrypt256(stored.substr(Marker.size()), key);
}
