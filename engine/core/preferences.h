#pragma once

#include <string>
#include <string_view>

// Small texts by key that outlast the program.
namespace Preferences {

// Empty when unset.
std::string Get(std::string_view key);
// False when it could not be written.
bool Set(std::string_view key, std::string_view value);

} // namespace Preferences
