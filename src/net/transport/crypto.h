#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>

// Scrambles bodies with the keys of one connection. The keys travel in the clear: this hides, it does not protect.
class Crypto {
public:
    using Keys = std::array<std::uint32_t, 3>;

    Crypto() = default;
    explicit Crypto(Keys keys) : XOR_KEY(keys) {}

    // Each whole 32-bit word meets the next key in turn; up to three last bytes stay. Throws MessageError without keys.
    void XOREncrypt(std::span<char> bytes) const;
    void XORDecrypt(std::span<char> bytes) const { XOREncrypt(bytes); }

private:
    std::optional<Keys> XOR_KEY;
};
