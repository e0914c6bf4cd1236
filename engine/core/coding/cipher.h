#pragma once

#include <optional>
#include <string>
#include <string_view>

// AES in CBC mode with PKCS7 padding; the key has 16, 24 or 32 bytes and the vector 16.
// None for other lengths, and for data that this key didn't encrypt.
std::optional<std::string> AesEncrypt(std::string_view data, std::string_view key, std::string_view vector);
std::optional<std::string> AesDecrypt(std::string_view data, std::string_view key, std::string_view vector);

// Random, as "1b4e28ba-2fa1-41d2-883f-0016d3cca427".
std::string NewGuid();
