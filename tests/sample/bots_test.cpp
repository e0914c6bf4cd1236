/*
 * Checks the bot harness first against the sample servers of GameTest, with time that the test
 * sets itself, and then against a ServerProcess that is killed and started again. Harness makes
 * the scene object, SetClientMaxCnt or CreateClient brings bots to it, and AccountsOf turns the
 * connected ones into a map that can be compared before and after.
 */
#include "engine/core/files.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "sample/server/server_process.h"
#include "support/game_test.h"
#include "tools/bots/bot_test.h"
#include "tools/bots/game_server_bot.h"

using testing::IsEmpty, testing::SizeIs;

namespace {

Link<BotTest> Harness(std::int32_t port, std::int32_t group = 1)
{
    const auto harness = Scene::Root().AddChild("BotTest")->Add<BotTest>();
    harness->centerserverhost = Server::Realm::Host;
    harness->centerserverport = port;
    harness->deviceName = "bot";
    harness->serverGroup = group;
    return harness;
}

// Keyed by device id, so two equal maps mean that the same devices reached the same accounts, in
// whatever order they connected.
std::map<std::string, std::int32_t> AccountsOf(Link<BotTest> harness)
{
    std::map<std::string, std::int32_t> accounts;
    for (const auto& bot : harness->listGameServer)
        accounts[bot->userDeviceID] = bot->userAccountID;
    return accounts;
}

class Bots : public GameTest {
protected:
    Bots() : GameTest(std::nullopt) {}

    // Ends a second after the next round has begun.
    void Round()
    {
        Frame::Step(9);
        Pass(2);
    }
};

TEST_F(Bots, TheyClimbByATenthSendWhatIsChosenAndAreDroppedAboveTheirNumber)
{
    const auto harness = Harness(SampleServers::CenterPort);
    // A tenth of 5 is 0 in whole numbers, so no bot is made; a tenth of 25 gives the two expected
    // below.
    harness->SetClientMaxCnt(5);
    Pass(1);
    EXPECT_THAT(TakeRequests(), IsEmpty());

    harness->SetClientMaxCnt(25);
    // Of these the later rounds send two: the unknown name is passed over, and choosing
    // CheckServerInfoReq a second time takes it back.
    for (const char* name : {"CheckEventInfoReq", "DungeonSceneJoinReq", "NoSuchReq", "CheckServerInfoReq", "CheckServerInfoReq"})
        harness->SendServerPacket(name);
    Round();
    const auto first = AccountsOf(harness);
    EXPECT_THAT(first, SizeIs(2));

    TakeRequests();
    // Both bots stay, as they are no more than 5, and a tenth of 5 adds none; so each chosen
    // request comes twice.
    harness->SetClientMaxCnt(5);
    Round();
    EXPECT_THAT(TakeRequests(), testing::UnorderedElementsAre("DungeonSceneJoinReq", "CheckEventInfoReq", "DungeonSceneJoinReq",
                                                              "CheckEventInfoReq"));

    harness->SetClientMaxCnt(1);
    Round();
    EXPECT_THAT(harness->listGameServer, IsEmpty());

    harness->serverGroup = -1;
    // The new bots use the same device ids again, and so reach the first two accounts.
    harness->CreateClient(2);
    Pass(1);
    EXPECT_EQ(AccountsOf(harness), first);
}

TEST_F(Bots, TheirIdleRequestsAreAnswered)
{
    const auto harness = Harness(SampleServers::CenterPort);
    harness->SetClientMaxCnt(10);
    for (const char* name : {"DungeonSceneJoinReq", "GetDungeonAutoPlayRewardReq"})
        harness->SendServerPacket(name);
    Round();
    // Clears what came earlier, so that the 0 below speaks for the idle requests alone.
    TakeRefusal();
    harness->SetClientMaxCnt(5);
    Round();
    EXPECT_THAT(TakeRequests(), testing::IsSupersetOf({"DungeonSceneJoinReq", "GetDungeonAutoPlayRewardReq"}));
    EXPECT_EQ(TakeRefusal(), 0);
}

TEST_F(Bots, OneThatTheCenterRefusesGoesNoFurther)
{
    const auto harness = Harness(SampleServers::CenterPort, -1);
    // A refused bot stops, so each refusal meets another bot: of four, three fall out at three
    // different steps and one arrives.
    for (const char* request : {"GetServerGroupInfoReq", "CreateAccountInfoReq", "GetConnectGameServerInfoReq"})
        RefuseNext(request);
    harness->CreateClient(4);
    Pass(1);
    EXPECT_THAT(harness->listGameServer, SizeIs(1));
    EXPECT_THAT(harness->Object()->Children(), SizeIs(1));
}

class RealServers : public EngineTest {
protected:
    // The game's time passes no faster than the servers' here, or the bots would give them up too early.
    static bool PassUntil(const std::function<bool()>& condition, double limit = 20)
    {
        using Time = std::chrono::steady_clock;
        const auto secondsSince = [](Time::time_point past) { return std::chrono::duration<double>(Time::now() - past).count(); };
        const auto start = Time::now();
        for (auto lastFrame = start; !condition();) {
            if (secondsSince(start) > limit)
                return false;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            // Measured before lastFrame is renewed; the moment between the two readings is
            // dropped, so game time may lag but can't run ahead.
            const double passed = secondsSince(lastFrame);
            lastFrame = Time::now();
            Frame::Step(passed);
        }
        return true;
    }
};

TEST_F(RealServers, AKillAmidNewAccountsLeavesEachWholeAndTheClockCanBeMovedFromOutside)
{
    constexpr std::int32_t Count = 40;
    const std::string world = Files::DataFolder() + "/world";
    std::optional<ServerProcess> process(world);
    auto harness = Harness(process->CenterPort());
    for (std::int32_t made = 0; made < Count; ++made) {
        harness->CreateClient(1);
        // Lets about twenty bots be under way at once. For the last one made is 39, and 19
        // connected are enough, so the kill can find accounts half made. Early on the bound is
        // negative, which is why the size is taken as signed.
        ASSERT_TRUE(PassUntil([&] { return std::ssize(harness->listGameServer) >= made - Count / 2; }, 60));
    }
    process.reset();
    const auto before = AccountsOf(harness);
    harness->Object()->Destroy();

    Server::Database database(world + "/world.sqlite");
    const std::size_t accounts = database.ReadAll("Account").size();
    EXPECT_THAT(database.ReadAll("Card"), SizeIs(accounts));
    // The neighbours have accounts and cards, but no device that leads to them.
    EXPECT_THAT(database.ReadAll("DeviceAccounts"), SizeIs(accounts - Server::NeighbourCount));

    process.emplace(world);
    harness = Harness(process->CenterPort());
    harness->CreateClient(Count);
    ASSERT_TRUE(PassUntil([&] { return harness->listGameServer.size() == Count; }, 60));
    EXPECT_THAT(AccountsOf(harness), testing::IsSupersetOf(before));

    ASSERT_TRUE(ServerProcess::AddDays(world, 7));
    DateTime told;
    const auto bot = harness->listGameServer.front();
    // The comma expression stores the time and then answers true.
    bot->stub->CheckServerInfoAck = [&](std::int32_t, DateTime now, const auto&) { return told = now, true; };
    EXPECT_TRUE(PassUntil([&] { return told.Date() == DateTime(2026, 6, 17); }));
}

} // namespace
