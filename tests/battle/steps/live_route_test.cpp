/*
 * Lets two clients play one battle in a single process and checks that they stay in step. Each has
 * its own battle and a route that stores outgoing packets instead of sending them; the test
 * decides when a client takes a frame and when it hears the other's packets. A seeded dice varies
 * that order, and packets are held back, repeated, cut or altered. Players also leave and return
 * at chosen packets. The measure is the list of turns that each battle keeps.
 */
#include "base/play_unit_info.h"
#include "battle/core/battle_setup.h"
#include "battle/core/unit_loading.h"
#include "battle/steps/live_route.h"
#include "battle/steps/step_payloads.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/rules/battles/unit_util.h"
#include "support/battle_test.h"

#include <random>

using namespace ProvingGround;

namespace {

constexpr std::int32_t HostAccount = 11;
constexpr std::int32_t GuestAccount = 22;

// Two players with two heroes each against the monsters.
class Together : public BattleMode {
public:
    void CreateTeamInfo(Battle& battle) override
    {
        battle.teamInfo.clear();
        AddTeam(battle, UnitTeam::Team1p, TeamType::Ally, HostAccount);
        // The monsters have no account behind them, so their team is offline from the start and
        // nobody waits for its packets.
        AddTeam(battle, UnitTeam::Team2p, TeamType::Enermy, -1).offlineMode = true;
        AddTeam(battle, UnitTeam::Team3p, TeamType::Ally, GuestAccount);
    }

    std::vector<PlayUnitInfo> CreatePlayUnitInfoMyTeam(Battle& battle, UnitTeam team) override
    {
        // Both creation calls lead to the same code, so a client builds the same units for a team
        // whether or not it takes that team for its own.
        return CreatePlayUnitInfoOtherTeam(battle, team);
    }

    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team) override
    {
        if (team == UnitTeam::Team2p)
            return BattleMode::CreatePlayUnitInfoOtherTeam(battle, team);
        const bool isHosts = team == UnitTeam::Team1p;
        return {{.team = team, .pos = EUnitPosition::EFront_1, .unitInfo = NPCUnitCreate(isHosts ? Knight : Archer, 1, 0, 0, 0)},
                {.team = team, .pos = EUnitPosition::EBack_1, .unitInfo = NPCUnitCreate(isHosts ? Mage : Healer, 1, 0, 0, 0)}};
    }
};

struct Wire : LiveRoute {
    void Relay(Battle& battle, const PlayGamePacket& packet) override
    {
        // An owed snapshot goes out just ahead of the next packet and shows the battle as it is at
        // that moment. The exchange clears the debt, so it is sent once.
        if (std::exchange(owesSnapshot, false))
            sent.push_back(*PlayGamePacket::Of(PlayPacketClassType::EStartSyncAllInfo, StartSyncAllInfo::Of(battle)));
        sent.push_back(packet);
    }
    void OweSnapshot() override { owesSnapshot = true; }
    // While waitsForName is set the route knows no successor by itself, and the client has to be
    // told one through HearOfLeaving.
    std::int32_t UnnamedSuccessor() const override { return waitsForName ? -1 : LiveRoute::UnnamedSuccessor(); }

    std::vector<BRPlayGamePacket> sent;
    bool owesSnapshot = false;
    bool waitsForName = false; // as in a raid
};

// One of two clients in this process. What is global to a battle is its own while it acts.
class Client {
public:
    Client(std::int32_t account, UnitTeam team, std::int32_t roomManager = HostAccount) : account(account)
    {
        // Prepare runs for each client, and the generator it leaves in the global state is then
        // kept as the client's own.
        Fight().Prepare();
        random = BMUserInfo::State().playRandom;
        battle = std::make_unique<Battle>(std::make_unique<Together>(), std::make_unique<Wire>());
        battle->RoomManager = roomManager;
        battle->myTeam = team;
        turns = WatchTurns(*battle);
        // Loading already uses the global account, generator and ids, so it has to run inside Act
        // like the later steps.
        Act([&] {
            InitScene(*battle);
            SkipRestOfBattle(*battle);
            RM_PlayGameInfoLoading(*battle);
        });
    }

    Wire& Route() { return static_cast<Wire&>(*battle->route); }

