#pragma once

#include "tools/viewer/command_line.h"
#include "tools/viewer/sheet.h"

#include <map>
#include <set>

class Device;

// Plays the steps on one screen, and prints what the inspector finds at each picture and at the end.
class Session {
public:
    using Sheets = std::map<std::string, Sheet>; // by file

    // With `sheets` a picture joins the sheet of its file instead of being written.
    Session(Device& device, std::string name, Sheets* sheets) : device(device), name(std::move(name)), sheets(sheets) {}

    // Lets the screen open, and plays them all.
    void Play(std::span<const CommandLine::Step> steps);
    void AwaitOpening();
    void Play(const CommandLine::Step& step);
    // What the inspector, the comparisons and the witness have found, each once.
    const std::set<std::string>& Findings() const { return findings; }

private:
    void Take(const CommandLine::Step& step);
    void Pass(double seconds);
    void Tap(Vec2 point);
    void TapRow(Vec2 point, int count);
    void Drag(Vec2 from, Vec2 way);
    void LiftFinger();
    void WriteOut(const std::string& file);
    void WriteStrip(const CommandLine::Step& step);
    std::size_t Inspect();
    void CompareStore();
    void Tell(const std::string& finding);

    Device& device;
    std::string name;
    Sheets* sheets;
    std::optional<Vec2> held;
    std::string joining;    // what was tapped in the same frame as the next press
    bool isTwofold = false; // the last press, which may pay what another control has just brought, unread
    double frameSeconds = 0.02;
    std::set<std::string> findings;
};
