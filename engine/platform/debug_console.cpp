/*
 * Keeps actions under their names and runs the one that a typed line begins with. Execute cuts the
 * trimmed line at its first space, looks up the front part and hands the trimmed rest to the
 * action. A name given to AddCommand must therefore contain no space, or it is not found.
 */
#include "engine/platform/debug_console.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"
#include "engine/core/text.h"

namespace DebugConsole {

namespace {

struct Command {
    std::string description;
    std::function<void(std::string_view)> action;
};

Managed<OrderedMap<std::string, Command>> commands;

} // namespace

void AddCommand(std::string name, std::string description, std::function<void(std::string_view)> action)
{
    commands->Set(name, {std::move(description), std::move(action)});
}

bool Execute(std::string_view line)
{
    line = Trim(line);
    // "give gold 5" yields the name "give" and the argument "gold 5". Without a space, find gives
    // npos and the whole line is the name.
    const std::string name(line.substr(0, line.find(' ')));
    if (const Command* command = commands->Find(name))
        return Guard(name, [&] { command->action(Trim(line.substr(name.size()))); });

    for (const auto& [known, command] : *commands)
        Log::Info("{}  {}", known, command.description);
    return false;
}

} // namespace DebugConsole
