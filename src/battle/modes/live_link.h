#pragma once

#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/mach_pvp_state.h"
#include "base/enums/scene_type.h"
#include "base/records/fwd.h"
#include "engine/flow/sequence.h"
#include "net/session/reply_stream.h"

class Battle;
class BRNetMatchServer;
class EndReport;
class MatchRoute;

// As soon as the player has read what has gone wrong.
Sequence LeaveForHub();

// How the scene of a live battle hears the others through the match server's room, and comes back by a new login when a link has
// broken. It then opens the scene anew, which is given the battle as it stands. But who is alone has nobody to give it to him,
// and fights on meanwhile.
class LiveLink : public Owner {
public:
    // What the two live modes call by names of their own.
    struct Mode {
        ContentsType content;
        SceneType scene;
        MachPvPState BRNetMatchServer::* state;
        std::vector<Ref<BRPlayGamePacket>> BRNetMatchServer::* early;
        const SessionStream<Ref<BRPlayGamePacket>>* steps;
        void (*askForBattle)(std::int32_t accountID, std::int64_t roomIndex);
        const SessionStream<std::int32_t>* onBattleGiven;
        std::int32_t (*dungeon)();
        bool (*isHost)(); // as the room has told last
    };

    // `isOver` tells that this client needs the others no more.
    void Begin(const Mode& mode, Link<Battle> battle, MatchRoute& itsRoute, std::function<bool()> isOver);
    void LoadingComplete();
    // Whether the battle can't go on without the others.
    bool IsWaiting(const EndReport& report) const;
    // For a frame in which this client waits for others: whether they have used up all patience.
    bool IsOutOfPatience(bool isWaiting);
    void ComeBackByLogin();
    // All others are away, or played by the computer.
    bool IsAlone() const;
    void StopRejoining() { rejoining.Stop(); }
    // For the end of the scene: false when it is only opened anew.
    bool IsLeaving() const { return !isReopening; }

private:
    bool IsBattleRunning() const;
    bool HasBattleAlone() const;
    void FollowRelay();
    void FollowLinks();
    Sequence TakeEarlyPackets();
    void ReplayBuffer();
    void ReconnectAction(const BRPlayGamePacket& packet);
    Sequence Rejoin();
    Sequence RejoinFighting();
    Sequence AskForBattle();
    Sequence ReopenScene();

    Mode mode{};
    Link<Battle> battle;
    MatchRoute* route = nullptr; // the battle's
    std::function<bool()> isOver;
    RunSlot rejoining;
    std::int32_t answer = 0; // to the last question for the battle: 0, or what has gone wrong
    float secondsWaited = 0;
    bool isReopening = false;
};
