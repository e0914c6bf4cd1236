/*
 * Delivers the replies and notices of the game and match servers to the session by number, without
 * building their real arguments. Receive writes a few integers into a message and sends it through
 * the proxy that the id belongs to; the handlers then publish failures, open popups or change the
 * scene, and the tests look at these effects. The tests send nothing but zeros, a refusal code, or
 * random values in turn. The server's own call table serves as the cross-check of which requests
 * can be refused.
 */
#include "net/session/reply_test.h"

#include "account/auth.h"
#include "base/enums/auth_type.h"
#include "base/enums/scene_type.h"
#include "content/rows/tutorial_rows.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/tutorials.h"
#include "framework/popup_args/confirm.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/call_ids.h"
#include "net/protocol/game_server_c2s_common.h"
#include "net/protocol/game_server_s2c_common.h"
#include "net/protocol/game_server_s2c_proxy.h"
#include "net/protocol/match_server_s2c_common.h"
#include "server/call_table.h"
#include "support/sample_player.h"
#include "support/sent_calls.h"
#include <random>
#include <set>

namespace {

namespace Game = GameServerS2C::Common;
namespace Match = MatchServerS2C::Common;

bool IsAmong(std::int32_t id, std::initializer_list<std::int32_t> ids)
{
    return std::ranges::count(ids, id) > 0;
}

// The channels of the older chat, the roguelike, and a few that nothing waits for.
bool IsUnbound(std::int32_t id)
{
    // Both ranges include their ends and rely on ids numbered in a row, so a reply inserted
    // between the ends counts as unbound too. The first test checks the list both ways: a listed
    // reply that has a handler fails it, and so does an unlisted one that has none.
    return (id >= Game::Rmi_JoinChatChannelAck && id <= Game::Rmi_UpdateChatChannelPosNot) ||
           (id >= Game::Rmi_JoinRoguelikeAck && id <= Game::Rmi_ChangeRoguelikePrePointAck) ||
           IsAmong(id, {Game::Rmi_PostSendAck, Game::Rmi_InviteGuildInfoNot, Game::Rmi_BuyGuildShopItemAck,
                        Game::Rmi_UpdateUnitTotolPowerAck, Game::Rmi_GetUnitTotalPowerRankInfoAck,
                        Game::Rmi_AreanBattlePlayRecordInfoAck, Game::Rmi_ArenaPartySyncAck, Game::Rmi_TagArenaPartySyncAck,
                        Match::Rmi_EndWorldRaidAck, Match::Rmi_EndWorldRaidNot});
}

class AllReplies : public ReplyTest {
protected:
    AllReplies()
    {
        SampleWorld::AddPlayer();
        BMAuth::GuestLoginSign();
        BMAuth::SetCurrentAuth(AuthType::GuestAuth);
        // The game server's ids come first, and the tests deliver them in this order. The refusal
        // test depends on it where two replies end the same request.
        std::ranges::copy(CallIDs::GameServerS2C, std::back_inserter(ids));
        std::ranges::copy(CallIDs::MatchServerS2C, std::back_inserter(ids));
    }

    // All that follows those numbers reads as zeros. A message that can't be read reaches no handler.
    void Receive(std::int32_t id, const std::vector<std::int32_t>& numbers = {})
    {
        Message message;
        for (const std::int32_t number : numbers)
            message.Write(number);
        // The match server's ids begin at Rmi_JoinRoomAck, so a smaller id goes through the game
        // server's proxy.
        try {
            (id < Match::Rmi_JoinRoomAck ? game.m_core : match.m_core)->RmiSend(Reliable, id, message);
        } catch (const MessageError&) {
        } catch (const std::exception& error) {
            // Recorded without being thrown on, so that one failing handler doesn't keep the
            // remaining ids from their turn.
            ADD_FAILURE() << id << ": " << error.what();
        }
    }

    std::vector<std::int32_t> ids;
    Ref<SentCalls> sent = SentCalls::Of(session);
};

} // namespace

TEST_F(AllReplies, EachHasItsHandlerAndTakesEmptyArguments)
{
    for (const std::int32_t id : ids) {
        // A reply without a handler is reported on the standard output, so silence means that a
        // handler took it. The capture is opened and closed for each id to tell which one wrote.
        testing::internal::CaptureStdout();
        Receive(id);
        EXPECT_EQ(testing::internal::GetCapturedStdout().empty(), !IsUnbound(id)) << id;
    }
}