    void Receive(const BRPlayGamePacket& packet)
    {
        Act([&] { Route().MultySyncNot(*battle, packet); });
    }

    void PlayFrame()
    {
        Act([&] { PlayQueuedSteps(*battle); });
    }

    // Takes what the other has sent since the last time, up to its packet of that number.
    void Hear(Client& other, std::size_t upTo = SIZE_MAX)
    {
        // `heard` is a position in the other's list and survives between calls. A test can set it
        // back to repeat packets, or forward to lose them; a limit below it makes the call do
        // nothing.
        for (; heard < std::min(upTo, other.Route().sent.size()); ++heard)
            Receive(other.Route().sent[heard]);
    }

    void HearOfLeaving(std::int32_t leaver, std::int32_t successor = -1)
    {
        Act([&] { Route().HearOfLeaving(*battle, leaver, successor); });
    }

    void HearOfReturn(std::int32_t player)
    {
        Act([&] { Route().HearOfReturn(*battle, player); });
    }

    void PlayAlone()
    {
        Act([&] { PlayWithoutFrames(*battle); });
    }

    std::unique_ptr<Battle> battle;
    Ref<std::vector<std::string>> turns;
    std::size_t heard = 0;

private:
    void Act(const std::function<void()>& action)
    {
        // Puts this client's account, generator, id counter and team into the global state before
        // acting. Code that touches the battle outside Act would use those of whichever client
        // acted last.
        auto& player = BMUserInfo::State();
        player.AccountID = account;
        player.playRandom = random;
        player.uidPlayObject = uidPlayObject;
        UnitUtil::myTeam() = battle->myTeam;
        action();
        // The counter is a plain number and must be copied back, or the next action would hand out
        // the same ids again. The generator is held by reference and moves on by itself.
        uidPlayObject = player.uidPlayObject;
    }

    std::int32_t account;
    Ref<SubtractiveRandom> random;
    std::int32_t uidPlayObject = 0;
};

class LiveRouteTest : public BattleTest {
protected:
    // Two short waves.
    LiveRouteTest()
    {
        // The wolf is wave 0 and the spider wave 1, so a battle fought to the end finishes with
        // currentWave at 1.
        Dungeon().monsterList.clear();
        AddMonster(Wolf, 0, Place::EFront_1, DungeonID);
        AddMonster(Spider, 1, Place::EFront_1, DungeonID);
    }

    // The guest may learn its team only from the start packet.
    void Meet(UnitTeam guessedTeam = UnitTeam::Team1p)
    {
        host.emplace(HostAccount, UnitTeam::Team1p);
        guest.emplace(GuestAccount, guessedTeam);
    }

    // Each client takes a frame and hears the other as the dice fall, until both have ended or the test has seen enough.
    void Play(unsigned seed, const std::function<bool()>& isEnough, std::size_t lastOfHost = SIZE_MAX)
    {
        // minstd_rand yields the same numbers on every platform, so a seed that fails can be
        // repeated anywhere.
        std::minstd_rand dice(seed);
        // The limit on rounds turns a battle that is stuck into a failed check by the caller
        // instead of a test that never returns. The callback is asked before each round, so
        // possibly no round is played.
        for (int round = 0; round < 20'000 && !isEnough() && !(host->battle->hasEnded && guest->battle->hasEnded); ++round)
            switch (dice() % 4) {
            case 0: host->PlayFrame(); break;
            case 1: guest->PlayFrame(); break;
            case 2: host->Hear(*guest); break;
            // Only the guest's hearing is limited, to the first lastOfHost packets; the host hears
            // whatever the guest has sent.
            default: guest->Hear(*host, lastOfHost);
            }
    }

    void PlayToEnd(unsigned seed)
    {
        Meet();
        Play(seed, [] { return false; });
    }

    std::optional<Client> host;
    std::optional<Client> guest;
};

// Each turn once, and in order.
void ExpectWholeBattle(const Client& client)
{
    const auto& turns = *client.turns;
    // ASSERT leaves only this helper and not the test that called it, so the caller goes on after
    // a failure.
    ASSERT_FALSE(turns.empty());
    EXPECT_EQ(turns.back(), "result 1");
    // The last entry is the result and is left out. With four entries the first three must begin
    // with "turn 1 ", "turn 2 " and "turn 3 "; the blank keeps turn 10 from passing as turn 1.
    for (std::size_t turn = 1; turn < turns.size(); ++turn)
        EXPECT_THAT(turns[turn - 1], testing::StartsWith(fmt::format("turn {} ", turn)));
    for (const auto& unit : client.battle->unitScriptList)
        EXPECT_EQ(unit->isViewDie, unit->IsDie()) << unit->LogName();
}

} // namespace

