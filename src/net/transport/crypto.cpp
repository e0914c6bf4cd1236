/*
 * XORs a body word by word with rotating keys; the same pass scrambles and restores, as XOR undoes
 * itself.
 */
#include "net/transport/crypto.h"

#include "net/transport/message.h"

void Crypto::XOREncrypt(std::span<char> bytes) const
{
    if (!XOR_KEY)
        throw MessageError("a message cannot be scrambled before the server's hello");
    std::uint32_t word;
    for (std::size_t i = 0; i < bytes.size() / sizeof word; ++i) {
        char* place = bytes.data() + i * sizeof word;
        std::memcpy(&word, place, sizeof word);
        // In 18 bytes, words 0 to 2 meet keys 0 to 2, word 3 meets key 0 again, and two bytes
        // stay.
        word ^= (*XOR_KEY)[i % XOR_KEY->size()];
        std::memcpy(place, &word, sizeof word);
    }
}
