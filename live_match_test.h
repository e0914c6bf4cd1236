/*
 * Plays a live match in simulated time: each round steps the remote players and then the servers'
 * frame by the same quarter second, until a condition holds. The helpers do all their waiting
 * through PlayUntil. The gate notes which links have called the match service, and CutMatchLinks
 * picks from these the ones to break.
 */
#pragma once

#include "sample/server/local_servers.h"
#include "support/remote_player.h"
#include "support/world_test.h"

// Two clients, each in its process, and the servers in this one.
class LiveMatchTest : public WorldTest {
protected:
    LiveMatchTest()
    {
        servers.gate = [this](const Server::CallInfo& call) {
            if (call.service == Server::Service::Match)
                matchLinks.insert(servers.Of(Server::Service::Match).Caller());
            return std::nullopt;
        };
        ann.Launch();
        bob.Launch();
    }

    // Those who play switch to auto play.
    void PlayUntil(const std::function<bool()>& condition, std::source_location place = std::source_location::current())
    {
        for (double seconds = 0; !condition(); seconds += StepSeconds) {
            // Simulated seconds, not real ones: at 0.25 a round, 1601 rounds pass before 400.25
            // exceeds the limit.
            if (seconds > LongestMatch)
                throw std::runtime_error(fmt::format("line {} waits in vain\n{}\n{}", place.line(), ann.Tell(), bob.Tell()));
            for (RemotePlayer* player : {&ann, &bob}) {
                if (player != frozen)
                    player->Step(StepSeconds);
                if (player != frozen && !areIdle && (*player)->isControlOpen)
                    player->Tap("autoBtn");
            }
            Frame::Step(StepSeconds);
        }
    }

    void Press(RemotePlayer& player, std::string_view name, std::source_location place = std::source_location::current())
    {
        // The condition is asked before each round, so --pause gives 1, 0, -1 and the first tap
        // comes after two rounds, half a second. Tap stands last because it acts.
        int pause = 2;
        PlayUntil([&] { return --pause < 0 && !player->isChangingScene && player.Tap(name); }, place);
    }

    // Those of the next one or two players to send a step.
    void CutMatchLinks(std::size_t count)
    {
        matchLinks.clear();
        PlayUntil([&] { return matchLinks.size() >= count; });
        // The set is sorted by id, so when more links than count were heard, the lowest ids are
        // cut, not the first heard.
        std::for_each_n(matchLinks.begin(), count, [this](auto link) { servers.Of(Server::Service::Match).Drop(link); });
    }

    void PlayUntilBothAreInStepAgain()
    {
        // Without this first wait the second could pass at once, before either has noticed the
        // cut.
        PlayUntil([&] { return ann->isAlone || bob->isAlone; });
        PlayUntil([&] { return !ann->isAlone && !bob->isAlone; });
        ann.turns.clear();
        bob.turns.clear();
        PlayUntil([&] { return !ann.turns.empty() && !bob.turns.empty(); });
        EXPECT_NE(ann->isHost, bob->isHost);
        ExpectTurnsAlike(1);
    }

    void ExpectTurnsAlike(std::size_t atLeast)
    {
        std::size_t shared = 0;
        for (const auto& [turn, state] : ann.turns)
            if (bob.turns.contains(turn) && ++shared)
                EXPECT_EQ(bob.turns[turn], state);
        // Only turns that both have are compared, so without a minimum the check would pass on
        // none.
        EXPECT_GE(shared, atLeast);
    }

    // Order counts: the servers give the port that the players are built with, and the players are
    // destroyed before the servers.
    Server::LocalServers servers;
    const std::uint16_t port = servers.Listen();
    RemotePlayer ann{port}, bob{port};
    bool areIdle = false;                 // the countdowns confirm for both
    const RemotePlayer* frozen = nullptr; // takes no frame

private:
    static constexpr double StepSeconds = 0.25;
    static constexpr double LongestMatch = 400;

    std::set<Server::CallServer::HostID> matchLinks; // that have been heard since the test last forgot them
};
