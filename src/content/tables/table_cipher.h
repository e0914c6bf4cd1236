#pragma once

#include <string>
#include <string_view>

namespace AESENC {

// AES in CBC mode with a zero vector; the key is the bytes of the key text, the cipher text travels as Base64.
// Any failure gives the empty text.
namespace AES {
std::string AESEncrypt256(std::string_view input, std::string_view key);
std::string AESDecrypt256(std::string_view input, std::string_view key);
// The same over the text in UTF-16, with key and vector derived from the key text.
std::string AESEncrypt128(std::string_view input, std::string_view key);
std::string AESDecrypt128(std::string_view input, std::string_view key);
} // namespace AES

// AES-256 in CBC mode over bytes, with key and vector derived from a password. Failures throw.
namespace AESEncrypt {
std::string AESEncrypt256(std::string_view data, std::string_view password);
std::string AESDecrypt256(std::string_view data, std::string_view password);
} // namespace AESEncrypt

} // namespace AESENC

// The stored form of an encrypted table: a marker of six characters, then the cipher text.
std::string EncryptTable(std::string_view json, std::string_view key);
// The marker is dropped unseen, with a byte-order mark before it. A text no longer than it comes back as it is, one that does not
// decrypt as the empty text.
std::string DecryptTable(std::string_view stored, std::string_view key);