TEST_F(LiveRouteTest, BothClientsBeginEveryTurnAlikeHoweverTheirFramesFall)
{
    // A set keeps equal courses once, so a size of 1 after eight seeds means that the order of
    // frames and packets had no influence on the battle.
    std::set<std::vector<std::string>> courses;
    for (unsigned seed = 1; seed <= 8; ++seed) {
        PlayToEnd(seed);
        ExpectWholeBattle(*host);
        EXPECT_EQ(*guest->turns, *host->turns);
        courses.insert(*host->turns);
    }
    EXPECT_EQ(courses.size(), 1u);
    // The guest was built with a guess of Team1p and ends as Team3p, so it has learned its team on
    // the way.
    EXPECT_EQ(std::pair(guest->battle->myTeam, guest->battle->winTeam), std::pair(UnitTeam::Team3p, TeamType::Ally));
    EXPECT_EQ(guest->battle->currentWave, 1);
}

TEST_F(LiveRouteTest, TheGuestCouldGoOnWithTheDamageMeter)
{
    PlayToEnd(1);
    // Each client has unit objects of its own, so the guest's are looked up by team and position.
    for (const auto& unit : host->battle->unitScriptList)
        EXPECT_FLOAT_EQ(guest->battle->GetUnit(unit->team, unit->position)->dealmeta.attack, unit->dealmeta.attack)
            << unit->LogName();
}

TEST_F(LiveRouteTest, TheGuestSeesTheBlowThatDecidesTheBattleAsATurnBegins)
{
    Dungeon().monsterList.resize(1);
    // One monster is left and the passive strikes as the turn starts, so the battle is decided
    // before either player has made a move. Both clients must still show the death.
    AddPassive(TeamType::Ally, PassiveActiveType::TimeStartTurn_Active, {}, {{UnitSkillTargetType::Enermy1, {Hit(9)}}});
    PlayToEnd(1);
    for (const auto& client : {&*host, &*guest}) {
        EXPECT_TRUE(client->battle->hasEnded);
        EXPECT_TRUE(client->battle->GetUnit(UnitTeam::Team2p, EUnitPosition::EFront_1)->isViewDie);
    }
}

TEST_F(LiveRouteTest, TheGuestPaysForItsFusions)
{
    Meet();
    const auto manaAt = [](Client& client) { return client.battle->GetBaseTeam(UnitTeam::Team3p)->currentMana.Value(); };
    // Stops when the host waits for the guest's next chain, at which point the guest's fusions are
    // paid. Both must see the guest's team at 0 mana.
    Play(1, [&] { return host->Route().waitPacketState == PlayPacketClassType::ENextPlayChainSyncInfo; });
    EXPECT_EQ(manaAt(*guest), 0);
    EXPECT_EQ(manaAt(*host), 0);
}

