/*
 * Encrypts and decrypts whole buffers with AES and makes random GUIDs. Both directions share
 * RunAes, which gives none as soon as a length or an OpenSSL step fails. Each run has a context of
 * its own, freed on every way out.
 */
#include "engine/core/coding/cipher.h"

#include <fmt/core.h>
#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace {

constexpr std::size_t BlockSize = 16;

const unsigned char* BytesOf(std::string_view text)
{
    return reinterpret_cast<const unsigned char*>(text.data());
}

const EVP_CIPHER* CipherFor(std::string_view key)
{
    // OpenSSL gives the length in bytes, so a key of 24 bytes picks AES-192.
    for (const EVP_CIPHER* cipher : {EVP_aes_128_cbc(), EVP_aes_192_cbc(), EVP_aes_256_cbc()})
        if (EVP_CIPHER_key_length(cipher) == std::ssize(key))
            return cipher;
    return nullptr;
}

std::optional<std::string> RunAes(std::string_view data, std::string_view key, std::string_view vector, bool encrypt)
{
    const EVP_CIPHER* cipher = CipherFor(key);
    if (!cipher || vector.size() != BlockSize)
        return std::nullopt;
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32. One block more than the
    // data is therefore enough.
    std::string result(data.size() + BlockSize, '\0');
    auto* out = reinterpret_cast<unsigned char*>(result.data());
    int body = 0;
    int tail = 0;
    // Final writes the last block behind what Update wrote, so its order and offset matter. When
    // decrypting, it also checks the padding.
    if (!context || !EVP_CipherInit_ex(context.get(), cipher, nullptr, BytesOf(key), BytesOf(vector), encrypt) ||
        !EVP_CipherUpdate(context.get(), out, &body, BytesOf(data), static_cast<int>(data.size())) ||
        !EVP_CipherFinal_ex(context.get(), out + body, &tail))
        return std::nullopt;
    result.resize(body + tail);
    return result;
}

} // namespace

std::optional<std::string> AesEncrypt(std::string_view data, std::string_view key, std::string_view vector)
{
    return RunAes(data, key, vector, true);
}

std::optional<std::string> AesDecrypt(std::string_view data, std::string_view key, std::string_view vector)
{
    return RunAes(data, key, vector, false);
}

std::string NewGuid()
{
    unsigned char bytes[16];
    if (RAND_bytes(bytes, sizeof bytes) != 1)
        throw std::runtime_error("the system has no random numbers");
    // The masks keep the other random bits: 0xAB becomes 0x4B here, and 0xFF becomes 0xBF in the
    // next step.
    bytes[6] = (bytes[6] & 0x0F) | 0x40; // version 4
    bytes[8] = (bytes[8] & 0x3F) | 0x80; // the usual variant

    std::string text;
    // Hyphens before bytes 4, 6, 8 and 10 give groups of 8, 4, 4, 4 and 12 digits.
    for (std::size_t i = 0; i < sizeof bytes; ++i)
        text += fmt::format("{}{:02x}", i == 4 || i == 6 || i == 8 || i == 10 ? "-" : "", bytes[i]);
    return text;
}
