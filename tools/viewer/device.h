#pragma once

#include "engine/flow/stream.h"
#include "sample/server/local_servers.h"
#include "tools/viewer/command_line.h"
#include "tools/viewer/ear.h"
#include "tools/viewer/witness.h"

#include <set>

// A phone with the game on it, and the sample servers beside it. Its clock and its luck are fixed, so that the same steps do the
// same every time.
class Device {
public:
    // Leaves the client as the start-up would, without servers.
    static void Launch(const CommandLine& line, std::string_view screen);
    // The next launch finds a device that keeps nothing of this one.
    static void ShutDown();

    // Launches, signs in where the screen needs that, and asks for the screen.
    Device(const CommandLine& line, const std::string& screen);

    // One frame. A game that has quit is started again, up to its sign-in scene.
    void Step(double seconds);

    // The next request that can be refused is.
    void RefuseNext(bool on = true) { refusesNext = on; }
    const std::string& RefusedRequest() const { return refused; } // the last one
    void SignIn();
    // No frame passes meanwhile.
    void StayInBackground(double seconds);
    // The next change to a screen of another pack doesn't find that pack, and can't download it before it is asked for again.
    void LoseNextScreen();
    // Asks for news, and answers a line for each field in which the client's store differs from the player's account.
    std::vector<std::string> CompareStore();
    LocalServers& Servers() { return servers.value(); }
    // None unless the line asks for sound.
    const std::optional<Ear>& Hearing() const { return ear; }
    // The names of all that the servers have got.
    const std::set<std::string>& Requests() const { return requests; }
    // Of those since the last call, each as often as it came.
    std::vector<std::string> TakeRequests() { return std::exchange(latest, {}); }

    Witness witness;

private:
    void Restart();

    const CommandLine& line;
    std::optional<LocalServers> servers;
    std::optional<Ear> ear;
    std::set<std::string> requests;
    std::vector<std::string> latest;
    bool refusesNext = false;
    std::string refused;
    Owner losing;
};
