/*
 * Checks the calls between client and servers at the level of single messages. Stubs must claim
 * exactly their own ids, and proxies must write the expected bytes. SentCalls takes the place of a
 * connection: attached to a proxy, it keeps the messages sent and can deliver them to a stub. It
 * has to be attached before the first call, for a proxy without it throws.
 */
#include "base/records/all.h"
#include "net/protocol/call_ids.h"
#include "net/protocol/center_server_c2s_proxy.h"
#include "net/protocol/center_server_c2s_stub.h"
#include "net/protocol/center_server_s2c_stub.h"
#include "net/protocol/game_server_c2s_common.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/game_server_c2s_stub.h"
#include "net/protocol/game_server_s2c_common.h"
#include "net/protocol/game_server_s2c_proxy.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "net/protocol/match_server_c2s_stub.h"
#include "net/protocol/match_server_s2c_stub.h"
#include "support/hex.h"
#include "support/sent_calls.h"

#include <gtest/gtest.h>

namespace {

constexpr std::string_view Unhandled = "Error: RMI function that a user did not create has been called.\n";

template<class Stub> void ExpectClaims(std::span<const std::int32_t> ids)
{
    Stub stub;
    // Goes one id beyond both ends and through any gaps between, so an id claimed by mistake is
    // noticed as well.
    for (std::int32_t id = std::ranges::min(ids) - 1; id <= std::ranges::max(ids) + 1; ++id) {
        Message msg;
        msg.SetID(id);
        const bool known = std::ranges::count(ids, id) > 0;
        testing::internal::CaptureStdout();
        // No handler is set, so a known id is claimed and prints the notice, while an unknown one
        // stays silent.
        const bool claimed = stub.ProcessReceivedMessage(msg);
        EXPECT_EQ(testing::internal::GetCapturedStdout(), known ? Unhandled : "") << id;
        EXPECT_EQ(claimed, known) << id;
        // A message that is not claimed must still stand at the start of its body, so that another
        // stub could read it.
        EXPECT_TRUE(known || msg.Position() == BasicType::HEADSIZE) << id;
    }
}

} // namespace

TEST(Calls, EachReceiverReadsExactlyItsOwnIds)
{
    ExpectClaims<CenterServerC2S::Stub>(CallIDs::CenterServerC2S);
    ExpectClaims<CenterServerS2C::Stub>(CallIDs::CenterServerS2C);
    ExpectClaims<GameServerC2S::Stub>(CallIDs::GameServerC2S);
    ExpectClaims<GameServerS2C::Stub>(CallIDs::GameServerS2C);
    ExpectClaims<MatchServerC2S::Stub>(CallIDs::MatchServerC2S);
    ExpectClaims<MatchServerS2C::Stub>(CallIDs::MatchServerS2C);
}

TEST(Calls, ASenderMakesTheFrameThatServersExpect)
{
    CenterServerC2S::Proxy center;
    const auto toCenter = SentCalls::Of(center);
    center.GetConnectGameServerInfoReq(3);
    toCenter->messages.at(0).SetSequenceNum(5);
    // The numbers are little-endian: 0x11 is the whole length of 17 bytes, 0x2711 the id 10001,
    // then come the sequence number 5 and, at the end, the argument 3.
    EXPECT_EQ(Hex(toCenter->messages[0].Frame()), "11 00 00 00 11 27 00 00 05 00 00 00 00 03 00 00 00");

    GameServerC2S::Proxy game;
    const auto toGame = SentCalls::Of(game);
    game.DungeonSceneJoinReq();
    game.UnitAwakenReq(1, 2);
    game.FindFriendReq("", true);
    ASSERT_EQ(toGame->messages.size(), 3u);
    EXPECT_EQ(toGame->messages[0].ID(), GameServerC2S::Common::Rmi_DungeonSceneJoinReq);
    EXPECT_EQ(toGame->messages[0].Length(), BasicType::HEADSIZE);
    // The first argument takes eight bytes and the second four. Below, an empty text is just its
    // four-byte length of zero, followed by one byte for the bool.
    EXPECT_EQ(Hex(toGame->messages[1].Body()), "01 00 00 00 00 00 00 00 02 00 00 00");
    EXPECT_EQ(Hex(toGame->messages[2].Body()), "00 00 00 00 01");
}

TEST(Calls, ARequestAndItsReplyReachTheirHandlersInOrder)
{
    GameServerC2S::Proxy client;
    GameServerS2C::Proxy server;
    const auto requests = SentCalls::Of(client);
    const auto replies = SentCalls::Of(server);

    GameServerC2S::Stub serverStub;
    serverStub.TrainingTowerStartReq = [&](std::int32_t group, std::vector<Ref<BRPartyInfo>> party, std::int32_t selected) {
        server.TrainingTowerStartAck(0, group * 100 + selected, party);
        return true;
    };
    std::string heard;
    GameServerS2C::Stub clientStub;
    clientStub.TrainingTowerStartAck = [&](std::int32_t error, std::int32_t dungeon, const auto& party) {
        heard = fmt::format("{} {} {}", error, dungeon, party.at(0)->UnitUID);
        return true;
    };

    // The UnitUID does not fit into 32 bits, so it would come back changed if either direction cut
    // it short. Group 7 and selection 2 give dungeon 702.
    client.TrainingTowerStartReq(7, {Ref<BRPartyInfo>::Of({.UnitUID = 5'000'000'000})}, 2);
    // The reply is only sent while the request is being handled, so the requests must be delivered
    // first.
    requests->DeliverTo(serverStub);
    replies->DeliverTo(clientStub);
    EXPECT_EQ(heard, "0 702 5000000000");
}

TEST(Calls, ACallThatFailsGoesNoFurther)
{
    GameServerC2S::Proxy proxy;
    EXPECT_THROW(proxy.DungeonSceneJoinReq(), std::logic_error);

    const auto sent = SentCalls::Of(proxy);
    EXPECT_THROW(proxy.NewChatReq(nullptr), MessageError);
    // The call fails while its message is being written, and no half-finished message may be sent.
    EXPECT_TRUE(sent->messages.empty());

    GameServerS2C::Stub stub;
    stub.SystemNoticeInfoNot = [](const std::string&) {
        ADD_FAILURE() << "called with a text that could not be read";
        return true;
    };
    Message msg;
    msg.SetID(GameServerS2C::Common::Rmi_SystemNoticeInfoNot);
    // These four bytes stand where the length of the text belongs, and no text follows. Reading
    // must throw before the handler is called.
    msg.ReplaceBody("\xFF\xFF\xFF\xFF");
    EXPECT_THROW(stub.ProcessReceivedMessage(msg), MessageError);
}
