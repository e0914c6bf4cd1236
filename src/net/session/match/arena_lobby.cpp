/*
 * Writes what the match server tells of a world arena match into the shared WorldArenaInfo, from
 * entering the room through the ban and pick to the end of the battle. The REPLY bodies only
 * store, as their code goes out on the stream named in CODE_ON. The notices store first and
 * publish after, so that a subscriber finds the state current. Start and end also set the match
 * session's relay state, by which battle steps are delivered or held back.
 */
#include "base/enums/modes/mach_pvp_state.h"
#include "data/player/modes/world_arena_info.h"
#include "framework/popups/error_popups.h"
#include "net/game_server/world_arena.h"
#include "net/match_server/arena_rooms.h"
#include "net/protocol/game/world_arena.h"
#include "net/protocol/match/arena_rooms.h"
#include "net/protocol/match/arena_rooms_replies.h"
#include "net/session/match/handler.h"

using namespace MatchReplies;

CODE_ON(JoinRoom, OnJoinRoomAck)
REPLY(JoinRoom) {}

MESSAGE(JoinRoomNot, Ref<BRArenaInfo> standing, List<BRUnitInfo> heroes, std::int32_t hostAccountID)
{
    Arena().matchUserArenaInfo = standing;
    Arena().matchUserUnitInfo = std::move(heroes);
    Arena().hostAccountID = hostAccountID;
    Publish(OnJoinRoomNot, 0);
}

// The ban and pick. A reply confirms the player's own choice, a notice tells the opponent's.

CODE_ON(SelectBanTargetUnit01, OnSelectBanTargetUnit01Ack)
REPLY(SelectBanTargetUnit01, std::int64_t uid)
{
    // A ban is filed under the side it hits, a protected hero under the side that chose it. If the
    // player bans 7 and the opponent bans 9, matchUserBanList gains 7 and userBanList gains 9.
    Arena().matchUserBanList.push_back(uid);
}

MESSAGE(SelectBanTargetUnit01Not, std::int64_t uid)
{
    Arena().userBanList.push_back(uid);
    Publish(OnSelectBanTargetUnit01Not, uid);
}

CODE_ON(SelectNotBanUnit, OnSelectNotBanUnitAck)
REPLY(SelectNotBanUnit, std::int64_t uid)
{
    Arena().userNotBanList.push_back(uid);
}

MESSAGE(SelectNotBanUnitNot, std::int64_t uid)
{
    Arena().matchUserNotBanList.push_back(uid);
    Publish(OnSelectNotBanUnitNot, uid);
}

CODE_ON(SelectBanTargetUnit02, OnSelectBanTargetUnit02Ack)
REPLY(SelectBanTargetUnit02, std::int64_t uid)
{
    Arena().matchUserBanList.push_back(uid);
}

MESSAGE(SelectBanTargetUnit02Not, std::int64_t uid)
{
    Arena().userBanList.push_back(uid);
    Publish(OnSelectBanTargetUnit02Not, uid);
}

CODE_ON(CompletePartyInfo, OnCompletePartyInfoAck)
REPLY(CompletePartyInfo, List<BRPartyInfo> party)
{
    Arena().userPartyInfo = std::move(party);
}

MESSAGE(CompletePartyInfoNot, Ref<BRArenaMatchUser> opponent)
{
    Arena().matchUser = opponent;
    Publish(OnCompletePartyInfoNot, opponent);
}

// The battle's start and end.

// The relay is set back here, where no step can have come yet. The host's first may overtake the game server's word to start.
MESSAGE(StartWArenaNot)
{
    Session().InitStartGameState();
    Publish(OnStartWArenaNot, 0);
}

MESSAGE(EndWorldAenaAck, std::int32_t error)
{
    // Set before the code is looked at, so that even after a refusal any further step is held back
    // and not played.
    Session().matchState = MachPvPState::Loading;
    if (Session().Refused(Requests::Rmi_EndWorldArenaReq, error))
        return BMPopupBox::ShowServerError(error);
    Publish(OnEndWorldArenaAck, 0);
}

MESSAGE(EndWorldArenaNot, std::int32_t hostAccountID)
{
    Session().matchState = MachPvPState::Loading;
    Publish(OnEndWorldArenaNot, hostAccountID);
}
