// A player who signs in again asks for the room of his interrupted battle. A refusal leads him to the hub.
#include "base/enums/battle/multy_play_state.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/world_raid_battles.h"
#include "sample/server/match/arena_rooms.h"
#include "sample/server/match/match_caller.h"
#include "sample/server/match/raid_rooms.h"
#include "server/calls/match/arena_rooms.h"
#include "server/calls/match/raid_rooms.h"

namespace Server {

// He is away until he is readmitted, even if nobody has missed him: the other must know that he needs the battle anew.
MATCH_HANDLER(CheckPlayState, std::int32_t namedAccountID, std::int64_t roomIndex)
{
    const std::int32_t accountID = MatchCaller(namedAccountID);
    const auto room = RequireArenaRoom(roomIndex, accountID);
    Require(room->stage == ArenaStage::Battle);

    ArenaSeat& seat = room->SeatOf(accountID);
    Reply(seat.team, room->OpponentOf(accountID).team);
    MarkAway(*room, accountID);
    seat.absentSeconds = 0;
    seat.isReturning = true;
    Readmit(*room, seat);
}

// In the game room he is back at once. In the battle the others must first hand it to him; if it has begun without him, he takes
// part from now on.
MATCH_HANDLER(CheckWorldRaidPlayState, std::int32_t namedAccountID, std::int64_t roomIndex)
{
    const std::int32_t accountID = MatchCaller(namedAccountID);
    const auto room = Require(FindRaidRoom(roomIndex, accountID), RaidRoomIsGone);
    const auto seat = room->SeatOf(accountID);
    Require(room->stage != RaidStage::WaitRoom && !seat->isDone && !room->isDecided, RaidRoomIsGone);

    seat->absentSeconds = 0;
    if (room->stage == RaidStage::Battle) {
        As(accountID, [&] { EnterRaid(*Require(BMContents::GetDungeonData(room->info->DungeonID)), roomIndex); });
        MarkAway(*room, *seat);
        seat->isReturning = true;
        Readmit(*room, *seat);
    } else {
        Welcome(*room, *seat);
    }
    seat->user->bOffline = false; // to himself
    Reply(room->info,
          ToInt(room->stage == RaidStage::Battle ? MultyPlayState::ProcessPlaying : MultyPlayState::WorldRaidGameRoom));
    seat->user->bOffline = seat->isAway;
}

} // namespace Server
