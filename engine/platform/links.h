#pragma once

#include <functional>
#include <string>

// Addresses opened outside the game. They go to the system as one argument, never through a shell.
namespace Links {

// In the browser or the mail program: only http, https and mailto. An empty address does nothing; any other is logged.
bool Open(const std::string& address);
// The same for a page of a store, which may also have a store's own scheme.
bool OpenStorePage(const std::string& address);

// For tests and tools: takes the system's place until ResetManagers.
void SetOpener(std::function<void(const std::string& address)> opener);

} // namespace Links
