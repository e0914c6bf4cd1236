#pragma once

#include "engine/scene/link.h"
#include "tools/viewer/command_line.h"
#include "tools/viewer/session.h"

#include <map>
#include <random>
#include <set>

// Plays the game as a child would: it presses whatever can be pressed, most gladly what it has not tried, drags, types, goes back
// and waits, while links are cut, replies come late and requests are refused. It uses only steps of the viewer.
class Tapper {
public:
    Tapper(Device& device, const CommandLine& line);

    // Plays until `goesOn` says no or something is wrong, and answers what: error lines, findings of the inspector, a screen
    // that nothing leads out of, or a store that differs from the server's account at the end.
    std::vector<std::string> Run(const std::function<bool()>& goesOn);

    // The viewer's arguments that do the same again.
    std::string Replay() const;
    // The scenes, popups and requests that it has never reached, and those that are still to be built.
    std::string Coverage() const;

private:
    using Step = CommandLine::Step;
    using enum CommandLine::Step::Kind;

    struct Target {
        std::string path;
        Vec2 point; // pixels from the upper left, as the viewer takes them
        bool takesDrags = false;
        bool takesText = false;
    };

    static std::vector<Target> FindTargets();
    static std::string Place();

    void Take(Step step);
    void TakeAnyStep();
    void Touch(const std::vector<Target>& targets);
    void Sabotage();
    const Target& LeastTried(const std::vector<Target>& targets);
    int Below(std::size_t count) { return int(chance() % count); }

    void NotePlace();
    void Inspect();
    bool GetsAway();
    void CompareStore();

    Device& device;
    const CommandLine& line;
    Session session;
    std::mt19937 chance;
    std::vector<Step> steps;
    std::vector<std::string> faults;

    std::map<std::string, int> tries; // by path
    std::set<std::string> reached;
    std::string place;
    int stepsInPlace = 0;
    bool hasCutLinks = false;
};
