/*
 * Turns bytes into Base64 text and back with OpenSSL's block functions, checking the padding
 * itself.
 */
#include "engine/core/coding/base64.h"

#include <openssl/evp.h>

namespace {

unsigned char* BytesOf(std::string& text)
{
    return reinterpret_cast<unsigned char*>(text.data());
}

} // namespace

std::string ToBase64(std::string_view data)
{
    // Rounds up to whole groups: 4 bytes give 8 characters. The closing zero that OpenSSL writes
    // falls on the string's own terminator.
    std::string text((data.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(BytesOf(text), reinterpret_cast<const unsigned char*>(data.data()), static_cast<int>(data.size()));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text)
{
    std::string dense(text);
    std::erase_if(dense, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
    const auto digits = std::min(dense.size(), dense.find('='));
    const auto padding = dense.size() - digits;
    if (dense.size() % 4 != 0 || padding > 2 || dense.find_first_not_of('=', digits) != dense.npos)
        return std::nullopt;

    std::string data(dense.size() / 4 * 3, '\0');
    // OpenSSL counts padding as zero bytes: "TQ==" decodes to 3 bytes, of which the resize keeps
    // 1.
    if (EVP_DecodeBlock(BytesOf(data), BytesOf(dense), static_cast<int>(dense.size())) != std::ssize(data))
        return std::nullopt;
    data.resize(data.size() - padding);
    return data;
}
