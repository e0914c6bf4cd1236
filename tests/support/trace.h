#pragma once

#include <fmt/format.h>
#include <string>
#include <utility>

// What has happened, as words in order.
class Trace {
public:
    void operator()(const auto& word) { words += fmt::format("{}{}", words.empty() ? "" : " ", word); }
    // A callback that notes the word.
    auto Noting(std::string word)
    {
        return [this, word] { (*this)(word); };
    }
    std::string Take() { return std::exchange(words, {}); }

private:
    std::string words;
};
