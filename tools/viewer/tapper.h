#pragma once

#include "tools/viewer/command_line.h"
#include "tools/viewer/session.h"
#include "tools/viewer/targets.h"

#include <map>
#include <random>
#include <set>

// Plays the game as a child would: it presses whatever can be pressed, most gladly what it has not tried, drags, types, goes back
// and waits, while links are cut, replies come late and requests are refused. It uses only steps of the viewer.
class Tapper {
public:
    // What it knows of the game. It outlasts a tapper, so that the next one goes where this one has not been.
    class Experience {
    public:
        // A screen that was never reached, of those that such a player can begin with; "" if there is none.
        std::string UnknownScreen(bool isNewPlayer, std::mt19937& chance) const;
        // The scenes, popups and requests that were never reached.
        std::string Coverage() const;

    private:
        friend Tapper;

        std::map<std::string, int> tries;         // by control
        std::map<std::string, std::string> doors; // by control, the place where it led last
        std::map<std::string, int> stays;         // by place, in steps
        std::set<std::string> reached;            // scenes and popups
        std::set<std::string> requests;
        int steps = 0;
    };

    Tapper(Device& device, const CommandLine& line, Experience& experience);

    // Plays until `goesOn` says no, nothing new has come for long but might elsewhere, or something is wrong, and answers what:
    // error lines, findings of the inspector, a screen that nothing leads out of, or a store that differs from the server's
    // account at the end.
    std::vector<std::string> Run(const std::function<bool()>& goesOn);

    // The viewer's arguments that do the same again.
    std::string Replay() const;

    // Whether nothing leads from that screen into the game, as from those for engineers, and popups that only the program closes.
    static bool IsDeadEnd(const std::string& name);

private:
    using Step = CommandLine::Step;
    using enum CommandLine::Step::Kind;

    static std::string Place();

    void Take(Step step);
    bool IsBored();
    void TakeAnyStep();
    void Touch(const std::vector<Target>& targets);
    void Write();
    void Sabotage();
    bool Fight(const std::vector<Target>& targets);
    const Target& Choose(const std::vector<Target>& targets);
    int Weariness(const Target& target) const;
    int Below(std::size_t count) { return int(chance() % count); }

    void NotePlace();
    void Inspect();
    void ClearFilter();
    bool GetsAway();
    void CompareStore();

    Device& device;
    const CommandLine& line;
    Experience& experience;
    Session session;
    std::mt19937 chance;
    std::vector<Step> steps;
    std::vector<std::string> faults;

    std::string scene;
    int stepsInScene = 0;
    std::string place; // the scene and its popups
    int stepsInPlace = 0;
    int stepsWithoutNews = 0;
    bool mayDiffer = false; // the store from the account, until the next login
};
