#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

// The rooms of the world arena. They live in memory, so a handler changes one only after its last Require.
namespace Server {

inline constexpr std::int32_t MatchIsOver = -9191;

struct ArenaSeat {
    std::int32_t accountID = -1;
    // His standing and his seven heroes, as the game server knows them. The slots are those of his line-up, once he has one.
    Ref<BRArenaMatchUser> team;
    bool hasJoined = false;
    std::vector<std::int64_t> choices; // his first ban, his protected hero and his second ban, as far as he has come

    bool isAway = false;      // the other has been told. Before the battle that is final
    double absentSeconds = 0; // since his link went down
    double lateSeconds = 0;   // since the other began to wait for his choice

    // In the battle
    double silentSeconds = 0; // since his last step
    bool hasSpoken = false;   // since he last opened the battle: so he has it, and can hand it to the other
    bool isReturning = false; // he has asked for the battle, and is away until the other can give it
    bool isDone = false;      // he has the result

    // For longer than any client needs to send its next step.
    bool HasStalled() const { return silentSeconds >= 40; }
};

enum class ArenaStage { Gathering, Choosing, Battle };

struct ArenaRoom {
    std::int64_t index = -1;
    ArenaStage stage = ArenaStage::Gathering;
    std::int32_t hostAccountID = -1; // the first to search; then whoever stays when the other is away
    std::array<ArenaSeat, 2> seats;
    bool isDecided = false; // the game server has the result

    ArenaSeat& SeatOf(std::int32_t accountID) { return seats[seats[0].accountID == accountID ? 0 : 1]; }
    ArenaSeat& OpponentOf(std::int32_t accountID) { return seats[seats[0].accountID == accountID ? 1 : 0]; }
    // The host reports the result: of the battle, or of a ban and pick that the other has left.
    bool MayReport(std::int32_t accountID);
};

// From now on it is watched: who is absent for three seconds, or keeps the other waiting, is away. It ends with its last player.
Ref<ArenaRoom> OpenArenaRoom(Ref<BRArenaMatchUser> host, Ref<BRArenaMatchUser> guest);
void CloseArenaRoom(std::int64_t index);

// None, or a refusal, unless the room is open and the account has a seat in it.
Ref<ArenaRoom> FindArenaRoom(std::int64_t index, std::int32_t accountID);
Ref<ArenaRoom> RequireArenaRoom(std::int64_t index, std::int32_t accountID);

// Tells the other, unless he knows. In a battle he is reminded until the player is back.
void MarkAway(ArenaRoom& room, std::int32_t accountID);
// In a battle: goes on without one who is there but has long sent nothing. His client comes back by a new link.
void LeaveBehindIfStalled(ArenaRoom& room, ArenaSeat& seat);
// Lets one who is returning in again: as the guest when the other has the battle, as the host when the other is away too.
void Readmit(ArenaRoom& room, ArenaSeat& seat);

} // namespace Server
