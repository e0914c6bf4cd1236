#pragma once

#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Bytes that are no UTF-8 read as the replacement character.

// Removes the first character from a text that isn't empty, and answers it.
char32_t TakeCodePoint(std::string_view& text);
void AppendCodePoint(std::string& text, char32_t character);
// Full-width letters, digits and signs, as East Asian keyboards give them, in their plain form.
std::string ToPlainWidth(std::string_view text);

// Lengths, limits and the word filter count UTF-16 units.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
std::size_t Utf16Length(std::string_view text);
// The longest beginning of at most that many units that cuts no character.
std::string_view Utf16Prefix(std::string_view text, std::size_t units);

// Of Latin, Greek and Cyrillic letters, whatever the device's language.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);

// Without the white space at both ends, the wide blank of Japanese included.
std::string_view Trim(std::string_view text);
// Empty pieces are kept.
std::vector<std::string> Split(std::string_view text, char separator);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);
