#pragma once

#include "tools/viewer/command_line.h"

// Two things that meet: a press that asks the servers for something, and what can come before they have answered; or a battle,
// and what can come across it at any moment. Each by itself may be sound, and still take a payment twice, leave a button dead
// when the reply finds another screen, or lose a battle's end.
namespace Meetings {

// What comes between.
struct Interruption {
    std::string_view name;
    std::string_view steps; // where PIXEL stands for that of the press that it is about
};

// How a meeting went.
struct Outcome {
    std::vector<std::string> faults;
    std::string replay; // the viewer's arguments that do the same again
};

// A press that sends something, on a screen that has just opened or on what presses there have opened.
struct Press {
    std::string screen;
    std::vector<CommandLine::Step> way; // to a question
    std::string path;                   // of what is touched
    std::string pixel;                  // as a step names it
    std::vector<std::string> requests;
};

// All of a screen, the same control of several cells once. It opens the screen for each control whose path ends like that, and
// plays the line's steps, which may lead on to a question.
std::vector<Press> On(const CommandLine& line, const std::string& screen, std::string_view control = "");

// What can come before the reply.
std::span<const Interruption> Interruptions();

// The faults are an error line, a request that went out twice, a control that stays dead, a screen without a way out, a store
// that differs from the server's account, or what the witness tells. `prepare` is called when the screen stands.
Outcome
Try(const CommandLine& line, const Press& press, const Interruption& interruption, const std::function<void()>& prepare = [] {});

// Whether the second of two presses comes before the first one is answered, or only asks before, and is settled after.
enum class Timing : std::uint8_t { BeforeReply, AfterReply };

// Another press on the same screen. None unless both have sent something.
std::optional<Outcome> TryBoth(const CommandLine& line, const Press& first, const Press& second, Timing timing);

// A battle, and how a player comes to it.
struct Battle {
    std::string_view screen; // the battle's own
    std::string_view way;    // a screen to begin at, and the steps from there; the last one starts the battle
};

// None for any other screen.
const Battle* FindBattle(std::string_view screen);

// What can come across a battle.
std::span<const Interruption> Incidents();

// When an undisturbed battle is reported to the servers, in seconds from its start; it has its result a moment later.
double TimeOfReport(const CommandLine& line, const Battle& battle);

enum class Answer : std::uint8_t { AtOnce, Late };

// Fights on auto play up to that moment, lets the incident come, and fights on to the end. With a late answer, all that the
// servers send is held back meanwhile. The faults are an error line, a battle without an end or a result, or a store that
// differs.
Outcome Disturb(const CommandLine& line, const Battle& battle, const Interruption& incident, double moment, Answer answer);

} // namespace Meetings
