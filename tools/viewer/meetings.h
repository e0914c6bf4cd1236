#pragma once

#include "tools/viewer/command_line.h"

// Two things that meet: a press that asks the servers for something, and what can come before they have answered. Each screen by
// itself may be sound, and still take a payment twice or leave a button dead when the reply finds another screen.
namespace Meetings {

// A press that sends something, on a screen that has just opened.
struct Press {
    std::string screen;
    std::string path;  // of what is touched
    std::string pixel; // as a step names it
    std::vector<std::string> requests;
};

// All of a screen, the same control of several cells once. It opens the screen for each control.
std::vector<Press> On(const CommandLine& line, const std::string& screen);

// What comes between the press and its reply.
struct Interruption {
    std::string_view name;
    std::string_view steps; // where PRESS stands for the press
};
std::span<const Interruption> Interruptions();

// Lets them meet, and answers what is wrong afterwards: an error line, a request that went out twice, a control that stays dead,
// a screen without a way out, or a store that differs from the server's account.
std::vector<std::string> Try(const CommandLine& line, const Press& press, const Interruption& interruption);

// The viewer's arguments that do the same again.
std::string Replay(const Press& press, const Interruption& interruption);

} // namespace Meetings
