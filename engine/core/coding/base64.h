#pragma once

#include <optional>
#include <string>
#include <string_view>

std::string ToBase64(std::string_view data);
// White space is skipped. None for a text that is no Base64.
std::optional<std::string> FromBase64(std::string_view text);