TEST_F(AllReplies, EachRefusalIsPublishedOnceForItsOwnRequestAndShownUnlessItsScreenDecides)
{
    std::vector<FailedRequest> failures;
    for (const ServerSession* server : std::initializer_list<ServerSession*>{&session, &matchSession})
        server->OnRequestFailed().Subscribe(&lifetime, [&](const FailedRequest& failed) { failures.push_back(failed); });

    std::erase_if(ids, IsUnbound);
    std::set<std::int32_t> requests;
    for (const std::int32_t id : ids) {
        SCOPED_TRACE(id);
        // Replies that begin with an error code read -5 as that code.
        Receive(id, {-5});
        session.DisconnectBackground();
        // Taken even for replies that the next check skips, so that their popups aren't counted
        // for the following id.
        const std::string shown = Popups();
        if (failures.empty())
            continue;
        ASSERT_EQ(failures.size(), 1u);
        EXPECT_EQ(failures[0].error, -5);
        const bool isSecondOfItsRequest = IsAmong(id, {Game::Rmi_EndWorldArenaNot, Game::Rmi_WorldRaidGameEndNot});
        // The insertion succeeds for the first reply to a request and fails for the second, so the
        // two values must differ. The two listed notices end a request that an earlier id has
        // already ended.
        EXPECT_NE(requests.insert(failures[0].requestID).second, isSecondOfItsRequest);
        failures.clear();

        const bool isSilent = IsAmong(
            id, {Game::Rmi_GetInviteGuildInfoAck, Game::Rmi_RejectGuildInviteAck, Game::Rmi_GameStartWorldArenaAck,
                 Game::Rmi_WorldArenaLoadCompleteAck, Game::Rmi_InviteFriendWorldRaidAck, Game::Rmi_InviteGuildMemberWorldRaidAck,
                 Game::Rmi_AdvertisingCheckAck, Match::Rmi_CheckPlayStateAck, Match::Rmi_CheckWorldRaidPlayStateAck});
        if (id != Game::Rmi_UserOnlineCheckAck) // it reconnects
            EXPECT_EQ(shown, isSilent ? "" : "Server error = -5");
    }
    // The comparison works both ways: it finds a refusable request whose failure was never
    // published, and a published failure that the server's table doesn't provide for. Center calls
    // are left out because only the other two sessions are observed.
    std::set<std::int32_t> refusable;
    for (const Server::CallInfo& call : Server::CallTable)
        if (call.service != Server::Service::Center && call.canRefuse && !IsUnbound(call.replyID))
            refusable.insert(call.id);
    EXPECT_EQ(requests, refusable);
}

TEST_F(AllReplies, ARefusedEndOfABattleLeadsToTheMenu)
{
    BMScene::SetIngameScene();
    for (const std::int32_t id :
         {Game::Rmi_DungeonEndAck, Game::Rmi_HeroDungeonEndAck, Game::Rmi_TrainingTowerEndAck, Game::Rmi_DimensionGapEndAck,
          Game::Rmi_AlienDungeonEndAck, Game::Rmi_HardDungeonEndAck, Game::Rmi_EndOrdealTowerAck, Game::Rmi_EndBossDungeonAck,
          Game::Rmi_EventDungeonEndAck, Game::Rmi_EndWorldArenaNot, Game::Rmi_WorldRaidGameEndAck, Game::Rmi_WorldRaidGameEndNot,
          Game::Rmi_HeartHeaterDungeonEndAck, Game::Rmi_PlayGuildWarsPvpRewardAck, Game::Rmi_PlayGuildWarsPveRewardAck}) {
        Receive(id, {-5});
        Popups();
        // Confirming has to lead somewhere from every one of these popups. Where it leads is
        // checked below, on the last of them.
        EXPECT_TRUE(Shown<PBConfirm>()->subjectConfirm.HasSubscribers()) << id;
    }
    // With all tutorials done, confirming is expected to open the menu itself.
    for (const auto& tutorial : Tutorials::All())
        BMUserInfo::AddTutorial(tutorial->tutorialID);
    Shown<PBConfirm>()->subjectConfirm.Publish(0);
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
}

// Mostly zeros, so that most can be read: a small number makes a list of records, a large one an extreme id or amount.
TEST_F(AllReplies, NoHandlerFailsOnArgumentsThatMakeNoSense)
{
    constexpr std::int32_t Odd[] = {
        1, 1, 1, 2, 3, 16, 42, -1, std::numeric_limits<std::int32_t>::max(), std::numeric_limits<std::int32_t>::min()};
    // The seed is fixed and the standard prescribes the generator's sequence, so a failure can be
    // repeated. The remainder is used below because the results of the library's distributions
    // differ between implementations.
    std::mt19937 random(1);
    std::erase_if(ids, IsUnbound);
    for (int round = 0; round < 10; ++round)
        for (const std::int32_t id : ids) {
            std::vector<std::int32_t> numbers(100);
            // The reach grows from places 1 to 8 up to places 1 to 98, so the odd values crowd
            // near the front and stay within the 100 numbers. Place 0 is never touched: it remains
            // zero, which an error code reads as success. Two draws may hit the same place, so
            // there can be fewer than six odd values.
            for (int i = 0; i < 6; ++i)
                numbers[1 + random() % (8 + 18 * i)] = Odd[random() % std::size(Odd)];
            Receive(id, numbers);
        }
}
