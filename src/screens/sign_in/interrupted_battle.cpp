/*
 * Decides what a login with a battle still open leads to, from the play state that the server
 * keeps for the player. Resume picks one branch: rejoin a room on the match server, report a lost
 * arena or tag arena battle, enter a guild war again, or open the menu. The branches that ask the
 * match server wait for its answer and open the scene themselves. Those that end with a request to
 * the game server return at once, and FollowReplies opens the scene when the reply comes, so it
 * has to be subscribed before Resume runs.
 */
#include "screens/sign_in/interrupted_battle.h"

#include "base/enums/battle/multy_play_state.h"
#include "base/records/account/br_play_state.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "data/player/battles/battle_random.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "data/player/social/guild.h"
#include "data/rules/arenas/arena_kinds.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/heroes/total_power.h"
#include "net/game_server/arenas.h"
#include "net/game_server/guild.h"
#include "net/game_server/guild_wars.h"
#include "net/match_server/arena_rooms.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/game/arenas.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_wars.h"
#include "net/protocol/match/arena_rooms.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

namespace InterruptedBattle {

namespace {

using enum SceneType;

// The play state of a battle that the client computes alone.
constexpr std::int32_t LocalBattle = 0;

constexpr std::int32_t TagArenaDungeon = 41001;

// As the servers write a loss.
constexpr std::int32_t Lost = 2;
// The tag arena's report carries its own code for a loss, while the arena and the guild war send
// Lost.
constexpr std::int32_t TagArenaLost = 100;
constexpr std::int32_t TagArenaOpponentPower = 1000000;

// A guild war's battle is fought again while its play state's seed is no greater.
constexpr std::int32_t LastGuildWarRetry = 3;

// Needs a play state to be there, which Resume checks before anything else here reads it. The
// record is fetched anew on each call, so that code after a wait sees what a reply has changed.
const BRPlayState& PlayState()
{
    return *BMUserInfo::State().brPlayState;
}

bool IsIn(MultyPlayState state)
{
    return PlayState().iPlayState == ToInt(state);
}

// Opens no scene itself: the reward's reply does that through FollowReplies. The power sent is
// that of the attack party as it stands now, cut to a whole number.
void ReportLostArena()
{
    GameServer::PlayAreanRewardReq(RmiContext::Reliable, PlayState().iMatchAccountID, Lost,
                                   Truncate(BMUnit::GetLocalUserTotalPower(ToInt(PartyType::ArenaAttack))), 0,
                                   RulesOf(ArenaKind::Arena).dungeonID, "", false, "");
}

void ReportLostTagArena()
{
    // Only the first attack party's power is counted for the player; the opponent's is the fixed
    // TagArenaOpponentPower.
    const std::int32_t power = TagArenaTeams::PowerOf(PartyType::TagArenaAttack1);
    GameServer::PlayTagArenaRewardReq(PlayState().iMatchAccountID, TagArenaLost, power, TagArenaOpponentPower, TagArenaDungeon,
                                      "", "");
}

void RejoinArena()
{
    const PlayerState& player = BMUserInfo::State();
    // The random numbers are seeded before the request, and the same seed goes to the server with
    // it, so that both sides work from one value.
    BMUserInfo::initPlayRand(PlayState().iRandomSeed);
    GameServer::JoinArenaReq({}, player.selectPvPMatchPlayerUID, player.SelectDungeon, PlayState().iRandomSeed);
}

// The guild is asked for again: the reply that followed the login may have come and gone.
Sequence RejoinGuildWar(Opener open)
{
    // A player who has left the guild since the battle has no war to go back to.
    if (!BMUserInfo::IsInGuild())
        co_return open(EMenu);
    GameServer::GetGuildInfoReq();
    const auto arrived = GameServer::OnGetGuildInfoAck().Select([](std::int32_t) { return true; });
    const auto refused = GameServer::OnGetGuildInfoAckError().Select([](std::int32_t) { return false; });
    // The two replies are merged into one yes or no. Waiting for the first alone would never end
    // if the server refused.
    if (!co_await Next(arrived.Merge(refused)))
        co_return open(EMenu);

    GameServer::CheckGuildWarsInfoReq();
    if (co_await Next(GameServer::OnCheckGuildWarsInfoAck()) != 0)
        co_return open(EMenu);

    // The party type is put back from the play state before the join, since this login has not
    // been through the screen of the war. The join's reply opens the battle in FollowReplies.
    BMUserInfo::State().guildWars->matchPartyType = PlayState().iPartyType;
    GameServer::JoinGuildWarsPvpReq(BMUserInfo::GetPartyInfo(PartyType::GuildWarsAttackPvp), PlayState().iMatchAccountID,
                                    PlayState().iPartyType);
}

// The match server's answer has renewed the play state.
SceneType SceneOfRaid(bool wasInGameRoom)
{
    BMUserInfo::SetContents(ContentsType::WorldRaid, BMUserInfo::State().worldRaidInfo->room->DungeonID);
    // Someone who was already fighting goes straight to the battle. Someone who was waiting in the
    // room goes there only if the fight has begun meanwhile, back to the team setting if the room
    // still waits, and to the menu if it is neither.
    if (!wasInGameRoom || IsIn(MultyPlayState::ProcessPlaying))
        return EWorldRaidMultyPlay;
    return IsIn(MultyPlayState::WorldRaidGameRoom) ? EWorldRaidPartyTeamSetting : EMenu;
}

Sequence RejoinRoom(ContentsType mode, Opener open)
{
    BRNetGameServer::Instance().CheckServerInfoReq(); // no hub comes first that would ask for the servers' time
    BRNetMatchServer& match = BRNetMatchServer::Instance();
    // Any earlier connection is dropped first, so that the join awaited below belongs to this
    // connection.
    match.Disconnect();
    match.Connect();
    const std::int32_t joined = co_await Next(match.OnJoinEnded());
    Log::Info("matchServer.OnConnnectServer : {} {}", joined, BMUserInfo::GetTimeToString());
    if (joined != 0)
        co_return open(EMenu);

    const std::int32_t accountID = BMUserInfo::State().AccountID;
    if (mode == ContentsType::WorldRaid) {
        // Has to be read before the request, because the answer overwrites the state that it is
        // compared with.
        const bool wasInGameRoom = IsIn(MultyPlayState::WorldRaidGameRoom);
        MatchServer::CheckWorldRaidPlayStateReq(accountID, PlayState().RoomIndex);
        // A request that could not be sent ends the wait as well; otherwise the player would be
        // stuck on the sign-in screen.
        const auto answer = MatchServer::OnCheckWorldRaidPlayStateAck().Merge(match.OnLastSentFailed());
        co_return open(co_await Next(answer) == 0 ? SceneOfRaid(wasInGameRoom) : EMenu);
    }
    MatchServer::CheckPlayStateReq(accountID, PlayState().RoomIndex);
    if (co_await Next(MatchServer::OnCheckPlayStateAck().Merge(match.OnLastSentFailed())) != 0)
        co_return open(EMenu);
    // The contents are set before the scene opens, as they tell which mode and dungeon is being
    // played.
    BMUserInfo::SetContents(ContentsType::WorldArena, RulesOf(ArenaKind::WorldArena).dungeonID);
    open(EWorldArenaPlay);
}

// A practice fight counts as playing in both modes. A raid has a room even before its fight
// starts, but a world arena match only while it is being played.
bool HasRoom(ContentsType mode)
{
    const bool isPlaying = IsIn(MultyPlayState::ProcessPlaying) || IsIn(MultyPlayState::PracticeProcessPlaying);
    if (mode == ContentsType::WorldRaid)
        return isPlaying || IsIn(MultyPlayState::WorldRaidGameRoom);
    return mode == ContentsType::WorldArena && isPlaying;
}

} // namespace

void FollowReplies(Owner* owner, const Opener& open)
{
    // Subscribes to a reply and lets only error 0 through to the scene. The inner function copies
    // the opener, since it runs long after this call has returned.
    const auto onSuccess = [&](const Stream<std::int32_t>& reply, SceneType scene) {
        reply.Where([](std::int32_t error) { return error == 0; }).Subscribe(owner, [open, scene] { open(scene); });
    };
    onSuccess(GameServer::OnJoinGuildWarsPvpAck(), EGuildWarsPvpPlay);
    onSuccess(GameServer::OnJoinGuildWarsPveAck(), EGuildWarsPvePlay);

    // An arena check without error leads on to the join request, whose own reply then opens the
    // battle or the menu.
    GameServer::OnCheckArenaInfoErrorAck().Subscribe(owner,
                                                     [open](std::int32_t error) { error == 0 ? RejoinArena() : open(EMenu); });
    GameServer::OnJoinArenaAck().Subscribe(owner, [open](std::int32_t error) { open(error == 0 ? EPvP : EMenu); });

    // The content of these replies does not matter: once a loss has been answered, the player goes
    // on to the menu.
    for (const auto& loss :
         {GameServer::OnAreanRewardAck(), GameServer::OnTagAreanRewardAck(), GameServer::OnPlayGuildWarsPvpRewardAck()})
        loss.Subscribe(owner, [open] { open(EMenu); });
    // That report's refusal comes on no stream of its own.
    const auto isRefusedReport = [](const FailedRequest& failed) {
        // Failed requests of every kind arrive on one stream, so the request's id picks out the
        // guild war report.
        return failed.error && failed.requestID == GameServerC2S::Common::Rmi_PlayGuildWarsPvpRewardReq;
    };
    BRNetGameServer::Instance().OnRequestFailed().Where(isRefusedReport).Subscribe(owner, [open] { open(EMenu); });
}

Sequence Resume(Opener open)
{
    if (!BMUserInfo::State().brPlayState)
        co_return open(EMenu);
    const auto mode = static_cast<ContentsType>(PlayState().iModeID);
    // Outside LocalBattle the mode becomes None, so that an arena mode with play state 1, say,
    // falls through to the menu. In a guild war a seed of 3 still leads to RejoinGuildWar, while 4
    // is reported as lost.
    const ContentsType localMode = PlayState().iPlayState == LocalBattle ? mode : ContentsType::None;

    if (HasRoom(mode))
        co_await RejoinRoom(mode, open);
    else if (localMode == ContentsType::ArenaAttack)
        ReportLostArena();
    else if (localMode == ContentsType::TagArenaAttack)
        ReportLostTagArena();
    else if (localMode != ContentsType::GuildWarsPvp)
        open(EMenu);
    else if (PlayState().iRandomSeed > LastGuildWarRetry)
        GameServer::PlayGuildWarsPvpRewardReq(PlayState().iMatchAccountID, Lost);
    else
        co_await RejoinGuildWar(open);
}

} // namespace InterruptedBattle
