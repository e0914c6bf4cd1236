#pragma once

// Gives the debug console of a test build the game's commands.
void AddConsoleCommands();
