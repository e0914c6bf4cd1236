#include <algorithm>
#include <array>
#include <cstdint>
#include <random>
#include <string>

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t maxSize);

namespace {

constexpr std::array Edges{"0",    "-1",    "1e-38", "1e-7", "65536", "2147483647",   "-2147483648", "1e12",  "3e38",     "-3e38",
                           "null", "false", "true",  "[]",   "{}",    "[3e38,-3e38]", "\"\"",        "\".\"", "\"../..\""};

struct Piece {
    std::size_t start = 0, size = 0;
};

// Up to the comma or bracket that ends it.
Piece PieceFrom(std::string_view text, std::size_t start)
{
    std::size_t end = start;
    for (int depth = 0; end < text.size(); ++end) {
        depth += (text[end] == '[' || text[end] == '{') - (text[end] == ']' || text[end] == '}');
        if (depth < 0 || (depth == 0 && text[end] == ','))
            break;
    }
    return {start, end - start};
}

// What follows one of these signs, somewhere in the text.
Piece AnyPieceAfter(std::string_view signs, std::string_view text, std::minstd_rand& random)
{
    const std::size_t sign = text.find_first_of(signs, random() % (text.size() + 1));
    return PieceFrom(text, sign == text.npos ? text.size() : sign + 1);
}

} // namespace

// Changing single bytes seldom leaves JSON whole. So three changes in four put an extreme value in the place of a value,
// copy a value over another, or repeat a member or an item elsewhere.
extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize, unsigned seed)
{
    std::minstd_rand random(seed);
    std::string text(reinterpret_cast<const char*>(data), size);
    const auto change = random() % 4;
    const std::string_view signs = change == 0 ? ":[" : change == 1 ? ":" : ",";
    const Piece from = AnyPieceAfter(signs, text, random);
    const Piece to = AnyPieceAfter(signs, text, random);
    if (change == 0)
        text.replace(to.start, to.size, Edges[random() % Edges.size()]);
    else if (change == 1)
        text.replace(to.start, to.size, text.substr(from.start, from.size));
    else if (change == 2)
        text.insert(to.start, text.substr(from.start, from.size) + ",");
    if (change == 3 || text.size() > maxSize)
        return LLVMFuzzerMutate(data, size, maxSize);
    std::ranges::copy(text, data);
    return text.size();
}
