/*
 * Sets up a world raid test with two accounts on the same local servers: the client under test and
 * a second player, bob, who has no client. The constructor prepares both accounts and connects the
 * client; tests then act through Create and LetBobJoin and read the outcome from the client's own
 * state. Both helpers wait for the servers' replies before they return, so that state is up to
 * date afterwards.
 */
#pragma once

#include "data/player/battles/world_raid.h"
#include "data/player/modes/world_raid_info.h"
#include "data/rules/modes/world_raid.h"
#include "framework/actions/world_raid_rooms.h"
#include "net/session/br_net_match_server.h"
#include "sample/server/core/handler.h"
#include "sample/server/match/raid_rooms.h"
#include "support/game_test.h"
#include "support/rival.h"

// The player and another, both admitted to the rooms.
class RaidRoomTest : public GameTest {
protected:
    static constexpr std::int32_t Group = 1;

    RaidRoomTest()
    {
        // The count belongs to an account, so the same step runs once as the player and once as
        // bob.
        const auto openParties = [] { Server::CountUpTo(CollectionType::WorldRaidMaxKillCount, Group, 100); };
        Arrange(openParties);
        servers.Run([&] { Server::As(bob.accountID, openParties); });
        Match().Connect();
        servers.AwaitReplies();
        Match().OnRequestFailed().Subscribe(&lifetime,
                                            [this](const FailedRequest& failed) { refusal = failed.error.value_or(0); });
    }

    // Reading clears the code, so a second call answers 0 unless another request has failed in
    // between.
    std::int32_t TakeRefusal() { return std::exchange(refusal, 0); }

    static BRNetMatchServer& Match() { return BRNetMatchServer::Instance(); }
    static const BRWorldRaidRoom& Room() { return *BMUserInfo::State().worldRaidInfo->room; }
    static bool IsHost() { return BMUserInfo::State().worldRaidInfo->IsHost(); }

    void Create(WorldRaidOpenType type = WorldRaidOpenType::Public)
    {
        CreateWorldRaidRoom(Group, type);
        servers.AwaitReplies();
    }

    std::int32_t LetBobJoin(std::int64_t roomIndex)
    {
        bob.match.JoinWorldRaidRoomReq(bob.accountID, "", 0, 0, 0, roomIndex, {}, 0, "", {}, {}, {}, 0);
        const std::int32_t error = bob.Flush();
        servers.AwaitReplies();
        return error;
    }

    const std::int32_t ownID = BMUserInfo::State().AccountID;
    Rival bob{servers};
    std::int32_t refusal = 0;
};