TEST_F(LiveRouteTest, WhoeverLeavesAfterWhicheverPacketTheOtherFinishes)
{
    // A complete battle is played first only to learn how many packets each side sends.
    PlayToEnd(1);
    const auto hostPackets = host->Route().sent.size();
    const auto guestPackets = guest->Route().sent.size();
    for (std::size_t last = 0; last < hostPackets; ++last) {
        SCOPED_TRACE(fmt::format("the host leaves after {} packets", last));
        // When the host leaves after 0 packets no start packet ever arrives, so here the guest has
        // to know its team from the beginning.
        Meet(UnitTeam::Team3p);
        // The limit on hearing makes the guest stop exactly at `last`, so equality is sure to be
        // met.
        Play(last + 1, [&] { return guest->heard == last; }, last);
        // Between none and two further frames are played, so the guest is caught with a varying
        // amount of what it heard still unplayed.
        for (std::size_t frames = 0; frames < last % 3; ++frames)
            guest->PlayFrame();
        guest->Route().waitsForName = last % 2 == 0;
        guest->HearOfLeaving(HostAccount);
        guest->PlayAlone();
        if (guest->Route().waitsForName) {
            // Until a successor is named the guest may not take over, however long it plays alone.
            // The second call names it, and only then can the battle go on to its end.
            EXPECT_NE(guest->battle->RoomManager, GuestAccount);
            guest->HearOfLeaving(HostAccount, GuestAccount);
            guest->PlayAlone();
        }
        ExpectWholeBattle(*guest);
    }
    for (std::size_t last = 0; last < guestPackets; last += 2) {
        SCOPED_TRACE(fmt::format("the guest leaves after {} packets", last));
        Meet();
        // The host takes what the guest has sent in one go and can jump past `last`, so this has
        // to ask for at least that many.
        Play(last + 1, [&] { return host->heard >= last; });
        host->HearOfLeaving(GuestAccount);
        host->PlayAlone();
        ExpectWholeBattle(*host);
    }
}

TEST_F(LiveRouteTest, CutRepeatedReflectedAndForgedPacketsChangeNothing)
{
    PlayToEnd(1);
    const auto expected = *host->turns;

    Meet();
    while (!guest->battle->hasEnded) {
        for (; guest->heard < host->Route().sent.size(); ++guest->heard) {
            const auto packet = host->Route().sent[guest->heard];
            // The packet without its last word comes first: it has to be refused without the
            // intact one being taken for a repetition of it. That one then arrives twice, and once
            // at the host who sent it.
            auto cut = packet;
            cut.data.pop_back();
            guest->Receive(cut);
            guest->Receive(packet);
            guest->Receive(packet);
            host->Receive(packet);
        }
        const auto heard = host->heard;
        host->Hear(*guest);
        // Goes back three packets from where the host stood before hearing the new ones. If it had
        // heard 5 of 8, it hears packets 2 to 7 by index a second time.
        host->heard = heard - std::min<std::size_t>(heard, 3);
        host->Hear(*guest);
        // News of leaving and returning reaches a client through HearOfLeaving and HearOfReturn;
        // the same news as an ordinary packet from the other player must have no effect.
        guest->Receive(*PlayGamePacket::Of(PlayPacketClassType::EOfflineUserInfoNot, OfflineUserInfoNot{HostAccount, -1}));
        host->Receive(*PlayGamePacket::Of(PlayPacketClassType::EOnlineUserInfoNot, OnlineUserInfoNot{GuestAccount}));
        host->PlayFrame();
        guest->PlayFrame();
    }
    EXPECT_EQ(*guest->turns, expected);
    EXPECT_FALSE(guest->battle->IsRoomManager());
    EXPECT_FALSE(host->battle->GetBaseTeamAccountID(GuestAccount)->offlineMode);
}

// Whatever passes the checks must be harmless to play, and to compute on from.
TEST_F(LiveRouteTest, APacketWithAnyWordSpoiledDoesNoHarm)
{
    PlayToEnd(1);
    const auto honest = host->Route().sent;
    // Small numbers can pass as an index or an enum value, the others lie at or beyond the limits
    // of 32 and 64 bits.
    constexpr std::int64_t Spoilers[] = {-2, -1, 0, 1, 2, 3, 10, 99, 999'999'999, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN};
    std::minstd_rand dice(1);
    for (int attempt = 0; attempt < 300; ++attempt) {
        guest.emplace(GuestAccount, UnitTeam::Team1p);
        const auto last = dice() % honest.size();
        for (std::size_t number = 0; number <= last; ++number) {
            auto packet = honest[number];
            // The last packet is certain to be spoiled, the ones before it with a chance of 1 in
            // 20, so later packets also meet a battle that is already altered.
            if (number == last || dice() % 20 == 0) {
                const auto word = dice() % packet.data.size();
                packet.data[word] = Spoilers[dice() % std::size(Spoilers)];
            }
            guest->Receive(packet);
            guest->PlayAlone();
        }
        // The guest takes over and computes from whatever state it has reached. No result is
        // expected, only that the frames run through.
        guest->HearOfLeaving(HostAccount);
        for (int frame = 0; frame < 30; ++frame)
            guest->PlayFrame();
    }
}

