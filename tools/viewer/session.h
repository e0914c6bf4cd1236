#pragma once

#include "tools/viewer/command_line.h"
#include "tools/viewer/sheet.h"

#include <map>
#include <set>

// Plays the steps on one screen, and prints what the inspector finds at each picture and at the end.
class Session {
public:
    using Sheets = std::map<std::string, Sheet>; // by file

    // With `sheets` a picture joins the sheet of its file instead of being written.
    Session(std::string name, Sheets* sheets) : name(std::move(name)), sheets(sheets) {}

    void Play(std::span<const CommandLine::Step> steps);
    bool HasFindings() const { return !findings.empty(); }

private:
    void Play(const CommandLine::Step& step);
    void Drag(Vec2 from, Vec2 way);
    void LiftFinger();
    void WriteOut(const std::string& file);
    void WriteStrip(const CommandLine::Step& step);
    std::size_t Inspect();

    std::string name;
    Sheets* sheets;
    std::optional<Vec2> held;
    std::set<std::string> findings;
};
