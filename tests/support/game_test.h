#pragma once

#include "base/enums/rewards/resource_type.h"
#include "base/enums/scene_type.h"
#include "framework/scenes/scene_arg.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/local_servers.h"
#include "support/shown_texts.h"
#include "support/world_test.h"

enum class EPopupboxType : std::int32_t;

using Server::PlayerKind;

// The base of tests that play the game: a player is signed in to the sample servers through the real sessions. No scene is open
// yet, and nothing waits on the wall clock. `servers` also cuts links, delays replies, and stops and starts.
class GameTest : public WorldTest {
protected:
    // With none, nobody is signed in.
    explicit GameTest(std::optional<PlayerKind> kind = PlayerKind::Veteran);

    static BRNetGameServer& Session() { return BRNetGameServer::Instance(); }

    // Each of these ends when the replies are in, a change of scene is over, and buttons take the next press.
    void Go(SceneType scene);
    void Go(Ref<SceneArg> shown);
    void Press(std::string_view name);
    void PressBack();
    void Settle();

    // The object of that name, or of that path: "Gold/Amount".
    static Link<SceneObject> Named(std::string_view name);
    static bool IsShown(std::string_view name) { return Named(name)->IsShown(); }
    static bool IsOpen(EPopupboxType popup);
    // Waits until what was won is on show, and closes all popups.
    void CloseRewards();

    // What the client says the player has.
    static std::int64_t Held(ResourceType type, std::int32_t id = -1);

    // Does the work in the player's account on the server, with all that handlers use (sample/server/core/handler.h).
    // The client is not told.
    void OnServer(const std::function<void()>& work);
    // The same before a test begins: the player is then signed in again.
    void Arrange(const std::function<void()>& work);
    // Lets the client catch up, as the hub does.
    void Refresh();
    // Moves the servers' clock, and refreshes.
    void Advance(TimeSpan span);

    // Requests go by their names, such as "UnitLevelUpReq".
    void RefuseNext(const std::string& request, std::int32_t code = Server::NotAllowed);
    // Those that the servers have got since the sign-in, or since they were last taken.
    std::vector<std::string> TakeRequests();
    // The code with which the last refused request was refused since then; 0 if none was.
    std::int32_t TakeRefusal();

    void SignIn(PlayerKind kind);
    // Kills client and servers, starts both anew, and signs in again. No scene is open afterwards.
    void RestartBoth();

    // A failure names the fields that differ.
    void ExpectStoreMatchesAccount(std::source_location place = std::source_location::current());

    LocalServers servers;

private:
    void StartServices();

    PlayerKind playerKind = PlayerKind::Veteran;
    OrderedMap<std::string, std::int32_t> refusals;
    std::vector<std::string> requests;
    std::int32_t lastRefusal = 0;
    Owner listening;
};
