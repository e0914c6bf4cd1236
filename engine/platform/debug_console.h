#pragma once

#include <functional>
#include <string>

// Named commands that a tester types in.
namespace DebugConsole {

// The action gets what follows the name, which may be empty.
void AddCommand(std::string name, std::string description, std::function<void(std::string_view argument)> action);

// Runs one typed line. For an unknown name it logs the commands that there are, and answers false.
bool Execute(std::string_view line);

} // namespace DebugConsole