TEST_F(LiveRouteTest, WhoeverReturnsAfterWhicheverPacketPlaysOnInStep)
{
    PlayToEnd(1);
    const auto packets = guest->Route().sent.size();
    std::size_t turnsShared = 0;
    // One number holds both choices: half of it is the packet, and its parity says who leaves.
    // With 6 the host leaves once the guest has sent more than three packets, with 7 the guest
    // does.
    for (std::size_t last = 1; last < 2 * packets; ++last) {
        const bool isHostWhoLeaves = last % 2 == 0;
        SCOPED_TRACE(fmt::format("the {} returns at {}", isHostWhoLeaves ? "host" : "guest", last / 2));
        Meet();
        Play(last, [&] { return guest->Route().sent.size() > last / 2; });
        // These refer to the fixture's own clients, so the emplace below replaces host or guest in
        // place and Play carries on with the newcomer.
        auto& stayer = isHostWhoLeaves ? guest : host;
        auto& leaver = isHostWhoLeaves ? host : guest;
        const auto account = isHostWhoLeaves ? HostAccount : GuestAccount;

        stayer->HearOfLeaving(account);
        for (std::size_t frames = 0; frames < last % 5; ++frames)
            stayer->PlayFrame();
        leaver.emplace(account, UnitTeam::Team1p, isHostWhoLeaves ? GuestAccount : HostAccount);
        // The newcomer has missed what was sent before and hears only what follows. The stayer
        // begins at 0, because the new client's list of packets is new too. Both are set before
        // HearOfReturn, so that nothing sent in answer is skipped.
        leaver->heard = stayer->Route().sent.size();
        stayer->heard = 0;
        stayer->HearOfReturn(account);
        Play(last, [&] { return stayer->battle->hasEnded; });

        ExpectWholeBattle(*stayer);
        EXPECT_THAT(*stayer->turns, testing::IsSupersetOf(*leaver->turns));
        turnsShared += leaver->turns->size();
    }
    // A client that never got back into the battle would have no turns and still pass as a subset.
    // The sum shows that those who returned did play on.
    EXPECT_GT(turnsShared, packets);
}

TEST_F(LiveRouteTest, OneWhoReturnsUnmissedIsToldToLogInAgain)
{
    Meet();
    Play(1, [&] { return host->battle->currentTurn == 1; });
    // The host was never told that the guest had left, so it does not take it back into the
    // battle: it sends a single ECheckLastPacket and finishes alone.
    host->HearOfReturn(GuestAccount);
    host->PlayAlone();
    ExpectWholeBattle(*host);
    EXPECT_EQ(std::ranges::count(host->Route().sent, PlayPacketClassType::ECheckLastPacket, GetPacketClassType), 1);
}

TEST_F(LiveRouteTest, BlocksThatWereNotDealtAreNotPlayed)
{
    Meet();
    // With a limit of 0 the guest hears nothing and sends no answer, so the host is left waiting
    // for the packet that is made up below.
    Play(1, [&] { return host->Route().waitPacketState == PlayPacketClassType::EStartBtnSyncInfo; }, 0);
    auto claimed = MultiPlayTeamInfo::Of(*host->battle, UnitTeam::Team3p);
    // The claim keeps the true team and bar positions but fills each slot with the same hero's
    // chain skill, as if the blocks could be fused.
    for (auto& slot : claimed.playSkillBlock)
        slot = {UnitTeam::Team3p, Place::EFront_1, SkillSlot::ChainSkill, -1, slot.activeBarChainIndex};
    host->Receive(*PlayGamePacket::Of(PlayPacketClassType::EStartBtnSyncInfo, ControlChainSyncInfo{claimed}));
    host->PlayFrame();

    // The host accepts the packet as the guest's turn and moves on, but the chain of four that was
    // claimed must not be on the board.
    ASSERT_EQ(host->Route().waitPacketState, PlayPacketClassType::ENextPlayChainSyncInfo);
    EXPECT_THAT(Describe(host->battle->board.PlayChainList()), testing::Not(testing::HasSubstr("*4")));
}
