#pragma once

#include "base/enums/scene_type.h"
#include "engine/core/fields.h"

// A veteran's client in a process of its own, which reaches the test's servers over real sockets. It takes a frame only when it
// is told to, so all clocks go together. While it carries out an order, the test's frames go on without time.
class RemotePlayer {
public:
    // What the client tells after each order.
    struct Sight {
        bool hasWorked = false; // the order
        std::int32_t accountID = -1;
        SceneType scene = SceneType::EMenu;
        bool isChangingScene = false;
        std::int32_t turn = 0; // 0 outside of a battle
        bool isControlOpen = false;
        bool isHost = false;
        bool isAlone = false;     // the opponent is away
        bool hasEnded = false;    // the end packet has been played
        std::int32_t result = -1; // while the result is shown: 1 for a win or a raid, 0 for a loss
        std::string turnBegun;    // how the battle stood, if a turn has begun
        std::vector<std::string> errors;

        FIELDS(hasWorked, accountID, scene, isChangingScene, turn, isControlOpen, isHost, isAlone, hasEnded, result, turnBegun,
               errors)
    };

    explicit RemotePlayer(std::uint16_t centerPort);
    RemotePlayer(const RemotePlayer&) = delete;
    ~RemotePlayer();

    // Ends the program without a word if it runs, starts it, signs in, and goes back into a running battle or to the hub.
    void Launch() { Order(fmt::format("launch {}", centerPort)); }
    void Quit() { Order("quit"); }
    void Step(double seconds) { Order(fmt::format("step {}", ToMilliseconds(seconds))); }
    // False when it is hidden or covered.
    bool Tap(std::string_view name) { return Order(fmt::format("tap {}", name)); }
    bool Sees(std::string_view name) { return Order(fmt::format("see {}", name)); }
    // Whether a text with that word is shown.
    bool Reads(std::string_view word) { return Order(fmt::format("read {}", word)); }
    void Type(std::string_view word) { Order(fmt::format("type {}", word)); }
    void PressBack() { Order("back"); }
    // As the world map's door does.
    void EnterWorldArena() { Order("enter"); }
    void Open(SceneType scene) { Order(fmt::format("open {}", ToInt(scene))); }

    const Sight* operator->() const { return &sight; }
    std::string Tell() const;

    std::map<std::int32_t, std::string> turns; // how each one that he has seen began

private:
    static int ToMilliseconds(double seconds) { return static_cast<int>(std::lround(seconds * 1000)); }
    bool Order(const std::string& order);

    std::uint16_t centerPort;
    int processID = 0;
    int channel = -1;
    Sight sight;
};
