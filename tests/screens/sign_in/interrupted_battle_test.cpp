/*
 * Checks where a player is led whose last battle was cut off. Each test puts a BRPlayState into
 * his state, starts InterruptedBattle::Resume, publishes the awaited replies by hand and reads the
 * trace. Requests and opened scenes go into the same trace, so a string such as "war-lost EMenu"
 * states what was asked, where it led and in which order.
 */
#include "screens/sign_in/interrupted_battle.h"

#include "base/records/account/br_play_state.h"
#include "base/records/guild/br_guild_member.h"
#include "data/player/player_state.h"
#include "net/game_server/arenas.h"
#include "net/game_server/guild.h"
#include "net/game_server/guild_wars.h"
#include "net/match_server/arena_rooms.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/game/arenas.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_wars.h"
#include "net/session/br_net_match_server.h"
#include "net/session/reply_publisher.h"
#include "support/game_test.h"
#include "support/sent_calls.h"
#include "support/trace.h"

using enum ContentsType;

namespace {

using namespace GameServerC2S::Common;

// A request whose id isn't listed here leaves no trace, so a new one has to be entered before an
// expected string can mention it.
constexpr std::pair<std::int32_t, const char*> Requests[] = {
    {Rmi_PlayAreanRewardReq, "arena-lost"}, {Rmi_PlayTagArenaRewardReq, "tag-lost"}, {Rmi_PlayGuildWarsPvpRewardReq, "war-lost"},
    {Rmi_GetGuildInfoReq, "guild?"},        {Rmi_CheckGuildWarsInfoReq, "war?"},     {Rmi_JoinGuildWarsPvpReq, "join"},
};

// Requests are only noted, and the test plays the replies' streams.
class Resuming : public GameTest {
protected:
    // FollowReplies is called once for the whole test. It can take open, although that is declared
    // further down, because members are initialised before the constructor's body runs.
    Resuming() : GameTest(PlayerKind::New) { InterruptedBattle::FollowReplies(&lifetime, open); }

    void NoteRequests()
    {
        // exchange empties the list before it is walked, so a request is noted once and the next
        // call sees only what came later.
        for (const Message& request : std::exchange(sent->messages, {}))
            for (const auto& [id, name] : Requests)
                if (request.ID() == id)
                    trace(name);
    }

    void Resume(std::int32_t playState, ContentsType mode, std::int32_t seed = 0)
    {
        // The state has to be in place before Resume is called, which decides by it.
        BMUserInfo::State().brPlayState =
            Ref<BRPlayState>::Of({.iModeID = ToInt(mode), .iPlayState = playState, .iRandomSeed = seed});
        resume = RunWith(&lifetime, InterruptedBattle::Resume(open));
        SentCalls::Of(BRNetMatchServer::Instance());
        servers.AwaitReplies();
        NoteRequests();
    }

    void Reply(const SessionStream<std::int32_t>& stream, std::int32_t error = 0)
    {
        // A scene that the reply opens is traced while it is published; requests that it sets off
        // are noted after that.
        ReplyPublisher::Publish(stream, error);
        NoteRequests();
    }

    Trace trace;
    const InterruptedBattle::Opener open = [this](SceneType scene) { trace(scene); };
    const Ref<SentCalls> sent = SentCalls::Of(Session());
    RunSlot resume;
};

} // namespace

TEST_F(Resuming, ABattleThatRanOnTheDeviceIsReportedAsLost)
{
    Resume(0, ArenaAttack);
    // Even a reply with an error leads on to the hub, as does the refusal further down. The player
    // must not be stuck over a report.
    Reply(GameServer::OnAreanRewardAck, -1);
    EXPECT_EQ(trace.Take(), "arena-lost EMenu");
    Resume(0, TagArenaAttack);
    Reply(GameServer::OnTagAreanRewardAck);
    EXPECT_EQ(trace.Take(), "tag-lost EMenu");
    Resume(0, GuildWarsPvp, /*seed=*/4);
    Reply(GameServer::OnPlayGuildWarsPvpRewardAck);
    EXPECT_EQ(trace.Take(), "war-lost EMenu");
    Resume(0, GuildWarsPvp, /*seed=*/4);
    Session().Refused(Rmi_PlayGuildWarsPvpRewardReq, -1);
    EXPECT_EQ(trace.Take(), "war-lost EMenu");

    // With these pairs of state and mode nothing is reported, and the hub opens without waiting
    // for a reply.
    for (const auto& [playState, mode] : {std::pair(0, Dungeon), {4, ArenaAttack}, {9, WorldArena}, {5, WorldRaid}}) {
        Resume(playState, mode);
        EXPECT_EQ(trace.Take(), "EMenu") << playState;
    }
}

TEST_F(Resuming, AGuildWarIsJoinedAgainByAMember)
{
    // He is no guild member yet, so nothing is asked. Once he is one, the requests follow each
    // other, each sent upon the reply to the one before, and an error at the first ends the chain
    // in the hub.
    Resume(0, GuildWarsPvp, /*seed=*/3);
    EXPECT_EQ(trace.Take(), "EMenu");

    BMUserInfo::State().GuildMember->MemberState = ToInt(BRGuildMember::EMEMBER_STATE::GUILD_MEMBER);
    Resume(0, GuildWarsPvp);
    Reply(GameServer::OnGetGuildInfoAckError);
    EXPECT_EQ(trace.Take(), "guild? EMenu");

    Resume(0, GuildWarsPvp);
    Reply(GameServer::OnGetGuildInfoAck);
    Reply(GameServer::OnCheckGuildWarsInfoAck);
    Reply(GameServer::OnJoinGuildWarsPvpAck);
    EXPECT_EQ(trace.Take(), "guild? war? join EGuildWarsPvpPlay");
}

TEST_F(Resuming, TheMatchServerSaysWhereALiveBattleGoesOn)
{
    const struct {
        ContentsType mode;
        std::int32_t before, error, after;
        const char* scene;
    } cases[] = {
        {WorldArena, 6, 0, 6, "EWorldArenaPlay"},
        {WorldArena, 4, -1, 4, "EMenu"},
        {WorldRaid, 4, 0, 0, "EWorldRaidMultyPlay"},
        {WorldRaid, 9, 0, 4, "EWorldRaidMultyPlay"},
        {WorldRaid, 9, 0, 9, "EWorldRaidPartyTeamSetting"},
        {WorldRaid, 9, 0, 0, "EMenu"},
        {WorldRaid, 9, -1, 9, "EMenu"},
    };
    for (const auto& each : cases) {
        Resume(each.before, each.mode);
        // Stands for what the match server's reply would bring. It must come after Resume, which
        // writes a fresh record holding the state before.
        BMUserInfo::State().brPlayState->iPlayState = each.after;
        Reply(each.mode == WorldArena ? MatchServer::OnCheckPlayStateAck : MatchServer::OnCheckWorldRaidPlayStateAck, each.error);
        EXPECT_EQ(trace.Take(), each.scene) << each.before << " " << each.after;
    }

    servers.SetReachable(false);
    // No reply is played here: the failed connection alone has to open the hub.
    Resume(4, WorldArena);
    EXPECT_EQ(trace.Take(), "EMenu");

    servers.Stop();
    servers.SetReachable(true);
    Resume(4, WorldArena);
    EXPECT_EQ(trace.Take(), "EMenu") << "it closes before its hello";
}
